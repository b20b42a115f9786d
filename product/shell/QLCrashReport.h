#pragma once

#include <deque>

#include "core/Singletons.h"

namespace quillo {

// Passes on what went wrong unnoticed, one report a second; of a burst only the newest.
class QLCrashReport {
public:
    static void Initialize();
    static void UnInitialize();
    static void Report();

private:
    inline static bool _initialized = false;
    inline static bool reporting = false;    // what goes wrong with a report is not reported
    inline static int listener = 0;
    inline static std::deque<std::string> _exceptions;
};

class QLCrashReportScript : public Component {
public:
    void OnCreated() override;
    void OnDestroyed() override;
};

}  // namespace quillo
