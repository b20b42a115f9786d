#pragma once

#include <string>
#include <string_view>

#include "base/Type.h"
#include "data/Bytes.h"

namespace quillo {

// How texts are compared: sign by sign, or as people read them, for whom two ways to write an é are the same. Both are the
// same in every country.
enum class StringComparison {
    CurrentCulture, CurrentCultureIgnoreCase, InvariantCulture, InvariantCultureIgnoreCase, Ordinal, OrdinalIgnoreCase
};

struct StringExtension {
    static constexpr std::string_view FileProtol = "file://", FileProtocol = FileProtol;

    static std::string ToWWWUrl(const std::string& path);    // a bare path becomes a file's address
    static std::string ToMD5String(std::string_view str) { return engine::Md5(str); }

    static bool Contains(std::string_view source, std::string_view value,
                         StringComparison comparisonType = StringComparison::Ordinal);

    // Start and length count 16-bit units; throws when the part does not lie within the text.
    static std::string Replace(std::string_view value, int startIndex, int length, std::string_view replacement);

    // "abc" becomes "a b c". Beside a separator that is there already, none is added.
    static std::string AddSplit(std::string_view value, char32_t separator = ' ');

    // The member with exactly this name.
    template <class T> static T ToEnum(std::string_view value, T defaultValue = {}) {
        int64_t number;
        return engine::InfoOf<T>().ValueNamed(value, number) ? T(number) : defaultValue;
    }
};

struct EnumExtension {
    // The text that describes the member; without one its name, or its number when it has no name.
    template <class T> static std::string GetDescription(T value) {
        for (const auto& member : engine::InfoOf<T>().values)
            if (member.value == int64_t(value) && !member.description.empty()) return member.description;
        return engine::InfoOf<T>().NameOf(int64_t(value));
    }
    template <class T> static int GetLength(T) { return int(engine::InfoOf<T>().values.size()); }
};

}  // namespace quillo
