#pragma once

#include "trials/teshmeshcre.h"

namespace police {

struct BezierPathTest {
    static Vec3 BezierPathCalculation(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t);

    // Points along a chain of bows. Each bow goes from one control point to the third after it, drawn towards the two between
    // them; it has so many points as fit the control points into sliderCount parts. The chain's end itself is none of them.
    static std::vector<Vec3> CreateCurve(const std::vector<Vec3>& controlPoints, int sliderCount);
};

// Has a ribbon laid smoothly along the children of a road, and marks the points that it goes through.
class createPoint : public Component {
public:
    std::vector<Vec3> list;
    Ref<Object> sphere;                  // a mark, to be copied
    Ref<Object> road;

    void Lay();                          // anew

    void OnFirstFrame() override { Lay(); }
    static void Describe(Type<createPoint>& type);

private:
    std::vector<Ref<Object>> marks;
};

}  // namespace police
