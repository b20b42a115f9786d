#pragma once

#include "motion/Animator.h"
#include "physics/Colliders.h"
#include "physics/NavAgent.h"
#include "sound/AudioSource.h"
#include "touch/InputBases.h"
#include "view/Particles.h"

// What moves on the map when somebody comes by or taps it.
namespace police {

// Shows an object in view of the child: each figure and thing below it grows in its place.
void Appear(Object& object);

// Rustles, and drops some leaves, as the car passes.
class TreeMap : public Component, public ContactListener {
public:
    Ref<ParticleSystem> effect;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    static void Describe(Type<TreeMap>& type) { type.Needs("effect", &TreeMap::effect); }
};

class ClickBoatMap : public BaseClick {
public:
    static void Describe(Type<ClickBoatMap>& type) { type.Base<BaseClick>(); }

protected:
    void OnClick() override;
};

// Keeps somebody turned to the officer's car, his face half to the child.
class Rotate : public Component {
public:
    float damping = 2;
    void OnFrame() override;
    static void Describe(Type<Rotate>& type) { type.Field("damping", &Rotate::damping); }
};

// Hides a stroller who comes between the camera and the officer while somebody talks. He returns when the drive goes on.
class StepAside : public Component {
public:
    void OnFrame() override;
    static void Describe(Type<StepAside>&) {}

private:
    bool isAway = false;
    Vec3 size{1};                           // before he vanished
};

// An arrow over the car that points to where it is wanted, while the child drives.
class TipsRotaForCarMap : public Component {
public:
    Ref<Object> center;
    Ref<Object> endPoint;                   // missing: along the trail, to whoever has called
    void OnFrame() override;
    static void Describe(Type<TipsRotaForCarMap>& type);
};

class EffectPosiMap : public Component {
public:
    Ref<Object> target;
    void OnFrame() override { object->SetPosition(target->Position()); }
    static void Describe(Type<EffectPosiMap>& type) { type.Needs("target", &EffectPosiMap::target); }
};

// A car of the town, on its way somewhere.
class MoveCarMap : public Component {
public:
    Ref<Object> rayTransform, endPoint;
    Ref<MeshRenderer> render;               // takes the texture, if both are there
    std::shared_ptr<Texture> texture;
    void OnFirstFrame() override;
    void OnLateFrame() override;            // leans with the road
    static void Describe(Type<MoveCarMap>& type);
};

}  // namespace police
