#pragma once

#include <vector>

#include "base/Maths.h"

namespace police {

// A groove that forks. It is told as ways of straight pieces; where they have the same corners they are one.
class Groove {
public:
    using Way = std::vector<engine::Vec2>;
    std::vector<Way> ways;
    float sight = 0.4f;                      // how far a knob feels its way: round a corner, but not round a wall

    // Where a knob in it goes next, `run` at most, to come to the place in sight that is nearest to the finger.
    engine::Vec2 Follow(engine::Vec2 knob, engine::Vec2 finger, float run) const;
};

}  // namespace police
