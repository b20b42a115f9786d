#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "town/MainSceneTaskManager.h"
#include "town/PlayerController.h"

namespace police::town {

// The officer's home. A tap on the map on the wall opens it, a tap on the door sends the officer out to his task. A child
// who is new here is shown first the one, then the other.
class MainSceneManager : public Singleton<MainSceneManager> {
public:
    Ref<Object> CharacterPos;                         // where the officer stands: the middle of the world
    Ref<Object> MapEntrance, TaskEntrance;
    Ref<Animator> DoorAnim;
    Ref<MainSceneTaskManager> TaskManager;
    std::vector<Ref<Object>> MoveToDoorPath;

    bool CanClick = false;                            // whether taps count in the room now
    Ref<PlayerController> Player;

    void CreateCharacter(bool createBySelectUI);
    void MapEntranceOnClick(Ref<Object>);
    void TaskEntranceOnClick(Ref<Object>);
    void IntroduceEndGuideToTask() { TaskManager->ShowTaskImmediately(); }
    void GuideToMapEntrance();
    void SetUIClickable(bool canClick) { CanClick = canClick; }
    void PlayerPlayLostAttributeAnim(PlayerAttributeTypeEnum type) { Player->PlayLostAttributeAnim(type); }
    void PlayerPlayRecoverAttributeAnim(PlayerAttributeTypeEnum type) { Player->PlayRecoverAttributeAnim(type); }

    // The officer answers who has called. A new child is shown the door after that.
    Routine PlayerTurnToTaskPlaceAndTalk(float delayTime);
    void StartTurnToTaskPlaceAndTalk();
    void StopTurnToTaskPlaceAndTalk();

    void OnFirstFrame() override;
    static void Describe(Type<MainSceneManager>& type);
};

}  // namespace police::town
