#pragma once

#include <vector>

#include "view/Mesh.h"

namespace engine {

// A vertex as the graphics card reads it.
struct Corner {
    Vec3 position, normal;
    Vec2 coordinate;
    uint32_t colour;
    Mesh::Surface surface;
    Mesh::Influence influence;
};

// A vertex buffer, an index buffer, and the vertex array that joins them.
struct CornerBuffers {
    unsigned array = 0, corners = 0, triangles = 0;

    CornerBuffers();
    ~CornerBuffers();
    CornerBuffers(const CornerBuffers&) = delete;
    CornerBuffers& operator=(const CornerBuffers&) = delete;
    void Reserve(size_t count);    // makes room for `count` vertices, and discards the contents
    void Put(size_t first, const std::vector<Corner>& some);
    void SetTriangles(const std::vector<uint32_t>& all);
};

// The buffers of a mesh, and where each part begins in the index buffer.
struct Mesh::OnCard {
    struct Part {
        int first = 0, count = 0;
    };
    CornerBuffers buffers;
    std::vector<std::vector<Part>> levels;    // [0]: the full mesh; then Mesh::levels in their order
    unsigned version = 0;                     // Mesh::Version at the last upload

    void Fill(const Mesh& mesh);
};

std::vector<Corner> CornersOf(const Mesh& mesh);

// Returns true if the matrix mirrors a mesh. The vertices of its triangles then appear in reverse order.
inline bool IsMirrored(const Mat4& place) { return glm::determinant(glm::mat3(place)) < 0; }

}  // namespace engine
