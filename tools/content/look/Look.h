#pragma once

#include <string>
#include <vector>

namespace content {

// Draws a scene from its camera, from above and from the side, with names and touchable areas, and prints what a frame costs.
// Draws a figure or a prop from five sides, and each of its clips at five moments; a part of the user interface as it is on the
// screen. Named clips are drawn twice as large, from the front and from the side. `what` is a source file or the path that the
// game uses.
bool Look(std::string what, const std::string& file, std::vector<std::string> clips = {});

}  // namespace content
