/*
 * Stores watchers by key and calls them from newest to oldest. Add and Remove look entries up with
 * Find, so a pair of owner and handler occurs once per key, and Send walks a snapshot so that
 * handlers may change the map.
 */
#include "core/Notifier.h"

#include <algorithm>
#include <ranges>
#include <vector>

namespace quillo {

Notifier::Items::iterator Notifier::Find(const std::string& key, const Item& item) {
    if (key.empty()) throw ArgumentNullException("key");
    auto [from, to] = itemsDict.equal_range(key);
    auto found = std::find_if(from, to, [&](const auto& entry) {
        return entry.second->owner == item.owner && entry.second->handler == item.handler;
    });
    // A miss leaves `to`, which may be the first entry of the next key, so it must become end().
    return found == to ? itemsDict.end() : found;
}

void Notifier::Add(const std::string& key, const Item& item) {
    auto known = Find(key, item);
    if (known != itemsDict.end()) known->second->autoRemove = item.autoRemove;
    else itemsDict.emplace(key, std::make_shared<Item>(item));
}

void Notifier::Remove(const std::string& key, const Item& item) {
    auto known = Find(key, item);
    if (known != itemsDict.end()) itemsDict.erase(known);
}

void Notifier::Send(const std::string& key, Thing* sender, Any data) {
    if (key.empty()) throw ArgumentNullException("key");
    Args args{key, sender, std::move(data)};
    std::vector<std::weak_ptr<Item>> now;    // whoever is removed meanwhile is gone from here too
    for (auto [at, end] = itemsDict.equal_range(key); at != end; ++at) now.push_back(at->second);
    for (const auto& entry : now | std::views::reverse) {
        // The lock keeps the item alive while its handler runs, even if the handler removes it.
        std::shared_ptr<Item> item = entry.lock();
        if (!item) continue;
        if (item->autoRemove || !item->owner) Remove(key, *item);    // first: the watcher may send on the same key
        if (item->owner) item->handler(*item->owner, args);
    }
}

}  // namespace quillo
