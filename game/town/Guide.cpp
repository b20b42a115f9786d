#include "town/Guide.h"

#include "world/Tween.h"

namespace police::town {

void GuideFinger::ShowFinger(bool needClick) {
    object->SetActive(true);
    const Vec3 at = object->LocalPosition();
    // Near the right and the lower edge, it points from the left, and leaves what is below free.
    const bool isAtEdge = at.x > 250 || at.y < -200;    // UI units from the middle of the screen
    object->SetLocalEuler({0, 0, isAtEdge ? -106 : 0});
    Finger->Play("点击");
    Finger->speed = needClick ? 1.0f : 0.0f;
}

void GuideMask::Describe(Type<GuideMask>& type) {
    type.Needs("CenterImage", &GuideMask::CenterImage);
    type.Needs("MaskImages", &GuideMask::MaskImages);
}

void GuideMask::Colour(Vec2 size, float alpha) {
    rectTransform->size = size;
    for (Ref<Image> image : MaskImages) image->colour = {0, 0, 0, alpha};
    CenterImage->colour = {1, 1, 1, alpha};
}

void GuideMask::ShowMask(Vec3 position, Vec2 size, float alpha) {
    ShowMask(position);
    Colour(size, alpha);
}

void GuideMask::ShowMask(Vec3 position, Vec2 size, float alpha, Thing* owner, std::function<void()> action) {
    ShowMask(position, owner, std::move(action));
    Colour(size, alpha);
}

void GuideMask::ShowMask(Vec3 position, Thing* owner, std::function<void()> action) {
    Tween way = MoveLocalTo(object, position, 0.25f).With(Ease::Linear);
    if (action) way.OnComplete(owner, std::move(action));
}

}  // namespace police::town
