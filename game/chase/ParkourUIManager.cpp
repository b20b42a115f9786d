#include "chase/ParkourUIManager.h"

#include "parts/PausePanel.h"
#include "parts/Utility.h"
#include "touch/InputBases.h"
#include "town/RewardView.h"

namespace police::chase {

void ParkourUIManager::Describe(Type<ParkourUIManager>& type) {
    type.FullName("Vurodu.VivEr.ParkourUIManager");
    type.Needs("ReturnButton", &ParkourUIManager::ReturnButton);
    type.Needs("GuideUI", &ParkourUIManager::GuideUI);
    type.Needs("RewardUI", &ParkourUIManager::RewardUI);
}

void ParkourUIManager::OnFirstFrame() {
    EventTriggerListener::Get(ReturnButton).onClick.Add(this, [](Ref<Object>) { PausePanel::Instance()->Show(); });
}

void ParkourUIManager::ShowDirectionGuide(DragDirectionEnum direction) {
    GuideUI->object->SetActive(true);
    GuideUI->ShowGuide(direction);
}

void ParkourUIManager::ShowRewardUI(Thing* owner, std::function<void()> callback) {
    Ref<Object> view = Utility::InstantiateGO(RewardUI, object);
    view->Get<Rect>()->SetOffsets(Vec2(0), Vec2(0));
    view->SetPosition({0, 0, -100});
    view->Get<town::RewardView>()->Init(TaskRoleEnum::大笨熊, owner, std::move(callback), {});
}

}  // namespace police::chase
