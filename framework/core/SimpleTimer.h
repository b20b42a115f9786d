#pragma once

#include <memory>

#include "world/Object.h"

namespace quillo {

using namespace engine;

enum class SimpleTimerMode { Timeout, Interval, FrameLoop, FixedFrameLoop };

// Fires once after a span, every span, every frame or every fixed step. The timer system ticks it, or whoever holds it.
class SimpleTimer : public Thing {
public:
    explicit SimpleTimer(SimpleTimerMode mode = SimpleTimerMode::Timeout) : mode(mode) {}

    Event<int> onTrigger;    // with the count of firings

    bool IsRunning() const { return isRunning; }
    float Time() const { return time; }            // seconds; 0 for the two loops
    int TriggerTimes() const { return triggerTimes; }
    SimpleTimerMode Mode() const { return mode; }
    float Progress() const { return time != 0 ? currentTime / time : 0; }
    bool Completed() const;                        // a timeout that has fired

    void Start(float time);                        // throws while it runs
    void Update(float seconds);
    void Update();                                 // with the frame's game time
    void FixedUpdate();
    void Stop(bool resetData = false);
    void Reset() { Stop(true); }

private:
    friend class TimerSystem;
    void Fire();

    SimpleTimerMode mode;
    bool isRunning = false;
    bool removed = false;                          // from the timer system: what a long frame still owes is not fired
    float time = 0, currentTime = 0;
    int triggerTimes = 0;
};

// Carries a timer through a scene. Nothing sets or ticks it here.
class SimpleTimerMono : public Component {
public:
    const std::shared_ptr<SimpleTimer>& Core() const { return core; }

private:
    std::shared_ptr<SimpleTimer> core;
};

}  // namespace quillo
