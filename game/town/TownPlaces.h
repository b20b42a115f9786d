#pragma once

#include "town/RewardView.h"
#include "town/TownStory.h"

namespace police::town {

// Base of the components that run the town's scenes outside the officer's home. The games that belong to these scenes are not
// part of this program.
class TownPlace : public Component {
public:
    Ref<Object> HeroPos;                              // where the child's officer stands
    Ref<Button> ReturnButton;                         // leads to the officer's home
    void GoHome() { LoadingScene::Load(ProjectSceneEnum::主场景); }
    void OnFirstFrame() override;
    static void Describe(Type<TownPlace>& type);
};

// The crossroads in the town, where friends who need help wait. A tap on a friend leads to the place of his task. Some tasks
// need letters of the alphabet. While one of these letters is asleep, the tap leads to the officer's home, where the child can
// wake the letter.
class TownMapPlace : public TownPlace {
public:
    std::vector<Ref<Object>> RoleList;                // all friends, named as in TaskRoleEnum; shown only if they have a task
    std::vector<Ref<Object>> Stands;                  // where the friends with a task wait
    std::vector<Ref<Object>> Asleep;                  // sleeping letters, one object per stand; shown if they block the task

    void OnFirstFrame() override;
    static void Describe(Type<TownMapPlace>& type);
};

// A place in the town. A tap on the friend who waits there completes the task and shows the reward.
class TownGamePlace : public TownPlace {
public:
    TaskPlaceEnum Place{};
    bool IsStory = false;                             // true: the friend's task is a step of the story; false: a game
    TaskRoleEnum Role{};
    Ref<Object> Friend;
    std::shared_ptr<Template> RewardUI;

    void OnFirstFrame() override;
    static void Describe(Type<TownGamePlace>& type);

private:
    void Finish();
    bool isDone = false;
};

}  // namespace police::town
