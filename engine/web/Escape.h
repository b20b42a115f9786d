#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// Escape texts for URLs. All characters except ASCII letters, digits and "-._~" are written like "%2F".
std::string UrlEscaped(std::string_view text);     // for a part of a URL, or of a form
std::string WholeUrlEscaped(std::string_view url); // for a whole URL: keeps "/", "?" and other separators

// Returns the body of a form: "name=value&...".
std::string FormText(const std::vector<std::pair<std::string, std::string>>& fields);

// An older format: a space becomes "+", other characters are written like "%2f", and some, such as "*" and "(", stay unchanged.
std::string PlusEscaped(std::string_view text);
std::string PlusUnescaped(std::string_view text);

}  // namespace engine
