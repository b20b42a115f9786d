#pragma once

#include "physics/Colliders.h"

namespace engine {

// The capsule of a figure that walks by code instead of forces: it goes as far as solid things let it, slides along them
// and climbs what is no higher than a step. Others notice it as they notice a Rigidbody.
class CharacterController : public CapsuleCollider {
public:
    float step = 0.3f;                   // metres

    void Move(Vec3 way);                 // metres, at once
    bool IsGrounded() const { return grounded; }    // the last move ended on something

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<CharacterController>& type);

private:
    bool Sweep(Vec3& at, Vec3 way, Vec3& normal) const;
    bool grounded = false;
};

}  // namespace engine
