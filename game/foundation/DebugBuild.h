#pragma once

#include "foundation/CaseState.h"

namespace police {

struct DebugBuild {
    template <class T> static void Log(const T& log) { ULog::Info(log); }
    template <class T> static void LogError(const T& log) { ULog::Error(log); }
    static void LogOnce(const std::string& log);    // a run, however often it is said
};

// The game's events and page timers for the parent's statistics. Nothing of them is written to the log.
struct LeagueTotal {
    static void SendEventByNoLabel(const std::string& eventId);
    static void SendEvent(const std::string& eventId, const std::string& label);
    static void SendTotalTimeBegin(const std::string& id);
    static void SendTotalTimeEnd(const std::string& id);
    static std::string LevelMessage(int level);
    static std::string CaseMessage(CaseType caseType);
};

}  // namespace police
