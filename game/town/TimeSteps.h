#pragma once

#include "base/Date.h"
#include "memory/Prelude.h"

namespace police::town {

// Real time counted in steps of some minutes, also while nobody plays.
struct TimeSteps {
    int64_t passed = 0;    // whole ones
    Date begun;            // when the one now running began, to the second

    // A clock that has been set back: none has passed, and one begins now.
    static TimeSteps Since(Date then, Date now, float minutes);
};

}  // namespace police::town
