#pragma once

#include <span>
#include <vector>

#include "view/MeshOnCard.h"
#include "view/Renderers.h"

namespace engine {

// All that stands still and needs no material, as one mesh in the world's space: a whole street is one draw. Things
// join once they have come to rest and leave when they move. Their corners go to the card when they are first drawn.
class Scenery {
public:
    void Add(MeshRenderer& thing);    // as it stands now; its standing.piece says which piece it is
    void Remove(MeshRenderer& thing);
    void Draw(std::span<const int> pieces);    // with the program in use

private:
    static constexpr uint32_t Nowhere = ~0u;
    struct Piece {
        MeshRenderer* thing = nullptr;    // null: free for the next
        uint32_t first = Nowhere;         // its first corner in the buffer
    };
    struct Shown {
        uint32_t first;
        int level;
        bool operator==(const Shown&) const = default;
    };
    void MakeRoom(std::span<const int> wanted);
    void Upload(Piece& piece);
    void ListTriangles(std::span<const int> wanted);

    std::vector<Piece> pieces;
    CornerBuffers buffers;
    size_t used = 0, room = 0;          // corners; who leaves frees nothing, until all begins anew
    std::vector<Shown> shown, next;     // the pieces whose triangles lie in the buffer; those to be drawn
    std::vector<uint32_t> triangles;
};

}  // namespace engine
