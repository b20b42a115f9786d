/*
 * Turns the head toward a point that glides after the finger or the camera. This happens in the
 * late frame, starting from the rotation that the head already has.
 */
#include "town/Attentive.h"

#include <cmath>

#include "core/ObjectExtensions.h"
#include "ui/Input.h"
#include "view/Camera.h"

namespace police::town {

void Attentive::OnFirstFrame() {
    head = GetComponentInChildrenWithName(*object, "New_tavik_Hub002Bone001Bone001");
    seen = Camera::Main()->object->Position();
}

void Attentive::OnLateFrame() {
    Ref<Camera> child = Camera::Main();
    if (!head || !child) return;
    const Vec3 eyes = child->object->Position(), at = head->Position();
    const Vec3 wanted = input.Held() ? child->ToWorld({input.Pointer(), glm::distance(eyes, at) * 0.75f}) : eyes;
    // The exponential makes the glide equally fast at any frame rate.
    seen = Lerp(seen, wanted, 1 - std::exp(-6 * clocks.frame));

    constexpr float Most = 52, Behind = 140;    // degrees: how far its neck turns, and where it gives up
    const Vec3 nose = head->Up(), way = Normalized(seen - at);
    const float angle = Degrees(std::acos(glm::clamp(glm::dot(nose, way), -1.0f, 1.0f)));
    if (angle < 0.1f || angle > Behind) return;
    // At 40 degrees the head turns 28, at 100 it turns 52, and at 130 only 26: the turn fades out
    // before 140 instead of stopping suddenly.
    const float share = std::min(0.7f, Most / angle) * Clamp01((Behind - angle) / 20);
    const Quat own = head->Rotation();
    head->SetRotation(Slerp(own, FromTo(nose, way) * own, share));
}

}  // namespace police::town
