#pragma once

#include "town/RewardView.h"
#include "town/TownStory.h"

namespace police::town {

// A scene that stands in for games which are not part of this program: a friendly stop on the way, and back home.
class TownPlace : public Component {
public:
    Ref<Object> HeroPos;                              // where the child's officer stands
    Ref<Button> ReturnButton;                         // leads home
    void GoHome() { LoadingScene::Load(ProjectSceneEnum::主场景); }
    void OnFirstFrame() override;
    static void Describe(Type<TownPlace>& type);
};

// The map of the town. Whoever has called waits here; a tap leads on to his place, or home while his letters sleep.
class TownMapPlace : public TownPlace {
public:
    std::vector<Ref<Object>> RoleList;                // by name; those who ask for something are there
    std::vector<Ref<Object>> Stands;                  // where the first and the second of them wait
    std::vector<Ref<Object>> Asleep;                  // beside each stand: letters that are to be woken first

    void OnFirstFrame() override;
    static void Describe(Type<TownMapPlace>& type);
};

// A place where a game would be played. A tap on whoever waits there, and all is well: he has a reward.
class TownGamePlace : public TownPlace {
public:
    TaskPlaceEnum Place{};
    bool IsStory = false;                             // else one of the games that come again and again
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
