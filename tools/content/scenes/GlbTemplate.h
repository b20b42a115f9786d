#pragma once

#include "data/Glb.h"

namespace content {

using namespace engine;

// Returns a template made from a glTF file: an object for each node, with a renderer if the node has a mesh. `path` is the
// file's path in the game.
Data TemplateOfGlb(const Glb& glb, const std::string& path);

}  // namespace content
