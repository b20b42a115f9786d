#include "physics/CharacterController.h"

#include "physics/PhysicsWorld.h"

namespace engine {
namespace {

constexpr float Clearance = 0.005f;      // metres between the capsule and what it touches, so that it never sticks
constexpr float Steepest = 0.64f;        // y of the normal of the steepest slope to stand on: 50 degrees

// Finds the first solid collider in the way, except for those of the figure itself.
struct Obstacle : btCollisionWorld::ClosestConvexResultCallback {
    const Object* self;
    btVector3 way;

    Obstacle(const Object* self, Vec3 from, Vec3 way)
        : ClosestConvexResultCallback(ToBullet(from), ToBullet(from + way)), self(self), way(ToBullet(way)) {}

    bool needsCollision(btBroadphaseProxy* proxy) const override {
        auto object = static_cast<const btCollisionObject*>(proxy->m_clientObject);
        auto collider = static_cast<const Collider*>(object->getUserPointer());
        return !collider->isTrigger && !collider->object->IsBelow(*self);
    }
    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& met, bool inWorld) override {
        if (met.m_hitNormalLocal.dot(way) >= 0) return m_closestHitFraction;    // moves away from it
        return ClosestConvexResultCallback::addSingleResult(met, inWorld);
    }
};

}  // namespace

void CharacterController::Describe(Type<CharacterController>& type) {
    type.Base<CapsuleCollider>();
    type.Field("step", &CharacterController::step);
    type.Property("grounded", [](CharacterController& it) { return it.grounded; });
}

void CharacterController::OnEnabled() {
    CapsuleCollider::OnEnabled();
    Physics().Carry(*object, true);
}

void CharacterController::OnDisabled() {
    Physics().Carry(*object, false);
    CapsuleCollider::OnDisabled();
}

// Moves `at` until something is in the way. True if there was something.
bool CharacterController::Sweep(Vec3& at, Vec3 way, Vec3& normal) const {
    float length = glm::length(way);
    if (length < 1e-6f) return false;
    Vec3 ahead = way / length;
    Obstacle met(object, at, ahead * (length + Clearance));
    btTransform from(body->object.getWorldTransform()), to(from);
    from.setOrigin(ToBullet(at));
    to.setOrigin(ToBullet(at + ahead * (length + Clearance)));
    Physics().bullet.convexSweepTest(static_cast<const btConvexShape*>(body->shape.get()), from, to, met);
    if (!met.hasHit()) {
        at += way;
        return false;
    }
    normal = FromBullet(met.m_hitNormalWorld);
    at += ahead * std::clamp(float(met.m_closestHitFraction) * (length + Clearance) - Clearance, 0.0f, length);
    return true;
}

void CharacterController::Move(Vec3 way) {
    grounded = false;
    if (!body) return;
    Physics().PlaceAll();
    const Vec3 from = object->ToWorld(centre);
    Vec3 at = from, normal{0};

    // Up by a step, sideways, and down again, to climb a kerb.
    Sweep(at, {0, step + std::max(way.y, 0.0f), 0}, normal);
    float risen = at.y - from.y;
    Vec3 aside(way.x, 0, way.z);
    for (int slides = 0; slides < 3; slides++) {
        Vec3 before = at;
        if (!Sweep(at, aside, normal)) break;
        aside -= at - before;
        aside -= normal * std::min(glm::dot(aside, normal), 0.0f);
        aside.y = 0;
    }
    if (Sweep(at, {0, std::min(way.y - risen, 0.0f), 0}, normal)) grounded = normal.y > Steepest;
    object->SetPosition(object->Position() + at - from);
}

}  // namespace engine
