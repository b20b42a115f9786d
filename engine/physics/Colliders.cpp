/*
 * Connects colliders and rigidbodies to the physics world and builds the Bullet shapes. Enabling a
 * collider adds it there and disabling removes it; a Rigidbody only tells the world that its
 * object carries a body. Each Shape function works the object's scale into a new shape, and a mesh
 * without triangles gives null.
 */
#include "physics/Colliders.h"

#include "physics/PhysicsWorld.h"

namespace engine {

Collider::Collider() = default;
// A collider that was disabled before its destruction reaches Remove twice, so Remove must accept
// one that is already gone.
Collider::~Collider() { Physics().Remove(*this); }

void Collider::OnEnabled() { Physics().Add(*this); }
void Collider::OnDisabled() { Physics().Remove(*this); }
void Collider::Changed() {
    if (body) body->changed = true;
}

bool Collider::BoundsInWorld(Vec3& low, Vec3& high) const {
    if (!body) return false;
    // The object may have moved since the last step, so the body is placed before its transform is
    // read.
    Physics().Place(const_cast<Collider&>(*this));
    if (!body->shape) return false;
    btVector3 from, to;
    body->shape->getAabb(body->object.getWorldTransform(), from, to);
    low = FromBullet(from), high = FromBullet(to);
    return true;
}

void Rigidbody::OnEnabled() { Physics().Carry(*object, true); }
void Rigidbody::OnDisabled() { Physics().Carry(*object, false); }

// --- Shapes ---

std::unique_ptr<btCollisionShape> BoxCollider::Shape(Vec3 scale) const {
    constexpr float thinnest = 0.002f;    // half the size, metres; must be larger than the margin
    // Bullet takes half sizes: a size of 1 gives 0.5. A flat box with a size of 0 still becomes 4
    // mm thick, and abs allows for mirrored objects.
    auto box = std::make_unique<btBoxShape>(ToBullet(glm::max(glm::abs(size * scale) / 2.0f, Vec3(thinnest))));
    box->setMargin(thinnest / 2);
    return box;
}

std::unique_ptr<btCollisionShape> SphereCollider::Shape(Vec3 scale) const {
    scale = glm::abs(scale);
    return std::make_unique<btSphereShape>(radius * std::max({scale.x, scale.y, scale.z}));
}

std::unique_ptr<btCollisionShape> CapsuleCollider::Shape(Vec3 scale) const {
    scale = glm::abs(scale);
    float across = radius * std::max(scale.x, scale.z);
    // Bullet wants the height without the round ends: 2 - 2 * 0.5 = 1 by default. A capsule lower
    // than it is wide becomes a sphere.
    return std::make_unique<btCapsuleShape>(across, std::max(height * scale.y - 2 * across, 0.0f));
}

// The shape points to the triangles, so it is declared after them and destroyed first.
struct CollisionMesh::Tree {
    btTriangleMesh triangles;
    std::unique_ptr<btBvhTriangleMeshShape> shape;
};

CollisionMesh::CollisionMesh(const std::vector<Vec3>& corners) {
    if (corners.size() < 3) return;
    tree = std::make_unique<Tree>();
    tree->triangles.preallocateVertices(int(corners.size()));
    // Corners left over at the end are ignored: 7 corners make 2 triangles.
    for (size_t i = 0; i + 2 < corners.size(); i += 3)
        tree->triangles.addTriangle(ToBullet(corners[i]), ToBullet(corners[i + 1]), ToBullet(corners[i + 2]));
    tree->shape = std::make_unique<btBvhTriangleMeshShape>(&tree->triangles, true);
    tree->shape->setMargin(0.001f);
}

CollisionMesh::~CollisionMesh() = default;

std::unique_ptr<btCollisionShape> MeshCollider::Shape(Vec3 scale) const {
    if (!mesh || !mesh->tree) return nullptr;
    // Bullet keeps only a plain pointer to the inner shape. Holding the mesh here lets the shape
    // outlive a call of SetTriangles that replaces it.
    struct Shared : btScaledBvhTriangleMeshShape {    // keeps the mesh in memory
        Shared(std::shared_ptr<CollisionMesh> mesh, Vec3 scale)
            : btScaledBvhTriangleMeshShape(mesh->tree->shape.get(), ToBullet(scale)), mesh(std::move(mesh)) {}
        std::shared_ptr<CollisionMesh> mesh;
    };
    return std::make_unique<Shared>(mesh, scale);
}

void MeshCollider::SetTriangles(const std::vector<Vec3>& corners) {
    // A new mesh is made instead of changing the old one, which other colliders may share.
    mesh = std::make_shared<CollisionMesh>(corners);
    Changed();
}

// --- Descriptions ---

void Collider::Describe(Type<Collider>& type) {
    type.Field("isTrigger", &Collider::isTrigger);
    type.Field("centre", &Collider::centre);
}
void BoxCollider::Describe(Type<BoxCollider>& type) {
    type.Base<Collider>();
    type.Field("size", &BoxCollider::size);
}
void SphereCollider::Describe(Type<SphereCollider>& type) {
    type.Base<Collider>();
    type.Field("radius", &SphereCollider::radius);
}
void CapsuleCollider::Describe(Type<CapsuleCollider>& type) {
    type.Base<Collider>();
    type.Field("radius", &CapsuleCollider::radius);
    type.Field("height", &CapsuleCollider::height);
}
void MeshCollider::Describe(Type<MeshCollider>& type) {
    type.Base<Collider>();
    type.Field("mesh", &MeshCollider::mesh);
}

}  // namespace engine
