#pragma once

#include <memory>

#include "world/Object.h"

namespace engine {

// A shape that rays and other colliders can meet. Its object may be moved freely. A trigger lets bodies through and
// reports them.
class Collider : public Component {
public:
    bool isTrigger = false;
    Vec3 centre{0};                      // from the object

    static void Describe(Type<Collider>& type);

    Collider();
    ~Collider() override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    friend class PhysicsWorld;
    struct Body;
    std::unique_ptr<Body> body;
};

class BoxCollider : public Collider {
public:
    Vec3 size{1, 1, 1};
    static void Describe(Type<BoxCollider>& type);
};

class SphereCollider : public Collider {
public:
    float radius = 0.5f;
    static void Describe(Type<SphereCollider>& type);
};

class CapsuleCollider : public Collider {
public:
    float radius = 0.5f, height = 2;     // ends included, along y
    static void Describe(Type<CapsuleCollider>& type);
};

// Contacts between a collider with a Rigidbody, on its own object or above, and any other. Implemented by a component of
// either object, or of the body's object; each learns of the other collider.
struct ContactListener {
    virtual ~ContactListener() = default;
    virtual void OnTriggerEnter(Collider&) {}
    virtual void OnTriggerStay(Collider&) {}
    virtual void OnTriggerExit(Collider&) {}
    virtual void OnCollisionEnter(Collider&) {}
};

}  // namespace engine
