#pragma once

#include <vector>

#include "base/Maths.h"

namespace police {

// A groove that forks. Each way is a list of corners from its beginning to its end. Ways may share corners.
class Groove {
public:
    using Way = std::vector<engine::Vec2>;
    std::vector<Way> ways;
    float sight = 0.4f;                      // how far a knob looks ahead: round a corner, but not round a wall

    // Returns the knob's next position: up to `run` closer to the place within `sight` that is nearest to the finger.
    engine::Vec2 Follow(engine::Vec2 knob, engine::Vec2 finger, float run) const;
};

}  // namespace police
