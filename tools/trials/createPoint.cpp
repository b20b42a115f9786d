/*
 * Turns the children of `road` into curve points, marks these and has the teshmeshcre on the same
 * object lay a ribbon through them.
 */
#include "trials/createPoint.h"

#include "parts/Utility.h"

namespace police {

Vec3 BezierPathTest::BezierPathCalculation(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, float t) {
    return Utility::CalculateBezierPoint(p0, p1, p2, p3, t);
}

std::vector<Vec3> BezierPathTest::CreateCurve(const std::vector<Vec3>& controlPoints, int sliderCount) {
    const int count = int(controlPoints.size());
    // Also keeps count / sliderCount below from being 0, which would make the next division fail.
    if (sliderCount < 1 || sliderCount > count) return {};
    // Both divisions round down: 7 control points give 3 steps for a sliderCount of 3, but 7 steps
    // for 4.
    const int steps = count / (count / sliderCount);
    std::vector<Vec3> points;
    for (size_t i = 0; i + 3 < controlPoints.size(); i += 3) {
        const Vec3* p = &controlPoints[i];
        if (i == 0) points.push_back(p[0]);
        for (int j = 0; j < steps; j++)
            points.push_back(BezierPathCalculation(p[0], p[1], p[2], p[3], float(j) / float(steps)));
    }
    return points;
}

void createPoint::Describe(Type<createPoint>& type) {
    type.Requires<teshmeshcre>();
    type.Needs("sphere", &createPoint::sphere);
    type.Needs("road", &createPoint::road);
    type.Method<&createPoint::Lay>("Lay");
}

void createPoint::Lay() {
    list.clear();
    for (const auto& point : road->Children()) list.push_back(point->Position());
    // With 7 control points, this gives 7 steps on each of 2 curves, so 15 points with the doubled
    // first one.
    list = BezierPathTest::CreateCurve(list, int(list.size()));
    while (marks.size() < list.size()) marks.push_back(sphere->Clone());
    for (size_t i = 0; i < list.size(); i++) marks[i]->SetPosition(list[i]);
    // Flattens `list` in place to the ribbon's height; the marks, set before, keep the curve's own
    // height.
    Get<teshmeshcre>()->CreatepOint(list);
}

}  // namespace police
