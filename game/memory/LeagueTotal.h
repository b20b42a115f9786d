#pragma once

#include "memory/CaseState.h"

namespace police {

// Reports the game's events and page times to the usage statistics. Never logged: they contain the child's age.
struct LeagueTotal {
    static void SendEventByNoLabel(const std::string& eventId);
    static void SendEvent(const std::string& eventId, const std::string& label);
    static void SendTotalTimeBegin(const std::string& id);
    static void SendTotalTimeEnd(const std::string& id);
    static std::string LevelMessage(int level);
    static std::string CaseMessage(CaseType caseType);
};

}  // namespace police
