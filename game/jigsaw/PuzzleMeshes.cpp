/*
 * Turns a piece's outline into the meshes for the piece, its slot and its shadow. Layers lays
 * copies of the outline as rings at different heights and distances, then joins them with bands or
 * fills one with triangles. Rings are named by the index of their first vertex, which Ring
 * returns. Texture coordinates come last, computed from the finished positions.
 */
#include "jigsaw/PuzzleMeshes.h"

namespace police::PuzzleScene {
namespace {

// Builds a mesh from flat areas and from bands between outlines, for a view from above.
class Layers {
public:
    // The outward direction at a point is the line between its two neighbours, turned right, which
    // is outwards for a counter-clockwise outline. The lower limit avoids a division by zero when
    // the neighbours coincide. The outline is kept by reference and must outlive this object.
    explicit Layers(const Outline& edge) : edge(edge) {
        for (size_t i = 0; i < edge.size(); i++) {
            Vec2 way = edge[(i + 1) % edge.size()] - edge[(i + edge.size() - 1) % edge.size()];
            out.push_back(Vec2(way.y, -way.x) / std::max(glm::length(way), 1e-6f));
        }
    }

    // Adds the outline's vertices, moved outwards, at this height. Their normals point up (tilt 0) to sideways (1).
    uint32_t Ring(float outwards, float height, float tilt, uint32_t colour) {
        const uint32_t first = uint32_t(mesh->positions.size());
        for (size_t i = 0; i < edge.size(); i++) {
            Vec2 at = edge[i] + out[i] * outwards, side = out[i] * tilt;
            mesh->positions.push_back({at.x, height, at.y});
            mesh->normals.push_back(Normalized({side.x, 1 - tilt, side.y}));
            mesh->colours.push_back(colour);
        }
        return first;
    }
    void Band(size_t part, uint32_t inner, uint32_t outer) {
        for (uint32_t i = 0, count = uint32_t(edge.size()); i < count; i++) {
            // The last point joins up with the first. Rings have equally many vertices, so the
            // same offset fits both.
            const uint32_t next = (i + 1) % count;
            for (uint32_t corner : {inner + i, inner + next, outer + i, outer + i, inner + next, outer + next})
                Part(part).push_back(corner);
        }
    }
    void Fill(size_t part, uint32_t ring) {
        std::vector<uint32_t> corners = Triangulate(edge);
        // The second and third corners change places, which turns the triangle round, because the
        // outline's y becomes z in the mesh.
        for (size_t i = 0; i < corners.size(); i += 3)
            for (size_t k : {i, i + 2, i + 1}) Part(part).push_back(ring + corners[k]);
    }
    void Picture(PictureShare share) {
        // Call this once, after the last Ring, so that each vertex gets one pair. The picture's
        // middle becomes 0.5, its edges 0 and 1.
        for (Vec3 at : mesh->positions)
            mesh->coordinates.push_back((share.middle + Vec2(at.x, at.z)) / share.picture + 0.5f);
    }

    std::shared_ptr<Mesh> mesh = std::make_shared<Mesh>();

private:
    std::vector<uint32_t>& Part(size_t part) {
        if (mesh->parts.size() <= part) mesh->parts.resize(part + 1);
        return mesh->parts[part];
    }
    const Outline& edge;
    Outline out;
};

constexpr uint32_t White = 0xFFFFFFFF, Cardboard = 0xFFEAF6FF, Line = 0xFF8FB4D2;

}  // namespace

std::shared_ptr<Mesh> PieceMesh(const Outline& edge, PictureShare share) {
    constexpr float thick = 0.16f, rim = 0.08f;
    Layers layers(edge);
    layers.Fill(0, layers.Ring(-rim, thick, 0, White));
    // Same place as the white ring, but the rim needs its own vertices for another colour.
    const uint32_t top = layers.Ring(-rim, thick, 0, Cardboard);
    const uint32_t slope = layers.Ring(-rim / 3, thick - rim / 3, 0.4f, Cardboard);
    const uint32_t side = layers.Ring(0, thick - rim, 1, Cardboard), foot = layers.Ring(0, 0, 1, Cardboard);
    layers.Band(1, top, slope);
    layers.Band(1, slope, side);
    layers.Band(1, side, foot);
    layers.Picture(share);
    return layers.mesh;
}

std::shared_ptr<Mesh> SlotMesh(const Outline& edge, PictureShare share) {
    constexpr float line = 0.022f;
    Layers layers(edge);
    layers.Fill(0, layers.Ring(0, 0, 0, White));
    // The line lies 0.01 above the picture, so that the two surfaces don't coincide.
    layers.Band(1, layers.Ring(-line, 0.01f, 0, Line), layers.Ring(line, 0.01f, 0, Line));
    layers.Picture(share);
    return layers.mesh;
}

std::shared_ptr<Mesh> ShadeMesh(const Outline& edge) {
    // Both colours differ only in the top byte, so the band fades out without changing its hue.
    constexpr uint32_t dark = 0x70401830, none = 0x00401830;
    Layers layers(edge);
    layers.Band(0, layers.Ring(0, 0, 0, dark), layers.Ring(0.13f, 0, 0, none));
    return layers.mesh;
}

}  // namespace police::PuzzleScene
