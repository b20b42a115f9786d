#pragma once

#include <string>
#include <string_view>

#include "base/Data.h"

namespace engine {

// Read and write standard JSON. ParseJson throws FormatException with the position of the first error.
Data ParseJson(std::string_view text);
std::string WriteJson(const Data& data, bool indented = false);

}  // namespace engine
