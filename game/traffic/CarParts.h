#pragma once

#include "physics/Colliders.h"
#include "traffic/CarData.h"
#include "traffic/GPoolManger.h"
#include "traffic/Polyline.h"
#include "view/Renderers.h"

namespace police {

class DragCarTraffic;

// What a car feels: with a small trigger at its nose, and with a larger one around it.
class CarTriggerTraffic : public Component {
public:
    Ref<DragCarTraffic> dragCar;
    void OnHeadTrigger(Ref<Collider> collider);
    void OnHeadTriggerExit(Ref<Collider> collider);
    void OnBiggerColliderTriggerEnter(Ref<Collider> collider);    // gives way to a car ahead on the same road
    void OnBiggerColliderTriggerExit(Ref<Collider> collider);     // time runs as ever again
    static void Describe(Type<CarTriggerTraffic>& type);

private:
    bool isStop = false;
};

// A truck steers with its cab, and its box may follow.
class TruckRotaTraffic : public Component {
public:
    Ref<Object> headBone, tailBone;
    void HeadRota(Vec3 way, float lookAtTime) { Turn(headBone, way, lookAtTime); }    // turns it into that direction
    void TailRota(Vec3 way) { Turn(tailBone, way, 0.5f); }
    static void Describe(Type<TruckRotaTraffic>& type);

private:
    static void Turn(Ref<Object> bone, Vec3 way, float seconds);
};

class DragSmallCar : public Component {};

// The colour of a car, and the sign of that colour on its roof.
class InitCarColorTraffic : public Component {
public:
    Ref<MeshRenderer> thisRender;                  // what is painted
    std::vector<std::shared_ptr<Texture>> text;    // paint, by CarColor
    Ref<GPoolManger> badges;                       // by CarColor
    void ChangeQueue(int index) { thisRender->OwnMaterial().queue = 2998 - index; }    // when it is drawn
    void OnFirstFrame() override;
    static void Describe(Type<InitCarColorTraffic>& type);
};

// An arrow on the ground that shows a car its way, and is gone once that car has reached it.
class OnCarTriggerRoadTips : public Component, public ContactListener {
public:
    std::vector<std::shared_ptr<Texture>> texture;    // by CarColor
    void InitColor(DragCarTraffic& drag);
    void OnFirstFrame() override;                     // it grows out of the ground
    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<OnCarTriggerRoadTips>& type);

private:
    Ref<DragCarTraffic> targetCar;
};

// What a car's way does besides leading somewhere: one to a wrong road blinks and is gone, and any can be marked by arrows.
class CreateTipsRoadTraffic : public Component {
public:
    float createDis = 1;                              // metres between arrows
    Ref<Object> roadTips;                             // one arrow

    void TwinkleMesh(Ref<Object> mesh);
    void StopTwinkle();                               // it is gone at once
    void CreateByList(const std::vector<Vec3>& list);    // arrows along these points, one after another
    void Clear();
    static void Describe(Type<CreateTipsRoadTraffic>& type);

private:
    Routine Twinkle(Ref<Object> mesh);
    Routine Create(Polyline way);
    Ref<Object> blinking;
    std::vector<Ref<Object>> listOfRoad;
};

Ref<DragCarTraffic> CarOf(Ref<Collider> collider);    // missing: it is none

}  // namespace police
