#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "base/Random.h"
#include "base/Text.h"
#include "core/ULog.h"

namespace quillo {

// Functions for lists. The random ones use the game's random generator.
struct ArrayExtension {
    template <class T> using List = std::vector<T>;

    // Returns true if the list is null or empty.
    template <class T> static bool IsNullOrEmpty(const std::optional<List<T>>& array) { return !array || array->empty(); }

    // Returns a random item that is not in `exclude`, or T() if none is left.
    template <class T> static T GetRandom(const List<T>& array, const List<T>& exclude = {}) {
        List<T> picked = GetRandomArray(array, 1, exclude);
        return picked.empty() ? T() : picked.front();
    }
    // Returns up to `count` different random items that are not in `exclude`.
    template <class T> static List<T> GetRandomArray(List<T> list, int count, const List<T>& exclude = {}) {
        std::erase_if(list, [&](const T& item) { return std::ranges::find(exclude, item) != exclude.end(); });
        List<T> picked;
        while (!list.empty() && int(picked.size()) < count) {
            picked.push_back(list[size_t(engine::chance.Range(0, int(list.size())))]);
            std::erase(list, picked.back());
        }
        return picked;
    }
    template <class T> static void Shuffle(List<T>& list) { engine::chance.Shuffle(list); }

    // Returns `length` items from `startIndex` on, or fewer if the list ends before. With `length` -1, returns all the rest.
    template <class T> static List<T> SubArray(const List<T>& array, int startIndex, int length = -1) {
        int size = int(array.size()), start = std::clamp(startIndex, 0, size), rest = size - start;
        auto first = array.begin() + start;
        return {first, first + (length == -1 ? rest : std::clamp(length, 0, rest))};
    }
    template <class T> static std::string ToString(const List<T>& array, std::string_view separator = " ") {
        std::vector<std::string> texts;
        for (const T& item : array) texts.push_back(ULog::Join({engine::Any(item)}));    // the item's text, as ULog writes it
        return engine::Join(texts, separator);
    }
};

struct DictionaryExtensions {
    // Returns the value of a key. If the key is missing, first adds it with the default value.
    template <class Map>
    static Map::mapped_type Get(Map& dict, const Map::key_type& key, const Map::mapped_type& defaultVal = {}) {
        return dict.try_emplace(key, defaultVal).first->second;
    }
    template <class Map> static void Set(Map& dict, const Map::key_type& key, Map::mapped_type val) {
        dict.insert_or_assign(key, std::move(val));
    }
};

}  // namespace quillo
