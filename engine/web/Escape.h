#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// Texts for addresses. Whatever isn't a plain letter, digit or one of "-._~" becomes "%2F".
std::string UrlEscaped(std::string_view text);     // a part of an address, or of a form
std::string WholeUrlEscaped(std::string_view url); // keeps what gives an address its form, the slashes too

// What a form sends: "name=value&...".
std::string FormText(const std::vector<std::pair<std::string, std::string>>& fields);

// An older way, in which a space becomes "+" and the rest "%2f"; some signs that need it not stay.
std::string PlusEscaped(std::string_view text);
std::string PlusUnescaped(std::string_view text);

}  // namespace engine
