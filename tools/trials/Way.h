#pragma once

#include "base/Maths.h"

namespace police {

// A path to travel along.
struct Way {
    virtual ~Way() = default;
    virtual engine::Vec3 At(float share) = 0;    // position at a fraction of the length
    virtual float Length() = 0;
};

}  // namespace police
