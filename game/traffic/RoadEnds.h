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

// The point from which the next cars of a road come. When the scene loads, it moves to just outside the picture.
class RoadStart : public Component {
public:
    void OnCreated() override;
    static void Describe(Type<RoadStart>& type) { type.Order(-1); }    // before PathCalculate reads its points
};

// The gate at the beginning of a road, where the cars of that road wait.
class PathStartTraffic : public Component {
public:
    Ref<PathCalculate> pathCalculate;
    CarColor colorType = CarColor::None;                    // colour of the sign at the road's end
    // Shines while the child drags a car from this gate to the road of the car's colour.
    Ref<Object> startEffect;
    std::vector<Ref<Object>> carIndexPosi;                  // places for waiting cars; element 0: in the gate; 1: behind it
    Ref<Object> coliderStart;                               // the gate's triggers, which detect cars
    // Textures of the gate's light. Element 0: normal; element 1: while the child drags a car to the road of the car's colour.
    std::vector<std::shared_ptr<Texture>> texture;
    Ref<MeshRenderer> renderOfLight;
    Ref<Animator> barrier;                                  // animates the gate's barrier; has the parameter "open"
    // When the scene starts, the gate moves to this object's x on the screen; null: to 82 % of the screen's width.
    Ref<Object> targetScreenPosi;

    Vec3 GetIndexPosi(int index) const { return carIndexPosi.at(size_t(index))->Position(); }
    // Opens or closes the gate while the child drags a car. The gate ignores cars of other roads than its own.
    // roadindex: the road on which the car came. isTrue: the finger is over the road of the car's colour, so the gate opens.
    void SeleteRoad(int roadindex, bool isTrue);
    void OnTrigger(Ref<Collider> collider);                 // called when a collider enters the gate
    void OnTriggerExit2(Ref<Collider> collider);            // called when a collider leaves the gate
    void OnCreate(CarDataTraffic carData);                  // not used; shows startEffect for a new car on this gate's road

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
    Ref<Object> endPoint;                                   // where the road ends
    Ref<GPoolManger> renderOfRoad;                          // shows the sign's plate for colorType
    std::vector<Ref<MeshRenderer>> road;                    // surfaces of the road, in the sign's colour
    std::vector<std::shared_ptr<Texture>> texture;          // textures for `road`, by CarColor
    Ref<ParticleSystem> changeEffect;
    float outSide = -1;                                     // extra distance of the sign from the road, metres; below 0: none

    // Gives the sign and its road a colour: at once in the first 5 seconds of the scene, later with an animation.
    void InitColorType(CarColor color);
    void OnTrigger(Ref<Collider> collider);
    void OnCollision(Ref<Collider> collider);               // only writes to the log
    void CheckCar(DragCarTraffic& dragCar);                 // counts the car as arrived if it has the sign's colour

    void OnFirstFrame() override;
    static void Describe(Type<PathEndTraffic>& type);

private:
    void Paint();
    Routine Change();
};

}  // namespace police
