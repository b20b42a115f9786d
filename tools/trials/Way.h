#pragma once

#include "base/Maths.h"

namespace police {

// Something to travel along.
struct Way {
    virtual ~Way() = default;
    virtual engine::Vec3 At(float share) = 0;    // of its length
    virtual float Length() = 0;
};

}  // namespace police
