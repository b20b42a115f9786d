#pragma once

#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "view/Renderers.h"

namespace police {

// The shores of a road that ends at water.
class Brigde : public Component {
public:
    Ref<Object> startPoint, endPoint;    // where routes leave this road; where they reach it
    static void Describe(Type<Brigde>& type);
};

// An obstacle on the square. It is invisible while a car's route leads past it.
class ObstacleChangeAlpha : public Component {
public:
    float minDis = 2;                    // metres
    Ref<MeshRenderer> render;
    void OnFirstFrame() override;
    static void Describe(Type<ObstacleChangeAlpha>& type);

private:
    void CheckDis(std::vector<Vec3> path, Ref<Object> car);
    void OnCarMoveExit(Ref<Object> car);
    std::vector<Ref<Object>> list;       // the cars that are on their way past it
};

// Water that splashes where something falls in.
class CarHitWaterTraffic : public Component, public ContactListener {
public:
    Ref<Object> waterEffect;
    void OnTriggerEnter(Collider& other) override;
    static void Describe(Type<CarHitWaterTraffic>& type);
};

}  // namespace police
