#pragma once

#include "physics/Colliders.h"

namespace engine {

// The capsule of a figure that is moved by code. Triggers don't stop the figure, other colliders do: it slides along them, and
// climbs those that are no higher than `step`. ContactListeners are called when the capsule touches a collider.
class CharacterController : public CapsuleCollider {
public:
    float step = 0.3f;                   // height of the highest step that the figure climbs, metres

    void Move(Vec3 way);                 // moves the object by `way` (metres), or less far if a collider stops it
    bool IsGrounded() const { return grounded; }    // true if the last Move ended on the ground

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Type<CharacterController>& type);

private:
    bool Sweep(Vec3& at, Vec3 way, Vec3& normal) const;
    bool grounded = false;
};

}  // namespace engine
