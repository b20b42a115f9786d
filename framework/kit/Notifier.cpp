/*
 * Keeps watchers in a map by key and calls them when a message is sent. All forms of Watch end in
 * Add, which stores shared items. Send goes through weak pointers to them rather than the map
 * itself, so handlers can change the map meanwhile. Items of destroyed owners aren't cleared at
 * once, but when a Send on their key reaches them.
 */
#include "kit/Notifier.h"

#include <ranges>
#include <vector>

namespace quillo {
namespace {

void Check(const std::string& key) {
    if (key.empty()) throw ArgumentNullException("key");
}

}  // namespace

void Notifier::Watch(const std::string& key, Thing* owner, std::function<void()> handler, bool autoRemove) {
    if (!handler) throw ArgumentNullException("handler");
    Add(key, {owner, nullptr, [handler = std::move(handler)](const Args&) { handler(); }, autoRemove});
}

void Notifier::Watch(const std::string& key, Thing* owner, std::function<void(const Args&)> handler, bool autoRemove) {
    if (!handler) throw ArgumentNullException("handler");
    Add(key, {owner, nullptr, std::move(handler), autoRemove});
}

void Notifier::Add(const std::string& key, Item item) {
    Check(key);
    // Functions have no method to compare, so adding one always creates another item.
    for (auto [at, end] = itemsDict.equal_range(key); at != end; ++at)
        if (item.method && at->second->method == item.method && at->second->owner == item.owner)
            return void(at->second->autoRemove = item.autoRemove);
    itemsDict.emplace(key, std::make_shared<Item>(std::move(item)));
}

void Notifier::Remove(const std::string& key, Thing* owner, const void* method) {
    Check(key);
    std::erase_if(itemsDict, [&](const auto& entry) {
        return entry.first == key && entry.second->owner.Get() == owner && entry.second->method == method;
    });
}

void Notifier::Send(const std::string& key, Thing* sender, Any data) {
    Check(key);
    Args args{key, sender, std::move(data)};
    std::vector<std::weak_ptr<Item>> now;    // skips watchers that are removed meanwhile
    // Watchers added by a handler aren't in this list and get only later messages.
    for (auto [at, end] = itemsDict.equal_range(key); at != end; ++at) now.push_back(at->second);
    for (const auto& entry : now | std::views::reverse) {
        // Holding the item keeps its handler alive during the call, even if the watcher removes
        // itself.
        std::shared_ptr<Item> item = entry.lock();
        if (!item) continue;
        // An owner that was null from the start doesn't count as destroyed.
        bool ended = !item->owner && !item->owner.IsNull();
        if (item->autoRemove || ended)    // first: the watcher may send on the same key
            std::erase_if(itemsDict, [&](const auto& each) { return each.second == item; });
        if (!ended) item->handler(args);
    }
}

}  // namespace quillo
