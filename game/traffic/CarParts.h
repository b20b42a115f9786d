#pragma once

#include "physics/Colliders.h"
#include "traffic/CarData.h"
#include "traffic/GPoolManger.h"
#include "traffic/Polyline.h"
#include "view/Renderers.h"

namespace police {

class DragCarTraffic;

// Lets a car react to others. Each car has two triggers: a small one at its nose ("head"), and a larger one around the
// whole car ("bigger").
class CarTriggerTraffic : public Component {
public:
    Ref<DragCarTraffic> dragCar;
    void OnHeadTrigger(Ref<Collider> collider);        // stops this car behind the car ahead, or in front of a bridge
    void OnHeadTriggerExit(Ref<Collider> collider);    // lets this car drive on when the car ahead has gone
    // Stops this car for a second if the collider belongs to a car ahead that drives to the same road.
    void OnBiggerColliderTriggerEnter(Ref<Collider> collider);
    void OnBiggerColliderTriggerExit(Ref<Collider> collider);
    static void Describe(Type<CarTriggerTraffic>& type);

private:
    bool isStop = false;
};

// Turns a truck's cab and its cargo box separately.
class TruckRotaTraffic : public Component {
public:
    Ref<Object> headBone, tailBone;
    // HeadRota turns the cab, TailRota the cargo box, towards the direction `way`. lookAtTime: seconds for the turn.
    void HeadRota(Vec3 way, float lookAtTime) { Turn(headBone, way, lookAtTime); }
    void TailRota(Vec3 way) { Turn(tailBone, way, 0.5f); }
    static void Describe(Type<TruckRotaTraffic>& type);

private:
    static void Turn(Ref<Object> bone, Vec3 way, float seconds);
};

// Marks a small car in a scene. The game doesn't use this mark.
class DragSmallCar : public Component {};

// Gives a car its colour, and the badge of that colour on its roof.
class InitCarColorTraffic : public Component {
public:
    Ref<MeshRenderer> thisRender;                  // the part of the car that is painted
    std::vector<std::shared_ptr<Texture>> text;    // textures of the paint, by CarColor
    Ref<GPoolManger> badges;                       // the badges on the roof, by CarColor
    // Sets the drawing order: the paint of a car with a higher index is drawn first.
    void ChangeQueue(int index) { thisRender->OwnMaterial().queue = 2998 - index; }
    void OnFirstFrame() override;
    static void Describe(Type<InitCarColorTraffic>& type);
};

// An arrow on the ground, part of a row that marks a car's route. It disappears when that car reaches it.
class OnCarTriggerRoadTips : public Component, public ContactListener {
public:
    std::vector<std::shared_ptr<Texture>> texture;    // pictures of the arrow, by CarColor
    void InitColor(DragCarTraffic& drag);             // call after creation; `drag` is the car whose route the arrow marks
    void OnFirstFrame() override;                     // makes the arrow grow out of the ground
    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<OnCarTriggerRoadTips>& type);

private:
    Ref<DragCarTraffic> targetCar;
};

// Effects for the route that the child draws for a car. A route to a road of the wrong colour blinks and disappears.
// CreateByList marks a route with arrows.
class CreateTipsRoadTraffic : public Component {
public:
    float createDis = 1;                              // metres between arrows
    Ref<Object> roadTips;                             // template of an arrow

    void TwinkleMesh(Ref<Object> mesh);               // makes this route blink, then removes it
    void StopTwinkle();                               // removes the blinking route at once
    void CreateByList(const std::vector<Vec3>& list);    // puts arrows along these points, one after another
    void Clear();                                     // removes the arrows
    static void Describe(Type<CreateTipsRoadTraffic>& type);

private:
    Routine Twinkle(Ref<Object> mesh);
    Routine Create(Polyline way);
    Ref<Object> blinking;
    std::vector<Ref<Object>> listOfRoad;
};

Ref<DragCarTraffic> CarOf(Ref<Collider> collider);    // the car to which this collider belongs, or null

}  // namespace police
