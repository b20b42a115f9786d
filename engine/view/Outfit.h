#pragma once

#include <vector>

#include "view/Renderers.h"

namespace engine {

// Dresses a figure: makes one skinned mesh of several pieces of clothing, bent by the bones of the body that wears
// them. Each part of a piece stays a part with its material. Bones are found by name among the body's active objects;
// where the body lacks one, the nearest bone above it that the body has carries its share.
void Wear(SkinnedMeshRenderer& worn, const std::vector<Ref<SkinnedMeshRenderer>>& pieces, Object& body);

}  // namespace engine
