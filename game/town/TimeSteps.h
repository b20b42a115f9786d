#pragma once

#include "base/Date.h"
#include "memory/Prelude.h"

namespace police::town {

// Counts real time in steps of some minutes, also while the game is closed.
struct TimeSteps {
    int64_t passed = 0;    // complete steps
    Date begun;            // start of the current step, to the second

    // If the clock was set back, no step has passed and one begins now.
    static TimeSteps Since(Date then, Date now, float minutes);
};

}  // namespace police::town
