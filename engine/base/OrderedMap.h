#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/Value.h"

namespace engine {

// A map that keeps the order of insertion. For few entries: a look-up compares one key after the other.
template <class T> class OrderedMap {
public:
    T* Find(std::string_view name) { return const_cast<T*>(std::as_const(*this).Find(name)); }
    const T* Find(std::string_view name) const {
        for (const auto& [key, value] : entries)
            if (key == name) return &value;
        return nullptr;
    }
    T& operator[](std::string_view name) {    // appends a new value if not found
        T* known = Find(name);
        return known ? *known : entries.emplace_back(name, T()).second;
    }

    size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }
    auto begin() { return entries.begin(); }
    auto end() { return entries.end(); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

private:
    std::vector<std::pair<std::string, T>> entries;
};

template <class T> struct Codec<OrderedMap<T>> : detail::MapCodec<OrderedMap<T>, T> {};

}  // namespace engine
