#include "lostway/Groove.h"

#include <algorithm>
#include <limits>

namespace police {

using namespace engine;

namespace {

constexpr float Far = std::numeric_limits<float>::max();

struct Place {
    float along = 0;          // distance from the way's beginning
    Vec2 at{0};
    float off = Far;          // distance from the given point
};

// The nearest place to a point, on a part of the way.
Place GetNearPoint(const Groove::Way& way, Vec2 point, float from = 0, float until = Far) {
    Place best;
    float passed = 0;
    for (size_t i = 1; i < way.size(); i++) {
        const Vec2 piece = way[i] - way[i - 1];
        const float length = glm::length(piece), low = std::max(from - passed, 0.0f), high = std::min(until - passed, length);
        if (low <= high) {
            const float on = std::clamp(glm::dot(point - way[i - 1], piece) / length, low, high);
            const Vec2 at = way[i - 1] + piece * (on / length);
            if (float off = glm::distance(at, point); off < best.off) best = {passed + on, at, off};
        }
        passed += length;
    }
    return best;
}

}  // namespace

Vec2 Groove::Follow(Vec2 knob, Vec2 finger, float run) const {
    constexpr float Least = 0.0005f;
    Vec2 next = knob;
    float nearest = glm::distance(knob, finger) - Least;
    for (const Way& way : ways) {
        const Place here = GetNearPoint(way, knob);
        if (here.off > Least) continue;    // on another branch
        const Place there = GetNearPoint(way, finger, here.along - sight, here.along + sight);
        if (there.off >= nearest) continue;
        nearest = there.off;
        const float to = std::clamp(there.along, here.along - run, here.along + run);
        next = GetNearPoint(way, knob, to, to).at;
    }
    return next;
}

}  // namespace police
