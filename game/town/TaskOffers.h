#pragma once

#include "town/CommonData.h"
#include "town/GuideSounds.h"

namespace police::town {

// The tasks that the child can choose from: the next step of the story, and a game at the supermarket or in the orchard. Once
// the story is complete, both tasks are games.
class TaskOffers {
public:
    struct PushTask {
        int TaskID = 0;                               // ID of the step of the story; 0: the task is a game
        bool IsMainTask = false;
        TaskPlaceEnum Place{};
        TaskRoleEnum Role{};                          // the friend who calls for help
    };
    inline static std::vector<PushTask> TaskList;     // at most two; the step of the story comes first

    static void GetATask();                           // adds a task to TaskList, unless it has two
    static PushTask GetCurrentMainTask();
    static PushTask GetBranchTask();
    static bool IsAllMainTaskComplete();
    static bool IsMainTaskPlace(TaskPlaceEnum place);
    // Returns the number of the part to which the story's task in TaskList belongs. Each place counts its own parts, from 1.
    // Returns 0 if TaskList has only games.
    static int GetMainTaskPlaceIndex();

    // The spoken line that announces a task: `tavik` if the child plays officer Tavik, `nisha` if officer Nisha. Null: no line.
    struct Voice {
        GuideSoundEnum tavik{}, nisha{};
    };
    static Voice VoiceOf(const PushTask& task);
};

}  // namespace police::town
