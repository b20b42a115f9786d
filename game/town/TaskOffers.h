#pragma once

#include "town/CommonData.h"
#include "town/GuideSounds.h"

namespace police::town {

// The tasks that the child can choose from. The main task is the next step of the town's story. The branch task is a game at
// the supermarket or in the orchard. Once the story is complete, there are two branch tasks.
class TaskOffers {
public:
    struct PushTask {
        int TaskID = 0;                               // ID of the step of the story; 0 for a branch task
        bool IsMainTask = false;
        TaskPlaceEnum Place{};
        TaskRoleEnum Role{};                          // the friend who calls for help
    };
    inline static std::vector<PushTask> TaskList;     // at most two tasks; the main task comes first

    static void GetATask();                           // adds a task to TaskList, unless there are two already
    static PushTask GetCurrentMainTask();             // IsMainTask is false if the story is complete
    static PushTask GetBranchTask();                  // creates a random branch task, without adding it to TaskList
    static bool IsAllMainTaskComplete();
    static bool IsMainTaskPlace(TaskPlaceEnum place); // true if TaskList has a main task at `place`
    // At each place, the story has two parts. Returns the part to which the main task in TaskList belongs, 1 or 2. Returns 0 if
    // TaskList has no main task.
    static int GetMainTaskPlaceIndex();

    static bool IsTrouble(const PushTask& task);      // true: the friend is worried; false: he asks for a favour

    // The spoken line that announces a task: `tavik` if the child plays officer Tavik, `nisha` if officer Nisha. Null: no line.
    struct Voice {
        GuideSoundEnum tavik{}, nisha{};
    };
    static Voice VoiceOf(const PushTask& task);
};

}  // namespace police::town
