#pragma once

#include "base/Maths.h"

namespace quillo {

using namespace engine;

// Detects a slide of the pointer in a given direction. Call Start() on the press and Stop() on the release. Stop() returns
// true if the slide was long enough and in the given direction.
class MouseSlideDetector {
public:
    float AngleTolerance = 45;      // largest deviation from the direction, degrees
    float MinSlideLength = 0.1f;    // shortest slide: fraction of half the screen's width (sideways) or height (up or down)

    void Start(Vec2 direction);
    bool Stop();
    bool Started() const { return started; }

private:
    bool started = false;
    Vec2 startMouse{0};             // the pointer's position at Start(), pixels
    float dirAngle = 0;             // angle of the direction given to Start(), degrees
};

}  // namespace quillo
