#pragma once

#include "motion/Animator.h"
#include "physics/Colliders.h"
#include "traffic/GPoolManger.h"
#include "traffic/PathCalculate.h"
#include "view/Particles.h"

namespace police {

class DragCarTraffic;

// Plays a sound unless it is already playing.
void SoundOnce(const std::string& key);

// The gate at the beginning of a road, where its cars wait.
class PathStartTraffic : public Component {
public:
    Ref<PathCalculate> pathCalculate;
    CarColor colorType = CarColor::None;                    // of its road
    Ref<Object> startEffect;                                // shines while the road under the finger is the right one
    std::vector<Ref<Object>> carIndexPosi;                  // the places in the gate and behind it
    Ref<Object> coliderStart;                               // its triggers, which detect cars
    std::vector<std::shared_ptr<Texture>> texture;          // of its light: plain, and for the right road
    Ref<MeshRenderer> renderOfLight;
    Ref<Animator> barrier;                                  // has the parameter "open"
    Ref<Object> targetScreenPosi;                           // the gate moves to its x on the screen; null: to 82 % of the width

    Vec3 GetIndexPosi(int index) const { return carIndexPosi.at(size_t(index))->Position(); }
    void SeleteRoad(int roadindex, bool isTrue);            // isTrue: a car from there is over the right road
    void OnTrigger(Ref<Collider> collider);
    void OnTriggerExit2(Ref<Collider> collider);
    void OnCreate(CarDataTraffic carData);                  // its light shines for a car that comes here

    void OnFirstFrame() override;
    static void Describe(Type<PathStartTraffic>& type);

private:
    void FitPosi();
    void Light(bool isRight);
    bool isRightTexture = false;
};

// The sign at the end of a road. It shows the road's colour.
class PathEndTraffic : public Component {
public:
    Ref<PathCalculate> pathCalculate;
    CarColor colorType = CarColor::None;
    Ref<Object> endPoint;
    Ref<GPoolManger> renderOfRoad;                          // its faces, by CarColor
    std::vector<Ref<MeshRenderer>> road;                    // surfaces of the road, in the same colour
    std::vector<std::shared_ptr<Texture>> texture;          // for `road`, by CarColor
    Ref<ParticleSystem> changeEffect;
    float outSide = -1;                                     // extra distance from the road, metres

    void InitColorType(CarColor color);                     // at once when the scene begins, later animated
    void OnTrigger(Ref<Collider> collider);
    void OnCollision(Ref<Collider> collider);               // only writes to the log
    void CheckCar(DragCarTraffic& dragCar);                 // counts the car if it has this colour

    void OnFirstFrame() override;
    static void Describe(Type<PathEndTraffic>& type);

private:
    void Paint();
    Routine Change();
};

}  // namespace police
