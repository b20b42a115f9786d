#pragma once

#include "chase/ParkourGuide.h"
#include "world/Scene.h"

namespace police::chase {

// The overlay during the chase: the pause button and the swipe guide.
class ParkourUIManager : public Component {
public:
    Ref<Object> ReturnButton;
    Ref<ParkourGuideScript> GuideUI;
    std::shared_ptr<Template> RewardUI;    // template of a town::RewardView

    void InitUI(const std::vector<std::string>&) {}
    void CatchWord(const std::string&) {}
    void ShowDirectionGuide(DragDirectionEnum direction);
    void HideGuide() { GuideUI->HideGuide(); }
    void ShowEndTip() { GuideUI->ShowEndGuidTip(); }
    void ShowRewardUI(Thing* owner, std::function<void()> callback);    // callback: called when the child has the reward

    void OnFirstFrame() override;
    static void Describe(Type<ParkourUIManager>& type);
};

}  // namespace police::chase
