#pragma once

#include <string>
#include <string_view>

#include "base/Type.h"
#include "data/Bytes.h"

namespace quillo {

// How texts are compared. Ordinal and OrdinalIgnoreCase compare the code points. The others first apply Unicode normalisation,
// so that both ways to encode an "é" are equal. The locale has no influence.
enum class StringComparison {
    CurrentCulture, CurrentCultureIgnoreCase, InvariantCulture, InvariantCultureIgnoreCase, Ordinal, OrdinalIgnoreCase
};

struct StringExtension {
    static constexpr std::string_view FileProtol = "file://", FileProtocol = FileProtol;

    static std::string ToWWWUrl(const std::string& path);    // adds "file://" to a path without a protocol
    static std::string ToMD5String(std::string_view str) { return engine::Md5(str); }

    static bool Contains(std::string_view source, std::string_view value,
                         StringComparison comparisonType = StringComparison::Ordinal);

    // Replaces a part of a text. `startIndex` and `length` count UTF-16 units. Throws if the part is not within the text.
    static std::string Replace(std::string_view value, int startIndex, int length, std::string_view replacement);

    // Puts separators between the characters: "abc" becomes "a b c". Existing separators are not doubled.
    static std::string AddSplit(std::string_view value, char32_t separator = ' ');

    // Returns the enum's member with exactly this name, or the default.
    template <class T> static T ToEnum(std::string_view value, T defaultValue = {}) {
        int64_t number;
        return engine::InfoOf<T>().ValueNamed(value, number) ? T(number) : defaultValue;
    }
};

struct EnumExtension {
    // Returns the member's description, else its name, else its number.
    template <class T> static std::string GetDescription(T value) {
        for (const auto& member : engine::InfoOf<T>().values)
            if (member.value == int64_t(value) && !member.description.empty()) return member.description;
        return engine::InfoOf<T>().NameOf(int64_t(value));
    }
    template <class T> static int GetLength(T) { return int(engine::InfoOf<T>().values.size()); }
};

}  // namespace quillo
