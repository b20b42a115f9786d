#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "base/Log.h"
#include "base/Type.h"

namespace quillo {

using namespace engine;

// On a class: its place among those found with it. Lower comes first; a class without one comes last.
struct VelmoExecutionOrderAttribute {
    int Order = 1000000;
};

// On a class: drops the instance of another, named with its namespace, from a found list.
struct VelmoExecutionRemoveOtherAttribute {
    std::string TypeFullName;
};

// An instance that discovery has made. It remembers its own class, which decides about order and removal.
template <class T>
struct Found {
    std::shared_ptr<T> instance;
    const TypeInfo* type = nullptr;
    T* operator->() const { return instance.get(); }
};

struct VelmoExecutionOrderUtil {
    static int OrderOf(const TypeInfo& type) {
        auto attribute = type.Attribute<VelmoExecutionOrderAttribute>();    // not a base class's
        return attribute ? attribute->Order : VelmoExecutionOrderAttribute().Order;
    }

    template <class T>
    static std::vector<Found<T>> SortItemsByExecutionOrder(std::vector<Found<T>> items) {
        std::stable_sort(items.begin(), items.end(),
                         [](const auto& a, const auto& b) { return OrderOf(*a.type) < OrderOf(*b.type); });
        return items;
    }

    template <class T>
    static std::vector<Found<T>> RemoveItemsByAttribute(const std::vector<Found<T>>& items) {
        std::vector<Found<T>> left = items;
        for (const Found<T>& item : items)
            for (const Any& attribute : item.type->attributes) {
                auto remove = attribute.As<VelmoExecutionRemoveOtherAttribute>();
                if (!remove) continue;
                auto named = std::find_if(left.begin(), left.end(),
                                          [&](const auto& other) { return other.type->fullName == remove->TypeFullName; });
                if (named == left.end()) continue;
                engineLog.Info("removing:" + remove->TypeFullName);
                left.erase(named);
            }
        return left;
    }
};

}  // namespace quillo
