#pragma once

#include <string>
#include <vector>

namespace content {

// Draws a scene, a model or a part of the UI, and saves the picture as the PNG `file`. `what` names the thing to draw: the path
// of its source, or the path by which the game loads it. Returns false after an error. The picture shows:
//
//   a scene              from its camera, from above and from the side, with names and touchable areas
//   a figure or a prop   from five sides, and each clip at five moments; `clips` selects clips to show larger, from two sides
//   a part of the UI     as it is on the screen
//
// For a scene, Look also prints how many triangles, draw calls and milliseconds one frame takes.
bool Look(std::string what, const std::string& file, std::vector<std::string> clips = {});

}  // namespace content
