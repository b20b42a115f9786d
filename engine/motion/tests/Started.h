#pragma once

#include "motion/Start.h"

// The room takes its part in the frame loop once, whichever test comes first.
inline void StartMotionOnce() {
    static bool started = (engine::StartMotion(), true);
    (void)started;
}
