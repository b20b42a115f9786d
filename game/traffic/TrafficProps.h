#pragma once

#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "view/Renderers.h"

namespace police {

// The two shores of a road that water interrupts. startPoint: where a car leaves this road for another one. endPoint: where a
// car from another road arrives.
class Brigde : public Component {
public:
    Ref<Object> startPoint, endPoint;
    static void Describe(Type<Brigde>& type);
};

// An obstacle on the square between the roads. It is invisible while a car drives along a route that passes close by.
class ObstacleChangeAlpha : public Component {
public:
    float minDis = 2;                    // metres; the obstacle hides if a route comes nearer
    Ref<MeshRenderer> render;
    void OnFirstFrame() override;
    static void Describe(Type<ObstacleChangeAlpha>& type);

private:
    void CheckDis(std::vector<Vec3> path, Ref<Object> car);
    void OnCarMoveExit(Ref<Object> car);
    std::vector<Ref<Object>> list;       // the cars whose routes lead past the obstacle
};

// Water that splashes where something falls into it.
class CarHitWaterTraffic : public Component, public ContactListener {
public:
    Ref<Object> waterEffect;             // template of a splash
    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<CarHitWaterTraffic>& type);
};

}  // namespace police
