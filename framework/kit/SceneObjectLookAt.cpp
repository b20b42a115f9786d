/*
 * Turns the pivot a step per frame towards a target or the pointer. On creation it stores the rest
 * rotation and the reference axes in world space. Each late frame derives two limited turns from
 * them, applies these to the rest rotation and blends the pivot towards the result. The limits
 * count from the rest rotation, not the current one, so small steps can't add up beyond them.
 */
#include "kit/SceneObjectLookAt.h"

#include "core/ULog.h"
#include "kit/ConditionalHideAttribute.h"
#include "ui/Input.h"

namespace quillo {

void SceneObjectLookAt::Describe(Type<SceneObjectLookAt>& type) {
    type.Needs("pivot", &SceneObjectLookAt::pivot);
    type.Field("referenceTransform", &SceneObjectLookAt::referenceTransform);
    type.Field("useCustomOriginRotation", &SceneObjectLookAt::useCustomOriginRotation);
    type.Field("customOriginRotation", &SceneObjectLookAt::customOriginRotation)
        .Mark(ConditionalHideAttribute{"useCustomOriginRotation"});
    type.Field("target", &SceneObjectLookAt::target);
    type.Field("mouseCamera", &SceneObjectLookAt::mouseCamera);
    type.Field("turnSpeed", &SceneObjectLookAt::turnSpeed);
    type.Field("maxHorizontalAngle", &SceneObjectLookAt::maxHorizontalAngle);
    type.Field("maxVerticalAngle", &SceneObjectLookAt::maxVerticalAngle);
}

void SceneObjectLookAt::SetOriginRotationLocal(Vec3 rotationEuler) {
    // The parent's rotation is read at this moment, so a later turn of the parent doesn't change
    // the rest rotation.
    const Object* parent = pivot->Parent();
    _originRotation = (parent ? parent->Rotation() : Quat(1, 0, 0, 0)) * FromEuler(rotationEuler);
}

void SceneObjectLookAt::OnCreated() {
    if (!mouseCamera) mouseCamera = Camera::Main();
    ULog::Info(mouseCamera->object->name);
    if (useCustomOriginRotation) SetOriginRotationLocal(customOriginRotation);
    else _originRotation = pivot->Rotation();
    if (!referenceTransform) return;
    _forwardVector = referenceTransform->Forward();
    _upVector = referenceTransform->Up();
    _rightVector = referenceTransform->Right();
}

void SceneObjectLookAt::OnLateFrame() {
    Vec3 from = pivot->Position();
    auto finger = [&] {    // a point half-way between the object and the camera
        return mouseCamera->ToWorld({input.Pointer(), glm::distance(from, mouseCamera->object->Position()) / 2});
    };
    Vec3 way = (target ? target->Position() : finger()) - from;

    auto turnAbout = [&](Vec3 axis, float range) {
        // Dropping the part along the axis leaves the direction in the plane that this turn moves
        // in.
        const Vec3 flat = way - axis * glm::dot(way, axis);
        Quat still(1, 0, 0, 0), whole = FromTo(_forwardVector, flat);
        if (glm::length(flat) <= 1e-4f * glm::length(way)) whole = still;    // the target lies on the axis: no turn helps
        else if (glm::dot(Normalized(flat), _forwardVector) < -0.999998f) whole = AngleAxis(180, axis);
        float angle = Angle(still, whole);
        // With a range of 60 and an angle of 50, the share is 30 / 50 = 0.6, so the turn ends at
        // 30 degrees.
        return range > 0 && angle > range / 2 ? Slerp(still, whole, range / 2 / angle) : whole;
    };
    // Applied from right to left: the rest rotation, then the horizontal turn, then the vertical
    // one.
    Quat wanted = turnAbout(_rightVector, maxVerticalAngle) * turnAbout(_upVector, maxHorizontalAngle) * _originRotation;
    pivot->SetRotation(NLerp(pivot->Rotation(), wanted, Clamp01(turnSpeed)));
}

}  // namespace quillo
