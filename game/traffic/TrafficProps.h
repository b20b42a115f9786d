#pragma once

#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "view/Renderers.h"

namespace police {

// A road that ends at water, with a shore at either side of the square.
class Brigde : public Component {
public:
    Ref<Object> startPoint, endPoint;    // the shore where routes leave this road; the shore where routes reach it
    static void Describe(Type<Brigde>& type);
};

// An obstacle on the square between the roads. It is invisible while a car drives past it on its route.
class ObstacleChangeAlpha : public Component {
public:
    float minDis = 2;                    // a route that comes nearer than this hides the obstacle, metres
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
