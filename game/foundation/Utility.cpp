#include "foundation/Utility.h"

#include "physics/Colliders.h"

namespace police {
namespace {

Object* Named(Object& at, const std::string& name) {
    if (at.name == name) return &at;
    for (const auto& child : at.Children())
        if (Object* found = Named(*child, name)) return found;
    return nullptr;
}

}  // namespace

Ref<Object> Utility::AddSkinnedMeshFromModle(Ref<Object> target, Ref<Object> source, bool isAddCollider) {
    Ref<Object> merged = Object::Create(source->name, target.Get());
    merged->layer = target->layer;
    for (Ref<SkinnedMeshRenderer> part : source->GetAllBelow<SkinnedMeshRenderer>(true)) {
        if (!part->mesh) continue;
        Ref<Object> piece = Object::Create(part->object->name, merged.Get());
        piece->layer = target->layer;
        Ref<SkinnedMeshRenderer> worn = piece->Add<SkinnedMeshRenderer>();
        worn->mesh = part->mesh;
        worn->materials = part->materials;
        for (const std::string& name : part->mesh->bones) {
            Object* bone = Named(*target, name);
            if (!bone) DebugBuild::Log(target->name + " has no bone " + name);
            worn->bones.push_back(bone ? bone : target.Get());
        }
        if (isAddCollider) piece->Add<BoxCollider>();
    }
    return merged;
}

}  // namespace police
