#include "core/TimeUtil.h"

#include <charconv>

#include "base/Text.h"
#include "core/ULog.h"

namespace quillo {

Date TimeUtil::TimeStampFromString(const std::string& s) {
    std::string_view digits = Trim(s);
    uint32_t ts = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), ts);
    if (error == std::errc::result_out_of_range) throw OverflowException("a time stamp must fit into 32 bits: " + s);
    if (error != std::errc() || end != digits.data() + digits.size()) throw FormatException("not a time stamp: " + s);
    return FromTimeStamp(ts);
}

RealtimeStopwatch::RealtimeStopwatch(std::string description, bool startImmediately) : _desc(std::move(description)) {
    if (startImmediately) Start();
}

void RealtimeStopwatch::CheckRunning() const {
    if (!isRunning) throw InvalidOperationException("Stopwatch is not Started yet!");
}

void RealtimeStopwatch::Start() {
    isRunning = true;
    paused = false;
    _lastTimeSpan = {};
    _time = Clock::now();
}

void RealtimeStopwatch::Pause() {
    CheckRunning();
    if (!paused) _lastTimeSpan += Clock::now() - _time;
    paused = true;
}

void RealtimeStopwatch::Resume() {
    CheckRunning();
    if (paused) _time = Clock::now();
    paused = false;
}

void RealtimeStopwatch::Stop(bool displayResult) {
    Pause();
    isRunning = paused = false;
    if (displayResult) DisplayResult();
    _lastTimeSpan = {};
}

void RealtimeStopwatch::DisplayResult() const {
    double seconds = std::chrono::duration<double>(_lastTimeSpan).count();
    ULog::Info(fmt::format("{}\ntook: {:.4f} seconds.", _desc, seconds));
}

}  // namespace quillo
