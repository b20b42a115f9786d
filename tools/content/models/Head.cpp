/*
 * Models a head as a rounded box around the origin and builds shapes that lie on it. At turns a
 * direction or a pair of angles into a surface point, and the rest samples it: Frame for local
 * axes, Surface for the whole head, Patch and Ribbon for thin pieces raised above it. A change to
 * At therefore moves the head and what is laid on it together.
 */
#include "models/Head.h"

#include <cmath>

namespace content {
namespace {

// from may be larger than to: with 0.55 and -0.45, a value of 0.05 gives t = 0.5 and the result
// 0.5. The two must differ, since their difference is the divisor.
float Smooth(float from, float to, float value) {
    float t = Clamp01((value - from) / (to - from));
    return t * t * (3 - 2 * t);
}

}  // namespace

Vec3 Direction(float azimuth, float elevation) {
    float a = Radians(azimuth), e = Radians(elevation);
    return {std::sin(a) * std::cos(e), std::sin(e), std::cos(a) * std::cos(e)};
}

Vec3 Head::At(Vec3 way) const {
    way = glm::normalize(way);
    // A negative base with a fractional power would give NaN, hence the absolute values.
    Vec3 size = glm::abs(way);
    Vec3 q = way / std::pow(std::pow(size.x, power) + std::pow(size.y, power) + std::pow(size.z, power), 1 / power);
    Vec3 at = q * axes;
    at.x *= 1 + cheeks * Smooth(0.55f, -0.45f, q.y);
    at.z *= 1 + 0.03f * Smooth(0.5f, -0.5f, q.y);
    float raised = 0;
    // Each ruff is mirrored to both cheeks. Its height falls to about 37% some 7.5 degrees from
    // its centre, where 1 - cos reaches 0.0085, and overlapping ruffs add up.
    for (const Ruff& ruff : ruffs)
        for (float side : {1.0f, -1.0f})
            raised +=
                ruff.height * std::exp(-(1 - glm::dot(way, Direction(side * ruff.azimuth, ruff.elevation))) / 0.0085f);
    return at * (1 + raised);
}

Vec3 Head::At(float azimuth, float elevation) const { return At(Direction(azimuth, elevation)); }

Mat4 Head::Frame(float azimuth, float elevation) const {
    Vec3 way = Direction(azimuth, elevation);
    Vec3 right = Normalized(glm::cross({0, 1, 0}, way)), up = glm::cross(way, right);
    auto near = [&](Vec3 step) { return At(way + step * 0.02f); };
    // Differences between surface points on both sides make the normal follow cheeks and ruffs,
    // which way alone would miss.
    Vec3 normal = Normalized(glm::cross(near(right) - near(-right), near(up) - near(-up)));
    if (glm::dot(normal, way) < 0) normal = -normal;
    Vec3 x = Normalized(glm::cross({0, 1, 0}, normal)), y = glm::cross(normal, x);
    return Mat4(Vec4(x, 0), Vec4(y, 0), Vec4(normal, 0), Vec4(At(way), 1));
}

Shape Head::Surface() const {
    // More rows and columns at the tufts of the cheeks.
    std::vector<float> azimuths, elevations;
    for (float a = -180; a < 180;) {
        azimuths.push_back(a);
        float side = std::abs(a);
        a += (side >= 68 && side < 100 && !ruffs.empty() ? 4.5f : 11.0f) / fineness;
    }
    // Ends on exactly 180, the same place as -180, so that the sheet meets itself whatever the
    // step was.
    azimuths.push_back(180);
    for (float e = -90; e < 90;) {
        elevations.push_back(e);
        e += (e >= -58 && e < 0 && !ruffs.empty() ? 5.5f : 9.0f) / fineness;
    }
    elevations.push_back(90);
    return Sheet(azimuths, elevations, [this](float a, float e) { return At(a, e); });
}

Shape Head::Patch(float azimuth, float elevation, Vec2 half, float turn, float t, float egg) const {
    Mat4 frame = Frame(azimuth, elevation);
    float c = std::cos(Radians(turn)), s = std::sin(Radians(turn));
    // Lays out the ellipse on the tangent plane, then follows the direction to that point back to
    // the curved surface.
    auto on = [&](float around, float r) {
        float a = 2 * Pi * around, up = std::sin(a);
        Vec2 flat{half.x * (1 + egg * up) * std::cos(a) * r, half.y * up * r};
        Vec3 tangent(frame * Vec4(flat.x * c - flat.y * s, flat.x * s + flat.y * c, 0, 1));
        Vec3 way = Normalized(tangent);
        return std::pair(At(way), way);
    };
    // With t = 0.04 the height is 0.04 in the middle, 0.01 at row 1 and -0.015 at row 2, so the
    // rim ends below the surface.
    auto at = [&](float around, float row) {
        if (row > 1) {    // a rim that closes the gap to the head
            auto [ground, way] = on(around, 1);
            return ground + way * (t * 0.25f * (2 - row) - 0.015f * (row - 1));
        }
        auto [ground, way] = on(around, row);
        return ground + way * (t * (1 - 0.75f * row * row * row * row));
    };
    float size = std::max(half.x, half.y);
    std::vector<float> rows = Even(Segments(size > 0.15f ? 7 : size > 0.06f ? 3 : 2, 2));
    rows.push_back(2);
    return Sheet(Even(Segments(size > 0.15f ? 26 : size > 0.06f ? 16 : 12, 8)), rows, at);
}

Shape Head::Ribbon(const Outline& path, const std::vector<float>& widths, float t) const {
    Points ways;
    for (Vec2 p : path) ways.push_back(Direction(p.x, p.y));
    auto at = [&](float across, float along) {    // with a rim on both sides that closes the gap to the head
        Vec3 way = Normalized(Along(ways, along)),
             next = Normalized(Along(ways, along + 0.01f) - Along(ways, along - 0.01f));
        float side = std::min(std::abs(across), 1.0f) * (across < 0 ? -1.0f : 1.0f);
        // way has length 1, so half the width is divided by the head's radius: 0.04 at radius 0.32
        // becomes a step of 0.0625.
        Vec3 out = Normalized(way + glm::cross(way, next) * (side * Along(widths, along) / 2 / glm::length(At(way))));
        float raised = std::abs(across) > 1 ? t * 0.25f - 0.015f * (std::abs(across) - 1)
                                            : t * (1 - 0.75f * side * side * side * side);
        return At(out) + out * raised;
    };
    std::vector<float> across = Even(Segments(4, 2), -1, 1);
    // side stops at -1 and 1, so these outer columns stay at the stripe's edges and only sink.
    across.insert(across.begin(), -2), across.push_back(2);
    return Sheet(across, Even(Segments(float(path.size()) * 3, 4)), at);
}

}  // namespace content
