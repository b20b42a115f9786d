#pragma once

#include <string>
#include <vector>

namespace content {

// Draws a scene as its camera sees it, from above and from the side, with names and touchable areas; a part of the user
// interface as it lies on the screen; or any other thing from five sides, and each of its clips at five moments. `what` is
// the path that the game uses, or the source file. Clips that are named are drawn twice as large, from the front and from
// the side. Prints what a scene costs to draw.
bool Look(std::string what, const std::string& file, std::vector<std::string> clips = {});

}  // namespace content
