#include "core/EasyCoroutine.h"

namespace quillo {
namespace {

// Waits for what another routine waits for. Then the awaiting routine runs that routine's next step.
struct Yielded : Wait {
    explicit Yielded(Routine routine) : routine(std::move(routine)) {}
    bool Over() override {
        try {
            Wait* wait = routine.Waiting();
            return !wait || wait->Over();
        } catch (const std::exception& exception) {
            engineLog.Exception(exception);
            routine.Stop();
            return true;
        }
    }
    Pass When() const override {
        Wait* wait = routine.Waiting();
        return wait ? wait->When() : Pass::Frame;
    }
    Routine routine;
};

struct Shared : Wait {
    explicit Shared(std::shared_ptr<Wait> wait) : wait(std::move(wait)) {}
    void Begin() override { if (wait) wait->Begin(); }
    bool Over() override { return !wait || wait->Over(); }
    Pass When() const override { return wait ? wait->When() : Pass::Frame; }
    std::shared_ptr<Wait> wait;
};

template <class W>
Routine CallAfter(Component&, std::function<void()> action, W wait, int count) {
    for (; count != 0; count--) {
        co_await wait;
        if (action) action();
    }
}

}  // namespace

// --- One host ---

void EasyCoroutineScript::OnCreated() {
    static uint32_t last = 0;
    id = ++last;
}

Routine EasyCoroutineScript::RunCoroutine() {
    Routine routine = targetCoroutine;
    while (IsAlive()) {
        bool goesOn = false;
        try {
            goesOn = routine.Step();
        } catch (const std::exception& exception) {
            engineLog.Exception(exception);
        }
        if (!(targetCoroutine == routine)) co_return;    // it stopped itself; the host may already run another
        isRunning = goesOn;
        if (!isRunning) co_return;
        co_await Yielded(routine);
    }
}

void EasyCoroutineScript::Disable() {
    StopRoutines();
    SetEnabled(false);
    refObject = nullptr;
    targetCoroutine.Stop();
    targetCoroutine = Routine();
}

// --- The service ---

void EasyCoroutine::Describe(Type<EasyCoroutine>& type) { type.FullName("Quillo.Velmo.EasyCoroutine"); }

void EasyCoroutine::OnAwake() {
    object->name = "[EasyCoroutine]";
    object->KeepAcrossScenes();
    _generalRefObj = Object::Create("TimerSystemRefObj", object);
    _pool = std::make_unique<BehaviourPool<EasyCoroutineScript>>(
        object, nullptr, [](const Ref<EasyCoroutineScript>& host) { host->Enable(); }, 10, 20);
}

uint32_t EasyCoroutine::StartCoroutine(Routine routine, Ref<Thing> refObj) {
    Ref<EasyCoroutineScript> host = _pool->Get();
    host->targetCoroutine = std::move(routine);
    host->refObject = refObj.IsNull() ? Ref<Thing>(_generalRefObj) : refObj;
    host->Run();
    _items.push_back(host);
    return host->ID();
}

template <class Which>
void EasyCoroutine::Return(Which which) {
    for (size_t i = _items.size(); i-- > 0;) {
        Ref<EasyCoroutineScript> host = _items[i];
        if (!which(*host)) continue;
        _items.erase(_items.begin() + int(i));
        host->Disable();    // now: a full pool destroys it only at the end of the frame
        _pool->Set(host);
    }
}

void EasyCoroutine::StopCoroutine(const Thing* refObj) {
    Return([&](const EasyCoroutineScript& host) { return host.refObject.Get() == refObj; });
}

void EasyCoroutine::StopCoroutine(uint32_t id) {
    Return([&](const EasyCoroutineScript& host) { return host.ID() == id; });
}

void EasyCoroutine::OnFrame() {
    Return([](const EasyCoroutineScript& host) { return !host.IsAlive() || !host.IsRunning(); });
}

// --- Waits on a component ---

Routine BehaviourExtension::InvokeWaitForSeconds(Component& component, Action action, float seconds) {
    return action ? component.Start(CallAfter(component, action, GameSeconds(seconds), 1)) : Routine();
}

Routine BehaviourExtension::InvokeRepeatingWaitForSeconds(Component& component, Action action, float seconds,
                                                          int count) {
    return action ? component.Start(CallAfter(component, action, GameSeconds(seconds), count)) : Routine();
}

void BehaviourExtension::InvokeWaitForEndOfFrame(Component& component, Action action) {
    component.Start(CallAfter(component, action, EndOfFrame(), 1));
}

void BehaviourExtension::InvokeWaitForFixedUpdate(Component& component, Action action) {
    component.Start(CallAfter(component, action, NextFixedStep(), 1));
}

void BehaviourExtension::InvokeWaitForYieldInstruction(Component& component, Action action,
                                                       std::shared_ptr<Wait> instruction) {
    component.Start(CallAfter(component, action, Shared(instruction), 1));
}

Ref<Object> BehaviourExtension::InstantiateAndSetParent(Component&, Ref<Object> prefab, Ref<Object> parent,
                                                        Vec3 localPosition, bool resetRotationAndScale,
                                                        bool setSameLayer) {
    Ref<Object> copy = prefab->Clone();
    copy->SetParent(parent.Get(), false);
    if (!parent) return copy;
    copy->SetLocalPosition(localPosition);
    if (resetRotationAndScale) copy->SetLocalPlace(localPosition, Quat(1, 0, 0, 0), Vec3(1));
    if (setSameLayer) copy->layer = parent->layer;
    return copy;
}

}  // namespace quillo
