#include "base/Text.h"

#include <charconv>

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
    if (text.starts_with('+')) text.remove_prefix(1);
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size();
}

}  // namespace

std::string ToText(float value) { return Shortest(value); }
std::string ToText(double value) { return Shortest(value); }
bool ParseNumber(std::string_view text, double& value) { return Parse(text, value); }
bool ParseNumber(std::string_view text, int64_t& value) { return Parse(text, value); }

std::vector<std::string> Split(std::string_view text, char separator) {
    std::vector<std::string> parts;
    for (size_t start = 0;;) {
        size_t end = text.find(separator, start);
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
    for (size_t at = 0; !what.empty() && (at = text.find(what, at)) != std::string::npos; at += with.size())
        text.replace(at, what.size(), with);
    return text;
}

}  // namespace engine
