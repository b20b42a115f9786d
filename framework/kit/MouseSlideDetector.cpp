/*
 * Judges a slide by two pointer positions, at Start() and at Stop(); the path between them doesn't
 * matter.
 */
#include "kit/MouseSlideDetector.h"

#include "ui/Input.h"
#include "view/Camera.h"

namespace quillo {

void MouseSlideDetector::Start(Vec2 direction) {
    started = true;
    startMouse = input.Pointer();
    dirAngle = Degrees(std::atan2(direction.y, direction.x));
}

bool MouseSlideDetector::Stop() {
    started = false;
    Vec2 way = input.Pointer() - startMouse, half = Vec2(screen.width, screen.height) / 2.0f;
    float length = glm::length(way);
    // Without movement there is no direction, and the next line would divide by zero.
    if (length == 0) return false;
    Vec2 toEdge = half / glm::abs(way / length);    // to the side edges, to the upper and lower ones
    // On a screen 800 pixels wide, a level slide needs 400 * 0.1 = 40 pixels by default.
    if (length < std::min(toEdge.x, toEdge.y) * MinSlideLength) return false;
    return std::abs(DeltaAngle(dirAngle, Degrees(std::atan2(way.y, way.x)))) < AngleTolerance;
}

}  // namespace quillo
