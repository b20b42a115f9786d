#pragma once

#include "data/Glb.h"

namespace content {

using namespace engine;

// Returns a template made from a glTF file: an object for each node, with a renderer if the node has a mesh. `path` is the path
// by which the game loads the file, such as "common/fox".
Data TemplateOfGlb(const Glb& glb, const std::string& path);

}  // namespace content
