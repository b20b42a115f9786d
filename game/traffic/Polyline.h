#pragma once

#include <vector>

#include "base/Maths.h"

namespace police {

using engine::Vec3;

// A chain of straight pieces, measured along its length.
class Polyline {
public:
    Polyline() = default;
    explicit Polyline(std::vector<Vec3> points);

    const std::vector<Vec3>& Points() const { return points; }
    float Length() const { return reached.empty() ? 0 : reached.back(); }
    Vec3 At(float distance) const;                     // metres from its beginning; the ends at most
    int PiecesWithin(float distance) const;            // how many pieces end there or before
    Vec3 Nearest(Vec3 place, int samples) const;       // of so many even steps along it, of which the end is none
    int NearestPoint(Vec3 place) const;                // which of its points; the first of several
    // What is left of it for who stands there and goes on or back: from a little ahead, two points at least.
    std::vector<Vec3> Beyond(Vec3 place, bool goesOn) const;

private:
    std::vector<Vec3> points;
    std::vector<float> reached;    // how far along each point is
};

}  // namespace police
