#pragma once

#include <vector>

#include "base/Maths.h"

namespace police {

using engine::Vec3;

// A chain of straight lines. Distances are measured along it.
class Polyline {
public:
    Polyline() = default;
    explicit Polyline(std::vector<Vec3> points);

    const std::vector<Vec3>& Points() const { return points; }
    float Length() const { return reached.empty() ? 0 : reached.back(); }
    Vec3 At(float distance) const;                     // `distance` in metres from the beginning, clamped
    int PiecesWithin(float distance) const;            // how many lines end there or before
    Vec3 Nearest(Vec3 place, int samples) const;       // the nearest of so many samples, without the end
    int NearestPoint(Vec3 place) const;                // index of the nearest point
    // Returns the points from `place` to the end (goesOn) or the beginning, but without the first. Always returns at least two.
    std::vector<Vec3> Beyond(Vec3 place, bool goesOn) const;

private:
    std::vector<Vec3> points;
    std::vector<float> reached;    // how far along each point is
};

}  // namespace police
