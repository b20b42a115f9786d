#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "base/Outline.h"

namespace content {

using namespace engine;

// A surface of triangles, which are clockwise seen from outside.
struct Shape {
    struct Corner {
        Vec3 at{0}, normal{0, 1, 0};
        float along = 0;    // position along a tube or up a lathe, from 0 to 1, for bands and joints
        Colour colour;
        bool coloured = false;    // uses its own colour, not the part's
        float around = 0;         // degrees around a lathe: 0 in front, 90 at +x
        Vec2 coordinate{0};       // of a texture
    };
    // A stripe in the surface: from and to along it (0 to 1) and around it (degrees; two equal ones are a full ring).
    struct Band { Vec2 along; Vec2 around; Colour colour; };
    std::vector<Corner> corners;
    std::vector<uint32_t> triangles;

    void Add(const Shape& other);
    void Place(const Mat4& matrix);                              // keeps triangles clockwise if the matrix mirrors
    void Bend(const std::function<Vec3(Vec3)>& warp);            // bends the normals, too
    void Paint(const std::vector<Band>& bands);                  // needs rows and columns of corners at their edges
};

// Scales the number of segments of all round shapes that this thread builds.
extern thread_local float fineness;
extern thread_local bool roundsEdges;    // of boxes and plates
extern thread_local bool fromAfar;       // halves the minimum number of segments
int Segments(float wanted, int least = 3);

using Points = std::vector<Vec3>;

// A grid of points over u and v. Its outside faces away from the point `inside`.
Shape Sheet(const std::vector<float>& us, const std::vector<float>& vs, const std::function<Vec3(float, float)>& at,
            Vec3 inside = Vec3(0));
std::vector<float> Even(int count, float from = 0, float to = 1);

Shape Box(Vec3 half, float radius, int flats = 1);
Shape Ball(Vec3 half);
Shape Ring(float radius, float thickness, float from = 0, float to = 360);
// Turns a profile (radius, height) around the y axis. A repeated point makes a crease. With `sides`, the shape has that many
// sides, and no rows of corners between the points.
Shape Lathe(const Outline& profile, float depth = 1, const std::vector<Shape::Band>& bands = {}, int sides = 0);
// `rings` are positions (0 to 1) where it needs corners in order to bend.
Shape Tube(const Points& points, const std::vector<float>& radii, const std::vector<Shape::Band>& bands = {},
           const std::vector<float>& rings = {});
Shape Plate(Outline outline, float corner, float half, float bevel);
Shape Pillow(Outline outline, float corner, float dome);         // rises towards its middle
// The peak of a cap, around the y axis: `arc` degrees to each side, from `radius` to `radius + out`. Its height is
// fall[0] + fall[1]·v + fall[2]·v² + fall[3]·v·side², with v from 0 at the cap to 1 at the edge.
struct VisorForm { float arc = 60, radius = 0.2f, out = 0.1f, half = 0.008f; std::array<float, 4> fall{}; };
Shape Visor(const VisorForm& form);
Outline Star(float outer, float inner, int points = 5);
Outline Circle(float radius, int segments = 28);
Outline Heart(float width);

Vec3 Along(const Points& points, float share);                   // on the spline through the points
float Along(const std::vector<float>& values, float share);

}  // namespace content
