#pragma once

#include "trials/teshmeshcre.h"

namespace police {

struct BezierPathTest {
    static Vec3 BezierPathCalculation(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t);

    // Returns points along a chain of cubic Bezier curves. Neighbouring curves share a control point, so 7 control points make
    // 2 curves. `sliderCount` is roughly the number of points on each curve. If it is above the number of control points, the
    // result is empty. The result contains the first control point twice, and the last one not at all.
    static std::vector<Vec3> CreateCurve(const std::vector<Vec3>& controlPoints, int sliderCount);
};

// Lays a ribbon along Bezier curves, whose control points are the children of `road`. Puts a mark on each point
// that CreateCurve returns.
class createPoint : public Component {
public:
    std::vector<Vec3> list;              // the points of the ribbon, calculated by Lay()
    Ref<Object> sphere;                  // the marks are copies of this object
    Ref<Object> road;

    void Lay();                          // call this again when the road has changed

    void OnFirstFrame() override { Lay(); }
    static void Describe(Type<createPoint>& type);

private:
    std::vector<Ref<Object>> marks;
};

}  // namespace police
