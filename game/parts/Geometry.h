#pragma once

#include "memory/Prelude.h"

namespace police {

enum class LineIntersectType { Parallel = -1, Bifacial = 0, Intersect = 1, Coincide = 2 };    // Bifacial: they don't meet

// Where lines cross, and points along a bow.
struct LineIntersect {
    // 1: the segments a-b and c-d cross, ends included; -1: only their lines do; 0: they run alongside or have no length.
    // On the ground (x and z), or upright (x and y); the third coordinate of the crossing point stays as it is.
    static int GetIntersection(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Vec3& intersection);
    static int GetIntersections(Vec3 a, Vec3 b, Vec3 c, Vec3 d, Vec3& intersection);

    // Of two endless lines in space.
    static LineIntersectType JudgeLineIntersect(Vec3 p_line1Start, Vec3 p_line1End, Vec3 p_line2Start, Vec3 p_line2End,
                                                Vec3& p_intersect);

    // count + 1 points from p0 to p2; p1 draws the bow towards it.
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
