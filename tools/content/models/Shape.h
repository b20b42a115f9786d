#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "base/Outline.h"

namespace content {

using namespace engine;

// A surface of triangles. Seen from outside, the corners of each triangle are in clockwise order.
struct Shape {
    // A vertex. Several triangles can share it.
    struct Corner {
        Vec3 at{0}, normal{0, 1, 0};
        float along = 0;    // position along a Tube, or up a Lathe: from 0 to 1
        Colour colour;
        bool coloured = false;    // true: `colour` applies; false: the vertex gets the colour of its part of the model
        float around = 0;         // degrees around the y axis of a Lathe: 0 in front, 90 at +x
        Vec2 coordinate{0};       // position in the texture
    };
    // A coloured stripe in the surface. `along` has the two ends of the stripe along the shape, as fractions of its length.
    // `around` has the two ends around the shape, in degrees; two equal angles make a full ring.
    struct Band { Vec2 along; Vec2 around; Colour colour; };
    std::vector<Corner> corners;
    std::vector<uint32_t> triangles;

    void Add(const Shape& other);
    void Place(const Mat4& matrix);    // moves, turns and scales the shape; a matrix may also mirror it
    void Bend(const std::function<Vec3(Vec3)>& warp);            // moves each vertex from p to warp(p), and adapts the normals
    // Colours each triangle whose centre is inside a stripe. Triangles are not cut, so the edge of a stripe is jagged, except
    // along a row of vertices.
    void Paint(const std::vector<Band>& bands);
};

// The next three settings control the detail of the shapes that this thread builds. fineness: factor for the number of segments
// of round shapes.
extern thread_local float fineness;
extern thread_local bool roundsEdges;    // false: boxes and plates have sharp edges
extern thread_local bool fromAfar;       // true: halves the minimum number of segments of round shapes
// Returns how many segments a round shape gets at this thread's detail, at least `least`. wanted: the number at full detail.
int Segments(float wanted, int least = 3);

using Points = std::vector<Vec3>;

// A surface with a vertex at(u, v) for each u in `us` and each v in `vs`. Its outside faces away from the point `inside`.
Shape Sheet(const std::vector<float>& us, const std::vector<float>& vs, const std::function<Vec3(float, float)>& at,
            Vec3 inside = Vec3(0));
std::vector<float> Even(int count, float from = 0, float to = 1);    // count + 1 values in even steps

// A box. half: half its width, height and depth; radius: radius of its rounded edges; flats: segments along each straight edge.
Shape Box(Vec3 half, float radius, int flats = 1);
Shape Ball(Vec3 half);
// A tube bent to a circle, or to the arc between the angles `from` and `to`, in degrees.
Shape Ring(float radius, float thickness, float from = 0, float to = 360);
// A shape that is round about the y axis, like a vase. `profile` lists radius and height; a repeated point makes a sharp edge.
// depth: factor for the size along z. sides: number of flat sides, such as 6 for a hexagonal nut; 0: round.
Shape Lathe(const Outline& profile, float depth = 1, const std::vector<Shape::Band>& bands = {}, int sides = 0);
// A tube along the points, with a radius for each. `rings`: positions (0 to 1) where the tube gets extra vertices, because it
// bends there when a joint moves.
Shape Tube(const Points& points, const std::vector<float>& radii, const std::vector<Shape::Band>& bands = {},
           const std::vector<float>& rings = {});
// A flat plate. corner: radius of the outline's corners; half: half the thickness; bevel: radius of the rounded edges.
Shape Plate(Outline outline, float corner, float half, float bevel);
Shape Pillow(Outline outline, float corner, float dome);         // a plate that rises towards its middle, by `dome`
// The visor of a cap. It reaches around the y axis by `arc` degrees to each side, and outwards from `radius` to `radius + out`.
// Its height is fall[0] + fall[1]·v + fall[2]·v² + fall[3]·v·side²: v goes from 0 at the cap to 1 at the edge, side from -1 to
// 1. half: half the thickness.
struct VisorForm { float arc = 60, radius = 0.2f, out = 0.1f, half = 0.008f; std::array<float, 4> fall{}; };
Shape Visor(const VisorForm& form);
Outline Star(float outer, float inner, int points = 5);
Outline Circle(float radius, int segments = 28);
Outline Heart(float width);

Vec3 Along(const Points& points, float share);    // the point at this fraction of a smooth curve through the points
float Along(const std::vector<float>& values, float share);      // the value at this fraction of the list

}  // namespace content
