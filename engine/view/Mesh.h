#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "base/Maths.h"
#include "data/Asset.h"

namespace engine {

// A shape made of triangles. Corners are clockwise seen from outside. Lists may be changed at any time; call Changed after.
class Mesh : public Asset {
public:
    // What a corner's surface is like, 0 to 255: occlusion (255 open), gloss, glow (light of its own), rim light.
    struct Surface { uint8_t occlusion = 255, gloss = 30, glow = 0, rim = 255; };
    struct Influence { std::array<uint8_t, 4> bones{}; std::array<uint8_t, 4> weights{}; };    // weights add up to 255

    std::vector<Vec3> positions, normals;
    std::vector<Vec2> coordinates;             // of the texture, if any
    std::vector<uint32_t> colours;             // sRGB 0xAABBGGRR, if any
    std::vector<Surface> surfaces;             // if any
    using Parts = std::vector<std::vector<uint32_t>>;
    Parts parts;                               // corner numbers, three a triangle; one list a material

    // The parts again with fewer triangles, for when the mesh is small in the picture; the finest first.
    struct Level {
        float strays = 0;                      // from the surface, as a share of the mesh's size
        Parts parts;
    };
    std::vector<Level> levels;
    const Parts& PartsOf(int level) const { return level ? levels[size_t(level) - 1].parts : parts; }
    int LevelFor(float share) const;           // of the picture's height that the mesh takes; 0: the parts themselves

    // Of a skinned mesh: its bones by name, and the matrices from the mesh to each bone at rest.
    std::vector<Influence> influences;
    std::vector<std::string> bones;
    std::vector<Mat4> toBones;

    void Changed();                            // draws anew from the lists
    unsigned Version() const { return version; }    // counted up by each change
    void FindNormals();                        // from the faces, for meshes made by the game
    std::vector<Vec3> Triangles() const;       // three corners each, as a MeshCollider takes them
    struct Box { Vec3 low{0}, high{0}; };
    const Box& Bounds() const;

    struct OnCard;                             // its buffers in the graphics context
    OnCard* Use();                             // null without a context

private:
    mutable Box bounds;
    mutable bool bounded = false;
    struct Own {    // a copy gets buffers of its own
        std::shared_ptr<OnCard> card;
        Own() = default;
        Own(const Own&) {}
        Own& operator=(const Own&) { return *this; }
    } own;
    unsigned version = 1;
};

}  // namespace engine
