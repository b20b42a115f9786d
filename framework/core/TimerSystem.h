#pragma once

#include <memory>

#include "core/SimpleTimer.h"
#include "core/Singletons.h"

namespace quillo {

// Ticks all timers on game time. Each belongs to an owner and disappears silently with it; one without an owner lives
// until it is done or removed, across scenes.
class TimerSystem : public LazyMonoSingleton<TimerSystem> {
public:
    using Action = std::function<void()>;
    using Timer = std::shared_ptr<SimpleTimer>;

    static Timer Timeout(float time, Action action, Thing* refObj = nullptr);
    static Timer Interval(float time, std::function<void(int)> action, Thing* refObj = nullptr);
    static Timer FrameLoop(Action action, Thing* refObj = nullptr);
    static Timer FixedFrameLoop(Action action, Thing* refObj = nullptr);

    static Timer Timeout(Thing* refObj, float time, Action action) { return Timeout(time, std::move(action), refObj); }
    static Timer Interval(Thing* refObj, float time, std::function<void(int)> action) {
        return Interval(time, std::move(action), refObj);
    }
    static Timer FrameLoop(Thing* refObj, Action action) { return FrameLoop(std::move(action), refObj); }
    static Timer FixedFrameLoop(Thing* refObj, Action action) { return FixedFrameLoop(std::move(action), refObj); }

    static void RemoveTimer(const Thing* refObj);        // all of that owner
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
    static Timer Register(SimpleTimerMode mode, float time, std::function<void(int)> action, Thing* refObj);
    static void TickFrame(SimpleTimer& timer) { timer.Update(); }
    static void TickStep(SimpleTimer& timer) { timer.FixedUpdate(); }
    void Pass(void (*tick)(SimpleTimer&));

    std::vector<Item> items;
    Ref<Object> _generalRefObj;
};

}  // namespace quillo
