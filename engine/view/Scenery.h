#pragma once

#include <array>
#include <span>
#include <vector>

#include "view/MeshOnCard.h"
#include "view/Renderers.h"

namespace engine {

// Draws all objects that don't move and have no material as one mesh in world space: a whole street is one draw call. Renderer
// adds objects that have come to rest, and removes them when they move. Vertices are uploaded when first drawn. While an object
// is in Scenery, its number is MeshRenderer::standing.piece.
class Scenery {
public:
    void Add(MeshRenderer& thing);    // adds an object at its current position, and gives it a number
    void Remove(MeshRenderer& thing);
    void Draw(std::span<const int> pieces);    // `pieces`: numbers of the objects to draw

private:
    static constexpr uint32_t Nowhere = ~0u;
    struct Piece {
        MeshRenderer* thing = nullptr;    // null: this entry may be reused
        uint32_t first = Nowhere;         // index of the object's first vertex in the buffer
    };
    struct Shown {
        uint32_t first;
        int level;
        bool operator==(const Shown&) const = default;
    };
    struct List {    // an index buffer, and the pieces in it
        std::vector<Shown> shown;
        unsigned buffer = 0;
        int count = 0;
    };
    void MakeRoom(std::span<const int> wanted);
    void Upload(Piece& piece);
    void ListTriangles(std::span<const int> wanted);

    std::vector<Piece> pieces;
    CornerBuffers buffers;
    size_t used = 0, room = 0;          // `used`: vertices in the buffer, including removed objects; `room`: vertices that fit
    std::vector<Shown> next;            // pieces to draw now
    std::array<List, 4> lists;          // the last ones drawn: shadow map, screen and targets take turns in each frame
    size_t turn = 0;                    // the list to replace next
    std::vector<uint32_t> triangles;
};

}  // namespace engine
