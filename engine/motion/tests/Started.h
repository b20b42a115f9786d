#pragma once

#include "motion/Start.h"

// Calls StartMotion only once, whichever test runs first.
inline void StartMotionOnce() {
    static bool started = (engine::StartMotion(), true);
    (void)started;
}
