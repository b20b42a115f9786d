#include "physics/Physics.h"

#include <btBulletCollisionCommon.h>

#include <algorithm>
#include <set>

#include "physics/Start.h"
#include "world/World.h"

namespace engine {
namespace {

btVector3 To(Vec3 v) { return {v.x, v.y, v.z}; }
Vec3 From(const btVector3& v) { return {v.x(), v.y(), v.z()}; }

}  // namespace

// A collider in Bullet's world. Every one is told its group and mask: with the defaults, moved bodies would never meet
// triggers that stand still.
struct Collider::Body {
    std::unique_ptr<btTriangleMesh> triangles;
    std::unique_ptr<btCollisionShape> shape;
    btCollisionObject object;
    uint32_t moves = ~0u;
};

class PhysicsWorld {
public:
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase pairs;
    btCollisionWorld bullet{&dispatcher, &pairs, &configuration};
    std::vector<Collider*> colliders;

    void Add(Collider& collider) {
        collider.body = collider.Make();
        if (!collider.body) return;
        Collider::Body& body = *collider.body;
        body.object.setCollisionShape(body.shape.get());
        body.object.setUserPointer(&collider);
        body.object.setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT | (collider.isTrigger ? btCollisionObject::CF_NO_CONTACT_RESPONSE : 0));
        Sync(collider);
        bullet.addCollisionObject(&body.object, 1, -1);
        colliders.push_back(&collider);
    }
    void Remove(Collider& collider) {
        if (!collider.body) return;
        bullet.removeCollisionObject(&collider.body->object);
        std::erase(colliders, &collider);
        collider.body = nullptr;
    }
    void Sync(Collider& collider) {
        Collider::Body& body = *collider.body;
        if (body.moves == collider.object->Moves()) return;
        body.moves = collider.object->Moves();
        Quat turn = collider.object->Rotation();
        const Mat4& matrix = collider.object->Matrix();
        Vec3 size(glm::length(Vec3(matrix[0])), glm::length(Vec3(matrix[1])), glm::length(Vec3(matrix[2])));
        body.shape->setLocalScaling(To(glm::max(size, Vec3(1e-4f))));
        body.object.setWorldTransform(btTransform(btQuaternion(turn.x, turn.y, turn.z, turn.w), To(collider.object->ToWorld(collider.centre))));
        if (body.object.getBroadphaseHandle()) bullet.updateSingleAabb(&body.object);
    }
    void SyncAll() {
        for (Collider* collider : colliders) Sync(*collider);
    }

    // --- Contacts ---

    using Pair = std::pair<Ref<Collider>, Ref<Collider>>;
    std::vector<Pair> touching;

    static Object* BodyOf(const Collider& collider) {
        Ref<Rigidbody> body = collider.object->GetAbove<Rigidbody>();
        return body ? body->object : nullptr;
    }
    template <class Say>
    void Tell(const Pair& pair, Say tell) {
        for (auto [self, other] : {pair, Pair(pair.second, pair.first)}) {
            if (!self || !other) continue;
            std::vector<Ref<ContactListener>> listeners = self->object->GetAll<ContactListener>();
            if (Object* body = BodyOf(*self); body && body != self->object)
                for (const auto& listener : body->GetAll<ContactListener>()) listeners.push_back(listener);
            for (const auto& listener : listeners) {
                if (!listener || !other) continue;
                try {
                    tell(*listener, *other);
                } catch (const std::exception& exception) {
                    ReportFault(dynamic_cast<Component*>(listener.Get()), "a contact", exception);
                }
            }
        }
    }

    void FindContacts() {
        bool any = !touching.empty();
        for (Collider* collider : colliders) any |= BodyOf(*collider) != nullptr;
        if (!any) return;
        SyncAll();
        bullet.performDiscreteCollisionDetection();
        std::vector<Pair> now;
        for (int i = 0; i < dispatcher.getNumManifolds(); i++) {
            const btPersistentManifold* manifold = dispatcher.getManifoldByIndexInternal(i);
            if (!manifold->getNumContacts()) continue;
            auto a = static_cast<Collider*>(manifold->getBody0()->getUserPointer());
            auto b = static_cast<Collider*>(manifold->getBody1()->getUserPointer());
            Object *bodyA = BodyOf(*a), *bodyB = BodyOf(*b);
            if ((bodyA || bodyB) && bodyA != bodyB) now.emplace_back(a, b);
        }
        auto has = [](const std::vector<Pair>& list, const Pair& pair) {
            return std::any_of(list.begin(), list.end(), [&](const Pair& p) {
                return (p.first == pair.first && p.second == pair.second) || (p.first == pair.second && p.second == pair.first);
            });
        };
        std::vector<Pair> before = std::exchange(touching, now);
        for (const Pair& pair : now) {
            bool trigger = pair.first->isTrigger || pair.second->isTrigger, known = has(before, pair);
            if (trigger) Tell(pair, [&](ContactListener& l, Collider& other) { known ? l.OnTriggerStay(other) : l.OnTriggerEnter(other); });
            else if (!known) Tell(pair, [](ContactListener& l, Collider& other) { l.OnCollisionEnter(other); });
        }
        for (const Pair& pair : before)
            if (pair.first && pair.second && !has(now, pair) && (pair.first->isTrigger || pair.second->isTrigger))
                Tell(pair, [](ContactListener& l, Collider& other) { l.OnTriggerExit(other); });
    }
};

namespace {

PhysicsWorld& Physics() {
    static PhysicsWorld& physics = *new PhysicsWorld;    // colliders may end after everything else
    return physics;
}

}  // namespace

// --- Colliders ---

Collider::Collider() = default;
Collider::~Collider() {
    if (body) Physics().Remove(*this);
}

bool Collider::BoundsInWorld(Vec3& low, Vec3& high) const {
    if (!body) return false;
    Physics().Sync(const_cast<Collider&>(*this));
    btVector3 from, to;
    body->shape->getAabb(body->object.getWorldTransform(), from, to);
    low = From(from), high = From(to);
    return true;
}

void Collider::OnEnabled() { Physics().Add(*this); }
void Collider::OnDisabled() { Physics().Remove(*this); }
void Collider::Changed() {
    if (!IsActive()) return;
    Physics().Remove(*this);
    Physics().Add(*this);
}

namespace {

template <class Body, class Shape>
std::unique_ptr<Body> Around(Shape* shape) {
    auto body = std::make_unique<Body>();
    body->shape.reset(shape);
    shape->setMargin(0.001f);
    return body;
}

}  // namespace

std::unique_ptr<Collider::Body> BoxCollider::Make() const { return Around<Body>(new btBoxShape(To(glm::max(size / 2.0f, Vec3(0.002f))))); }
std::unique_ptr<Collider::Body> SphereCollider::Make() const {
    auto made = std::make_unique<Body>();
    made->shape = std::make_unique<btSphereShape>(radius);    // its margin is its radius
    return made;
}
std::unique_ptr<Collider::Body> CapsuleCollider::Make() const {
    auto made = std::make_unique<Body>();
    made->shape = std::make_unique<btCapsuleShape>(radius, std::max(height - 2 * radius, 0.0f));
    return made;
}
std::unique_ptr<Collider::Body> MeshCollider::Make() const {
    if (corners.size() < 3) return nullptr;
    auto triangles = std::make_unique<btTriangleMesh>();
    for (size_t i = 0; i + 2 < corners.size(); i += 3) triangles->addTriangle(To(corners[i]), To(corners[i + 1]), To(corners[i + 2]));
    auto made = Around<Body>(new btBvhTriangleMeshShape(triangles.get(), true));
    made->triangles = std::move(triangles);
    return made;
}

void MeshCollider::SetTriangles(std::vector<Vec3> given) {
    corners = std::move(given);
    Changed();
}

void Collider::Describe(Type<Collider>& type) {
    type.Field("isTrigger", &Collider::isTrigger);
    type.Field("centre", &Collider::centre);
}
void BoxCollider::Describe(Type<BoxCollider>& type) {
    type.Base<Collider>();
    type.Field("size", &BoxCollider::size);
}
void SphereCollider::Describe(Type<SphereCollider>& type) {
    type.Base<Collider>();
    type.Field("radius", &SphereCollider::radius);
}
void CapsuleCollider::Describe(Type<CapsuleCollider>& type) {
    type.Base<Collider>();
    type.Field("radius", &CapsuleCollider::radius);
    type.Field("height", &CapsuleCollider::height);
}
void MeshCollider::Describe(Type<MeshCollider>& type) { type.Base<Collider>(); }

// --- Rays ---

std::vector<RayHit> RaycastAll(Ray ray, float length, uint32_t layers, bool triggersToo) {
    PhysicsWorld& physics = Physics();
    physics.SyncAll();
    length = std::min(length, 10000.0f);
    btVector3 from = To(ray.from), to = To(ray.At(length));
    btCollisionWorld::AllHitsRayResultCallback met(from, to);
    physics.bullet.rayTest(from, to, met);
    std::vector<RayHit> hits;
    for (int i = 0; i < met.m_collisionObjects.size(); i++) {
        auto collider = static_cast<Collider*>(met.m_collisionObjects[i]->getUserPointer());
        if (!(layers >> collider->object->layer & 1) || (collider->isTrigger && !triggersToo)) continue;
        hits.push_back({collider, From(met.m_hitPointWorld[i]), From(met.m_hitNormalWorld[i]), met.m_hitFractions[i] * length});
    }
    std::stable_sort(hits.begin(), hits.end(), [](const RayHit& a, const RayHit& b) { return a.distance < b.distance; });
    return hits;
}

bool Raycast(Ray ray, RayHit& hit, float length, uint32_t layers, bool triggersToo) {
    auto hits = RaycastAll(ray, length, layers, triggersToo);
    if (!hits.empty()) hit = hits.front();
    return !hits.empty();
}

void StartPhysics() {
    world.At(Moment::Contacts, [] { Physics().FindContacts(); });
}

}  // namespace engine
