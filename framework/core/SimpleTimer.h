#pragma once

#include <memory>

#include "world/Object.h"

namespace quillo {

using namespace engine;

enum class SimpleTimerMode { Timeout, Interval, FrameLoop, FixedFrameLoop };

// A timer. Depending on its mode, it fires (raises onTrigger) once, at intervals, every frame or every fixed step.
// TimerSystem runs the timers that it creates. If you create a timer yourself, call Update() every frame and FixedUpdate()
// every fixed step.
class SimpleTimer : public Thing {
public:
    explicit SimpleTimer(SimpleTimerMode mode = SimpleTimerMode::Timeout) : mode(mode) {}

    Event<int> onTrigger;    // listeners receive TriggerTimes()

    bool IsRunning() const { return isRunning; }
    float Time() const { return time; }            // seconds from start to firing; 0 for FrameLoop and FixedFrameLoop
    int TriggerTimes() const { return triggerTimes; }    // how often the timer has fired
    SimpleTimerMode Mode() const { return mode; }
    float Progress() const { return time != 0 ? currentTime / time : 0; }
    bool Completed() const;                        // true for a timeout that has fired

    void Start(float time);                        // throws if running
    void Update(float seconds);
    void Update();                                 // call once a frame: advances by the frame's game time
    void FixedUpdate();
    void Stop(bool resetData = false);
    void Reset() { Stop(true); }

private:
    friend class TimerSystem;
    void Fire();

    SimpleTimerMode mode;
    bool isRunning = false;
    bool removed = false;                          // true: TimerSystem has removed this timer, which must not fire again
    float time = 0, currentTime = 0;
    int triggerTimes = 0;
};

// A component for a timer in a scene. Not used: Core() is always null.
class SimpleTimerMono : public Component {
public:
    const std::shared_ptr<SimpleTimer>& Core() const { return core; }

private:
    std::shared_ptr<SimpleTimer> core;
};

}  // namespace quillo
