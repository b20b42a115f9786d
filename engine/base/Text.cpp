/*
 * Converts numbers and encodings to and from UTF-8 text, and cuts, joins and searches strings.
 * Number conversion goes through to_chars and from_chars, which ignore the locale. AppendUtf8 is
 * the one encoder: ToUtf8 and DecodeText send their characters through it and leave the
 * replacement of invalid ones to it. Units and UnitPart both count with UnitsOf, so their
 * positions agree.
 */
#include "base/Text.h"

#include <algorithm>
#include <charconv>
#include <cstdint>

namespace engine {
namespace {

template <class Number>
std::string Shortest(Number value) {
    char digits[64];
    auto end = std::to_chars(digits, digits + sizeof digits, value).ptr;
    return {digits, end};
}

template <class Number>
bool Parse(std::string_view text, Number& value) {
    // from_chars does not accept a leading plus sign.
    if (text.starts_with('+')) text.remove_prefix(1);
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // Comparing the end rejects "12px", although `value` is already 12 by then: callers must not
    // use it after false.
    return error == std::errc() && end == text.data() + text.size();
}

}  // namespace

std::string ToText(float value) { return Shortest(value); }
std::string ToText(double value) { return Shortest(value); }
bool ParseNumber(std::string_view text, double& value) { return Parse(text, value); }
bool ParseNumber(std::string_view text, int64_t& value) { return Parse(text, value); }
bool ParseNumber(std::string_view text, uint64_t& value) { return Parse(text, value); }

std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> parts;
    for (size_t start = 0;;) {
        size_t end = text.find(separator, start);
        // After the last separator `end` is npos, and substr cuts the huge length down to the
        // rest. "a,,b" gives "a", "" and "b"; an empty text gives one empty part.
        parts.emplace_back(text.substr(start, end - start));
        if (end == std::string_view::npos) return parts;
        start = end + 1;
    }
}

std::string Join(const std::vector<std::string>& parts, std::string_view separator) {
    std::string text;
    for (size_t i = 0; i < parts.size(); i++) {
        if (i) text += separator;
        text += parts[i];
    }
    return text;
}

std::string_view Trim(std::string_view text) {
    constexpr std::string_view spaces = " \t\r\n\f\v";
    size_t start = text.find_first_not_of(spaces);
    if (start == std::string_view::npos) return {};
    return text.substr(start, text.find_last_not_of(spaces) - start + 1);
}

std::string Lower(std::string_view text) {
    std::string lower(text);
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return lower;
}

std::string Replace(std::string text, std::string_view what, std::string_view with) {
    // Goes on behind the inserted text, so replacing "a" with "aa" ends. An empty `what` would
    // match at every position, and so changes nothing.
    for (size_t at = 0; !what.empty() && (at = text.find(what, at)) != std::string::npos; at += with.size())
        text.replace(at, what.size(), with);
    return text;
}

// --- Characters ---

namespace {

// The number of UTF-16 units of the character that begins with this byte; 0 if none begins here.
int UnitsOf(char byte) { return (byte & 0xC0) == 0x80 ? 0 : (byte & 0xF8) == 0xF0 ? 2 : 1; }

}  // namespace

size_t Units(std::string_view text) {
    size_t units = 0;
    for (char byte : text) units += size_t(UnitsOf(byte));
    return units;
}

std::string_view UnitPart(std::string_view text, size_t from, size_t count) {
    // The default count plus `from` would overflow, so the sum stops at npos.
    size_t end = count < std::string_view::npos - from ? from + count : std::string_view::npos;
    size_t unit = 0, first = text.size(), last = text.size();
    for (size_t i = 0; i < text.size(); i++) {
        int units = UnitsOf(text[i]);
        // `unit` is the position at which the character starting at byte i begins. In an "a", an
        // emoji and a "b", these are 0, 1 and 3: a part from 1 with count 1 holds the whole emoji,
        // a part from 2 starts at the "b".
        if (!units) continue;
        if (unit >= from) first = std::min(first, i);
        if (unit >= end) {
            last = i;
            break;
        }
        unit += size_t(units);
    }
    return text.substr(first, last - first);
}

void AppendUtf8(std::string& to, char32_t character) {
    if (character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) character = 0xFFFD;
    if (character < 0x80) {
        to += char(character);
        return;
    }
    int more = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    // The first byte carries one set bit for each byte of the character, then the highest bits of
    // the value; the others carry six bits each. U+00E9 becomes C3 A9.
    to += char((0xFF00 >> (more + 1) & 0xFF) | character >> 6 * more);
    while (more--) to += char(0x80 | (character >> 6 * more & 0x3F));
}

std::string ToUtf8(std::u32string_view characters) {
    std::string text;
    for (char32_t character : characters) AppendUtf8(text, character);
    return text;
}

std::u32string FromUtf8(std::string_view text) {
    std::u32string characters;
    for (size_t i = 0; i < text.size();) {
        auto lead = uint8_t(text[i]);
        // `more` is the number of bytes that follow, or -1 if no character can start with this
        // one. C0 and C1 could only begin needlessly long forms, F5 and above only values past
        // U+10FFFF.
        int more = lead < 0x80 ? 0 : lead < 0xC2 ? -1 : lead < 0xE0 ? 1 : lead < 0xF0 ? 2 : lead < 0xF5 ? 3 : -1;
        char32_t character = more <= 0 ? lead : lead & (0x3F >> more);
        size_t next = i + 1;
        for (int k = 0; k < more; k++, next++) {
            // `next` stays on the byte that broke the sequence, so it is read again as a start: E2
            // 82 41 gives U+FFFD and "A".
            if (next >= text.size() || (uint8_t(text[next]) & 0xC0) != 0x80) {
                more = -1;
                break;
            }
            character = character << 6 | (uint8_t(text[next]) & 0x3F);
        }
        // A value that fits in fewer bytes is invalid in UTF-8, as are the halves of UTF-16 pairs.
        bool tooLong = (more == 2 && character < 0x800) || (more == 3 && character < 0x10000);
        bool exists = more >= 0 && !tooLong && character <= 0x10FFFF && !(character >= 0xD800 && character < 0xE000);
        characters += exists ? character : U'\uFFFD';
        i = next;
    }
    return characters;
}

std::string DecodeText(std::string bytes) {
    auto starts = [&](std::string_view mark) { return std::string_view(bytes).starts_with(mark); };
    if (starts("\xEF\xBB\xBF")) return bytes.substr(3);
    // The four-byte marks come first, because the UTF-32 mark FF FE 00 00 begins with the UTF-16
    // mark FF FE. They need an explicit length, as they contain zero bytes.
    size_t width = starts({"\xFF\xFE\0\0", 4}) || starts({"\0\0\xFE\xFF", 4}) ? 4
                   : starts("\xFF\xFE") || starts("\xFE\xFF")                     ? 2
                                                                                 : 0;
    if (!width) return bytes;
    bool lowFirst = bytes[0] == '\xFF';
    std::string text;
    char32_t high = 0;    // the first half of a character of two units
    // Starts behind the mark, which is as wide as one unit. An incomplete unit at the end is
    // dropped.
    for (size_t at = width; at + width <= bytes.size(); at += width) {
        char32_t unit = 0;
        for (size_t i = 0; i < width; i++) unit = unit << 8 | uint8_t(bytes[at + (lowFirst ? width - 1 - i : i)]);
        bool isLow = width == 2 && unit >= 0xDC00 && unit < 0xE000;
        if (high) {
            // D83D and DE00 give 0x10000 + 0xF400 + 0x200 = U+1F600. A high half without its
            // partner goes to AppendUtf8 alone and becomes U+FFFD; the current unit is then
            // handled as usual.
            AppendUtf8(text, isLow ? 0x10000 + ((high - 0xD800) << 10) + (unit - 0xDC00) : high);
            high = 0;
            if (isLow) continue;
        }
        if (width == 2 && unit >= 0xD800 && unit < 0xDC00) high = unit;
        else AppendUtf8(text, unit);
    }
    if (high) AppendUtf8(text, high);
    return text;
}

}  // namespace engine
