#include "view/Renderers.h"

#include "data/Resources.h"

namespace engine {

void MeshRenderer::Describe(Type<MeshRenderer>& type) {
    type.Field("mesh", &MeshRenderer::mesh);
    type.Field("materials", &MeshRenderer::materials);
    type.Field("castsShadow", &MeshRenderer::castsShadow);
    type.Field("moves", &MeshRenderer::moves);
    type.Field("order", &MeshRenderer::order);
    type.Field("onBecameVisible", &MeshRenderer::onBecameVisible);
    type.Field("onBecameInvisible", &MeshRenderer::onBecameInvisible);
}

Material& MeshRenderer::OwnMaterial(int index) {
    if (int(materials.size()) <= index) materials.resize(size_t(index) + 1);
    auto& held = materials[size_t(index)];
    if (!held) held = std::make_shared<Material>();
    else if (!owned.count(held.get())) held = std::make_shared<Material>(*held);
    owned.insert(held.get());
    return *held;
}

namespace {

Mesh::Box Placed(const Mesh::Box& box, const Mat4& matrix) {
    Vec3 middle = Vec3(matrix * Vec4((box.low + box.high) / 2.0f, 1)), half = (box.high - box.low) / 2.0f;
    Vec3 reach = glm::abs(Vec3(matrix[0])) * half.x + glm::abs(Vec3(matrix[1])) * half.y + glm::abs(Vec3(matrix[2])) * half.z;
    return {middle - reach, middle + reach};
}

}  // namespace

Mesh::Box MeshRenderer::Bounds() const { return mesh ? Placed(mesh->Bounds(), object->Matrix()) : Mesh::Box{}; }

// --- Skinned ---

void SkinnedMeshRenderer::Describe(Type<SkinnedMeshRenderer>& type) {
    type.Base<MeshRenderer>();
    type.Field("bones", &SkinnedMeshRenderer::bones);
}

const std::vector<Ref<Object>>& SkinnedMeshRenderer::Bones() const {
    if (!mesh || bones.size() == mesh->bones.size()) return bones;
    auto named = [](auto& self, Object& at, const std::string& name) -> Object* {
        if (at.name == name) return &at;
        for (const auto& child : at.Children())
            if (Object* found = self(self, *child, name)) return found;
        return nullptr;
    };
    Object* around = object;
    while (around->Parent() && !named(named, *around, mesh->bones.back())) around = around->Parent();
    for (const std::string& name : mesh->bones) {
        Object* bone = named(named, *around, name);
        bones.push_back(bone ? bone : object);    // keeps its place: the numbers of the others stand
    }
    return bones;
}

std::vector<Mat4> SkinnedMeshRenderer::Pose() const {
    const auto& joints = Bones();
    std::vector<Mat4> pose(joints.size());
    for (size_t i = 0; i < joints.size(); i++)
        if (Object* joint = joints[i].Get()) pose[i] = joint->Matrix() * mesh->toBones[i];
    return pose;
}

std::shared_ptr<Mesh> SkinnedMeshRenderer::Bake() const {
    auto baked = std::make_shared<Mesh>(*mesh);
    baked->influences.clear();
    baked->bones.clear();
    std::vector<Mat4> pose = Pose();
    Mat4 back = glm::inverse(object->Matrix());
    for (size_t i = 0; i < mesh->influences.size(); i++) {
        Mat4 bend(0);
        for (size_t k = 0; k < 4; k++)
            if (mesh->influences[i].weights[k])
                bend += pose[mesh->influences[i].bones[k]] * (float(mesh->influences[i].weights[k]) / 255);
        bend = back * bend;
        baked->positions[i] = Vec3(bend * Vec4(mesh->positions[i], 1));
        baked->normals[i] = Normalized(glm::mat3(bend) * mesh->normals[i]);
    }
    baked->Changed();
    return baked;
}

Mesh::Box SkinnedMeshRenderer::Bounds() const {
    if (!mesh) return {};
    // Around all joints, with room for what hangs on the outermost.
    const auto& joints = Bones();
    Mesh::Box box{Vec3(1e9f), Vec3(-1e9f)};
    for (const Ref<Object>& joint : joints)
        if (joint) box.low = glm::min(box.low, joint->Position()), box.high = glm::max(box.high, joint->Position());
    float room = 0.5f * glm::length(Vec3(object->Matrix()[1]));
    return {box.low - room, box.high + room};
}

}  // namespace engine
