#pragma once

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
class Notifier {
public:
    struct Args {
        std::string key;
        Ref<Thing> sender;
        Any data;
    };

    // With `autoRemove` it hears one message and no more. Watching again only changes that.
    template <auto method, class Owner> void Watch(const std::string& key, Owner* owner, bool autoRemove = false) {
        Add(key, {owner, &Call<method, Owner>, autoRemove});
    }
    template <auto method, class Owner> void Unwatch(const std::string& key, Owner* owner) {
        Remove(key, {owner, &Call<method, Owner>});
    }
    // Watchers may add and remove any, themselves too. What one throws comes out here, and the others don't hear.
    void Send(const std::string& key, Thing* sender, Any data = {});
    void Purge() { itemsDict.clear(); }

private:
    struct Item {
        Ref<Thing> owner;
        void (*handler)(Thing& owner, const Args& args);
        bool autoRemove = false;
    };
    template <auto method, class Owner> static void Call(Thing& owner, const Args& args) {
        auto& watcher = static_cast<Owner&>(owner);
        if constexpr (std::invocable<decltype(method), Owner&, const Args&>) (watcher.*method)(args);
        else (watcher.*method)();
    }
    using Items = std::multimap<std::string, std::shared_ptr<Item>>;    // of one key: in the order in which they came
    Items::iterator Find(const std::string& key, const Item& item);     // the end when it doesn't watch
    void Add(const std::string& key, const Item& item);
    void Remove(const std::string& key, const Item& item);

    Items itemsDict;
};

}  // namespace quillo
