#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "physics/Colliders.h"
#include "view/Camera.h"

namespace police::chase {

// How a thing on the street gives way to who meets it: a bar topples, a box bursts, a gift vanishes.
struct IAddAttribute {
    virtual ~IAddAttribute() = default;
    virtual void AddForce(bool isAdd) = 0;
};

// A zone that tells whoever has asked who comes into it.
class ColliderTrigger : public Component, public ContactListener {
public:
    void SetEnterCallBack(Thing* owner, std::function<void(Collider&)> triggerEnterCallBack);    // in place of another
    void TriggerTrue(bool isAddive);      // lets the thing around it react
    void OnTriggerEnter(Collider& other) override { triggerEnter.Raise(&other); }
    static void Describe(Type<ColliderTrigger>&) {}

private:
    Event<Ref<Collider>> triggerEnter;
};

// Hides its object when scene data say so.
class BaseObsTrigger : public Component {
public:
    void TriggerCallBack() { object->SetActive(false); }
    static void Describe(Type<BaseObsTrigger>& type) { type.Method<&BaseObsTrigger::TriggerCallBack>("TriggerCallBack"); }
};

// Hides its object so many seconds after it was shown.
class AutoDisbale : public Component {
public:
    float lifeTime = 0;
    void OnEnabled() override { t = lifeTime; }
    void OnFrame() override;
    static void Describe(Type<AutoDisbale>& type) { type.Field("lifeTime", &AutoDisbale::lifeTime); }

private:
    float t = 0;
};

// A bar high enough to hide the runner from the camera behind him: it turns clear as he passes.
class HighBar : public Component {
public:
    void OnFrame() override;
    static void Describe(Type<HighBar>&) {}
};

// Moves the figure beside it, for scene data and clips.
class APlayerAnimator : public Component {
public:
    void PlayTriggerAnimator(const std::string& name) { _animator->SetTrigger(name); }
    void PlayAnimar(const std::string& name) { _animator->Play(name); }
    void OnCreated() override { _animator = Get<Animator>(); }
    static void Describe(Type<APlayerAnimator>& type);

private:
    Ref<Animator> _animator;
};

// Stands right before a camera that looks from the world's middle.
class ScreenFiTo2 : public Component {
public:
    Ref<Camera> m_camera;
    void OnCreated() override { object->SetPosition({0, 0, -0.4f}); }
    static void Describe(Type<ScreenFiTo2>& type) { type.Field("m_camera", &ScreenFiTo2::m_camera); }
};
class ScreenFiTo : public ScreenFiTo2 {
public:
    static void Describe(Type<ScreenFiTo>& type) { type.Base<ScreenFiTo2>(); }
};

inline constexpr const char* Runner = "Player";    // tags by which things on the street know who comes
inline constexpr const char* Robber = "rob";

}  // namespace police::chase
