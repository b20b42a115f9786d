#include "parts/Utility.h"

#include <algorithm>

#include "data/Resources.h"
#include "physics/Colliders.h"
#include "ui/Input.h"

namespace police {
namespace {

Object* Named(Object& at, const std::string& name) {
    if (at.name == name) return &at;
    for (const auto& child : at.Children())
        if (Object* found = Named(*child, name)) return found;
    return nullptr;
}

// Replaces a bone that the target lacks: returns the nearest ancestor in the source that the target has, too.
Object* StandIn(Object& target, Object& source, const std::string& name) {
    DebugBuild::Log(target.name + " has no bone " + name);
    const Object* bone = Named(source, name);
    while (bone && bone != &source) {
        bone = bone->Parent();
        if (Object* found = bone ? Named(target, bone->name) : nullptr) return found;
    }
    return &target;
}

}  // namespace

Ref<Object> Utility::AddSkinnedMeshFromModle(Ref<Object> target, Ref<Object> source, bool isAddCollider) {
    if (!target || !source) return nullptr;
    std::vector<Ref<SkinnedMeshRenderer>> parts = source->GetAllBelow<SkinnedMeshRenderer>(true);
    if (parts.empty()) return nullptr;

    Ref<Object> merged = Object::Create(source->name, target.Get());
    merged->layer = target->layer;
    std::vector<Vec3> triangles;
    for (Ref<SkinnedMeshRenderer> part : parts) {
        if (!part->mesh) continue;
        Ref<Object> piece = Object::Create(part->object->name, merged.Get());
        piece->layer = target->layer;
        Ref<SkinnedMeshRenderer> worn = piece->Add<SkinnedMeshRenderer>();
        worn->mesh = part->mesh;
        worn->materials = part->materials;
        for (const std::string& name : part->mesh->bones) {
            Object* bone = Named(*target, name);
            worn->bones.push_back(bone ? bone : StandIn(*target, *source, name));
        }
        if (isAddCollider) std::ranges::copy(worn->Bake()->Triangles(), std::back_inserter(triangles));
    }
    if (isAddCollider) {
        Ref<MeshCollider> collider = target->Get<MeshCollider>();
        (collider ? collider : target->Add<MeshCollider>())->SetTriangles(triangles);
    }
    return merged;
}

Ref<Object> Utility::InstantiateGO(const std::shared_ptr<Template>& prefab, Ref<Object> parent) {
    Ref<Object> made = prefab->Make(parent.Get());
    if (!parent) return made;
    made->SetLocalPlace(Vec3(0), Quat(1, 0, 0, 0), Vec3(1));
    made->layer = parent->layer;
    return made;
}

Ref<Object> Utility::InstantiateLocalGO(const std::shared_ptr<Template>& prefab, Ref<Object> parent, int offset) {
    constexpr float Lane = 1.5f;
    Ref<Object> made = prefab->Make(parent.Get());
    if (!parent) return made;
    made->SetLocalPosition(made->LocalPosition() + Vec3(float(offset) * Lane, 0, 0));
    made->SetEuler(prefab->root->LocalEuler());
    made->layer = parent->layer;
    return made;
}

Ref<Object> Utility::InstantiateGOByResources(const std::string& path, Ref<Object> parent) {
    return InstantiateGO(resources.Need<Template>(path), parent);
}

bool Utility::IsTouchCountGreaterOne() { return input.touches.size() > 1; }

Vec3 Utility::CalculateBezierPoint(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t) {
    float u = 1 - t;
    return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
}

float Utility::CalculateBezierLength(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, int steps) {
    float length = 0;
    Vec3 last = p0;
    for (int i = 1; i <= steps; i++) {
        Vec3 next = CalculateBezierPoint(p0, p1, p2, p3, float(i) / float(steps));
        length += glm::distance(last, next);
        last = next;
    }
    return length;
}

}  // namespace police
