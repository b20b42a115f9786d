#pragma once

#include "monitor/HeldThing.h"
#include "parts/ZRKTTweens.h"
#include "physics/Colliders.h"

namespace police::MonitorScene {

// The tape with the recordings: slides onto the desk, and is dragged into the slot.
class TapeController : public Singleton<TapeController>, public HeldThing {
public:
    Ref<ZRKTTweenPosition> shakeAnimationTweener;    // of this object, on a child of its own
    Ref<Object> rightConner;                         // the corner that a banner must not cover

    void DisplayTape();
    void SwitchBoxCollider(bool state) { Get<BoxCollider>()->SetEnabled(state); }
    void PlayShakeAnimation();
    void StopShakeAnimation() { shakeAnimationTweener->PauseTweener(); }
    void DeleteShakeAnimation() { shakeAnimationTweener->object->Destroy(); }    // it shakes no more

    void OnCreated() override;
    void OnDragStart(const PointerEvent&) override;
    static void Describe(Type<TapeController>& type);

protected:
    void OnGrasp(const PointerEvent&) override;
    void OnCarry(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;

private:
    Vec3 initPosition{0};                            // where it was taken from
    Vec3 shakeInitialPosition{0};
    float tapeDistanceToCamera = 3;
};

// The slot: opens while the tape is held, and takes it in.
class MonitorTapeSlotController : public Singleton<MonitorTapeSlotController> {
public:
    bool isTapeInserted = false;
    Ref<Object> glowingEffectParent;

    void SwitchGlowEffect(bool state) { glowingEffectParent->SetActive(state); }
    void SetToDefaultScale() { object->SetLocalScale({1, 0.3f, 1}); }    // shut
    void SetToDraggingScale() { object->SetLocalScale(Vec3(1)); }        // open
    void ScaleTapeSlot(Vec3 targetScale);            // softly
    bool IsUnder(Vec2 finger) const;                 // pixels
    void InsertTape() { Start(InsertTapeCoroutine()); }

    void OnCreated() override;
    static void Describe(Type<MonitorTapeSlotController>& type);

private:
    Routine InsertTapeCoroutine();
};

}  // namespace police::MonitorScene
