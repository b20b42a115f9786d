#pragma once

#include <vector>

#include "base/Maths.h"

namespace police {

// A groove that forks. It is told as ways of straight pieces; where they have the same corners they are one.
class Groove {
public:
    using Way = std::vector<engine::Vec2>;
    std::vector<Way> ways;

    // Where a knob in it goes next, `run` at most, to come to the place that is nearest to the finger. It feels its way as
    // far as `sight` along the groove: round a corner, but not to a branch on the other side of a wall.
    engine::Vec2 Follow(engine::Vec2 knob, engine::Vec2 finger, float run) const;
    float sight = 0.4f;
};

}  // namespace police
