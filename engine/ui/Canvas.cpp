#include "ui/Canvas.h"

#include <algorithm>
#include <cmath>

#include "world/World.h"

namespace engine {

void Canvas::Describe(Type<Canvas>& type) {
    type.Order(-10001);    // created before the Rects below it
    type.Field("camera", &Canvas::camera);
    type.Field("distance", &Canvas::distance);
    type.Field("order", &Canvas::order);
    type.Field("reference", &Canvas::reference);
    type.Field("scales", &Canvas::scales);
    type.Field("factor", &Canvas::factor);
}

void CanvasGroup::Describe(Type<CanvasGroup>& type) {
    type.Field("alpha", &CanvasGroup::alpha);
    type.Field("interactable", &CanvasGroup::interactable);
    type.Field("blocksRaycasts", &CanvasGroup::blocksRaycasts);
}

const std::vector<Ref<Canvas>>& Canvas::All() {
    static std::vector<Ref<Canvas>> all;
    auto below = [](const Ref<Canvas>& a, const Ref<Canvas>& b) {
        bool overA = !a->camera, overB = !b->camera;    // canvases without a camera come last
        return overA != overB ? overB : a->order < b->order;
    };
    if (std::exchange(changed, false) || !std::is_sorted(all.begin(), all.end(), below)) {
        all = FindAll<Canvas>();
        std::erase_if(all, [](const auto& canvas) { return !canvas->IsActive(); });
        std::stable_sort(all.begin(), all.end(), below);
    }
    return all;
}

float Canvas::Scale() const { return scales ? float(screen.height) / reference.y : factor; }
Vec2 Canvas::Size() const { return Vec2(screen.width, screen.height) / Scale(); }

Rectangle Canvas::Area() const {
    Vec2 size = Size();
    return {-size.x / 2, -size.y / 2, size.x, size.y};
}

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

Ray Canvas::RayThrough(Vec2 point) const {
    if (camera) return camera->RayThrough(point);
    return {Vec3((point - Vec2(screen.width, screen.height) / 2.0f) / Scale(), 0), {0, 0, 1}};
}

void Canvas::OnCreated() { Place(); }

// Its place depends only on camera and screen, not on its parent.
void Canvas::Place() {
    Vec3 position(0), scale(1);
    Quat turn(1, 0, 0, 0);
    if (camera) {
        float high = camera->orthographic ? camera->orthographicSize * 2 : 2 * distance * std::tan(Radians(camera->fieldOfView) / 2);
        turn = camera->object->Rotation();
        position = camera->object->Position() + turn * Vec3(0, 0, distance);
        scale = Vec3(high / Size().y);
    }
    Mat4 wanted = Placement(position, turn, scale);
    if (object->Matrix() == wanted) return;
    object->SetPosition(position);
    object->SetRotation(turn);
    if (const Object* parent = object->Parent())
        for (int i = 0; i < 3; i++) scale[i] /= std::max(glm::length(Vec3(parent->Matrix()[i])), 1e-6f);
    object->SetLocalScale(scale);
}

void Canvas::Arrange() {
    Place();
    auto arrange = [](auto& self, const Object& parent) -> void {
        for (const auto& child : parent.Children()) {
            if (Ref<Rect> rect = child->Get<Rect>()) rect->Arrange();
            self(self, *child);
        }
    };
    arrange(arrange, *object);
}

}  // namespace engine
