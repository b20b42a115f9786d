#include "ui/Rect.h"

#include "ui/Canvas.h"

namespace engine {

void Rect::Describe(Type<Rect>& type) {
    type.Order(-10000);    // created first, so that other components find it in place
    type.Field("anchorMin", &Rect::anchorMin);
    type.Field("anchorMax", &Rect::anchorMax);
    type.Field("pivot", &Rect::pivot);
    type.Field("position", &Rect::position);
    type.Field("size", &Rect::size);
}

void Rect::SetOffsets(Vec2 min, Vec2 max) {
    size = max - min;
    position = min + size * pivot;
}

Rectangle Rect::Space() const {
    for (const Object* at = object->Parent(); at; at = at->Parent()) {
        if (Ref<Canvas> canvas = at->Get<Canvas>()) return canvas->Area();
        if (Ref<Rect> rect = at->Get<Rect>()) return rect->Area();
    }
    return {};
}

Vec2 Rect::Size() const {
    if (anchorMin == anchorMax) return size;
    Rectangle space = Space();
    return Vec2(space.width, space.height) * (anchorMax - anchorMin) + size;
}

Rectangle Rect::Area() const {
    Vec2 whole = Size();
    return {-whole.x * pivot.x, -whole.y * pivot.y, whole.x, whole.y};
}

void Rect::Arrange() {
    Rectangle space = Space();
    Vec2 share = anchorMin + (anchorMax - anchorMin) * pivot;
    Vec2 anchor = Vec2(space.x, space.y) + Vec2(space.width, space.height) * share;
    Vec3 now = object->LocalPosition();
    if (isPlaced && Vec2(now) != placed) position = Vec2(now) - anchor;
    placed = anchor + position;
    isPlaced = true;
    if (Vec2(now) != placed) object->SetLocalPosition(Vec3(placed, now.z));
}

Rectangle Rect::OnScreen() const {
    Ref<Canvas> canvas = object->GetAbove<Canvas>();
    if (!canvas) return {};
    Rectangle area = Area();
    Vec2 low(1e9f), high(-1e9f);
    for (int i = 0; i < 4; i++) {
        Vec3 corner(area.x + (i & 1 ? area.width : 0), area.y + (i & 2 ? area.height : 0), 0);
        Vec2 seen(canvas->ToScreen(object->ToWorld(corner)));
        low = glm::min(low, seen), high = glm::max(high, seen);
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

bool Rect::ToLocal(Vec2 screenPoint, Vec2& local) const {
    Ref<Canvas> canvas = object->GetAbove<Canvas>();
    if (!canvas || glm::determinant(object->Matrix()) == 0) return false;
    Ray ray = canvas->RayThrough(screenPoint);
    Mat4 inside = glm::inverse(object->Matrix());
    Vec3 from(inside * Vec4(ray.from, 1)), along(inside * Vec4(ray.direction, 0));
    if (along.z == 0) return false;
    local = Vec2(from - along * (from.z / along.z));
    return true;
}

void Rect::PutAt(Vec2 screenPoint) {
    Arrange();
    Vec2 local;
    if (ToLocal(screenPoint, local)) object->SetPosition(object->ToWorld(Vec3(local, 0)));
}

}  // namespace engine
