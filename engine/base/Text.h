#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Text is UTF-8. Numbers have one form wherever the phone stands: "." as decimal point, no groups, and the shortest
// digits that give the same number back.
std::string ToText(float value);
std::string ToText(double value);
bool ParseNumber(std::string_view text, double& value);    // all of it, or false
bool ParseNumber(std::string_view text, int64_t& value);
bool ParseNumber(std::string_view text, uint64_t& value);

std::vector<std::string> Split(std::string_view text, char separator);
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
std::string_view Trim(std::string_view text);
std::string Lower(std::string_view text);                  // ASCII letters only, the same in every locale
std::string Replace(std::string text, std::string_view what, std::string_view with);

// Lengths and places that the game's rules name count 16-bit units, in which most signs are one and an emoji is two.
// A part never cuts a sign: one belongs to where it begins.
size_t Units(std::string_view text);
std::string_view UnitPart(std::string_view text, size_t from, size_t count = std::string_view::npos);

// What a text file says. A byte-order mark tells UTF-8, UTF-16 or UTF-32 and is dropped; without one it is UTF-8.
std::string DecodeText(std::string bytes);
void AppendUtf8(std::string& to, char32_t sign);           // one that does not exist becomes U+FFFD
std::string ToUtf8(std::u32string_view signs);
std::u32string FromUtf8(std::string_view text);            // what is broken becomes U+FFFD

}  // namespace engine
