#pragma once

#include "memory/Prelude.h"

namespace police {

// Writes to the game's log, not only in debug builds.
struct DebugBuild {
    template <class T> static void Log(const T& log) { ULog::Info(log); }
    template <class T> static void LogError(const T& log) { ULog::Error(log); }
    static void LogOnce(const std::string& log);    // logs a text only the first time
};

}  // namespace police
