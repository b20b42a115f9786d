#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// Escape a text for a URL: all characters except ASCII letters, digits and "-._~" become codes such as "%2F".
std::string UrlEscaped(std::string_view text);     // for one part of a URL, or one value in a form
std::string WholeUrlEscaped(std::string_view url); // for a whole URL: also keeps "/", "?" and other separators

// Returns the body of a form, "name=value&...", and escapes the names and values.
std::string FormText(const std::vector<std::pair<std::string, std::string>>& fields);

// Escape and unescape a text in an older format for URLs: a space becomes "+", codes have lower-case letters ("%2f"), and "*",
// "(" and ")" stay as they are.
std::string PlusEscaped(std::string_view text);
std::string PlusUnescaped(std::string_view text);

}  // namespace engine
