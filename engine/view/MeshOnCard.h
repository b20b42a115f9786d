#pragma once

#include <vector>

#include "view/Mesh.h"

namespace engine {

// A mesh's buffers: one of corners, one of triangles, and where each part begins in that.
struct Mesh::OnCard {
    struct Part { int first = 0, count = 0; };
    unsigned array = 0, corners = 0, triangles = 0;
    std::vector<Part> parts;

    void Fill(const Mesh& mesh);
    ~OnCard();
};

}  // namespace engine
