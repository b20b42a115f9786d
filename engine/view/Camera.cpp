#include "view/Camera.h"

#include <algorithm>
#include <cmath>

#include "view/Renderer.h"
#include "world/World.h"

namespace engine {

Screen screen;
Roster<Camera> Camera::active;

void Screen::Fit(int windowWidth, int windowHeight, bool isNewScene) {
    const float wide = float(windowWidth), high = float(windowHeight);
    if (isNewScene) shape = std::clamp(wide / high, 4 / 3.0f, 22 / 9.0f);
    width = std::clamp(int(std::lround(high * shape)), 1, windowWidth);
    height = std::clamp(int(std::lround(wide / shape)), 1, windowHeight);
}

void Camera::Describe(Type<Camera>& type) {
    type.Order(-10000);    // created first: others use it in OnCreated
    type.Field("fieldOfView", &Camera::fieldOfView);
    type.Field("orthographic", &Camera::orthographic);
    type.Field("orthographicSize", &Camera::orthographicSize);
    type.Field("near", &Camera::near);
    type.Field("far", &Camera::far);
    type.Field("depth", &Camera::depth);
    type.Field("layers", &Camera::layers);
    type.Field("clear", &Camera::clear);
    type.Field("background", &Camera::background);
    type.Field("target", &Camera::target);
}

Ref<Camera> Camera::Main() {
    for (Camera* camera : active.All())
        if (camera->object->tag == "MainCamera") return camera;
    return nullptr;
}

float Camera::Aspect() const {
    if (target) return float(target->Width()) / float(target->Height());
    return float(screen.width) / float(screen.height);
}

Mat4 Camera::View() const { return glm::inverse(Placement(object->Position(), object->Rotation(), Vec3(1))); }

Mat4 Camera::Projection() const {
    Mat4 p(0);
    float depth = far - near;
    if (orthographic) {
        p[0][0] = 1 / (orthographicSize * Aspect());
        p[1][1] = 1 / orthographicSize;
        p[2][2] = 2 / depth;
        p[3][2] = -(far + near) / depth;
        p[3][3] = 1;
    } else {
        float f = 1 / std::tan(Radians(fieldOfView) / 2);
        p[0][0] = f / Aspect();
        p[1][1] = f;
        p[2][2] = (far + near) / depth;
        p[2][3] = 1;
        p[3][2] = -2 * far * near / depth;
    }
    return p;
}

namespace {

Vec2 SizeOf(const Camera& camera) {
    return camera.target ? Vec2(camera.target->Width(), camera.target->Height()) : Vec2(screen.width, screen.height);
}

}  // namespace

Vec3 Camera::ToScreen(Vec3 world) const {
    Vec4 seen = View() * Vec4(world, 1);
    Vec4 clip = Projection() * seen;
    float w = std::abs(clip.w) < 1e-6f ? 1e-6f : clip.w;
    return Vec3((Vec2(clip) / w + 1.0f) / 2.0f * SizeOf(*this), seen.z);
}

Vec3 Camera::ToWorld(Vec3 point) const {
    Vec2 share = Vec2(point) / SizeOf(*this) * 2.0f - 1.0f;
    float high = orthographic ? orthographicSize : std::tan(Radians(fieldOfView) / 2) * point.z;
    Vec3 seen(share.x * high * Aspect(), share.y * high, point.z);
    return object->Position() + object->Rotation() * seen;
}

Ray Camera::RayThrough(Vec2 point) const {
    Vec3 from = ToWorld(Vec3(point, orthographic ? 0 : near));
    return {from, Normalized(ToWorld(Vec3(point, near + 1)) - from)};
}

void Camera::CopyFrom(const Camera& other) {
    bool wasEnabled = Enabled();
    CopyFields(InfoOf<Camera>(), &other, this);
    SetEnabled(wasEnabled);
}

void Camera::Render() {
    renderer.Prepare();
    renderer.Render(*this);
}

}  // namespace engine
