#pragma once

#include "town/LoadingScene.h"
#include "town/TaskOffers.h"

namespace police::town {

// Advances the story in the child's saved progress when the child visits the town's places. The games there are not part of
// this program and count as played. A step of the story needs certain letters, which the child must have woken on the map.
struct TownStory {
    // Returns true for a game, and for a step of the story if its letters are awake.
    static bool CanPlay(const TaskOffers::PushTask& task);
    static TaskOffers::PushTask TaskOf(TaskRoleEnum role);    // this friend's first playable task; if none, his first task
    // Returns the scene to load for a task. If its letters are still asleep, that is the officer's home, with the map open.
    static ProjectSceneEnum GoTo(const TaskOffers::PushTask& task);
    static void EnterTaskMap();
    // LettersAt returns the letters that the child learns in the next step of the story, and Complete marks that step as done.
    // If the step isn't playable at this place, LettersAt returns an empty list and Complete does nothing.
    static std::vector<std::string> LettersAt(TaskPlaceEnum place);
    static void Complete(TaskPlaceEnum place);

private:
    static int StepAt(TaskPlaceEnum place);           // ID of the playable step; 0 if none
};

}  // namespace police::town
