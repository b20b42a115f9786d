#pragma once

#include <string>
#include <vector>

namespace content {

// Draws a source for the author, and saves the picture as `file`. `what` is the source's file, or the path by which the game
// loads it. Returns false after an error. The picture shows:
//
//   a scene              from its camera, from above and from the side, with names and touchable areas; prints a frame's cost
//   a figure or a prop   from five sides, and each clip at five moments; `clips` selects clips to show larger, from two sides
//   a part of the UI     as it is on the screen
bool Look(std::string what, const std::string& file, std::vector<std::string> clips = {});

}  // namespace content
