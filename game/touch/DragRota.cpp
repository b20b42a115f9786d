/*
 * Turns the object by the angle that the touched point sweeps around the object's middle between
 * frames. A press stores the starting point and rotation; later moves add to totalAngel, which is
 * applied to that stored rotation.
 */
#include "touch/DragRota.h"

#include "physics/Colliders.h"
#include "physics/Physics.h"
#include "ui/Input.h"
#include "view/Camera.h"

namespace police {

bool DragRota::Touched(Vec3& fromMiddle) const {
    for (const RayHit& hit : RaycastAll(Camera::Main()->RayThrough(input.Pointer())))
        if (hit.collider->object == object) {
            fromMiddle = hit.point - object->Position();
            return true;
        }
    return false;
}

void DragRota::OnFrame() {
    if (input.Pressed()) {
        held = Touched(oldPos);
        oldRotation = object->LocalEuler();
        totalAngel = 0;
    }
    if (!input.Held()) held = false;
    Vec3 newPos;
    // A finger that slides off keeps its hold and goes on turning once it touches the object
    // again.
    if (!held || !Touched(newPos) || Same(newPos, oldPos)) return;
    // Takes the shorter way round: a finger doesn't cross half the circle in a frame.
    float sweep = Angle(oldPos, newPos);
    totalAngel += (glm::cross(oldPos, newPos).z < 0 ? sweep : -sweep) * rotaSpeed;
    object->SetLocalEuler({0, 0, oldRotation.z + totalAngel});
    oldPos = newPos;
}

}  // namespace police
