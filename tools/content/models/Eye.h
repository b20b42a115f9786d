#pragma once

#include "models/Shape.h"

namespace content {

// The parts of an eye: a ball of radius 1 that looks along +z. It is scaled to its size later.

// Coloured rings around the pupil, up to the radius `to`, with a gradient from bottom to top.
struct EyeRing { float to; Colour below, above; };
Shape EyeBall(const std::vector<EyeRing>& rings, Vec2 gaze);
Shape EyeSpot(Vec2 at, float radius);                    // a round highlight, slightly above the surface
// A strip across the eye, between two angles: 0 is the front, 90 the top, 180 the back.
Shape EyeLid(float from, float to, float radius);

}  // namespace content
