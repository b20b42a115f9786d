#pragma once

#include <btBulletCollisionCommon.h>

#include <unordered_set>
#include <vector>

#include "physics/Colliders.h"

namespace engine {

inline btVector3 ToBullet(Vec3 v) { return {v.x, v.y, v.z}; }
inline Vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }

// An active collider in Bullet's world.
struct Collider::Body {
    btCollisionObject object;
    std::unique_ptr<btCollisionShape> shape;
    Vec3 scale{0};                       // for which the shape was made
    Object* carrier = nullptr;           // has the Rigidbody that it belongs to
    uint32_t moves = 0;                  // of its object when it was placed
    bool changed = true;                 // wants a new shape
    uint64_t number = 0;                 // in order of appearance: contacts are told in the same order on every machine
};

// All active colliders, in Bullet's hands. Only this room's own files see it.
class PhysicsWorld {
public:
    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Carry(Object& object, bool on);    // it has a Rigidbody, or no longer

    // Objects move without telling: what asks Bullet puts them in place first.
    void Place(Collider& collider);
    void PlaceAll();

    void TellContacts();

private:
    struct Contact {
        uint64_t first, second;          // their numbers, the lower one first
        Ref<Collider> one, other;
        bool trigger;
        bool Stands() const;             // both are still there, unbroken, and not of one body
        bool operator<(const Contact& b) const { return std::pair(first, second) < std::pair(b.first, b.second); }
    };
    void FindContacts();
    Object* CarrierOf(Object* object) const;

    std::vector<Collider*> colliders;
    std::unordered_set<Object*> carriers;
    uint64_t count = 0;
    std::vector<Contact> touching, before;    // sorted

    // Bullet would hold 6 MB ready for 4096 pairs that touch, before the title shows. Beyond these it makes room pair by pair.
    struct FewPairs : btDefaultCollisionConstructionInfo {
        FewPairs() { m_defaultMaxPersistentManifoldPoolSize = m_defaultMaxCollisionAlgorithmPoolSize = 256; }
    };
    btDefaultCollisionConfiguration configuration{FewPairs()};
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase pairs;

public:
    btCollisionWorld bullet{&dispatcher, &pairs, &configuration};
};

PhysicsWorld& Physics();

}  // namespace engine
