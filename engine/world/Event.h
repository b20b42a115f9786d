#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "world/Ref.h"

namespace engine {

// Logs an exception that a callback has thrown. The log line names the callback, the component `where` that it belongs to, and
// the component's object. If a missing reference caused the exception, the line also names the field with this reference.
void ReportFault(const Thing* where, const char* callback, const std::exception& exception);

// A method that scene data binds to an event: "click: Doorbell.OnClick" or, with an argument, "click: Doorbell.Ring(3)".
struct SceneCall {
    Ref<Component> target;
    std::string method;
    std::vector<Data> arguments;

    // Calls the method with `arguments`. If `arguments` is empty, a method with one parameter receives `payload`, the value
    // that was passed to Event::Raise.
    void Run(const Any& payload = {}) const;
};

// Calls a method by name on each component of the object, and skips components without such a method. The method receives
// `argument` if it has a parameter. Returns false if no component has the method.
bool CallAll(const Object& object, const std::string& method, const Data& argument);

// The base of all events. Holds the calls that scene data binds to the event.
struct SceneCalls {
    std::vector<SceneCall> calls;
};

// A list of listeners: functions that Raise() calls. A listener is ignored once its owner is destroyed. If a listener throws,
// the exception is logged and the others are still called. Listeners may add and remove listeners: the change takes effect at
// the next Raise(). The calls from scene data come first; they can't be removed.
template <class... Args>
class Event : public SceneCalls {
public:
    using Listener = std::function<void(Args...)>;

    // Add or remove a method: event.Add<&Door::OnBell>(this).
    template <auto method, class Owner> void Add(Owner* owner) {
        Change().push_back({Ref<Thing>(owner), Key<method>(), [owner](Args... args) { (owner->*method)(args...); }});
    }
    template <auto method, class Owner> void Remove(Owner* owner) {
        std::erase_if(Change(), [&](const Entry& e) { return e.owner == Ref<Thing>(owner) && e.key == Key<method>(); });
    }
    // Add() adds any other function as a listener of `owner`. Remove() removes all listeners of `owner`, methods too.
    void Add(Thing* owner, Listener listener) { Change().push_back({Ref<Thing>(owner), nullptr, std::move(listener)}); }
    void Remove(Thing* owner) {
        std::erase_if(Change(), [&](const Entry& e) { return e.owner == Ref<Thing>(owner); });
    }
    void Clear() { entries = nullptr; }
    bool Empty() const { return (!entries || entries->empty()) && calls.empty(); }

    void Raise(Args... args) const { Tell(false, args...); }
    // Like Raise, but if a listener throws, the caller gets the exception and later listeners are not called.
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
    // Returns the list of listeners, for changing it. While Tell() is calling the listeners, `entries` is first copied, so that
    // Tell() can finish with the old list.
    std::vector<Entry>& Change() {
        if (!entries) entries = std::make_shared<std::vector<Entry>>();
        else if (entries.use_count() > 1) entries = std::make_shared<std::vector<Entry>>(*entries);
        return *entries;
    }

    std::shared_ptr<std::vector<Entry>> entries;
};

// In built scene files, an event is a list of SceneCalls: {target: [object, component], method: NAME, arguments: [...]}.
template <> struct Codec<SceneCall> {
    static constexpr ValueKind kind = ValueKind::Calls;
    static std::string Name() { return "call"; }
    static void Read(const Data& from, SceneCall& to, Linker* linker);
    static void Copy(const SceneCall& from, SceneCall& to, Linker* linker);
};

template <class... Args> struct Codec<Event<Args...>> {
    static constexpr ValueKind kind = ValueKind::Calls;
    static std::string Name() { return "event"; }
    static const ValueType* Element() {    // the type of the event's argument; null if it has none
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
