#pragma once

#include "models/Shape.h"

namespace content {

// The parts of an eye, in its own units: a ball of radius 1 that looks along +z and is stretched to its size later.

// Rings of colour around the point that the eye looks at; each is lighter or darker towards its top.
struct EyeRing { float to; Colour below, above; };
Shape EyeBall(const std::vector<EyeRing>& rings, Vec2 gaze);
Shape EyeSpot(Vec2 at, float radius);                    // a round light on the ball, a little proud of it
// A strip from corner to corner of the eye, between two angles: 0 looks ahead, 90 is its top, 180 its back.
Shape EyeLid(float from, float to, float radius);

}  // namespace content
