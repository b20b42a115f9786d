/*
 * Moves this component's own Rect to the wanted spot, while switching and scaling only the child
 * MaskObj. Both placing methods go through Show, and Hide puts scale and alpha back so that the
 * next use starts from the same state.
 */
#include "touch/ControlMaskDiving.h"

#include "ui/Canvas.h"
#include "ui/Graphic.h"
#include "view/Camera.h"

namespace police {

void ControlMaskDiving::OnCreated() {
    Singleton::OnCreated();
    MaskObj = object->Child(0);
    MaskObj->SetActive(false);
}

// Reaches MaskObj and its direct children, no deeper. Objects without an Image are skipped.
void ControlMaskDiving::SetAlpha(float alpha) {
    auto set = [alpha = Clamp01(alpha)](Object& at) {
        if (Ref<Image> image = at.Get<Image>()) image->colour.a = alpha;
    };
    set(*MaskObj);
    for (const auto& child : MaskObj->Children()) set(*child);
}

void ControlMaskDiving::Show(float scale) {
    MaskObj->SetActive(true);
    MaskObj->SetLocalScale(Vec3(scale));
}

void ControlMaskDiving::SetPosition(Vec3 worldPoint, float scale) {
    Show(scale);
    Get<Rect>()->PutAt(Camera::Main()->ToScreen(worldPoint));
}

void ControlMaskDiving::MaskVector2Pos(Ref<Rect> anPos, float defaultScale) {
    Show(defaultScale);
    Ref<Rect> rect = Get<Rect>();
    rect->anchorMin = anPos->anchorMin;
    rect->anchorMax = anPos->anchorMax;
    rect->position = anPos->position;
}

void ControlMaskDiving::Hide() {
    MaskObj->SetLocalScale(Vec3(1));
    MaskObj->SetActive(false);
    SetAlpha(0.6f);
}

}  // namespace police
