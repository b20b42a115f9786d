#pragma once

#include <vector>

#include "base/Maths.h"

namespace police {

// A groove that forks. Each way is a list of corners from its beginning to its end. Ways may share corners.
class Groove {
public:
    using Way = std::vector<engine::Vec2>;
    std::vector<Way> ways;
    float sight = 0.4f;                      // how far along a way a knob looks for the finger: less than the way round a wall

    // Returns the knob's position after it has moved towards the finger: along the groove, by `run` at most.
    engine::Vec2 Follow(engine::Vec2 knob, engine::Vec2 finger, float run) const;
};

}  // namespace police
