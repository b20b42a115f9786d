#pragma once

#include <span>
#include <vector>

#include "view/MeshOnCard.h"
#include "view/Renderers.h"

namespace engine {

// Draws all still objects without materials as one mesh in world space: a whole street is one draw call. Renderer adds
// objects that have come to rest, and removes them when they move. Vertices are uploaded when first drawn.
class Scenery {
public:
    void Add(MeshRenderer& thing);    // adds an object at its current position; sets its standing.piece
    void Remove(MeshRenderer& thing);
    void Draw(std::span<const int> pieces);    // `pieces`: the standing.piece of each object to draw

private:
    static constexpr uint32_t Nowhere = ~0u;
    struct Piece {
        MeshRenderer* thing = nullptr;    // null: this entry may be reused
        uint32_t first = Nowhere;         // its first vertex in the buffer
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
    size_t used = 0, room = 0;          // `used`: vertices in the buffer, with removed ones; `room`: vertices that fit
    std::vector<Shown> shown, next;     // `shown`: pieces in the index buffer; `next`: pieces to draw now
    std::vector<uint32_t> triangles;
};

}  // namespace engine
