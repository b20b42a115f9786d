/*
 * Derives data from a mesh's lists (box, normals, level of detail, plain triangles) and copies the
 * mesh to the graphics card. Use() is the way to the card: it compares version numbers and, if
 * they differ, lets Fill() pack the vertices with CornersOf() and upload them through
 * CornerBuffers. The box is cached too. Both depend on Changed(): after an edit without it, the
 * old box and the old buffers stay in use.
 */
#include "view/Mesh.h"

#include <epoxy/gl.h>

#include <cstddef>

#include "view/MeshOnCard.h"
#include "view/Renderer.h"

namespace engine {

void Mesh::Changed() {
    version++;
    bounded = false;
}

const Mesh::Box& Mesh::Bounds() const {
    // A mesh without vertices computes no box: `bounds` keeps its zeros, or the last box found.
    if (!bounded && !positions.empty()) {
        bounds = {positions[0], positions[0]};
        for (Vec3 p : positions) bounds.low = glm::min(bounds.low, p), bounds.high = glm::max(bounds.high, p);
    }
    bounded = true;
    return bounds;
}

// Goes to coarser levels as long as the next one's error stays invisible, so `levels` must run
// from fine to coarse. With strays of 0.02 and 0.05 and a share of 0.1, the errors are 0.002 and
// 0.005 of the picture's height: the first is below the limit, the second is not, and the result
// is 1. Level 0 is the full mesh.
int Mesh::LevelFor(float share) const {
    constexpr float Unseen = 0.0042f;    // of the picture's height: 3 pixels of 720
    int level = 0;
    while (level < int(levels.size()) && levels[size_t(level)].strays * share < Unseen) level++;
    return level;
}

void Mesh::FindNormals() {
    normals.assign(positions.size(), Vec3(0));
    for (const auto& part : parts)
        for (size_t i = 0; i + 2 < part.size(); i += 3) {
            Vec3 a = positions[part[i]], b = positions[part[i + 1]], c = positions[part[i + 2]];
            // The length of the cross product is twice the triangle's area, so large triangles
            // count more in the sum. Triangles that share a vertex index get a smooth edge;
            // separate vertices at the same position keep a hard one.
            Vec3 face = glm::cross(b - a, c - a);    // points outwards: vertices are clockwise, space is left-handed
            for (size_t k = 0; k < 3; k++) normals[part[i + k]] += face;
        }
    for (Vec3& normal : normals) normal = Normalized(normal);
}

std::vector<Vec3> Mesh::Triangles() const {
    std::vector<Vec3> corners;
    for (const auto& part : parts)
        for (uint32_t corner : part) corners.push_back(positions[corner]);
    return corners;
}

std::vector<Corner> CornersOf(const Mesh& mesh) {
    std::vector<Corner> packed(mesh.positions.size());
    for (size_t i = 0; i < packed.size(); i++) {
        // Lists may be shorter than `positions`. The missing entries become an upward normal,
        // opaque white, the default surface and no bone weights.
        auto at = [i](const auto& list, auto otherwise) { return i < list.size() ? list[i] : otherwise; };
        packed[i] = {mesh.positions[i],
                     at(mesh.normals, Vec3(0, 1, 0)),
                     at(mesh.coordinates, Vec2(0)),
                     at(mesh.colours, 0xFFFFFFFFu),
                     at(mesh.surfaces, Mesh::Surface()),
                     at(mesh.influences, Mesh::Influence())};
    }
    return packed;
}

CornerBuffers::CornerBuffers() {
    glGenVertexArrays(1, &array);
    glGenBuffers(1, &corners);
    glGenBuffers(1, &triangles);
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, corners);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, triangles);
    // Each attribute remembers the vertex buffer that is bound during this call. With GL_TRUE,
    // bytes reach the shader as fractions (255 becomes 1); with GL_FALSE, they keep their value,
    // as bone indices must.
    auto attribute = [](GLuint index, GLint size, GLenum type, GLboolean shares, size_t offset) {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, size, type, shares, sizeof(Corner), reinterpret_cast<void*>(offset));
    };
    attribute(0, 3, GL_FLOAT, GL_FALSE, offsetof(Corner, position));
    attribute(1, 3, GL_FLOAT, GL_FALSE, offsetof(Corner, normal));
    attribute(2, 2, GL_FLOAT, GL_FALSE, offsetof(Corner, coordinate));
    attribute(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(Corner, colour));
    attribute(4, 4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(Corner, surface));
    attribute(5, 4, GL_UNSIGNED_BYTE, GL_FALSE, offsetof(Corner, influence));
    // The weights follow the four bytes of bone indices.
    attribute(6, 4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(Corner, influence) + 4);
    glBindVertexArray(0);
}

CornerBuffers::~CornerBuffers() {
    if (!renderer.IsOpen()) return;    // already gone with the context
    glDeleteVertexArrays(1, &array);
    glDeleteBuffers(1, &corners);
    glDeleteBuffers(1, &triangles);
}

void CornerBuffers::Reserve(size_t count) {
    glBindBuffer(GL_ARRAY_BUFFER, corners);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(count * sizeof(Corner)), nullptr, GL_DYNAMIC_DRAW);
}

void CornerBuffers::Put(size_t first, const std::vector<Corner>& some) {
    glBindBuffer(GL_ARRAY_BUFFER, corners);
    glBufferSubData(GL_ARRAY_BUFFER, GLintptr(first * sizeof(Corner)), GLsizeiptr(some.size() * sizeof(Corner)), some.data());
}

void CornerBuffers::SetTriangles(const std::vector<uint32_t>& all) {
    glBindVertexArray(array);    // the index buffer is bound to it
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(all.size() * 4), all.data(), GL_DYNAMIC_DRAW);
}

// Puts the triangles of all levels into one index buffer and notes the range of each part. If the
// full mesh has parts of 6 and 3 indices, they get {0, 6} and {6, 3}, and the next level begins at
// 9. The levels share one set of vertices.
void Mesh::OnCard::Fill(const Mesh& mesh) {
    std::vector<uint32_t> all;
    levels.assign(mesh.levels.size() + 1, {});
    for (size_t level = 0; level < levels.size(); level++)
        for (const auto& part : mesh.PartsOf(int(level))) {
            levels[level].push_back({int(all.size()), int(part.size())});
            all.insert(all.end(), part.begin(), part.end());
        }
    buffers.Reserve(mesh.positions.size());
    buffers.Put(0, CornersOf(mesh));
    buffers.SetTriangles(all);
    version = mesh.version;
}

Mesh::OnCard* Mesh::Use() {
    if (!renderer.IsOpen()) return nullptr;
    if (!own.card) own.card = std::make_shared<OnCard>();
    // A new card has version 0 and a new mesh has version 1, so the first use uploads.
    if (own.card->version != version) own.card->Fill(*this);
    return own.card.get();
}

}  // namespace engine
