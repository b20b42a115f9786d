#pragma once

#include <memory>

#include "world/Object.h"

namespace engine {

class Mesh;

// A shape that rays and other colliders can meet. Its object may be moved freely. A trigger lets bodies through and
// reports them.
class Collider : public Component {
public:
    bool isTrigger = false;
    Vec3 centre{0};                      // from the object

    bool BoundsInWorld(Vec3& low, Vec3& high) const;    // false while it is not active

    // After its size or shape has been changed; moves of the object are seen by themselves.
    void Changed();

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<Collider>& type);

    Collider();
    ~Collider() override;

protected:
    friend class PhysicsWorld;
    struct Body;
    virtual std::unique_ptr<Body> Make() const = 0;
    std::unique_ptr<Body> body;
};

class BoxCollider : public Collider {
public:
    Vec3 size{1, 1, 1};
    static void Describe(Type<BoxCollider>& type);

protected:
    std::unique_ptr<Body> Make() const override;
};

class SphereCollider : public Collider {
public:
    float radius = 0.5f;
    static void Describe(Type<SphereCollider>& type);

protected:
    std::unique_ptr<Body> Make() const override;
};

class CapsuleCollider : public Collider {
public:
    float radius = 0.5f, height = 2;     // ends included, along y
    static void Describe(Type<CapsuleCollider>& type);

protected:
    std::unique_ptr<Body> Make() const override;
};

// The triangles of a shape, as they are given.
class MeshCollider : public Collider {
public:
    void SetTriangles(std::vector<Vec3> corners);    // three a triangle
    const std::vector<Vec3>& Triangles() const { return corners; }
    static void Describe(Type<MeshCollider>& type);

protected:
    std::unique_ptr<Body> Make() const override;
    std::vector<Vec3> corners;
};

// Makes the colliders on its object and below one body that others notice. It is moved by moving its object.
class Rigidbody : public Component {
public:
    static void Describe(Type<Rigidbody>&) {}
};

// Contacts between a collider of a Rigidbody and any other. Implemented by a component of either collider's object, or of
// the body's; each learns of the other collider.
struct ContactListener {
    virtual ~ContactListener() = default;
    virtual void OnTriggerEnter(Collider&) {}
    virtual void OnTriggerStay(Collider&) {}
    virtual void OnTriggerExit(Collider&) {}
    virtual void OnCollisionEnter(Collider&) {}
};

}  // namespace engine
