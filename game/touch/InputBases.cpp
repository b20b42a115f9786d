/*
 * Turns pointer input into handler calls for clicks, drags and drag directions. BaseClick gets its
 * presses either from an EventTriggerListener on each target or, with RaycastAll set, from its own
 * ray through the scene. BaseDrag has the listener in any case, and raycastAll adds the ray. A
 * drag runs from Press through DragBegin and repeated OnDraging calls to DragOver, and isDrag
 * marks it as running. SavePosi keeps the pose that RestPosition restores.
 */
#include "touch/InputBases.h"

#include "touch/BannerUtility.h"
#include "ui/Input.h"
#include "view/Camera.h"
#include "world/Tween.h"

namespace police {

EventTriggerListener& EventTriggerListener::Get(Ref<Object> go) {
    Ref<EventTriggerListener> listener = go->Get<EventTriggerListener>();
    return listener ? *listener : *go->Add<EventTriggerListener>();
}

// --- BaseClick ---

void BaseClick::Describe(Type<BaseClick>& type) {
    type.Field("meshCollider", &BaseClick::meshCollider);
    type.Field("RaycastAll", &BaseClick::RaycastAll);
}

void BaseClick::OnFirstFrame() {
    if (meshCollider.empty()) meshCollider.push_back(object);
    if (RaycastAll) return;
    for (Ref<Object> target : meshCollider) {
        EventTriggerListener& listener = EventTriggerListener::Get(target);
        listener.onDown.Add(this, [this](Ref<Object> obj) { OnMouseDowm(obj); });
        listener.onUp.Add(this, [this](Ref<Object>) { OnMouseUp(); });
        listener.onClick.Add(this, [this](Ref<Object>) { OnClick(); });
    }
}

void BaseClick::OnFrame() {
    if (!RaycastAll || (!input.Pressed() && !input.Released())) return;
    Ref<Object> hit;
    for (const RayHit& ray : engine::RaycastAll(Camera::Main()->RayThrough(input.Pointer())))
        for (Ref<Object> target : meshCollider) {
            if (ray.collider->object != target.Get()) continue;
            hit = target;
            if (input.Pressed()) OnMouseDowm(nowClickObj = target);
        }
    if (input.Released()) {
        // A click needs press and release on the same target. Where the ray meets several targets,
        // the last hit in the loop counts for both.
        Ref<Object> pressed = std::exchange(nowClickObj, nullptr);
        if (hit && pressed == hit) OnClick();
    }
}

// --- BaseDrag ---

void BaseDrag::Describe(Type<BaseDrag>& type) {
    type.Field("raycastAll", &BaseDrag::raycastAll);
    type.Field("meshCollider", &BaseDrag::meshCollider);
    type.Field("referenceTransform", &BaseDrag::referenceTransform);
    type.Field("isDrag", &BaseDrag::isDrag);
}

void BaseDrag::OnCreated() {
    if (!referenceTransform) referenceTransform = object;
}

void BaseDrag::OnFirstFrame() {
    if (!meshCollider) meshCollider = object;
    EventTriggerListener& listener = EventTriggerListener::Get(meshCollider);
    listener.onDown.Clear();    // one BaseDrag per handle
    listener.onDown.Add(this, [this](Ref<Object> obj) { Press(obj); });
    SavePosi();
}

void BaseDrag::SavePosi() {
    oldPosi = object->Position();
    oldRota = object->Rotation();
    oldScale = object->LocalScale();
}

void BaseDrag::Press(Ref<Object> obj) {
    if (!isCanDrag || input.touches.size() > 1) return;
    isDrag = true;
    mouseStartPosi = input.Pointer();
    DragBegin(obj);
    // Measured after DragBegin, so a handler that moves the object there also sets the depth at
    // which it is dragged.
    cameraDistance = glm::distance(object->Position(), Camera::Main()->object->Position());
}

void BaseDrag::OnFrame() {
    if (raycastAll && !isDrag && input.Pressed())
        for (const RayHit& hit : engine::RaycastAll(Camera::Main()->RayThrough(input.Pointer())))
            if (hit.collider->object == meshCollider.Get()) Press(meshCollider);
    // A second finger pauses the drag without ending it. The banner's limit is worked out again in
    // each frame before the finger's y is checked against it, since it depends on where the object
    // is now.
    if (isDrag && input.touches.size() <= 1) {
        // Keeps the distance from the camera that the thing had when it was picked up.
        Ref<BannerUtility> banner = BannerUtility::Instance();
        banner->Initial(referenceTransform->Position(), object->Position(), Camera::Main());
        Vec2 finger = input.Pointer();
        finger.y = banner->CalculatorOffset(finger);
        OnDraging(Camera::Main()->RayThrough(finger).At(cameraDistance));
    }
    if (input.Released() || (isDrag && input.touches.empty())) {
        if (isDrag) DragOver();
        isDrag = false;
    }
}

void BaseDrag::ResetPositionType() { object->SetPosition(oldPosi); }

void BaseDrag::RestPosition() {
    // A scale tween that is still running would overwrite the restored scale, so it is stopped
    // first.
    StopTweens(object);
    ResetPositionType();
    object->SetRotation(oldRota);
    object->SetLocalScale(oldScale);
}

void BaseDrag::Scale(float scale) { ScaleTo(object, oldScale * scale, 0.3f).For(object); }

void BaseDrag::SetDragObjLayer(const std::string& layeName) { object->SetLayerOfAll(std::max(LayerNamed(layeName), 0)); }

// --- BaseDragDirection ---

void BaseDragDirection::DragBegin(Ref<Object>) { startMousPosi = input.Pointer(); }

// The longer axis of the last step decides: (-30, 12) gives left, and equal lengths count as
// vertical. The start moves along with the finger, so a drag that turns back reports the new
// direction at once.
void BaseDragDirection::OnDraging(Vec3) {
    Vec2 way = input.Pointer() - startMousPosi;
    // Without this return, a finger at rest would be reported as moving up.
    if (way == Vec2(0)) return;
    if (std::abs(way.x) > std::abs(way.y)) direction = way.x < 0 ? BaseDragDiretionEnum::left : BaseDragDiretionEnum::right;
    else direction = way.y < 0 ? BaseDragDiretionEnum::down : BaseDragDiretionEnum::up;
    startMousPosi = input.Pointer();
    Direction(direction);
}

}  // namespace police
