#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "base/Maths.h"
#include "data/Asset.h"

namespace engine {

// A shape made of triangles. Vertices are clockwise, seen from outside.
class Mesh : public Asset {
public:
    // How a vertex is lit; all values are 0 to 255. `occlusion`: how much light from the sky reaches the vertex; `gloss`:
    // strength of highlights; `glow`: light of its own; `rim`: how much Light::rim lights the outline.
    struct Surface { uint8_t occlusion = 255, gloss = 30, glow = 0, rim = 255; };
    struct Influence { std::array<uint8_t, 4> bones{}; std::array<uint8_t, 4> weights{}; };    // weights add up to 255

    std::vector<Vec3> positions, normals;
    std::vector<Vec2> coordinates;             // the vertices' points in the texture, as fractions of its size; may be empty
    std::vector<uint32_t> colours;             // sRGB 0xAABBGGRR; may be empty
    std::vector<Surface> surfaces;             // may be empty
    using Parts = std::vector<std::vector<uint32_t>>;
    Parts parts;                               // vertex indices, three per triangle; one list per material

    // Levels of detail: versions of `parts` with fewer and fewer triangles, for a mesh that is small in the picture.
    struct Level {
        float strays = 0;                      // deviation from the full mesh, as a fraction of its size
        Parts parts;
    };
    std::vector<Level> levels;
    const Parts& PartsOf(int level) const { return level ? levels[size_t(level) - 1].parts : parts; }
    int LevelFor(float share) const;           // the level to draw if the mesh fills this fraction of the picture's height

    // Only in skinned meshes. `bones`: names of the bones; `toBones`: for each bone, the matrix from mesh space to the bone in
    // the rest pose.
    std::vector<Influence> influences;
    std::vector<std::string> bones;
    std::vector<Mat4> toBones;

    void Changed();                            // call after changing `positions`, `parts` or another list
    unsigned Version() const { return version; }    // increased by each call of Changed()
    void FindNormals();                        // computes normals from the triangles, for meshes made in code
    std::vector<Vec3> Triangles() const;       // three vertices for each triangle, for a MeshCollider
    struct Box { Vec3 low{0}, high{0}; };
    const Box& Bounds() const;

    struct OnCard;                             // the mesh's buffers on the graphics card
    OnCard* Use();                             // uploads changes and returns the buffers; null without a graphics context

private:
    mutable Box bounds;
    mutable bool bounded = false;
    struct Own {    // a copied mesh gets its own buffers
        std::shared_ptr<OnCard> card;
        Own() = default;
        Own(const Own&) {}
        Own& operator=(const Own&) { return *this; }
    } own;
    unsigned version = 1;
};

}  // namespace engine
