#pragma once

#include <vector>

#include "view/Mesh.h"

namespace engine {

// One corner as the graphics card reads it.
struct Corner {
    Vec3 position, normal;
    Vec2 coordinate;
    uint32_t colour;
    Mesh::Surface surface;
    Mesh::Influence influence;
};

// A buffer of corners and one of triangles, and what joins them for drawing.
struct CornerBuffers {
    unsigned array = 0, corners = 0, triangles = 0;

    CornerBuffers();
    ~CornerBuffers();
    CornerBuffers(const CornerBuffers&) = delete;
    CornerBuffers& operator=(const CornerBuffers&) = delete;
    void Reserve(size_t count);    // corners, all of them unknown as yet
    void Put(size_t first, const std::vector<Corner>& some);
    void SetTriangles(const std::vector<uint32_t>& all);
};

// A mesh's buffers, and where each part begins in that of triangles.
struct Mesh::OnCard {
    struct Part {
        int first = 0, count = 0;
    };
    CornerBuffers buffers;
    std::vector<std::vector<Part>> levels;    // the mesh's own parts first
    unsigned version = 0;                     // of the mesh that it shows

    void Fill(const Mesh& mesh);
};

std::vector<Corner> CornersOf(const Mesh& mesh);

// What stands so shows its triangles the other way round.
inline bool IsMirrored(const Mat4& place) { return glm::determinant(glm::mat3(place)) < 0; }

}  // namespace engine
