#include "core/TimerSystem.h"

namespace quillo {

void TimerSystem::Describe(Type<TimerSystem>& type) { type.FullName("Quillo.Velmo.TimerSystem"); }

void TimerSystem::OnAwake() {
    object->name = "[TimerSystem]";
    object->KeepAcrossScenes();
    _generalRefObj = Object::Create("TimerSystemRefObj", object);
}

TimerSystem::Timer TimerSystem::Register(SimpleTimerMode mode, float time, std::function<void(int)> action,
                                         Ref<Thing> refObj) {
    auto timer = std::make_shared<SimpleTimer>(mode);
    Ref<TimerSystem> service = Ins();
    if (refObj.IsNull() && service) refObj = service->_generalRefObj;
    timer->onTrigger.Add(refObj.Get(), std::move(action));
    timer->Start(time);
    if (service) service->items.push_back({timer, refObj});
    return timer;
}

TimerSystem::Timer TimerSystem::Timeout(float time, Action action, Ref<Thing> refObj) {
    return Register(SimpleTimerMode::Timeout, time, [action = std::move(action)](int) { action(); }, refObj);
}
TimerSystem::Timer TimerSystem::Interval(float time, std::function<void(int)> action, Ref<Thing> refObj) {
    return Register(SimpleTimerMode::Interval, time, std::move(action), refObj);
}
TimerSystem::Timer TimerSystem::FrameLoop(Action action, Ref<Thing> refObj) {
    return Register(SimpleTimerMode::FrameLoop, 0, [action = std::move(action)](int) { action(); }, refObj);
}
TimerSystem::Timer TimerSystem::FixedFrameLoop(Action action, Ref<Thing> refObj) {
    return Register(SimpleTimerMode::FixedFrameLoop, 0, [action = std::move(action)](int) { action(); }, refObj);
}

void TimerSystem::RemoveTimer(const Thing* refObj) {
    if (Ref<TimerSystem> service = Ins())
        for (Item& item : service->items)
            if (item.refObject.Get() == refObj) item.timer->removed = true;
}

void TimerSystem::RemoveTimer(const Timer& timer) {
    if (timer) timer->removed = true;
}

// Callbacks may register and remove timers meanwhile: new ones wait for the next pass, removed ones are taken out after it.
void TimerSystem::Pass(void (*tick)(SimpleTimer&)) {
    for (size_t i = items.size(); i-- > 0;) {
        Timer timer = items[i].timer;
        if (timer->removed || items[i].refObject.IsMissing()) {
            timer->removed = true;
            continue;
        }
        tick(*timer);
        // A finished timeout can start again as long as somebody else holds it, besides the list and this pass.
        if (timer->mode == SimpleTimerMode::Timeout && !timer->isRunning && timer.use_count() == 2) timer->removed = true;
    }
    std::erase_if(items, [](const Item& item) { return item.timer->removed; });
}

}  // namespace quillo
