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
    Vec3 scale{0};                       // the object's scale when the shape was made
    Object* carrier = nullptr;           // the object whose Rigidbody the collider belongs to; null if none
    uint32_t moves = 0;                  // Object::Moves() when Place was last called; differs once the object has moved
    bool changed = true;                 // true: the shape must be made again
    uint64_t number = 0;                 // 1 for the first body, 2 for the next, ...; contacts are reported in this order
};

// All active colliders, as Bullet's objects. Only files in engine/physics include this header.
class PhysicsWorld {
public:
    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Carry(Object& object, bool on);    // called when an object gets a Rigidbody (`on` is true) or loses it

    // Update one collider, or all, after their objects have moved: Bullet doesn't notice that. Call PlaceAll before each query
    // of `bullet`.
    void Place(Collider& collider);
    void PlaceAll();

    void TellContacts();    // finds the contacts and calls the ContactListeners; once in each fixed step

private:
    struct Contact {
        uint64_t first, second;          // numbers of the colliders, the lower one first
        Ref<Collider> one, other;
        bool trigger;
        bool IsValid() const;            // true if both colliders are still active and not of the same Rigidbody
        bool operator<(const Contact& b) const { return std::pair(first, second) < std::pair(b.first, b.second); }
    };
    void FindContacts();
    Object* CarrierOf(Object* object) const;

    std::vector<Collider*> colliders;
    std::unordered_set<Object*> carriers;
    uint64_t count = 0;
    std::vector<Contact> touching, before;    // sorted; `before`: the contacts of the previous fixed step

    // By default, Bullet reserves 6 MB for 4096 touching pairs. FewPairs reserves 256, and Bullet allocates more one by one.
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
