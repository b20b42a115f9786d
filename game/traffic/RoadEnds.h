#pragma once

#include "motion/Animator.h"
#include "physics/Colliders.h"
#include "traffic/GPoolManger.h"
#include "traffic/PathCalculate.h"
#include "view/Particles.h"

namespace police {

class DragCarTraffic;

// Plays a sound unless it can be heard already.
void SoundOnce(const std::string& key);

// The gate at the beginning of a road, where its cars wait.
class PathStartTraffic : public Component {
public:
    Ref<PathCalculate> pathCalculate;
    CarColor colorType = CarColor::None;                    // of its road
    Ref<Object> startEffect;                                // shines while the road under the finger is the right one
    std::vector<Ref<Object>> carIndexPosi;                  // the places in the gate and behind it
    Ref<Object> coliderStart;                               // what notices the cars
    std::vector<std::shared_ptr<Texture>> texture;          // of its light: plain, and for the right road
    Ref<MeshRenderer> renderOfLight;
    Ref<Animator> barrier;                                  // knows "open"
    Ref<Object> targetScreenPosi;                           // where it stands across the screen; missing: at 82 %

    Vec3 GetIndexPosi(int index) const { return carIndexPosi.at(size_t(index))->Position(); }
    void SeleteRoad(int roadindex, bool isTrue);            // whether the finger of a car from that road is on the right one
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

// The sign at the end of a road, which tells whose road it is.
class PathEndTraffic : public Component {
public:
    Ref<PathCalculate> pathCalculate;
    CarColor colorType = CarColor::None;
    Ref<Object> endPoint;
    Ref<GPoolManger> renderOfRoad;                          // its faces, by CarColor
    std::vector<Ref<MeshRenderer>> road;                    // what lies on the ground in the same colour
    std::vector<std::shared_ptr<Texture>> texture;          // paint for that, by CarColor
    Ref<ParticleSystem> changeEffect;
    float outSide = -1;                                     // metres further back

    void InitColorType(CarColor color);                     // at once when the scene begins, else as a small show
    void OnTrigger(Ref<Collider> collider);
    void OnCollision(Ref<Collider> collider);               // only tells the log
    void CheckCar(DragCarTraffic& dragCar);                 // counts it if it belongs here

    void OnFirstFrame() override;
    static void Describe(Type<PathEndTraffic>& type);

private:
    void Paint();
    Routine Change();
};

}  // namespace police
