#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Maths.h"

namespace content {

using namespace engine;

// A surface under construction: corners with normals, triangles clockwise seen from outside. Every generator makes a
// smooth shape from a formula and turns its triangles the right way round itself.
struct Shape {
    struct Corner {
        Vec3 at{0}, normal{0, 1, 0};
        float along = 0;          // share of the way along a tube or up a lathe, for colours and joints that change on it
        Colour colour;
        bool coloured = false;    // has its own colour; else the part's
    };
    std::vector<Corner> corners;
    std::vector<uint32_t> triangles;

    void Add(const Shape& other);
    void Place(const Mat4& matrix);                              // a mirroring one turns the triangles round again
    void Bend(const std::function<Vec3(Vec3)>& warp);            // normals follow the warp
    Shape& Paint(Colour colour);
};

// One factor for the fineness of everything round.
extern float fineness;
int Segments(float wanted, int least = 3);

using Points = std::vector<Vec3>;
using Outline = std::vector<Vec2>;

// A sheet of points over u and v. Its outside is the side that looks away from the given point.
Shape Sheet(const std::vector<float>& us, const std::vector<float>& vs, const std::function<Vec3(float, float)>& at,
            Vec3 inside = Vec3(0));
std::vector<float> Even(int count, float from = 0, float to = 1);

Shape Box(Vec3 half, float radius, int flats = 1);
Shape Ball(Vec3 half, int segments = 0);
Shape Ring(float radius, float thickness, float from = 0, float to = 360);
Shape Lathe(const Outline& profile, float depth = 1);            // a repeated point is a crease
Shape Tube(const Points& points, const std::vector<float>& radii, int around = 0);
// Colours change at the given shares of its length, back and forth, on rings of corners of their own.
Shape BandedTube(const Points& points, const std::vector<float>& radii, const std::vector<float>& cuts, Colour ground, Colour bands);
Shape Plate(Outline outline, float corner, float half, float bevel);
Outline Star(float outer, float inner, int points = 5);
Outline Circle(float radius, int segments = 28);
Outline Heart(float width);

Vec3 Along(const Points& points, float share);                   // on the spline through them
float Along(const std::vector<float>& values, float share);

}  // namespace content
