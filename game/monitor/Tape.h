#pragma once

#include "monitor/HeldThing.h"
#include "parts/ZRKTTweens.h"
#include "physics/Colliders.h"

namespace police::MonitorScene {

// The tape with the recordings. It slides onto the desk, and the child drags it into the slot.
class TapeController : public Singleton<TapeController>, public HeldThing {
public:
    Ref<ZRKTTweenPosition> shakeAnimationTweener;    // shakes the tape as a hint
    Ref<Object> rightConner;                         // the tape's corner that must not cover the ad banner

    void DisplayTape();
    void SwitchBoxCollider(bool state) { Get<BoxCollider>()->SetEnabled(state); }
    void PlayShakeAnimation();
    void StopShakeAnimation() { shakeAnimationTweener->PauseTweener(); }
    void DeleteShakeAnimation() { shakeAnimationTweener->object->Destroy(); }    // ends the hints permanently

    void OnCreated() override;
    void OnDragStart(const PointerEvent&) override;
    static void Describe(Type<TapeController>& type);

protected:
    void OnGrasp(const PointerEvent&) override;
    void OnCarry(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;

private:
    Vec3 initPosition{0};                            // where the tape was when the drag began
    Vec3 shakeInitialPosition{0};
    float tapeDistanceToCamera = 3;
};

// The slot for the tape. It opens while the tape is held.
class MonitorTapeSlotController : public Singleton<MonitorTapeSlotController> {
public:
    bool isTapeInserted = false;
    Ref<Object> glowingEffectParent;

    void SwitchGlowEffect(bool state) { glowingEffectParent->SetActive(state); }
    void SetToDefaultScale() { object->SetLocalScale({1, 0.3f, 1}); }    // closes the slot
    void SetToDraggingScale() { object->SetLocalScale(Vec3(1)); }        // opens the slot
    void ScaleTapeSlot(Vec3 targetScale);            // changes the slot's scale within half a second
    bool IsUnder(Vec2 finger) const;                 // true if the finger, in pixels, is on the slot
    void InsertTape() { Start(InsertTapeCoroutine()); }

    void OnCreated() override;
    static void Describe(Type<MonitorTapeSlotController>& type);

private:
    Routine InsertTapeCoroutine();
};

}  // namespace police::MonitorScene
