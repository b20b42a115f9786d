#pragma once

#include "town/RewardView.h"
#include "town/TownStory.h"

namespace police::town {

// A scene in place of a game that is not part of this program. A button leads home.
class TownPlace : public Component {
public:
    Ref<Object> HeroPos;                              // where the child's officer stands
    Ref<Button> ReturnButton;                         // leads home
    void GoHome() { LoadingScene::Load(ProjectSceneEnum::主场景); }
    void OnFirstFrame() override;
    static void Describe(Type<TownPlace>& type);
};

// The map of the town, where the callers wait. A tap on one leads to his place; if his letters still sleep, it leads home.
class TownMapPlace : public TownPlace {
public:
    std::vector<Ref<Object>> RoleList;                // named as in TaskRoleEnum; only callers are shown
    std::vector<Ref<Object>> Stands;                  // where the callers wait, in order
    std::vector<Ref<Object>> Asleep;                  // one per stand, shown while the letters sleep

    void OnFirstFrame() override;
    static void Describe(Type<TownMapPlace>& type);
};

// A place in the town. A tap on the friend who waits there completes the task and shows the reward.
class TownGamePlace : public TownPlace {
public:
    TaskPlaceEnum Place{};
    bool IsStory = false;                             // false: one of the repeating games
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
