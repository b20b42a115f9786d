#pragma once

#include <string>

namespace content {

// Draws a scene as its camera sees it, and if asked for from above and from the side; or a figure or thing from four sides, and each of its
// clips at five moments.
bool Look(const std::string& what, const std::string& file, bool around);

}  // namespace content
