#pragma once

#include "parts/Singleton.h"

namespace police {

// The moments at which DynamicMeshCollider updates the collider: when created, each time it is enabled, or in every frame.
enum class BakeMeshUpdate { OnAwake, OnEnable, OnUpdate };
// Gives a figure's collider the shape of its current pose.
class DynamicMeshCollider : public Component {
public:
    BakeMeshUpdate updateBakeMesh = BakeMeshUpdate::OnUpdate;
    void BakeMesh();
    void OnCreated() override { if (updateBakeMesh == BakeMeshUpdate::OnAwake) BakeMesh(); }
    void OnEnabled() override { if (updateBakeMesh == BakeMeshUpdate::OnEnable) BakeMesh(); }
    void OnFrame() override { if (updateBakeMesh == BakeMeshUpdate::OnUpdate) BakeMesh(); }
    static void Describe(Type<DynamicMeshCollider>& type);
};

}  // namespace police
