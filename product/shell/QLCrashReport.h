#pragma once

#include <deque>

#include "core/Singletons.h"
#include "device/Plugin.h"

namespace quillo {

// Reports unhandled errors to the phone, one per second. If there are many at once, only the newest are kept.
class QLCrashReport {
public:
    static void Initialize();
    static void UnInitialize();
    static void Report();    // sends the oldest of the kept errors
    static void OnUnHandledException(const LogLine& line);

private:
    inline static bool _initialized = false;
    inline static bool reporting = false;    // true during a report: errors in it are not reported
    inline static int listener = 0;
    inline static std::deque<std::string> _exceptions;
};

// Starts the phone's own crash service, which works by itself from then on.
class CrashServiceStart : public Component {
public:
    void OnCreated() override { plugin.Note("startCrashService"); }
};

// Starts QLCrashReport, and calls Report once a second.
class QLCrashReportScript : public Component {
public:
    void OnCreated() override;
    void OnDestroyed() override;
};

}  // namespace quillo
