#include "view/ContactBlob.h"

#include <algorithm>

#include "view/Renderer.h"

namespace engine {

void ContactBlob::Describe(Type<ContactBlob>& type) {
    type.Base<MeshRenderer>();
    type.Field("size", &ContactBlob::size);
    type.Field("strength", &ContactBlob::strength);
}

// Finds the area that the lowest 5% of the object cover, in the rest pose.
void ContactBlob::FindFoot(Vec2& low, Vec2& high) const {
    Mat4 back = glm::inverse(object->Matrix());
    std::vector<Vec3> points;
    float top = 0;
    for (const Ref<MeshRenderer>& part : object->GetAllBelow<MeshRenderer>()) {
        if (!part->mesh || !part->castsShadow) continue;
        Mat4 place = back * part->object->Matrix();
        for (Vec3 corner : part->mesh->positions) {
            points.push_back(Vec3(place * Vec4(corner, 1)));
            top = std::max(top, points.back().y);
        }
    }
    for (Vec3 point : points)
        if (point.y < top * 0.05f)
            low = glm::min(low, Vec2(point.x, point.z)), high = glm::max(high, Vec2(point.x, point.z));
}

void ContactBlob::Prepare() {
    if (!renderer.IsOpen()) return;
    if (!quad) {
        quad = std::make_shared<Mesh>();
        quad->normals.assign(4, {0, 1, 0});
        quad->coordinates = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
        quad->parts = {{0, 1, 2, 0, 2, 3}};
        castsShadow = false;
        Material& look = OwnMaterial();
        look.shader = "blob";
        look.queue = 2900;    // right after what it lies on
    }
    mesh = quad;
    OwnMaterial().colour = {0.2f, 0.141f, 0.341f, strength};
    if (drawn == size) return;
    drawn = size;
    Vec2 low(1e9f), high(-1e9f);
    if (size == Vec2(0)) FindFoot(low, high);
    if (low.x > high.x)
        low = -size / 2.0f, high = size / 2.0f;
    else
        low -= 0.09f, high += 0.09f;    // its edge is soft
    quad->positions.clear();
    for (Vec2 at : quad->coordinates) {
        Vec2 point = glm::mix(low, high, at);
        quad->positions.push_back({point.x, 0.006f, point.y});
    }
    quad->Changed();
}

}  // namespace engine
