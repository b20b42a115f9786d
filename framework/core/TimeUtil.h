#pragma once

#include <chrono>
#include <string>

#include "base/Date.h"

namespace quillo {

using namespace engine;

// Converts dates in local time to and from timestamps: whole seconds since 1970.
struct TimeUtil {
    static uint32_t ToTimeStamp(const Date& dt) { return uint32_t(dt.Unix()); }
    static Date FromTimeStamp(uint32_t ts) { return Date::FromUnix(ts).ToLocal(); }
    static std::string TimeStampToString(const Date& dt) { return std::to_string(ToTimeStamp(dt)); }
    static Date TimeStampFromString(const std::string& s);    // throws if invalid
};

// Measures real time, and logs it when stopped or destroyed.
class RealtimeStopwatch {
public:
    explicit RealtimeStopwatch(std::string description, bool startImmediately = true);
    ~RealtimeStopwatch() { Dispose(); }

    bool IsRunning() const { return isRunning; }    // true also while paused
    bool Paused() const { return paused; }

    void Start();                                   // starts from 0
    void Pause();                                   // Pause(), Resume() and Stop() throw if the stopwatch is not running
    void Resume();
    void Stop(bool displayResult = true);
    void DisplayResult() const;                     // logs the time measured until the last Pause()
    void Dispose() { if (isRunning) Stop(); }

private:
    using Clock = std::chrono::steady_clock;
    void CheckRunning() const;

    std::string _desc;
    Clock::duration _lastTimeSpan{0};
    Clock::time_point _time;                        // last start or resumption
    bool isRunning = false, paused = false;
};

}  // namespace quillo
