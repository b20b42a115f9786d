#include "core/SimpleTimer.h"

#include <cmath>

#include "world/Clocks.h"

namespace quillo {

bool SimpleTimer::Completed() const {
    return mode == SimpleTimerMode::Timeout && !isRunning && time != 0 && Progress() == 1;
}

void SimpleTimer::Start(float seconds) {
    if (isRunning) throw InvalidOperationException("SimpleTimer is already running");
    currentTime = 0;
    isRunning = true;
    time = std::abs(seconds);
}

void SimpleTimer::Update() { Update(clocks.frame); }

void SimpleTimer::Update(float seconds) {
    if (!isRunning || mode == SimpleTimerMode::FixedFrameLoop) return;
    if (mode == SimpleTimerMode::FrameLoop) return Fire();
    if (time == 0) {
        Fire();
        if (mode == SimpleTimerMode::Timeout) isRunning = false;
        return;
    }
    currentTime += seconds;
    if (currentTime < time) return;
    const bool wasRemoved = removed;
    Fire();
    if (mode == SimpleTimerMode::Timeout) {
        isRunning = false;
        currentTime = time;
        return;
    }
    // A long frame fires several times, unless a callback stops, resets or removes the timer.
    while (isRunning && removed == wasRemoved && time > 0) {
        float left = currentTime - time;
        if (left == currentTime) left = 0;    // too short to change the float
        currentTime = left;
        if (currentTime < time) return;
        Fire();
    }
}

void SimpleTimer::FixedUpdate() {
    if (mode == SimpleTimerMode::FixedFrameLoop) Fire();
}

void SimpleTimer::Fire() {
    triggerTimes++;
    onTrigger.Raise(triggerTimes);
}

void SimpleTimer::Stop(bool resetData) {
    isRunning = false;
    if (resetData) currentTime = time = 0, triggerTimes = 0;
}

}  // namespace quillo
