#pragma once

#include <memory>

#include "core/SimpleTimer.h"
#include "core/Singletons.h"

namespace quillo {

// Runs timers on game time; `time` is in seconds. A timer ends without firing when its owner (`refObj`) is destroyed. A timer
// without an owner survives scene changes.
class TimerSystem : public LazyMonoSingleton<TimerSystem> {
public:
    using Action = std::function<void()>;
    using Timer = std::shared_ptr<SimpleTimer>;

    static Timer Timeout(float time, Action action, Ref<Thing> refObj = {});
    // Calls `action` again and again, with the number of the call: 1, 2, ...
    static Timer Interval(float time, std::function<void(int)> action, Ref<Thing> refObj = {});
    static Timer FrameLoop(Action action, Ref<Thing> refObj = {});
    static Timer FixedFrameLoop(Action action, Ref<Thing> refObj = {});

    static Timer Timeout(Ref<Thing> refObj, float time, Action action) { return Timeout(time, std::move(action), refObj); }
    static Timer Interval(Ref<Thing> refObj, float time, std::function<void(int)> action) {
        return Interval(time, std::move(action), refObj);
    }
    static Timer FrameLoop(Ref<Thing> refObj, Action action) { return FrameLoop(std::move(action), refObj); }
    static Timer FixedFrameLoop(Ref<Thing> refObj, Action action) { return FixedFrameLoop(std::move(action), refObj); }

    static void RemoveTimer(const Thing* refObj);        // removes all timers of the owner `refObj`
    static void RemoveTimer(const Timer& timer);

    void OnFrame() override { Pass(&TickFrame); }
    void OnFixedStep() override { Pass(&TickStep); }

    static void Describe(Type<TimerSystem>& type);

protected:
    void OnAwake() override;

private:
    struct Item {
        Timer timer;
        Ref<Thing> refObject;
    };
    static Timer Register(SimpleTimerMode mode, float time, std::function<void(int)> action, Ref<Thing> refObj);
    static void TickFrame(SimpleTimer& timer) { timer.Update(); }
    static void TickStep(SimpleTimer& timer) { timer.FixedUpdate(); }
    void Pass(void (*tick)(SimpleTimer&));

    std::vector<Item> items;
    Ref<Object> _generalRefObj;
};

}  // namespace quillo
