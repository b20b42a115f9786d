#pragma once

#include <vector>

#include "base/Maths.h"

namespace police {

using engine::Vec3;

// A line through several points, straight between them. Distances are measured along the line, in metres.
class Polyline {
public:
    Polyline() = default;
    explicit Polyline(std::vector<Vec3> points);

    const std::vector<Vec3>& Points() const { return points; }
    float Length() const { return reached.empty() ? 0 : reached.back(); }
    Vec3 At(float distance) const;                     // position this far along the line; beyond the end, the last point
    int PiecesWithin(float distance) const;            // number of straight pieces that are complete after this distance
    // Returns the position on the line that is nearest to `place`, roughly: compares only `samples` evenly spaced positions.
    Vec3 Nearest(Vec3 place, int samples) const;
    int NearestPoint(Vec3 place) const;                // index of the point that is nearest to `place`
    // Returns the points that follow `place` on the way to the last point (goesOn true) or to the first (goesOn false). Starts
    // two points after the one nearest to `place`. If fewer than two remain, also appends the two points at that end, the outer
    // one first; a point can then appear twice.
    std::vector<Vec3> Beyond(Vec3 place, bool goesOn) const;

private:
    std::vector<Vec3> points;
    std::vector<float> reached;    // distance of each point from the first, along the line
};

}  // namespace police
