/*
 * Makes the parts of an eye as sheets bent over a ball: rings and highlights are laid out around
 * +z and then turned to their place, while lids are strips between the eye's two corners.
 */
#include "models/Eye.h"

#include <cmath>

namespace content {
namespace {

// The lower bound keeps z positive for places near or beyond the rim.
Vec3 OnBall(Vec2 at) { return Normalized({at.x, at.y, std::sqrt(std::max(0.05f, 1 - glm::dot(at, at)))}); }

Vec3 Around(float turn, float away) {    // away from +z, in radians
    return {std::sin(away) * std::sin(turn), std::sin(away) * std::cos(turn), std::cos(away)};
}

}  // namespace

Shape EyeBall(const std::vector<EyeRing>& rings, Vec2 gaze) {
    Quat aim = FromTo({0, 0, 1}, OnBall(gaze));
    // A radius above 1 continues on the back of the ball: 1 is 90 degrees from the gaze, 1.9 is
    // 174.
    auto angle = [](float r) { return r <= 1 ? std::asin(r) : Pi - std::asin(std::max(0.0f, 2 - r)); };
    Shape ball;
    float from = 0;
    for (const EyeRing& ring : rings) {
        // Separate corners keep the edge between two colours sharp.
        auto at = [&](float u, float v) { return aim * Around(2 * Pi * u, Lerp(angle(from), angle(ring.to), v)); };
        Shape part = Sheet(Even(Segments(28, 12)), Even(ring.to > 0.9f && ring.to <= 1 ? 2 : 1), at);
        for (auto& corner : part.corners) {
            // The gradient of a thin ring covers its own height, that of the white the whole eye.
            float up = ring.to > 0.9f ? (corner.at.y - 0.3f) * 1.3f : 0.5f + (corner.at.y - gaze.y) * 1.1f;
            corner.colour = Lerp(ring.below, ring.above, Clamp01(up));
            corner.coloured = true;
        }
        ball.Add(part);
        from = ring.to;
    }
    return ball;
}

Shape EyeSpot(Vec2 at, float radius) {
    Quat turn = FromTo({0, 0, 1}, OnBall(at));
    return Sheet(Even(Segments(16, 8)), Even(2),
                 [=](float u, float v) { return turn * Around(2 * Pi * u, std::asin(radius) * v) * 1.03f; });
}

Shape EyeLid(float from, float to, float radius) {
    return Sheet(Even(Segments(14, 8), -1, 1), Even(Segments(std::abs(to - from) / 16, 2)), [=](float u, float v) {
        // `wide` is 0 at both ends, so strips of all angles meet in the corners of the eye.
        float x = std::sin(u * Pi / 2), wide = std::sqrt(std::max(0.0f, 1 - x * x)), a = Radians(Lerp(from, to, v));
        return Vec3(x, wide * std::sin(a), wide * std::cos(a)) * radius;
    });
}

}  // namespace content
