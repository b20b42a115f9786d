/*
 * Dresses one model in the skinned meshes of another. For each mesh of the source, a new renderer
 * shares the mesh and materials but takes its bones from the target, so that it moves with the
 * target's skeleton. Named finds a bone by name, and StandIn chooses a substitute if there is
 * none.
 */
#include "foundation/Utility.h"

#include <algorithm>

#include "physics/Colliders.h"

namespace police {
namespace {

// Searches depth first and starts with the object itself, so the first match in that order wins
// when names repeat.
Object* Named(Object& at, const std::string& name) {
    if (at.name == name) return &at;
    for (const auto& child : at.Children())
        if (Object* found = Named(*child, name)) return found;
    return nullptr;
}

// Where a part hangs that the target has no bone for: on what the source's bone hangs on.
Object* StandIn(Object& target, Object& source, const std::string& name) {
    DebugBuild::Log(target.name + " has no bone " + name);
    const Object* bone = Named(source, name);
    // Climbs the source's parents until the target has one of the same name. If the target lacks
    // "Finger" but has its parent "Hand", the result is "Hand". The source's root is the last one
    // tried, then the target itself serves.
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
            // One entry for each name, found or not, keeps the list in step with the mesh's own
            // bone order.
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

}  // namespace police
