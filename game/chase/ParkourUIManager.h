#pragma once

#include "chase/ParkourGuide.h"

namespace police::chase {

// What lies on the screen during the chase: the pause button and the swipe guide.
class ParkourUIManager : public Component {
public:
    Ref<Object> ReturnButton;
    Ref<ParkourGuideScript> GuideUI;

    void ShowDirectionGuide(DragDirectionEnum direction);
    void HideGuide() { GuideUI->HideGuide(); }
    void ShowEndTip() { GuideUI->ShowEndGuidTip(); }

    void OnFirstFrame() override;
    static void Describe(Type<ParkourUIManager>& type);
};

}  // namespace police::chase
