#pragma once

#include "trials/teshmeshcre.h"

namespace police {

struct BezierPathTest {
    static Vec3 BezierPathCalculation(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t);

    // Points along a chain of cubic Bezier curves: 7 control points make 2 curves. `sliderCount` is roughly the number of
    // points on each curve, and at most the number of control points. The first control point comes twice, the last one is
    // left out.
    static std::vector<Vec3> CreateCurve(const std::vector<Vec3>& controlPoints, int sliderCount);
};

// Lays a ribbon through the children of a road, and puts a mark on each of its points.
class createPoint : public Component {
public:
    std::vector<Vec3> list;
    Ref<Object> sphere;                  // the mark; it is copied
    Ref<Object> road;

    void Lay();                          // again, after the road has changed

    void OnFirstFrame() override { Lay(); }
    static void Describe(Type<createPoint>& type);

private:
    std::vector<Ref<Object>> marks;
};

}  // namespace police
