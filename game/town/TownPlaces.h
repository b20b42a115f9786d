#pragma once

#include "town/RewardView.h"
#include "town/TownStory.h"
#include "view/Particles.h"

namespace police::town {

// Big letters of the alphabet that lie or stand at a place of the town.
class TownLetters : public Component {
public:
    std::vector<Ref<MeshRenderer>> Places;            // one for each letter
    std::vector<std::string> Letters;                 // shown if the story has none for this place
    // For each place, the model file with a mesh for each letter; the last one also serves all places after it. In this one,
    // the letters smile.
    std::vector<std::string> Models{"town/letters"};

    // Hides the places that are left over, and moves the others to the middle. An empty list shows `Letters`.
    void Show(const std::vector<std::string>& letters);
    void Smile() { ShowFaces({"town/letters"}); }
    static void Describe(Type<TownLetters>& type);

private:
    void ShowFaces(const std::vector<std::string>& models);
    std::vector<Vec3> origins;                        // of the places, before Show moves them
};

// Shows what a friend calls about, behind him, while he calls the officer at home. There is one for each place of the town.
class TownTroubles : public Component {
public:
    std::vector<Ref<Animator>> Story;                 // by part of the story; if there are too few, they repeat
    std::vector<Ref<Animator>> Games;                 // by kind of game; these repeat, too
    Ref<TownLetters> Asleep;                          // may be null; shown in the first part until the child has woken its letters
    void Show(const TaskOffers::PushTask& task);
    static void Describe(Type<TownTroubles>& type);
};

// Base of the components that run the town's scenes outside the officer's home. The games that belong to these scenes are not
// part of this program.
class TownPlace : public Component {
public:
    Ref<Object> HeroPos;                              // where the child's officer stands
    std::string HeroState = "待机";                   // state of his animator with which he begins
    Ref<Button> ReturnButton;                         // leads to the officer's home
    // The door of his home, if it is here. It opens after the trigger "Open"; its child 这里 marks where to tap.
    Ref<Animator> Door;
    void GoHome();                                    // through the door, if it is here
    void OnFirstFrame() override;
    static void Describe(Type<TownPlace>& type);

protected:
    void Worry(Ref<Animator> friendInNeed);           // the officer worries, too
    void Ask(GuideSoundEnum line);                    // tells the child what to do, and repeats it while the child waits
    Ref<Animator> hero;                               // Tavik, unless the child has chosen an officer
    CallId asking = 0;

private:
    bool isGoingIn = false;
};

// The crossroads in the town, where friends who need help wait. A tap on a friend leads to the place of his task. Some tasks
// need letters of the alphabet. While one of these letters is asleep, a tap on the friend or on the sleeping letters leads to the
// officer's home, where the child can wake them.
class TownMapPlace : public TownPlace {
public:
    std::vector<Ref<Object>> RoleList;                // all friends, named as in TaskRoleEnum; shown only if they have a task
    std::vector<Ref<Object>> Stands;                  // where the friends with a task wait
    std::vector<Ref<TownLetters>> Asleep;             // sleeping letters, one object per stand; shown if they block the task

    void OnFirstFrame() override;
    static void Describe(Type<TownMapPlace>& type);
};

// A place in the town where a friend needs help. The child sees what he has called about, such as letters in a trap. A tap on it,
// or on one of the figures, puts it right and leads to the reward.
class TownGamePlace : public TownPlace {
public:
    TaskPlaceEnum Place{};
    bool IsStory = false;                             // true: the friend's task is a step of the story; false: a game
    TaskRoleEnum Role{};
    Ref<Object> Friend;
    // What the friend can have called about, by the part of the story or the kind of game; if there are too few, they repeat.
    // After the trigger "Help", its animator puts it right and then enters the state "好了"; its child 声 has the sound for it.
    // TownLetters, if it has them, show the letters that the child learns.
    std::vector<Ref<Animator>> Troubles;
    std::shared_ptr<Template> RewardUI;

    void OnFirstFrame() override;
    static void Describe(Type<TownGamePlace>& type);

private:
    Routine Help();
    Ref<Animator> trouble, friendAnimator;
    std::vector<std::string> letters;                 // those that the child learns here
    bool isDone = false;
};

}  // namespace police::town
