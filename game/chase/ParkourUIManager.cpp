#include "chase/ParkourUIManager.h"

#include "foundation/InputBases.h"
#include "foundation/PausePanel.h"

namespace police::chase {

void ParkourUIManager::Describe(Type<ParkourUIManager>& type) {
    type.Needs("ReturnButton", &ParkourUIManager::ReturnButton);
    type.Needs("GuideUI", &ParkourUIManager::GuideUI);
}

void ParkourUIManager::OnFirstFrame() {
    EventTriggerListener::Get(ReturnButton).onClick.Add(this, [](Ref<Object>) { PausePanel::Instance()->Show(); });
}

void ParkourUIManager::ShowDirectionGuide(DragDirectionEnum direction) {
    GuideUI->object->SetActive(true);
    GuideUI->ShowGuide(direction);
}

}  // namespace police::chase
