#pragma once

#include <string>
#include <vector>

namespace content {

// Draws a picture of a source, for the author. `what` is the source's file, or the path by which the game loads it; `file` is
// the picture:
//
//   a scene              from its camera, from above and from the side, with names and touchable areas; prints a frame's cost
//   a figure or a prop   from five sides, and each clip at five moments; `clips` selects clips to show larger, from two sides
//   a part of the UI     as it is on the screen
bool Look(std::string what, const std::string& file, std::vector<std::string> clips = {});

}  // namespace content
