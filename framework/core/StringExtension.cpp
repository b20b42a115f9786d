#include "core/StringExtension.h"

#include <glib.h>

#include "base/Text.h"

namespace quillo {

std::string StringExtension::ToWWWUrl(const std::string& path) {
    return engine::Replace(path.find("://") == std::string::npos ? "file://" + path : path, "\\", "/");
}

bool StringExtension::Contains(std::string_view source, std::string_view value, StringComparison comparisonType) {
    using enum StringComparison;
    if (comparisonType == Ordinal) return source.find(value) != std::string_view::npos;
    bool read = comparisonType != OrdinalIgnoreCase;
    bool ignoreCase = comparisonType != CurrentCulture && comparisonType != InvariantCulture;
    auto form = [&](std::string_view text) {
        std::string formed = engine::ToUtf8(engine::FromUtf8(text));    // the library needs valid UTF-8
        auto take = [&](char* made) { formed = made, g_free(made); };
        if (ignoreCase) take(g_utf8_casefold(formed.c_str(), -1));
        if (read) take(g_utf8_normalize(formed.c_str(), -1, G_NORMALIZE_DEFAULT_COMPOSE));
        return formed;
    };
    return form(source).find(form(value)) != std::string::npos;
}

std::string StringExtension::Replace(std::string_view value, int startIndex, int length, std::string_view replacement) {
    if (startIndex < 0 || length < 0 || size_t(startIndex) + size_t(length) > engine::Units(value))
        throw engine::ArgumentOutOfRangeException("the part to replace lies outside the text");
    std::string text(engine::UnitPart(value, 0, size_t(startIndex)));
    text += replacement;
    return text += engine::UnitPart(value, size_t(startIndex) + size_t(length));
}

std::string StringExtension::AddSplit(std::string_view value, char32_t separator) {
    std::u32string signs = engine::FromUtf8(value), split;
    for (size_t i = 0; i < signs.size(); i++) {
        split += signs[i];
        bool last = i + 1 == signs.size(), beside = signs[i] == separator || (i && signs[i - 1] == separator);
        if (!last && !beside && signs[i + 1] != separator) split += separator;
    }
    return engine::ToUtf8(split);
}

}  // namespace quillo
