#include "parts/Geometry.h"

#include <fmt/format.h>

#include "memory/DebugBuild.h"

namespace police {
namespace {

float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

int Crossing(Vec2 a, Vec2 b, Vec2 c, Vec2 d, Vec2& point) {
    Vec2 first = b - a, second = d - c;
    float across = Cross(first, second);
    if (across == 0) return 0;
    float onFirst = Cross(c - a, second) / across, onSecond = Cross(c - a, first) / across;
    point = a + first * onFirst;
    auto within = [](float share) { return share > -1e-5f && share < 1 + 1e-5f; };
    return within(onFirst) && within(onSecond) ? 1 : -1;
}

}  // namespace

int LineIntersect::GetIntersection(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Vec3& intersection) {
    Vec2 point{intersection.x, intersection.z};
    int result = Crossing({a.x, a.z}, {b.x, b.z}, {c.x, c.z}, {d.x, d.z}, point);
    intersection = {point.x, intersection.y, point.y};
    return result;
}

int LineIntersect::GetIntersections(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Vec3& intersection) {
    Vec2 point(intersection);
    int result = Crossing(Vec2(a), Vec2(b), Vec2(c), Vec2(d), point);
    intersection = {point, intersection.z};
    return result;
}

LineIntersectType LineIntersect::JudgeLineIntersect(Vec3 p_line1Start, Vec3 p_line1End, Vec3 p_line2Start,
                                                    Vec3 p_line2End, Vec3& p_intersect) {
    p_intersect = p_line1Start;
    if (Same(p_line1Start, p_line1End) || Same(p_line2Start, p_line2End)) DebugBuild::LogError("错误");
    Vec3 first = Normalized(p_line1End - p_line1Start), second = Normalized(p_line2End - p_line2Start);
    Vec3 between = p_line2Start - p_line1Start, across = glm::cross(first, second);
    if (Same(across, Vec3(0)))
        return Same(glm::cross(between, first), Vec3(0)) ? LineIntersectType::Coincide : LineIntersectType::Parallel;
    if (std::abs(glm::dot(between, Normalized(across))) > 1e-4f) return LineIntersectType::Bifacial;
    p_intersect += first * (glm::dot(glm::cross(between, second), across) / glm::dot(across, across));
    return LineIntersectType::Intersect;
}

std::vector<Vec3> LineIntersect::GetListByBezier(Vec3 p0, Vec3 p1, Vec3 p2, int count) {
    std::vector<Vec3> points;
    for (int i = 0; i <= count; i++) {
        float t = count ? float(i) / float(count) : 0;
        points.push_back((1 - t) * (1 - t) * p0 + 2 * t * (1 - t) * p1 + t * t * p2);
    }
    return points;
}

std::string Extensions::ToPreciseString(Vec3 vec) {
    return fmt::format("(x={:.3f}, y={:.3f}, z={:.3f})", vec.x, vec.y, vec.z);
}
std::string Extensions::ToPreciseString(Vec2 vec) { return fmt::format("(x={:.3f}, y={:.3f})", vec.x, vec.y); }

float Extensions::GetRelativeAngle(Vec2 origin, Vec2 destination) {
    Vec2 way = destination - origin;
    float angle = Degrees(std::atan2(way.y, way.x));
    return way.y < 0 ? angle + 360 : std::abs(angle);    // atan2 returns -0 or -180 for y = -0
}

}  // namespace police
