#pragma once

#include "memory/Prelude.h"

namespace police {

enum class LineIntersectType { Parallel = -1, Bifacial = 0, Intersect = 1, Coincide = 2 };    // Bifacial: skew lines

// Intersections of lines, and points on a curve.
struct LineIntersect {
    // Return 1 if the segments a-b and c-d intersect (ends included), -1 if only their extensions do, 0 if they are parallel or
    // have no length. GetIntersection works in x and z, GetIntersections in x and y; the third coordinate of `intersection`
    // stays as it was.
    static int GetIntersection(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Vec3& intersection);
    static int GetIntersections(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Vec3& intersection);

    // Compares two infinite lines in space, each given by two points. If they don't intersect in one point, p_intersect is set
    // to p_line1Start.
    static LineIntersectType JudgeLineIntersect(Vec3 p_line1Start, Vec3 p_line1End, Vec3 p_line2Start, Vec3 p_line2End,
                                                Vec3& p_intersect);

    // Returns count + 1 points of a Bézier curve from p0 to p2 with control point p1.
    static std::vector<Vec3> GetListByBezier(Vec3 p0, Vec3 p1, Vec3 p2, int count);
};

struct Extensions {
    static std::string ToPreciseString(Vec3 vec);    // "(x=1.000, y=2.500, z=-0.123)"
    static std::string ToPreciseString(Vec2 vec);
    // The direction from one point to another in degrees, 0 to 360: 0 to the right, 90 up.
    static float GetRelativeAngle(Vec2 origin, Vec2 destination);
    static float GetZAngle(Vec3 origin, Vec3 destination) { return GetRelativeAngle(Vec2(origin), Vec2(destination)); }
};

}  // namespace police
