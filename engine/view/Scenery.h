#pragma once

#include <memory>
#include <span>
#include <vector>

#include "view/MeshOnCard.h"
#include "view/Renderers.h"

namespace engine {

// All that stands still and needs no material, as one mesh in the world's space: a whole street is one draw. Things
// join once they have come to rest and leave when they move.
class Scenery {
public:
    void Add(MeshRenderer& thing);    // as it stands now; its standing.piece says which piece it is
    void Remove(MeshRenderer& thing);
    void Draw(std::span<const int> pieces);    // with the program in use

private:
    struct Piece {
        MeshRenderer* thing = nullptr;    // null: free for the next
        std::vector<Corner> corners;
        std::vector<std::vector<uint32_t>> triangles;    // numbers of its own corners, by the mesh's level
        uint32_t first = 0;                              // its first corner in the buffer
    };
    void Upload();

    std::vector<Piece> pieces;
    std::vector<std::pair<int, int>> shown;    // the pieces whose triangles lie in the buffer, each with its level
    std::vector<uint32_t> triangles;
    std::unique_ptr<CornerBuffers> buffers;
    bool changed = false;
};

}  // namespace engine
