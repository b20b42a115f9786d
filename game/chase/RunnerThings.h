#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "view/Camera.h"

namespace police::chase {

// The reaction of a thing on the street when the runner hits it: a bar topples, a box bursts, a protective shield disappears.
struct IAddAttribute {
    virtual ~IAddAttribute() = default;
    virtual void AddForce(bool isAdd) = 0;    // isAdd: true if the runner has landed on the thing
};

// A zone that calls a function when a collider enters.
class ColliderTrigger : public Component, public ContactListener {
public:
    void SetEnterCallBack(Thing* owner, std::function<void(Collider&)> triggerEnterCallBack);    // replaces the old callback
    void TriggerTrue(bool isAddive);      // calls AddForce(isAddive) of the IAddAttribute on the same object
    void OnTriggerEnter(Collider& other) override { triggerEnter.Raise(&other); }
    static void Describe(Type<ColliderTrigger>&) {}

private:
    Event<Ref<Collider>> triggerEnter;
};

// Hides its object when an event of the scene calls TriggerCallBack().
class BaseObsTrigger : public Component {
public:
    void TriggerCallBack() { object->SetActive(false); }
    static void Describe(Type<BaseObsTrigger>& type) { type.Method<&BaseObsTrigger::TriggerCallBack>("TriggerCallBack"); }
};

// Hides its object `lifeTime` seconds after it was shown.
class AutoDisbale : public Component {
public:
    float lifeTime = 0;
    void OnEnabled() override { t = lifeTime; }
    void OnFrame() override;
    static void Describe(Type<AutoDisbale>& type) { type.Field("lifeTime", &AutoDisbale::lifeTime); }

private:
    float t = 0;
};

// A high bar, which would hide the runner from the camera behind him. It fades as he passes.
class HighBar : public Component {
public:
    void OnFrame() override;
    static void Describe(Type<HighBar>&) {}
};

// Lets events of scenes and clips control the Animator on the same object.
class APlayerAnimator : public Component {
public:
    void PlayTriggerAnimator(const std::string& name) { _animator->SetTrigger(name); }
    void PlayAnimar(const std::string& name) { _animator->Play(name); }
    void OnCreated() override { _animator = Get<Animator>(); }
    static void Describe(Type<APlayerAnimator>& type);

private:
    Ref<Animator> _animator;
};

// Moves its object to the position (0, 0, -0.4) when the object is created.
class ScreenFiTo2 : public Component {
public:
    Ref<Camera> m_camera;                 // unused, though scenes can set it
    void OnCreated() override { object->SetPosition({0, 0, -0.4f}); }
    static void Describe(Type<ScreenFiTo2>& type) { type.Field("m_camera", &ScreenFiTo2::m_camera); }
};
class ScreenFiTo : public ScreenFiTo2 {
public:
    static void Describe(Type<ScreenFiTo>& type) { type.Base<ScreenFiTo2>(); }
};

inline constexpr const char* Runner = "Player";    // tag of the officer's collider
inline constexpr const char* Robber = "rob";       // tag of the robber's collider

}  // namespace police::chase
