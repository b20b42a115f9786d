#pragma once

#include "motion/Animator.h"
#include "parts/LineRenderer.h"
#include "physics/Colliders.h"
#include "ui/Pointer.h"
#include "view/Particles.h"

namespace police::MonitorScene {

// A way through a recording: its children "P0", "P1" and so on. A point that runs along it leads whoever walks there.
class DogPathController : public Component {
public:
    Ref<Object> keyPoint;
    float currentProgress = 0;            // share of the way that it has come
    std::function<void()> endAction;      // at the end of the way

    void Init();                          // from where the points are now; the leading point goes to the start
    Vec3 GetPathPosition(float percentage) const { return path0.Evaluate(percentage); }
    void StartPath(float duration, std::function<void()> action = nullptr);    // seconds, without the pauses
    void PausePath() { isPaused = true; }
    void ResumePath() { isPaused = false; }
    bool IsRunning() const { return isRunning; }

    static void Describe(Type<DogPathController>& type);

private:
    Routine Run(float duration);
    ZRKTPath path0;
    bool isPaused = false, isRunning = false;
};

// Who is seen in a recording: glides after the leading point and looks where it goes. The dog may also ask to be tapped.
class DogController : public Component, public PointerListener {
public:
    Ref<DogPathController> currentPath;
    Ref<Object> dogToothBone;                        // what it has found hangs there, and its child "Effect" sparkles
    Ref<ParticleSystem> indicationEffect;            // calls the finger; missing: never
    Ref<Collider> indicationBoxCollider;             // what the finger meets then
    bool isindicationClicked = false;                // tapped, or switched off

    void StartFollowingCurrentPath(float duration, Ref<DogPathController> path = nullptr,
                                   std::function<void()> endAction = nullptr);
    void StartRunning() { Get<Animator>()->SetTrigger("StartRunning"); }
    void StartWalking() { Get<Animator>()->SetTrigger("StartWalking"); }
    void StopWalking() { Get<Animator>()->SetTrigger("StopWalking"); }
    void StartStandby() { Get<Animator>()->SetTrigger("Standby"); }
    void StopRunning();                   // and stays where it is
    void SwitchIndicationEffect(bool state);
    void SwitchDog(bool state) { object->SetActive(state); }
    void SetLostArtifact(Ref<Object> go, Vec3 localPosition, Vec3 localRotation, Vec3 localScale);
    void SwitchLostArtifactEffect(bool state);

    void OnCreated() override;
    void OnFrame() override;
    void OnPointerDown(const PointerEvent&) override;
    static void Describe(Type<DogController>& type);

private:
    bool canFollow = false;
};

}  // namespace police::MonitorScene
