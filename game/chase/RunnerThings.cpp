#include "chase/RunnerThings.h"

#include "chase/ParkourPlayerController.h"
#include "view/Renderers.h"

namespace police::chase {

void ColliderTrigger::SetEnterCallBack(Thing* owner, std::function<void(Collider&)> triggerEnterCallBack) {
    triggerEnter.Clear();
    triggerEnter.Add(owner, [call = std::move(triggerEnterCallBack)](Ref<Collider> other) { call(*other); });
}

void ColliderTrigger::TriggerTrue(bool isAddive) {
    if (Ref<IAddAttribute> reaction = Get<IAddAttribute>()) reaction->AddForce(isAddive);
}

void AutoDisbale::OnFrame() {
    if (t <= 0) return;
    t -= clocks.frame;
    if (t <= 0) object->SetActive(false);
}

void HighBar::OnFrame() {
    const float past = ParkourPlayerController::Instance()->Player->object->Position().z - object->Position().z;
    if (past < -1) return;
    object->GetBelow<MeshRenderer>()->OwnMaterial().colour.a = 1 - Clamp01(past + 0.5f);
}

void APlayerAnimator::Describe(Type<APlayerAnimator>& type) {
    type.Method<&APlayerAnimator::PlayTriggerAnimator>("PlayTriggerAnimator");
    type.Method<&APlayerAnimator::PlayAnimar>("PlayAnimar");
}

}  // namespace police::chase
