#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "base/Outline.h"

namespace content {

using namespace engine;

// A surface under construction: corners with normals, triangles clockwise seen from outside. Every generator makes a
// smooth shape from a formula and turns its triangles the right way round itself.
struct Shape {
    struct Corner {
        Vec3 at{0}, normal{0, 1, 0};
        float along = 0;    // share of the way along a tube or up a lathe, for colours and joints that change on it
        Colour colour;
        bool coloured = false;    // has its own colour; else the part's
        float around = 0;         // degrees about the axis of a lathe, 0 in front, 90 at +x
        Vec2 coordinate{0};       // in a picture laid on it
    };
    // A stripe, cut out of the surface: shares of its length, and of the way round unless it is a whole ring.
    struct Band { Vec2 along; Vec2 around; Colour colour; };
    std::vector<Corner> corners;
    std::vector<uint32_t> triangles;

    void Add(const Shape& other);
    void Place(const Mat4& matrix);                              // a mirroring one turns the triangles round again
    void Bend(const std::function<Vec3(Vec3)>& warp);            // normals follow the warp
    void Paint(const std::vector<Band>& bands);                  // where rows and columns of corners lie at its edges
};

// One factor for the fineness of everything round that this thread makes.
extern thread_local float fineness;
extern thread_local bool roundsEdges;    // of boxes and plates
extern thread_local bool fromAfar;       // where half the least segments still look round
int Segments(float wanted, int least = 3);

using Points = std::vector<Vec3>;

// A sheet of points over u and v. Its outside is the side that looks away from the given point.
Shape Sheet(const std::vector<float>& us, const std::vector<float>& vs, const std::function<Vec3(float, float)>& at,
            Vec3 inside = Vec3(0));
std::vector<float> Even(int count, float from = 0, float to = 1);

Shape Box(Vec3 half, float radius, int flats = 1);
Shape Ball(Vec3 half);
Shape Ring(float radius, float thickness, float from = 0, float to = 360);
// A repeated point is a crease. Rows and columns of corners lie at the edges of the bands, which are painted.
// With `sides` it has so many, and no more rows than its profile has points.
Shape Lathe(const Outline& profile, float depth = 1, const std::vector<Shape::Band>& bands = {}, int sides = 0);
// Rings of corners lie at the given shares of its length too: where it is to bend.
Shape Tube(const Points& points, const std::vector<float>& radii, const std::vector<Shape::Band>& bands = {},
           const std::vector<float>& rings = {});
Shape Plate(Outline outline, float corner, float half, float bevel);
Shape Pillow(Outline outline, float corner, float dome);         // rises from its outline towards its middle
// The peak of a cap: a leaf around the y axis, `arc` degrees to either side, from `radius` on `out` further at its
// middle. Its height is fall[0] + fall[1]·v + fall[2]·v² + fall[3]·v·side², v from 0 inside to 1 at its edge.
struct VisorForm { float arc = 60, radius = 0.2f, out = 0.1f, half = 0.008f; std::array<float, 4> fall{}; };
Shape Visor(const VisorForm& form);
Outline Star(float outer, float inner, int points = 5);
Outline Circle(float radius, int segments = 28);
Outline Heart(float width);

Vec3 Along(const Points& points, float share);                   // on the spline through them
float Along(const std::vector<float>& values, float share);

}  // namespace content
