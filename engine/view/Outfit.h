#pragma once

#include <vector>

#include "view/Renderers.h"

namespace engine {

// Dresses a figure: joins `pieces` of clothing into one skinned mesh, and lets the renderer `worn` draw this mesh. The mesh
// follows the body's bones, and each piece keeps its materials. Bones are found by name among the body's active objects. If the
// body lacks a bone, the nearest parent bone that the body has is used instead. The pieces themselves stay as they are: hide or
// destroy them afterwards.
void Wear(SkinnedMeshRenderer& worn, const std::vector<Ref<SkinnedMeshRenderer>>& pieces, Object& body);

}  // namespace engine
