#pragma once

#include "town/LoadingScene.h"
#include "town/TaskOffers.h"

namespace police::town {

// What a visit to the town's places changes in the child's record. The games that are played there are not part of this
// program; the story goes on as if they had been.
struct TownStory {
    // A task can be played once the letters of its story are awake.
    static bool CanPlay(const TaskOffers::PushTask& task);
    static TaskOffers::PushTask TaskOf(TaskRoleEnum role);    // of those that he has on offer: one that can be played, if any
    // On the map of the town. The scene of the task; home, where the map opens, while its letters sleep.
    static ProjectSceneEnum GoTo(const TaskOffers::PushTask& task);
    static void EnterTaskMap();
    // The next step of the story at a place: the letters that are learned in it, and that it is done. Nothing, if none can
    // be played there.
    static std::vector<std::string> LettersAt(TaskPlaceEnum place);
    static void Complete(TaskPlaceEnum place);

private:
    static int StepAt(TaskPlaceEnum place);           // 0: none
};

}  // namespace police::town
