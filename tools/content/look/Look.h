#pragma once

#include <string>
#include <vector>

namespace content {

// Draws a scene as its camera sees it, from above and from the side, with names and touchable areas; or a figure or
// thing from five sides, and each of its clips at five moments. A source's file says it as well as the path that the
// game uses. Clips that are named are drawn twice as large, from the front and from the side. Tells what a scene costs to
// draw.
bool Look(std::string what, const std::string& file, std::vector<std::string> clips = {});

}  // namespace content
