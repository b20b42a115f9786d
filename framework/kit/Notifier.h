#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "world/Ref.h"

namespace quillo {

using namespace engine;

// Carries what is sent on a key to all who watch it, the latest to come first. A watcher is a method of its owner, with or
// without Args, and falls silent when that ends:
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

    // With `autoRemove` it hears one message and no more. Watching again only changes that.
    template <auto method, class Owner> void Watch(const std::string& key, Owner* owner, bool autoRemove = false) {
        auto call = [owner](const Args& args) {
            if constexpr (std::invocable<decltype(method), Owner&, const Args&>) (owner->*method)(args);
            else (owner->*method)();
        };
        Add(key, {owner, Name<method>(), call, autoRemove});
    }
    template <auto method, class Owner> void Unwatch(const std::string& key, Owner* owner) { Remove(key, owner, Name<method>()); }
    // Any action; it goes with all others of its owner on that key. Without an owner it stays.
    void Watch(const std::string& key, Thing* owner, std::function<void()> handler, bool autoRemove = false);
    void Watch(const std::string& key, Thing* owner, std::function<void(const Args&)> handler, bool autoRemove = false);
    void Unwatch(const std::string& key, Thing* owner) { Remove(key, owner, nullptr); }
    // Watchers may add and remove any, themselves too. What one throws comes out here, and the others don't hear.
    void Send(const std::string& key, Thing* sender, Any data = {});
    void Purge() { itemsDict.clear(); }

private:
    struct Item {
        Ref<Thing> owner;
        const void* method;    // null: some other action
        std::function<void(const Args&)> handler;
        bool autoRemove = false;
    };
    template <auto method> static const void* Name() {
        static const char name = 0;
        return &name;
    }
    void Add(const std::string& key, Item item);
    void Remove(const std::string& key, Thing* owner, const void* method);

    std::multimap<std::string, std::shared_ptr<Item>> itemsDict;    // of one key: in the order in which they came
};

}  // namespace quillo
