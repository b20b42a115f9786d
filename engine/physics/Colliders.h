#pragma once

#include <memory>

#include "data/Asset.h"
#include "world/Object.h"

class btCollisionShape;

namespace engine {

// A shape that rays and other colliders can meet. Its object may be moved, turned and resized freely; a collider that
// is switched off is gone at once. A trigger lets bodies through and reports them.
class Collider : public Component {
public:
    bool isTrigger = false;
    Vec3 centre{0};                      // from the object

    bool BoundsInWorld(Vec3& low, Vec3& high) const;    // false while it is not active

    // After a field has been changed; moves of the object are seen by themselves.
    void Changed();

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<Collider>& type);

    Collider();
    ~Collider() override;

protected:
    friend class PhysicsWorld;
    struct Body;
    // For an object of that size; null when there is nothing to meet.
    virtual std::unique_ptr<btCollisionShape> Shape(Vec3 scale) const = 0;
    std::unique_ptr<Body> body;          // while it is active
};

class BoxCollider : public Collider {
public:
    Vec3 size{1, 1, 1};
    static void Describe(Type<BoxCollider>& type);

protected:
    std::unique_ptr<btCollisionShape> Shape(Vec3 scale) const override;
};

// Stays round on a stretched object: the longest side counts.
class SphereCollider : public Collider {
public:
    float radius = 0.5f;
    static void Describe(Type<SphereCollider>& type);

protected:
    std::unique_ptr<btCollisionShape> Shape(Vec3 scale) const override;
};

class CapsuleCollider : public Collider {
public:
    float radius = 0.5f, height = 2;     // ends included, along y
    static void Describe(Type<CapsuleCollider>& type);

protected:
    std::unique_ptr<btCollisionShape> Shape(Vec3 scale) const override;
};

// The triangles of a model, searchable for what meets them. Any number of colliders may share them.
class CollisionMesh : public Asset {
public:
    explicit CollisionMesh(const std::vector<Vec3>& corners);    // three a triangle, clockwise seen from outside
    ~CollisionMesh() override;

private:
    friend class MeshCollider;
    struct Tree;
    std::unique_ptr<Tree> tree;          // null when there are no triangles
};

// The triangles of a model as they are: "phone/room#floor". Rays meet their front, which is what is drawn. They are
// thin: a body inside does not touch them.
class MeshCollider : public Collider {
public:
    std::shared_ptr<CollisionMesh> mesh;
    void SetTriangles(const std::vector<Vec3>& corners);    // those of a mesh that the game has made
    static void Describe(Type<MeshCollider>& type);

protected:
    std::unique_ptr<btCollisionShape> Shape(Vec3 scale) const override;
};

// Makes the colliders on its object and below one body that others notice. It is moved by moving its object.
class Rigidbody : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<Rigidbody>&) {}
};

// Contacts between a collider of a Rigidbody and any other that is not of the same body, told after each fixed step.
// Implemented by a component of either collider's object, or of the body's; each learns of the other collider. What is
// switched off or destroyed leaves without a word; switched on again over a body, it is entered anew.
struct ContactListener {
    virtual ~ContactListener() = default;
    virtual void OnTriggerEnter(Collider&) {}
    virtual void OnTriggerStay(Collider&) {}
    virtual void OnTriggerExit(Collider&) {}
    virtual void OnCollisionEnter(Collider&) {}
};

}  // namespace engine
