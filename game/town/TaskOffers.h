#pragma once

#include "town/CommonData.h"
#include "town/GuideSounds.h"

namespace police::town {

// The tasks offered to the officer: the next step of the story, and a game at the supermarket or in the orchard. After the end
// of the story, two games.
class TaskOffers {
public:
    struct PushTask {
        int TaskID = 0;                               // 0: a game
        bool IsMainTask = false;
        TaskPlaceEnum Place{};
        TaskRoleEnum Role{};                          // the caller
    };
    inline static std::vector<PushTask> TaskList;     // at most two, the story first

    static void GetATask();                           // adds one if there is room
    static PushTask GetCurrentMainTask();
    static PushTask GetBranchTask();
    static bool IsAllMainTaskComplete();
    static bool IsMainTaskPlace(TaskPlaceEnum place);
    static int GetMainTaskPlaceIndex();               // 1 for the first story of its place; 0: no story is offered

    // The lines that announce a task, to Tavik and to Nisha. Null: no line.
    struct Voice {
        GuideSoundEnum tavik{}, nisha{};
    };
    static Voice VoiceOf(const PushTask& task);
};

}  // namespace police::town
