#pragma once

#include <deque>
#include <map>
#include <set>

#include "base/Value.h"

namespace engine {

// Parses a bool or a number, depending on `kind`. Returns the text unchanged for other kinds, or if the text cannot be parsed.
Data FromText(const std::string& text, ValueKind kind);

// Data stores sets and deques as lists.
namespace detail {
template <class List, class T> struct ListCodec : Codec<std::vector<T>> {
    static void Read(const Data& from, List& to, Linker* linker) {
        std::vector<T> items;
        Codec<std::vector<T>>::Read(from, items, linker);
        to = List(items.begin(), items.end());
    }
    static Data Write(const List& from) { return Codec<std::vector<T>>::Write({from.begin(), from.end()}); }
    static void Each(const List& from, const ValueType::Visitor& visit) {
        for (const T& item : from) visit("", &item);
    }
    static void Add(List& to, const std::string&, void* item) { to.insert(to.end(), std::move(*static_cast<T*>(item))); }
};
}  // namespace detail
template <class T> struct Codec<std::deque<T>> : detail::ListCodec<std::deque<T>, T> {};
template <class T> struct Codec<std::set<T>> : detail::ListCodec<std::set<T>, T> {};

// A map whose keys are not strings: Data stores each key as text.
template <class K, class T> requires(!std::same_as<K, std::string>) && requires(const K& key) { Codec<K>::Write(key); }
struct Codec<std::map<K, T>> : Codec<std::map<std::string, T>> {
    static void Read(const Data& from, std::map<K, T>& to, Linker* linker) {
        std::map<std::string, T> named;
        Codec<std::map<std::string, T>>::Read(from, named, linker);
        to.clear();
        for (auto& [name, item] : named) Add(to, name, &item);
    }
    static Data Write(const std::map<K, T>& from) {
        Data::Map map;
        Each(from, [&](const std::string& name, const void* item) { map.emplace_back(name, ValueOf<T>().write(item)); });
        return map;
    }
    static void Each(const std::map<K, T>& from, const ValueType::Visitor& visit) {
        for (const auto& [key, item] : from) visit(ToText(Codec<K>::Write(key)), &item);
    }
    static void Add(std::map<K, T>& to, const std::string& name, void* item) {
        K key{};
        Codec<K>::Read(FromText(name, Codec<K>::kind), key, nullptr);
        if (!to.emplace(key, std::move(*static_cast<T*>(item))).second) throw ArgumentException("two keys are " + name);
    }
};

}  // namespace engine
