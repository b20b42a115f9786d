#pragma once

#include <memory>

#include "data/Asset.h"
#include "world/Object.h"

class btCollisionShape;

namespace engine {

// A shape that rays can hit. It moves, turns and scales with its object. Colliders don't stop each other: ContactListeners are
// called when two of them touch. Only CharacterController::Move stops at colliders, and it passes through triggers.
class Collider : public Component {
public:
    bool isTrigger = false;
    Vec3 centre{0};                      // centre of the shape, relative to the object

    // Sets the lowest and highest x, y and z of the shape in the world. Returns false if the collider is not active or has no
    // shape.
    bool BoundsInWorld(Vec3& low, Vec3& high) const;

    // Call this after changing a field; it is not needed when the object moves.
    void Changed();

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<Collider>& type);

    Collider();
    ~Collider() override;

protected:
    friend class PhysicsWorld;
    struct Body;
    // Creates the shape for an object of that scale; null if the shape is empty.
    virtual std::unique_ptr<btCollisionShape> Shape(Vec3 scale) const = 0;
    std::unique_ptr<Body> body;          // null while the collider is not active
};

class BoxCollider : public Collider {
public:
    Vec3 size{1, 1, 1};
    static void Describe(Type<BoxCollider>& type);

protected:
    std::unique_ptr<btCollisionShape> Shape(Vec3 scale) const override;
};

// Stays round if the object is stretched: the radius grows with the largest of the object's three scales.
class SphereCollider : public Collider {
public:
    float radius = 0.5f;
    static void Describe(Type<SphereCollider>& type);

protected:
    std::unique_ptr<btCollisionShape> Shape(Vec3 scale) const override;
};

class CapsuleCollider : public Collider {
public:
    float radius = 0.5f, height = 2;     // height along y, including the round ends
    static void Describe(Type<CapsuleCollider>& type);

protected:
    std::unique_ptr<btCollisionShape> Shape(Vec3 scale) const override;
};

// The triangles of a model for a MeshCollider. Any number of colliders may share them.
class CollisionMesh : public Asset {
public:
    explicit CollisionMesh(const std::vector<Vec3>& corners);    // three per triangle, clockwise when seen from outside
    ~CollisionMesh() override;

private:
    friend class MeshCollider;
    struct Tree;
    std::unique_ptr<Tree> tree;          // null if there are no triangles
};

// A collider with the exact triangles of a model. Scene files name the model in the field `mesh`: "phone/room#floor" is the
// part "floor" of phone/room.glb. Rays hit only the front of triangles, the side that is drawn. The model is hollow: a body
// inside does not touch it.
class MeshCollider : public Collider {
public:
    std::shared_ptr<CollisionMesh> mesh;
    // For a mesh that the game has generated: three corners per triangle, clockwise when seen from outside.
    void SetTriangles(const std::vector<Vec3>& corners);
    static void Describe(Type<MeshCollider>& type);

protected:
    std::unique_ptr<btCollisionShape> Shape(Vec3 scale) const override;
};

// Joins the colliders of its object and all descendants into one body. Colliders that touch cause calls of
// ContactListeners only if one of them belongs to a Rigidbody or is a CharacterController. Gravity and collisions don't move a
// body: code moves its object.
class Rigidbody : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<Rigidbody>&) {}
};

// Implement this in a component to learn when a collider of its object touches another one. If the object has a Rigidbody, this
// includes all colliders of that body. The argument is the other collider. If one of the two is a trigger, the OnTrigger
// functions are called, otherwise OnCollisionEnter.
//
// At least one of the two colliders must belong to a Rigidbody or be a CharacterController. Colliders of the same Rigidbody
// never cause calls.
//
// Disabling or destroying a collider does not call OnTriggerExit. If the two colliders still touch when it is enabled again,
// OnTriggerEnter or OnCollisionEnter is called again.
struct ContactListener {
    virtual ~ContactListener() = default;
    virtual void OnTriggerEnter(Collider&) {}
    virtual void OnTriggerStay(Collider&) {}    // called in each further fixed step while the two touch
    virtual void OnTriggerExit(Collider&) {}
    virtual void OnCollisionEnter(Collider&) {}
};

}  // namespace engine
