#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Text is UTF-8. Numbers are written the same in every country: with "." as decimal point, without thousands separators, and
// with the fewest digits that read back as the same number.
std::string ToText(float value);
std::string ToText(double value);
bool ParseNumber(std::string_view text, double& value);    // false unless the whole text is a number
bool ParseNumber(std::string_view text, int64_t& value);
bool ParseNumber(std::string_view text, uint64_t& value);

std::vector<std::string> Split(std::string_view text, char separator);    // keeps empty parts
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
std::string_view Trim(std::string_view text);
std::string Lower(std::string_view text);                                 // changes only A to Z
std::string Replace(std::string text, std::string_view what, std::string_view with);

// Units() returns the length of a text, UnitPart() a part of it. Both count in UTF-16 units: most characters are one unit, an
// emoji is two. UnitPart() never splits a character: an emoji belongs to the part in which it begins.
size_t Units(std::string_view text);
std::string_view UnitPart(std::string_view text, size_t from, size_t count = std::string_view::npos);

// Converts the content of a text file to UTF-8. A byte-order mark selects UTF-8, UTF-16 or UTF-32 and is removed; the default
// is UTF-8.
std::string DecodeText(std::string bytes);
void AppendUtf8(std::string& to, char32_t character);      // an invalid character becomes U+FFFD
std::string ToUtf8(std::u32string_view characters);
std::u32string FromUtf8(std::string_view text);            // invalid bytes become U+FFFD

}  // namespace engine
