#include "physics/Colliders.h"

namespace rooms {

void physics(engine::TypeList& types) {
    using namespace engine;
    types.Add<Collider>();
    types.Add<BoxCollider>();
    types.Add<SphereCollider>();
    types.Add<CapsuleCollider>();
    types.Add<CollisionMesh>();
    types.Add<MeshCollider>();
    types.Add<Rigidbody>();
}

}  // namespace rooms
