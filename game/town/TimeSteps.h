#pragma once

#include "base/Date.h"
#include "memory/Prelude.h"

namespace police::town {

// Divides real time into steps of equal length, for example the ten minutes after which the child gets an energy ball. Time
// while the game is closed counts, too.
struct TimeSteps {
    int64_t passed = 0;    // number of complete steps
    Date begun;            // start of the current, incomplete step

    // Counts steps of `minutes` from `then` to `now`. If the clock was set back to before `then`, `passed` is 0 and `begun` is
    // `now`.
    static TimeSteps Since(Date then, Date now, float minutes);
};

}  // namespace police::town
