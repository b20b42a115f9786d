#include "view/Renderers.h"

#include <algorithm>

#include "data/Resources.h"
#include "view/Renderer.h"

namespace engine {

Roster<MeshRenderer> MeshRenderer::active;

void MeshRenderer::Describe(Type<MeshRenderer>& type) {
    type.Field("mesh", &MeshRenderer::mesh);
    type.Field("materials", &MeshRenderer::materials);
    type.Field("castsShadow", &MeshRenderer::castsShadow);
    type.Field("order", &MeshRenderer::order);
    type.Field("onBecameVisible", &MeshRenderer::onBecameVisible);
    type.Field("onBecameInvisible", &MeshRenderer::onBecameInvisible);
}

void MeshRenderer::OnEnabled() { active.Join(*this); }
void MeshRenderer::OnDisabled() {
    active.Leave(*this);
    renderer.Forget(*this);
}
MeshRenderer::~MeshRenderer() {
    if (place >= 0) MeshRenderer::OnDisabled();
}

const Material* MeshRenderer::MaterialOf(int part) const {
    if (materials.empty()) return nullptr;
    return materials[size_t(part) < materials.size() ? size_t(part) : 0].get();
}

Material& MeshRenderer::OwnMaterial(int index) {
    if (int(materials.size()) <= index) materials.resize(size_t(index) + 1);
    auto& held = materials[size_t(index)];
    if (!held)
        held = std::make_shared<Material>();
    else if (!owned.count(held.get()))
        held = std::make_shared<Material>(*held);
    owned.insert(held.get());
    return *held;
}

namespace {

Mesh::Box Placed(const Mesh::Box& box, const Mat4& matrix) {
    Vec3 middle = Vec3(matrix * Vec4((box.low + box.high) / 2.0f, 1)), half = (box.high - box.low) / 2.0f;
    Vec3 reach =
        glm::abs(Vec3(matrix[0])) * half.x + glm::abs(Vec3(matrix[1])) * half.y + glm::abs(Vec3(matrix[2])) * half.z;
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
    bones.clear();
    Object* around = object;
    while (around->Parent() && !named(named, *around, mesh->bones.back())) around = around->Parent();
    for (const std::string& name : mesh->bones) {
        Object* bone = named(named, *around, name);
        bones.push_back(bone ? bone : object);    // never skipped: vertices refer to bones by index
    }
    return bones;
}

std::vector<Mat4> SkinnedMeshRenderer::Pose() const {
    const auto& joints = Bones();
    std::vector<Mat4> pose(joints.size());
    for (size_t i = 0; i < joints.size(); i++) {
        Object* joint = joints[i].Get();
        pose[i] =
            joint ? joint->Matrix() * mesh->toBones[i] : object->Matrix();    // without a bone it stays in the rest pose
    }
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
    if (!mesh || mesh->bones.empty() || !Bones()[0]) return MeshRenderer::Bounds();
    // The bounds of the rest pose, moved by the first bone, with room for stretched arms.
    Mesh::Box box = Placed(mesh->Bounds(), Bones()[0]->Matrix() * mesh->toBones[0]);
    Vec3 size = box.high - box.low;
    float room = 0.4f * std::max({size.x, size.y, size.z});
    return {box.low - room, box.high + room};
}

// --- Sprites ---

void SpriteRenderer::Describe(Type<SpriteRenderer>& type) {
    type.Base<MeshRenderer>();
    type.Field("sprite", &SpriteRenderer::sprite);
    type.Field("colour", &SpriteRenderer::colour);
    type.Field("pixelsPerUnit", &SpriteRenderer::pixelsPerUnit);
}

void SpriteRenderer::Prepare() {
    if (!sprite) return mesh = nullptr, void();
    Vec2 half = Vec2(sprite->Width(), sprite->Height()) / pixelsPerUnit / 2.0f;
    if (!quad) {    // not shared: a copied sprite may show another picture
        quad = std::make_shared<Mesh>();
        quad->positions.resize(4);
        quad->normals.assign(4, {0, 0, -1});
        quad->coordinates = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
        quad->parts = {{0, 1, 2, 0, 2, 3}};
        castsShadow = false;
    }
    mesh = quad;
    if (Vec2(quad->positions[2]) != half) {
        for (size_t i = 0; i < 4; i++) quad->positions[i] = Vec3((quad->coordinates[i] * 2.0f - 1.0f) * half, 0);
        quad->Changed();
    }
    Material& look = OwnMaterial();
    look.shader = "plain";
    look.queue = std::max(look.queue, 3000);
    look.texture = sprite;
    look.colour = colour;
}

}  // namespace engine
