#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "world/Ref.h"

namespace engine {

// Logs what went wrong in a callback; a missing reference is told by the name of its object and field.
void ReportFault(const Thing* where, const char* callback, const std::exception& exception);

// A call that scene data binds to an event: "click: Doorbell.OnClick", or with an argument of its own.
struct SceneCall {
    Ref<Component> target;
    std::string method;
    std::vector<Data> arguments;

    // Without an argument of its own, a method that takes one gets the event's.
    void Run(const Any& payload = {}) const;
};

// Calls a method on every component of an object that has it; one that takes no argument gets none. False: none has it.
bool CallAll(const Object& object, const std::string& method, const Data& argument);

// What scene data binds to an event of any kind.
struct SceneCalls {
    std::vector<SceneCall> calls;
};

// A list of listeners. Each belongs to an owner and falls silent when that ends; one that fails is logged, and the others
// still hear. Listeners may add and remove any, themselves too: that holds from the next time on. What scene data binds
// hears first and stays.
template <class... Args>
class Event : public SceneCalls {
public:
    using Listener = std::function<void(Args...)>;

    // A method is the same listener each time, so that it can be removed: event.Add<&Door::OnBell>(this).
    template <auto method, class Owner> void Add(Owner* owner) {
        Change().push_back({Ref<Thing>(owner), Key<method>(), [owner](Args... args) { (owner->*method)(args...); }});
    }
    template <auto method, class Owner> void Remove(Owner* owner) {
        std::erase_if(Change(), [&](const Entry& e) { return e.owner == Ref<Thing>(owner) && e.key == Key<method>(); });
    }
    // Any function; removed with all others of its owner.
    void Add(Thing* owner, Listener listener) { Change().push_back({Ref<Thing>(owner), nullptr, std::move(listener)}); }
    void Remove(Thing* owner) {
        std::erase_if(Change(), [&](const Entry& e) { return e.owner == Ref<Thing>(owner); });
    }
    void Clear() { entries = nullptr; }
    bool Empty() const { return (!entries || entries->empty()) && calls.empty(); }

    void Raise(Args... args) const { Tell(false, args...); }
    // What a listener throws comes out here, and those after it don't hear.
    void RaiseOrThrow(Args... args) const { Tell(true, args...); }

private:
    void Tell(bool throws, Args... args) const {
        if constexpr (sizeof...(Args) == 1)
            for (const SceneCall& call : std::vector(calls)) call.Run(Any(std::decay_t<Args>(args)...));
        else
            for (const SceneCall& call : std::vector(calls)) call.Run();
        auto now = entries;
        if (!now) return;
        for (const Entry& entry : *now) {
            if (!entry.owner) continue;
            try {
                entry.listener(args...);
            } catch (const std::exception& exception) {
                if (throws) throw;
                ReportFault(entry.owner.Get(), "a listener", exception);
            }
        }
    }

    struct Entry {
        Ref<Thing> owner;
        const void* key;
        Listener listener;
    };
    template <auto method> static const void* Key() {
        static const char key = 0;
        return &key;
    }
    // Changed in a copy while it is being raised, in place else.
    std::vector<Entry>& Change() {
        if (!entries) entries = std::make_shared<std::vector<Entry>>();
        else if (entries.use_count() > 1) entries = std::make_shared<std::vector<Entry>>(*entries);
        return *entries;
    }

    std::shared_ptr<std::vector<Entry>> entries;
};

// In built scenes: a list of {target: [object, component], method: NAME, arguments: [...]}.
template <> struct Codec<SceneCall> {
    static constexpr ValueKind kind = ValueKind::Calls;
    static std::string Name() { return "call"; }
    static void Read(const Data& from, SceneCall& to, Linker* linker);
    static void Copy(const SceneCall& from, SceneCall& to, Linker* linker);
};

template <class... Args> struct Codec<Event<Args...>> {
    static constexpr ValueKind kind = ValueKind::Calls;
    static std::string Name() { return "event"; }
    static const ValueType* Element() {    // what a bound method is given; null: nothing
        if constexpr (sizeof...(Args) == 1) return (&ValueOf<std::decay_t<Args>>(), ...);
        else return nullptr;
    }
    static void Read(const Data& from, Event<Args...>& to, Linker* linker) {
        Codec<std::vector<SceneCall>>::Read(from, to.calls, linker);
    }
    static void Copy(const Event<Args...>& from, Event<Args...>& to, Linker* linker) {
        Codec<std::vector<SceneCall>>::Copy(from.calls, to.calls, linker);
    }
};

}  // namespace engine
