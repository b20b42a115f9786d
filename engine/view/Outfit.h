#pragma once

#include <vector>

#include "view/Renderers.h"

namespace engine {

// Dresses a figure: joins pieces of clothing into one skinned mesh, which follows the body's bones. Each part keeps its
// material. Bones are found by name among the body's active objects. If the body lacks a bone, the nearest parent bone
// that it has is used.
void Wear(SkinnedMeshRenderer& worn, const std::vector<Ref<SkinnedMeshRenderer>>& pieces, Object& body);

}  // namespace engine
