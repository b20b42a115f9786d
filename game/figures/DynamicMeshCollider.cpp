#include "figures/DynamicMeshCollider.h"

#include "physics/Colliders.h"
#include "view/Renderers.h"

namespace police {

void DynamicMeshCollider::Describe(Type<DynamicMeshCollider>& type) {
    type.Requires<MeshCollider>();
    type.Field("updateBakeMesh", &DynamicMeshCollider::updateBakeMesh);
}
void DynamicMeshCollider::BakeMesh() { Get<MeshCollider>()->SetTriangles(Get<SkinnedMeshRenderer>()->Bake()->Triangles()); }

}  // namespace police
