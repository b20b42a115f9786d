#pragma once

#include "memory/Prelude.h"

namespace police {

enum class LineIntersectType { Parallel = -1, Bifacial = 0, Intersect = 1, Coincide = 2 };    // Bifacial: skew lines

// Intersections of lines, and points on a curve.
struct LineIntersect {
    // Return 1 if the segments a-b and c-d intersect (ends included), -1 if only their extensions do, 0 if the segments are
    // parallel or one segment has no length. `intersection` receives the crossing point; it stays unchanged if the result is 0.
    // GetIntersection() ignores y, GetIntersections() ignores z, and `intersection` keeps its value of that coordinate.
    static int GetIntersection(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Vec3& intersection);
    static int GetIntersections(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Vec3& intersection);

    // Returns how two infinite lines in space lie: parallel, skew, crossing or the same. Each line is given by two points.
    // p_intersect receives the crossing point, or p_line1Start if the lines don't cross.
    static LineIntersectType JudgeLineIntersect(Vec3 p_line1Start, Vec3 p_line1End, Vec3 p_line2Start, Vec3 p_line2End,
                                                Vec3& p_intersect);

    // Returns count + 1 points of a Bézier curve from p0 to p2 with control point p1.
    static std::vector<Vec3> GetListByBezier(Vec3 p0, Vec3 p1, Vec3 p2, int count);
};

struct Extensions {
    static std::string ToPreciseString(Vec3 vec);    // "(x=1.000, y=2.500, z=-0.123)"
    static std::string ToPreciseString(Vec2 vec);
    // Returns the direction from `origin` to `destination` in degrees, 0 to 360: 0 is right, 90 is up.
    static float GetRelativeAngle(Vec2 origin, Vec2 destination);
    static float GetZAngle(Vec3 origin, Vec3 destination) { return GetRelativeAngle(Vec2(origin), Vec2(destination)); }
};

}  // namespace police
