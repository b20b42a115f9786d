#pragma once

#include "motion/Animator.h"
#include "parts/Singleton.h"
#include "town/MainSceneTaskManager.h"
#include "town/PlayerController.h"

namespace police::town {

// Runs the scene of the officer's home. A tap on the map on the wall opens the map of the town; a tap on the door sends the
// officer to his task. A tutorial shows a new child where to tap.
class MainSceneManager : public Singleton<MainSceneManager> {
public:
    Ref<Object> CharacterPos;                         // parent of the officer, at the world's origin
    Ref<Object> MapEntrance, TaskEntrance;            // MapEntrance is the map on the wall, TaskEntrance the door
    Ref<Animator> DoorAnim;
    Ref<MainSceneTaskManager> TaskManager;
    std::vector<Ref<Object>> MoveToDoorPath;

    bool CanClick = false;                            // true: the map, the door and the officer react to taps
    Ref<PlayerController> Player;

    // Creates the officer whom the child plays. createBySelectUI: the child has just chosen him, and he introduces himself.
    void CreateCharacter(bool createBySelectUI);
    void MapEntranceOnClick(Ref<Object>);
    void TaskEntranceOnClick(Ref<Object>);
    void IntroduceEndGuideToTask() { TaskManager->ShowTaskImmediately(); }
    void GuideToMapEntrance();
    void SetUIClickable(bool canClick) { CanClick = canClick; }
    void PlayerPlayLostAttributeAnim(PlayerAttributeTypeEnum type) { Player->PlayLostAttributeAnim(type); }
    void PlayerPlayRecoverAttributeAnim(PlayerAttributeTypeEnum type) { Player->PlayRecoverAttributeAnim(type); }

    // After delayTime seconds, the officer answers the friend who has called for help. During the tutorial, a hand then points
    // at the door.
    Routine PlayerTurnToTaskPlaceAndTalk(float delayTime);
    void StartTurnToTaskPlaceAndTalk();
    void StopTurnToTaskPlaceAndTalk();

    void OnFirstFrame() override;
    static void Describe(Type<MainSceneManager>& type);

private:
    Routine FollowOut();                              // the camera flies through the door after the officer
};

// The ball on the shelf at the officer's home. It is invisible while he plays with it.
class ShelfBall : public Component {
public:
    void OnFrame() override;
    static void Describe(Type<ShelfBall>&) {}
};

}  // namespace police::town
