#pragma once

#include "town/LoadingScene.h"
#include "town/TaskOffers.h"

namespace police::town {

// Leads the child through the story of the town. The games of the story are not part of this program: instead, the child
// completes a step by tapping the friend who waits for help. Each step needs certain letters, which the child must first wake
// on the map.
struct TownStory {
    // Returns true for a game. For a step of the story, returns whether the letters that it needs are awake.
    static bool CanPlay(const TaskOffers::PushTask& task);
    // Returns this friend's first playable task; if none is playable, his first task.
    static TaskOffers::PushTask TaskOf(TaskRoleEnum role);
    // Returns the scene to load for a task. If CanPlay is false, that is the officer's home, which then opens with the map.
    static ProjectSceneEnum GoTo(const TaskOffers::PushTask& task);
    static void EnterTaskMap();
    // LettersAt returns the letters that the child learns in the next step of the story, and Complete marks that step as done.
    // If that step happens elsewhere or isn't playable yet, LettersAt returns an empty list and Complete does nothing.
    static std::vector<std::string> LettersAt(TaskPlaceEnum place);
    static void Complete(TaskPlaceEnum place);

private:
    static int StepAt(TaskPlaceEnum place);           // ID of the playable step; 0 if none
};

}  // namespace police::town
