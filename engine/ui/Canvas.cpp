#include "ui/Canvas.h"

#include <algorithm>
#include <cmath>

#include "world/World.h"

namespace engine {

void Rect::Describe(Type<Rect>& type) {
    type.Field("anchorMin", &Rect::anchorMin);
    type.Field("anchorMax", &Rect::anchorMax);
    type.Field("pivot", &Rect::pivot);
    type.Field("position", &Rect::position);
    type.Field("size", &Rect::size);
}

void Canvas::Describe(Type<Canvas>& type) {
    type.Field("camera", &Canvas::camera);
    type.Field("distance", &Canvas::distance);
    type.Field("order", &Canvas::order);
    type.Field("reference", &Canvas::reference);
    type.Field("scales", &Canvas::scales);
}

void CanvasGroup::Describe(Type<CanvasGroup>& type) {
    type.Field("alpha", &CanvasGroup::alpha);
    type.Field("interactable", &CanvasGroup::interactable);
    type.Field("blocksRaycasts", &CanvasGroup::blocksRaycasts);
}

Rectangle Rect::Area() const { return {-arranged.x * pivot.x, -arranged.y * pivot.y, arranged.x, arranged.y}; }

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
    Vec3 world;
    if (!canvas || !canvas->ToPlane(screenPoint, world)) return false;
    local = Vec2(object->ToLocal(world));
    return true;
}

std::vector<Ref<Canvas>> Canvas::All() {
    std::vector<Ref<Canvas>> all = FindAll<Canvas>();
    std::erase_if(all, [](const auto& c) { return !c->IsActive(); });
    std::stable_sort(all.begin(), all.end(), [](const auto& a, const auto& b) {
        bool overA = !a->camera, overB = !b->camera;    // those over everything come last
        return overA != overB ? overB : a->order < b->order;
    });
    return all;
}

float Canvas::Scale() const { return scales ? float(screen.height) / reference.y : 1; }
Vec2 Canvas::Size() const { return Vec2(screen.width, screen.height) / Scale(); }

Mat4 Canvas::ToClip() const {
    if (camera) return camera->Projection() * camera->View();
    Vec2 size = Size();
    Mat4 clip(1);
    clip[0][0] = 2 / size.x, clip[1][1] = 2 / size.y, clip[2][2] = 0;
    return clip;
}

Vec3 Canvas::ToScreen(Vec3 world) const {
    if (camera) return camera->ToScreen(world);
    return Vec3(Vec2(world) * Scale() + Vec2(screen.width, screen.height) / 2.0f, 0);
}

bool Canvas::ToPlane(Vec2 point, Vec3& world) const {
    if (!camera) {
        world = Vec3((point - Vec2(screen.width, screen.height) / 2.0f) / Scale(), 0);
        return true;
    }
    Ray ray = camera->RayThrough(point);
    Vec3 normal = object->Forward();
    float towards = glm::dot(ray.direction, normal);
    if (std::abs(towards) < 1e-6f) return false;
    world = ray.At(glm::dot(object->Position() - ray.from, normal) / towards);
    return true;
}

void Canvas::Arrange() {
    if (camera) {    // fills the camera's picture at its distance
        float high = camera->orthographic ? camera->orthographicSize * 2 : 2 * distance * std::tan(Radians(camera->fieldOfView) / 2);
        Quat turn = camera->object->Rotation();
        object->SetPosition(camera->object->Position() + turn * Vec3(0, 0, distance));
        object->SetRotation(turn);
        object->SetLocalScale(Vec3(high / Size().y));
    } else {         // lies over everything, wherever its object was put
        object->SetPosition(Vec3(0));
        object->SetRotation(Quat(1, 0, 0, 0));
    }
    auto arrange = [](auto& self, Object& parent, const Rectangle& space) -> void {
        for (const auto& child : parent.Children()) {
            Rectangle area = space;
            if (Ref<Rect> rect = child->Get<Rect>()) {
                Vec2 low = Vec2(space.x, space.y) + Vec2(space.width, space.height) * rect->anchorMin;
                Vec2 high = Vec2(space.x, space.y) + Vec2(space.width, space.height) * rect->anchorMax;
                rect->arranged = high - low + rect->size;
                Vec2 at = low + (high - low) * rect->pivot + rect->position;
                Vec3 now = child->LocalPosition();
                if (now.x != at.x || now.y != at.y) child->SetLocalPosition(Vec3(at, now.z));
                area = rect->Area();
            }
            self(self, *child, area);
        }
    };
    Vec2 size = Size();
    arrange(arrange, *object, {-size.x / 2, -size.y / 2, size.x, size.y});
}

}  // namespace engine
