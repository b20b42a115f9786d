#pragma once

#include "town/LoadingScene.h"
#include "town/TaskOffers.h"

namespace police::town {

// Leads the child through the story of the town. The games of the story are not part of this program: instead, the child
// completes a step by tapping what the friend has called about. Each step needs certain letters of the alphabet. They are
// asleep until the child wakes them, on the map in the officer's home.
struct TownStory {
    // For a step of the story, returns true if the letters that the step needs are awake. Other tasks are always playable.
    static bool CanPlay(const TaskOffers::PushTask& task);
    static std::vector<std::string> AsleepFor(const TaskOffers::PushTask& task);    // letters that the step needs and that sleep
    // Returns the first playable task of the friend `role`, or his first task if none is playable. He must have a task in
    // TaskOffers::TaskList.
    static TaskOffers::PushTask TaskOf(TaskRoleEnum role);
    // Returns the scene to load for a task. If CanPlay is false, returns the officer's home, which then opens with the map.
    static ProjectSceneEnum GoTo(const TaskOffers::PushTask& task);
    static void EnterTaskMap();    // for the tutorial: saves that the child has been at the crossroads
    static int StepAt(TaskPlaceEnum place);           // ID of the story's next step, if it is playable at `place`; else 0
    static std::vector<std::string> LettersOf(int step);    // letters that the child learns in a step; empty if `step` is 0
    // Marks the next step of the story as done, if that step happens at `place` and is playable.
    static void Complete(TaskPlaceEnum place);
};

}  // namespace police::town
