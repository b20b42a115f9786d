#pragma once

#include "base/Maths.h"

namespace quillo {

using namespace engine;

// Judges whether the pointer has slid far enough the wanted way, from Start, on the press, to Stop, on the release.
class MouseSlideDetector {
public:
    float AngleTolerance = 45;      // degrees off the wanted way; less than that
    float MinSlideLength = 0.1f;    // share of the way from the screen's middle to its edge

    void Start(Vec2 direction);
    bool Stop();
    bool Started() const { return started; }

private:
    bool started = false;
    Vec2 startMouse{0};             // pixels
    float dirAngle = 0;             // degrees
};

}  // namespace quillo
