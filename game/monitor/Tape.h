#pragma once

#include "monitor/HeldThing.h"
#include "parts/ZRKTTweens.h"
#include "physics/Colliders.h"

namespace police::MonitorScene {

// The tape with the recordings. It slides onto the desk, and the child drags it into the slot.
class TapeController : public Singleton<TapeController>, public HeldThing {
public:
    Ref<ZRKTTweenPosition> shakeAnimationTweener;    // shakes this object; sits on a child
    Ref<Object> rightConner;                         // the corner that a banner must not cover

    void DisplayTape();
    void SwitchBoxCollider(bool state) { Get<BoxCollider>()->SetEnabled(state); }
    void PlayShakeAnimation();
    void StopShakeAnimation() { shakeAnimationTweener->PauseTweener(); }
    void DeleteShakeAnimation() { shakeAnimationTweener->object->Destroy(); }    // it can't shake any more

    void OnCreated() override;
    void OnDragStart(const PointerEvent&) override;
    static void Describe(Type<TapeController>& type);

protected:
    void OnGrasp(const PointerEvent&) override;
    void OnCarry(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;

private:
    Vec3 initPosition{0};                            // where the drag began
    Vec3 shakeInitialPosition{0};
    float tapeDistanceToCamera = 3;
};

// The slot for the tape. It opens while the tape is held.
class MonitorTapeSlotController : public Singleton<MonitorTapeSlotController> {
public:
    bool isTapeInserted = false;
    Ref<Object> glowingEffectParent;

    void SwitchGlowEffect(bool state) { glowingEffectParent->SetActive(state); }
    void SetToDefaultScale() { object->SetLocalScale({1, 0.3f, 1}); }    // shut
    void SetToDraggingScale() { object->SetLocalScale(Vec3(1)); }        // open
    void ScaleTapeSlot(Vec3 targetScale);            // within half a second
    bool IsUnder(Vec2 finger) const;                 // pixels
    void InsertTape() { Start(InsertTapeCoroutine()); }

    void OnCreated() override;
    static void Describe(Type<MonitorTapeSlotController>& type);

private:
    Routine InsertTapeCoroutine();
};

}  // namespace police::MonitorScene
