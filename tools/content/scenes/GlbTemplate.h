#pragma once

#include "data/Glb.h"

namespace content {

using namespace engine;

// Returns the template of a glTF file: an object for each node, with a renderer if the node has a mesh.
Data TemplateOfGlb(const Glb& glb, const std::string& path);

}  // namespace content
