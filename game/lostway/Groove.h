#pragma once

#include <vector>

#include "base/Maths.h"

namespace police {

// A forked groove, in which a finger drags a knob. Each path from its beginning to one of its ends is a list of corners, a
// `Way`. Paths may share corners.
class Groove {
public:
    using Way = std::vector<engine::Vec2>;
    std::vector<Way> ways;
    // The knob follows the finger only to places that are at most this far away along a path. With a larger value, it could
    // jump from one part of the groove to another beside it.
    float sight = 0.4f;

    // Returns the knob's position after it has moved towards the finger: along the groove, by `run` at most.
    engine::Vec2 Follow(engine::Vec2 knob, engine::Vec2 finger, float run) const;
};

}  // namespace police
