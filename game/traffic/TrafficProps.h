#pragma once

#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "view/Renderers.h"

namespace police {

// The two places where a road ends at water: routes start at one and arrive at the other.
class Brigde : public Component {
public:
    Ref<Object> startPoint, endPoint;    // where routes from this road start; where routes to this road arrive
    static void Describe(Type<Brigde>& type);
};

// An obstacle on the square between the roads. It is invisible while a car drives past it on its route.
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
