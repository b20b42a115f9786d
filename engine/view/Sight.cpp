#include "view/Sight.h"

#include <array>
#include <utility>

namespace engine {

namespace {

// Scales an object's size when its level of detail is chosen; one row for each `plainness`. Moving objects keep more
// detail, because the child looks at them.
struct Care {
    float standing, moving;
};
constexpr Care Cares[] = {{1, 1},       {0.8f, 1},     {0.65f, 1},   {0.5f, 1},
                          {0.4f, 0.8f}, {0.3f, 0.65f}, {0.2f, 0.5f}, {0.15f, 0.36f},
                          {0.1f, 0.27f}};

// The six planes of what a camera sees, pointing inwards.
struct Frustum {
    explicit Frustum(const Mat4& clip) {
        Mat4 rows = glm::transpose(clip);
        for (int i = 0; i < 3; i++) planes[i * 2] = rows[3] + rows[i], planes[i * 2 + 1] = rows[3] - rows[i];
    }
    bool Sees(const Mesh::Box& box) const {
        for (const Vec4& plane : planes) {
            Vec3 furthest{plane.x > 0 ? box.high.x : box.low.x, plane.y > 0 ? box.high.y : box.low.y,
                          plane.z > 0 ? box.high.z : box.low.z};
            if (glm::dot(Vec3(plane), furthest) + plane.w < 0) return false;
        }
        return true;
    }
    Vec4 planes[6];
};

}  // namespace

void Sight::Prepare() {
    for (MeshRenderer* thing : MeshRenderer::active.All()) {
        thing->Prepare();
        auto& known = thing->standing;
        known.seen = false;
        if (!thing->mesh) continue;
        if (!thing->Bends() && known.moves == thing->object->Moves() && known.mesh == thing->mesh.get() &&
            known.version == thing->mesh->Version()) {
            known.still++;
            continue;
        }
        known.bounds = thing->Bounds();
        if (known.mesh) known.still = 0;
        known.mesh = thing->mesh.get();
        known.version = thing->mesh->Version();
        known.moves = thing->object->Moves();
    }
}

int Sight::LevelOf(const MeshRenderer& thing, size_t plainness) {
    const Care& care = Cares[plainness];
    return thing.mesh->LevelFor(thing.standing.share * (thing.standing.Rests() ? care.standing : care.moving));
}

void Sight::See(const Camera& camera) {
    seen.clear();
    Mat4 projection = camera.Projection(), toScreen = projection * camera.View();
    Frustum frustum(toScreen);
    for (MeshRenderer* thing : MeshRenderer::active.All()) {
        const Mesh::Box& box = thing->standing.bounds;
        if (!thing->mesh || !(camera.layers >> thing->object->layer & 1) || !frustum.Sees(box)) continue;
        float distance = (toScreen * Vec4((box.low + box.high) / 2.0f, 1)).w;
        const Mesh::Box& own = thing->mesh->Bounds();    // without the extra room for moving bones
        float size = glm::distance(own.low, own.high) * glm::length(Vec3(thing->object->Matrix()[1]));
        thing->standing.share = std::abs(projection[1][1]) * size / 2 / std::max(distance, 0.01f);
        thing->standing.level = LevelOf(*thing, plainness);
        seen.push_back(thing);
    }
}

int Sight::Count(std::span<Camera* const> cameras, int most) {
    std::array<int, std::size(Cares)> counts{};
    for (Camera* camera : cameras) {
        See(*camera);
        for (MeshRenderer* thing : seen) {
            thing->standing.seen = true;
            for (size_t i = 0; i < counts.size(); i++)
                for (const auto& part : thing->mesh->PartsOf(LevelOf(*thing, i))) counts[i] += int(part.size() / 3);
        }
    }
    while (plainness + 1 < counts.size() && counts[plainness] > most) plainness++;
    while (plainness > 0 && counts[plainness - 1] < most * 9 / 10) plainness--;    // with a margin, against flicker
    return counts[plainness];
}

void Sight::Forget(MeshRenderer& thing) {
    thing.standing = {};
    if (std::exchange(thing.visible, false)) gone.push_back(&thing);
}

void Sight::RaiseVisibility() {
    std::vector<Ref<MeshRenderer>> changed = std::exchange(gone, {});    // listeners may destroy objects
    std::erase_if(changed, [](const auto& thing) {
        return thing && thing->standing.seen && (thing->visible = true);    // visible again already
    });
    for (MeshRenderer* thing : MeshRenderer::active.All())
        if (thing->visible != thing->standing.seen) thing->visible = thing->standing.seen, changed.push_back(thing);
    for (const Ref<MeshRenderer>& thing : changed)
        if (thing) (thing->visible ? thing->onBecameVisible : thing->onBecameInvisible).Raise();
}

}  // namespace engine
