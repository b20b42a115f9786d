#pragma once

#include "models/Shape.h"

namespace content {

// The parts of an eye. The eye is a ball of radius 1 that looks along +z; the caller scales it to its size.

// A coloured ring around the pupil, up to the radius `to`. Its colour changes from `below` at the bottom to `above` at the top.
struct EyeRing { float to; Colour below, above; };
Shape EyeBall(const std::vector<EyeRing>& rings, Vec2 gaze);    // gaze: x and y of the pupil's centre on the ball
Shape EyeSpot(Vec2 at, float radius);                    // a round highlight on the ball; at: x and y of its centre
// A lid: a strip around the ball from one angle to another, in degrees. 0 is the front of the eye, 90 the top, 180 the back.
// `radius` is slightly above 1, so that the lid covers the ball.
Shape EyeLid(float from, float to, float radius);

}  // namespace content
