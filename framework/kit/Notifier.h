#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "world/Ref.h"

namespace quillo {

using namespace engine;

// Sends messages by key to all watchers of that key, beginning with the newest watcher. A watcher is a method or function of an
// owner, with or without the parameter Args, and is dropped when the owner is destroyed:
//
//     notifier.Watch<&Door::OnBell>("bell", this);
//     notifier.Watch("bell", this, [this] { Open(); });
class Notifier {
public:
    struct Args {
        std::string key;
        Ref<Thing> sender;
        Any data;
    };

    // With `autoRemove`, the watcher gets only one message. Calling Watch again with the same method only changes this flag.
    template <auto method, class Owner> void Watch(const std::string& key, Owner* owner, bool autoRemove = false) {
        auto call = [owner](const Args& args) {
            if constexpr (std::invocable<decltype(method), Owner&, const Args&>) (owner->*method)(args);
            else (owner->*method)();
        };
        Add(key, {owner, Name<method>(), call, autoRemove});
    }
    template <auto method, class Owner> void Unwatch(const std::string& key, Owner* owner) { Remove(key, owner, Name<method>()); }
    // These overloads take any function instead of a method. Their Unwatch removes all functions that the owner has for the
    // key. If `owner` is null, the function stays until Unwatch() or Purge().
    void Watch(const std::string& key, Thing* owner, std::function<void()> handler, bool autoRemove = false);
    void Watch(const std::string& key, Thing* owner, std::function<void(const Args&)> handler, bool autoRemove = false);
    void Unwatch(const std::string& key, Thing* owner) { Remove(key, owner, nullptr); }
    // While handling a message, a watcher may add and remove watchers. If a watcher throws, the exception reaches the caller
    // of Send(), and the remaining watchers get no message.
    void Send(const std::string& key, Thing* sender, Any data = {});
    void Purge() { itemsDict.clear(); }

private:
    struct Item {
        Ref<Thing> owner;
        const void* method;    // identifies the method; null: the watcher is a function
        std::function<void(const Args&)> handler;
        bool autoRemove = false;
    };
    template <auto method> static const void* Name() {
        static const char name = 0;
        return &name;
    }
    void Add(const std::string& key, Item item);
    void Remove(const std::string& key, Thing* owner, const void* method);

    std::multimap<std::string, std::shared_ptr<Item>> itemsDict;    // the watchers of a key are in the order of adding
};

}  // namespace quillo
