#pragma once

#include "data/Glb.h"

namespace content {

using namespace engine;

// The template of a glTF file: its nodes as objects, its meshes as renderers whose bones are those objects.
Data TemplateOfGlb(const Glb& glb, const std::string& path);

}  // namespace content
