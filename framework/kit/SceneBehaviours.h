#pragma once

#include "ui/Rect.h"
#include "view/Particles.h"

// Small components that only scenes use.
namespace quillo {

using namespace engine;

// Hides a particle system's object when all particles are gone.
class SmartParticleFx : public Component {
public:
    bool AutoHide = false;       // false: hides the object only after a call of Hide()

    void Play();
    void Hide();                 // stops emitting; existing particles finish

    void OnCreated() override { _par = Get<ParticleSystem>(); }
    void OnFrame() override;
    static void Describe(Type<SmartParticleFx>& type);

private:
    bool _isHiding = false;
    Ref<ParticleSystem> _par;
};

// Keeps its object at the same world position or rotation, even if an animation moves the object.
class AnimationLock : public Component {
public:
    bool LockPosition() const { return _lockPosition; }
    bool LockRotation() const { return _lockRotation; }
    void SetLockPosition(bool on);    // true: keeps the position that the object has now
    void SetLockRotation(bool on);    // true: keeps the rotation that the object has now

    void OnFirstFrame() override;
    void OnFrame() override { Hold(); }
    void OnLateFrame() override { Hold(); }
    static void Describe(Type<AnimationLock>& type);

private:
    void Hold();
    bool _lockPosition = false, _lockRotation = false;
    Vec3 _position{0};
    Quat _rotation{1, 0, 0, 0};
};

// Makes its object fill the canvas. On screens wider than 2:1 the object fills only the middle 2:1 area, so that things at its
// edges stay within a child's view.
class UIScreenBoundary : public Component {
public:
    void OnCreated() override { Fit(); }
    void OnFrame() override { Fit(); }
    static void Describe(Type<UIScreenBoundary>& type);

private:
    void Fit();
    Vec2 cachedSize{0};          // the canvas's size when the object was last fitted to it
};

// Shows a hint when the child has done nothing for a while.
class Reminder : public Component {
public:
    Ref<Object> targetObj;       // the hint
    float InitDelay = 0;         // seconds from StartReminder() to the first hint
    float ActivateDelay = 0;     // seconds from Suppress() to the next hint

    void StartReminder();
    void StopReminder();
    void Suppress();             // call when the child does something

    void OnCreated() override { targetObj->SetActive(false); }
    void OnFrame() override;
    static void Describe(Type<Reminder>& type);

private:
    bool _started = false;
    float _currentTime = 0;      // seconds until the next hint
};

}  // namespace quillo
