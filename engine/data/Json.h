#pragma once

#include <string>
#include <string_view>

#include "base/Data.h"

namespace engine {

// Standard JSON, as our own tools write it. Throws FormatException with the place of the first fault.
Data ParseJson(std::string_view text);
std::string WriteJson(const Data& data, bool indented = false);

}  // namespace engine
