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
    // Returns the points ahead of `place`, towards the last point (goesOn true) or the first (goesOn false). Leaves out the
    // nearest point and the next one. If fewer than two are left, adds the two outermost points at that end of the line.
    std::vector<Vec3> Beyond(Vec3 place, bool goesOn) const;

private:
    std::vector<Vec3> points;
    std::vector<float> reached;    // distance of each point from the first, along the line
};

}  // namespace police
