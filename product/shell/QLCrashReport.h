#pragma once

#include <deque>

#include "core/Singletons.h"
#include "device/Plugin.h"

namespace quillo {

// Passes on what went wrong and nobody dealt with, one report a second; of a burst only the newest.
class QLCrashReport {
public:
    static void Initialize();
    static void UnInitialize();
    static void Report();
    static void OnUnHandledException(const LogLine& line);

private:
    inline static bool _initialized = false;
    inline static bool reporting = false;    // what goes wrong with a report is not reported
    inline static int listener = 0;
    inline static std::deque<std::string> _exceptions;
};

// Starts the phone's own crash service, which works by itself from then on.
class CrashServiceStart : public Component {
public:
    void OnCreated() override { plugin.Note("startCrashService"); }
};

class QLCrashReportScript : public Component {
public:
    void OnCreated() override;
    void OnDestroyed() override;
};

}  // namespace quillo
