#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "base/Log.h"
#include "base/Type.h"

namespace quillo {

using namespace engine;

// Sets when AppInitializer runs a step of the start-up: a lower Order runs earlier, and classes without this attribute last.
// Add the attribute in the class's Describe function: type.Attribute(VelmoExecutionOrderAttribute{-10}).
struct VelmoExecutionOrderAttribute {
    int Order = 1000000;
};

// Marks a class that replaces another class. RemoveItemsByAttribute returns a list of objects without those of replaced
// classes.
struct VelmoExecutionRemoveOtherAttribute {
    std::string TypeFullName;    // the replaced class, with its namespace
};

// The game ignores the ScriptExecutionOrder... attributes; only the company's tools use them. To order components within a
// frame, use Type::Order.
struct ScriptExecutionOrderAttribute {
    int16_t Order;
};
struct ScriptExecutionOrderIgnoreAttribute {};

// An object that ReflectionUtil has created, and its class.
template <class T>
struct Found {
    std::shared_ptr<T> instance;
    const TypeInfo* type = nullptr;
    T* operator->() const { return instance.get(); }
};

// Compare() returns -1 if x runs before y, 1 if x runs after y, and 0 if their order is equal.
template <class T> struct ExecutionOrderComparer {
    static int Compare(const Found<T>& x, const Found<T>& y) {
        int a = OrderOf(*x.type), b = OrderOf(*y.type);
        return (a > b) - (a < b);
    }

private:
    static int OrderOf(const TypeInfo& type) {
        auto attribute = type.Attribute<VelmoExecutionOrderAttribute>();    // attributes are not inherited
        return attribute ? attribute->Order : VelmoExecutionOrderAttribute().Order;
    }
};

struct VelmoExecutionOrderUtil {
    template <class T>
    static std::vector<Found<T>> SortItemsByExecutionOrder(std::vector<Found<T>> items) {
        std::stable_sort(items.begin(), items.end(),
                         [](const auto& a, const auto& b) { return ExecutionOrderComparer<T>::Compare(a, b) < 0; });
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
