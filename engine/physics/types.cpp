#include "physics/CharacterController.h"
#include "physics/NavAgent.h"
#include "physics/NavArea.h"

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
    types.Add<CharacterController>();
    types.Add<NavArea>();
    types.Add<NavObstacle>();
    types.Add<NavAgent>();
}

}  // namespace rooms
