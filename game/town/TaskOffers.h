#pragma once

#include "town/CommonData.h"
#include "town/GuideSounds.h"

namespace police::town {

// What the town asks of the officer: the next step of the story, and a game at the supermarket or in the orchard. Once the
// story is told, there are two games.
class TaskOffers {
public:
    struct PushTask {
        int TaskID = 0;                               // 0: a game
        bool IsMainTask = false;
        TaskPlaceEnum Place{};
        TaskRoleEnum Role{};                          // who asks
    };
    inline static std::vector<PushTask> TaskList;     // at most two, the story first

    static void GetATask();                           // adds one, if there is one to add
    static PushTask GetCurrentMainTask();
    static PushTask GetBranchTask();
    static bool IsAllMainTaskComplete();
    static bool IsMainTaskPlace(TaskPlaceEnum place);
    static int GetMainTaskPlaceIndex();               // 1 for the first story of its place; 0: no story is offered

    // How that is said, to Tavik or to Nisha. Null: it has no voice.
    struct Voice {
        GuideSoundEnum tavik{}, nisha{};
    };
    static Voice VoiceOf(const PushTask& task);
};

}  // namespace police::town
