#include "physics/Physics.h"

#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>

#include <algorithm>

#include "physics/PhysicsWorld.h"

namespace engine {
namespace {

constexpr float Farthest = 10000;    // metres; Bullet needs a limit

// Collects the hits of a ray: the nearest one, or one per collider.
struct Meeting : btCollisionWorld::RayResultCallback {
    Ray ray;
    float length;
    uint32_t layers;
    bool triggersToo, all;
    RayHit nearest;
    std::vector<RayHit> hits;

    Meeting(Ray given, float longest, uint32_t layers, bool triggersToo, bool all)
        : ray{given.from, Normalized(given.direction)}, length(std::min(longest, Farthest)), layers(layers),
          triggersToo(triggersToo), all(all) {
        // Hits only the front of a mesh, which is the side that is drawn, and other shapes to the millimetre.
        m_flags = btTriangleRaycastCallback::kF_FilterBackfaces | btTriangleRaycastCallback::kF_UseGjkConvexCastRaytest;
        Physics().PlaceAll();
        Physics().bullet.rayTest(ToBullet(ray.from), ToBullet(ray.At(length)), *this);
    }

    bool needsCollision(btBroadphaseProxy* proxy) const override {
        auto object = static_cast<const btCollisionObject*>(proxy->m_clientObject);
        auto collider = static_cast<const Collider*>(object->getUserPointer());
        return (layers >> collider->object->layer & 1) && (triggersToo || !collider->isTrigger);
    }

    btScalar addSingleResult(btCollisionWorld::LocalRayResult& met, bool inWorld) override {
        const btCollisionObject& object = *met.m_collisionObject;
        auto collider = static_cast<Collider*>(object.getUserPointer());
        const btMatrix3x3& turn = object.getWorldTransform().getBasis();
        btVector3 normal = inWorld ? turn.transpose() * met.m_hitNormalLocal : met.m_hitNormalLocal;
        normal = turn * (normal / object.getCollisionShape()->getLocalScaling());    // for stretched meshes
        float distance = met.m_hitFraction * length;
        RayHit hit{collider, ray.At(distance), Normalized(FromBullet(normal)), distance};
        if (!all) {
            nearest = hit;
            return m_closestHitFraction = met.m_hitFraction;
        }
        // Bullet reports each triangle of a mesh, one after another. Only the nearest counts.
        if (hits.empty() || hits.back().collider != hit.collider) hits.push_back(hit);
        else if (distance < hits.back().distance) hits.back() = hit;
        return 1;
    }
};

}  // namespace

bool Raycast(Ray ray, RayHit& hit, float length, uint32_t layers, bool triggersToo) {
    Meeting met(ray, length, layers, triggersToo, false);
    if (met.nearest.collider) hit = met.nearest;
    return bool(met.nearest.collider);
}

std::vector<RayHit> RaycastAll(Ray ray, float length, uint32_t layers, bool triggersToo) {
    Meeting met(ray, length, layers, triggersToo, true);
    std::stable_sort(met.hits.begin(), met.hits.end(), [](const RayHit& a, const RayHit& b) {
        return a.distance < b.distance;
    });
    return std::move(met.hits);
}

}  // namespace engine
