#pragma once

#include "base/Maths.h"

namespace police {

// A path along which a Traveller moves.
struct Way {
    virtual ~Way() = default;
    virtual engine::Vec3 At(float share) = 0;    // the position at this fraction of the path's length
    virtual float Length() = 0;                  // metres
};

}  // namespace police
