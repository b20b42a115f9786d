#pragma once

#include <chrono>
#include <string>

#include "base/Date.h"

namespace quillo {

using namespace engine;

// Time stamps, as servers and files keep them: whole seconds since 1970. The dates are those of the phone's own clock.
struct TimeUtil {
    static uint32_t ToTimeStamp(const Date& dt) { return uint32_t(dt.Unix()); }
    static Date FromTimeStamp(uint32_t ts) { return Date::FromUnix(ts).ToLocal(); }
    static std::string TimeStampToString(const Date& dt) { return std::to_string(ToTimeStamp(dt)); }
    static Date TimeStampFromString(const std::string& s);    // throws when it is none
};

// Measures how long something really takes, and logs it when it is stopped or goes out of scope.
class RealtimeStopwatch {
public:
    explicit RealtimeStopwatch(std::string description, bool startImmediately = true);
    ~RealtimeStopwatch() { Dispose(); }

    bool IsRunning() const { return isRunning; }    // paused or not
    bool Paused() const { return paused; }

    void Start();                                   // from nothing
    void Pause();                                   // this, Resume and Stop throw while it isn't running
    void Resume();
    void Stop(bool displayResult = true);
    void DisplayResult() const;                     // what was measured up to the last pause
    void Dispose() { if (isRunning) Stop(); }

private:
    using Clock = std::chrono::steady_clock;
    void CheckRunning() const;

    std::string _desc;
    Clock::duration _lastTimeSpan{0};
    Clock::time_point _time;                        // when it last went on
    bool isRunning = false, paused = false;
};

}  // namespace quillo
