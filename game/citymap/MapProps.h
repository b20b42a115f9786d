#pragma once

#include "motion/Animator.h"
#include "physics/Colliders.h"
#include "physics/NavAgent.h"
#include "sound/AudioSource.h"
#include "touch/InputBases.h"
#include "view/Particles.h"

// Objects that move on the map, some of them when the car passes or the child taps them.
namespace police {

// Activates a hidden object. Each figure and thing in it grows to its full size, `after` seconds from now.
void Appear(Object& object, float after = 0);

// A tree that rustles and drops leaves when the car passes.
class TreeMap : public Component, public ContactListener {
public:
    Ref<ParticleSystem> effect;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    static void Describe(Type<TreeMap>& type) { type.Needs("effect", &TreeMap::effect); }
};

// A boat that rocks when tapped.
class ClickBoatMap : public BaseClick {
public:
    static void Describe(Type<ClickBoatMap>& type) { type.Base<BaseClick>(); }

protected:
    void OnClick() override;
};

// Keeps a character turned to a point between the officer's car and the camera.
class Rotate : public Component {
public:
    float damping = 2;                      // higher values turn him faster
    void OnFrame() override;
    static void Describe(Type<Rotate>& type) { type.Field("damping", &Rotate::damping); }
};

// Hides a character who stands between the camera and the officer during a talk, until the child can drive again.
class StepAside : public Component {
public:
    void OnFrame() override;
    static void Describe(Type<StepAside>&) {}

private:
    bool isAway = false;
    Vec3 size{1};                           // the character's scale before he was hidden
};

// An arrow above the car that points to the goal while the child drives. Hidden without a goal.
class TipsRotaForCarMap : public Component {
public:
    Ref<Object> center;                     // the arrow stays at this object's position
    Ref<Object> endPoint;                   // the goal; if null, the arrow points along the route to the reporter
    void OnFrame() override;
    static void Describe(Type<TipsRotaForCarMap>& type);
};

class EffectPosiMap : public Component {
public:
    Ref<Object> target;
    void OnFrame() override { object->SetPosition(target->Position()); }
    static void Describe(Type<EffectPosiMap>& type) { type.Needs("target", &EffectPosiMap::target); }
};

// A car that drives through the town to `endPoint`.
class MoveCarMap : public Component {
public:
    Ref<Object> rayTransform, endPoint;     // rayTransform: marks the place where the slope of the road is measured
    Ref<MeshRenderer> render;               // the part that shows `texture`; may be null
    std::shared_ptr<Texture> texture;
    void OnFirstFrame() override;
    void OnLateFrame() override;            // tilts the car with the road
    static void Describe(Type<MoveCarMap>& type);
};

}  // namespace police
