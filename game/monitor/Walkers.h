#pragma once

#include "motion/Animator.h"
#include "parts/LineRenderer.h"
#include "physics/Colliders.h"
#include "ui/Pointer.h"
#include "view/Particles.h"

namespace police::MonitorScene {

// A path through a recording. Its points are the child objects "P0", "P1" and so on. A character follows `keyPoint`, which
// moves along the path.
class DogPathController : public Component {
public:
    Ref<Object> keyPoint;
    float currentProgress = 0;            // where `keyPoint` is on the path, 0 to 1
    std::function<void()> endAction;      // called at the end of the path

    // Reads the positions of the points, and puts `keyPoint` at the start. Call it before StartPath.
    void Init();
    Vec3 GetPathPosition(float percentage) const { return path0.Evaluate(percentage); }
    void StartPath(float duration, std::function<void()> action = nullptr);    // duration: seconds, without pauses
    void PausePath() { isPaused = true; }
    void ResumePath() { isPaused = false; }
    bool IsRunning() const { return isRunning; }

    static void Describe(Type<DogPathController>& type);

private:
    Routine Run(float duration);
    ZRKTPath path0;
    bool isPaused = false, isRunning = false;
};

// A character in a recording. It follows the `keyPoint` of its path. An effect can ask the child to tap the character.
class DogController : public Component, public PointerListener {
public:
    Ref<DogPathController> currentPath;
    Ref<Object> dogToothBone;                        // the character's mouth; SetLostArtifact() puts an object there
    Ref<ParticleSystem> indicationEffect;            // asks the child to tap the character; null: never asks
    Ref<Collider> indicationBoxCollider;             // the area where the child can tap the character
    bool isindicationClicked = false;                // false while the character waits for a tap

    // Follows `path` (null: currentPath) for `duration` seconds, not counting pauses. Calls endAction at the end.
    void StartFollowingCurrentPath(float duration, Ref<DogPathController> path = nullptr,
                                   std::function<void()> endAction = nullptr);
    void StartRunning() { Get<Animator>()->SetTrigger("StartRunning"); }
    void StartWalking() { Get<Animator>()->SetTrigger("StartWalking"); }
    void StopWalking() { Get<Animator>()->SetTrigger("StopWalking"); }
    void StartStandby() { Get<Animator>()->SetTrigger("Standby"); }
    void StopRunning();                   // also stops following the path
    void SwitchIndicationEffect(bool state);
    void SwitchDog(bool state) { object->SetActive(state); }
    void SetLostArtifact(Ref<Object> go, Vec3 localPosition, Vec3 localRotation, Vec3 localScale);
    void SwitchLostArtifactEffect(bool state);    // shows or hides "Effect", a child object of dogToothBone

    void OnCreated() override;
    void OnFrame() override;
    void OnPointerDown(const PointerEvent&) override;
    static void Describe(Type<DogController>& type);

private:
    bool canFollow = false;
};

}  // namespace police::MonitorScene
