#pragma once

#include "town/LoadingScene.h"
#include "town/TaskOffers.h"

namespace police::town {

// Moves the story on in the child's saved progress when the child visits the town's places. Their games are not part of this
// program and count as played.
struct TownStory {
    // True for a game, and for a step of the story when its letters are awake.
    static bool CanPlay(const TaskOffers::PushTask& task);
    static TaskOffers::PushTask TaskOf(TaskRoleEnum role);    // the first playable task of this caller, else his first
    // Returns the scene for a task tapped on the town's map. While its letters sleep, that is home, with the map open.
    static ProjectSceneEnum GoTo(const TaskOffers::PushTask& task);
    static void EnterTaskMap();
    // For the next story step, if it is playable at this place: LettersAt returns its letters, Complete marks it as done.
    static std::vector<std::string> LettersAt(TaskPlaceEnum place);
    static void Complete(TaskPlaceEnum place);

private:
    static int StepAt(TaskPlaceEnum place);           // ID of the playable step; 0 if none
};

}  // namespace police::town
