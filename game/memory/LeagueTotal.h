#pragma once

#include "memory/CaseState.h"

namespace police {

// Sends usage statistics: what the child does and for how long. They contain the child's age, so they are never written to the
// log.
struct LeagueTotal {
    static void SendEventByNoLabel(const std::string& eventId);
    static void SendEvent(const std::string& eventId, const std::string& label);
    static void SendTotalTimeBegin(const std::string& id);
    static void SendTotalTimeEnd(const std::string& id);    // ends the measurement that SendTotalTimeBegin began with this id
    // LevelMessage and CaseMessage return labels for SendEvent. `level`: 0 easy, 1 normal, 2 hard.
    static std::string LevelMessage(int level);
    static std::string CaseMessage(CaseType caseType);
};

}  // namespace police
