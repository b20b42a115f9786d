#pragma once

#include "foundation/SmallThings.h"
#include "traffic/CarData.h"

namespace police {

class DragCarTraffic;

// What a car feels: with a small trigger at its nose, and with a larger one around it.
class CarTriggerTraffic : public Component {
public:
    Ref<DragCarTraffic> dragCar;
    void OnHeadTrigger(Ref<Collider> collider);
    void OnHeadTriggerExit(Ref<Collider> collider);
    void OnBiggerColliderTriggerEnter(Ref<Collider> collider);    // gives way to a car ahead on the same road
    static void Describe(Type<CarTriggerTraffic>& type);

private:
    bool isStop = false;
};

// A truck steers with its cab.
class TruckRotaTraffic : public Component {
public:
    Ref<Object> headBone;
    void HeadRota(Vec3 way, float lookAtTime);    // turns it into that direction
    static void Describe(Type<TruckRotaTraffic>& type);
};

// The colour of a car, and the sign of that colour on its roof.
class InitCarColorTraffic : public Component {
public:
    Ref<MeshRenderer> thisRender;                  // what is painted
    std::vector<std::shared_ptr<Texture>> text;    // paint, by CarColor
    Ref<GPoolManger> badges;                       // by CarColor
    void OnFirstFrame() override;
    static void Describe(Type<InitCarColorTraffic>& type);
};

// A way that leads to a wrong road blinks and is gone.
class CreateTipsRoadTraffic : public Component {
public:
    void TwinkleMesh(Ref<Object> mesh);
    void StopTwinkle();    // it is gone at once
    static void Describe(Type<CreateTipsRoadTraffic>&) {}

private:
    Routine Twinkle(Ref<Object> mesh);
    Ref<Object> blinking;
};

Ref<DragCarTraffic> CarOf(Ref<Collider> collider);    // missing: it is none

}  // namespace police
