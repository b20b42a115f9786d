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
    // How far along the path the knob looks for the point nearest to the finger, forwards and backwards. This limit keeps the
    // knob from running round a whole bend when the finger takes the short cut across the bend.
    float sight = 0.4f;

    // Returns the knob's new position: along the groove towards the finger, at most `run` from the old one.
    engine::Vec2 Follow(engine::Vec2 knob, engine::Vec2 finger, float run) const;
};

}  // namespace police
