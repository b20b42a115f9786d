/*
 * Checks Bezier curves against shapes whose lengths and points are known: lines, a triangle, a
 * parabola and a circle. The tests build a curve through Curve, then ask it for lengths or for
 * points at t. Plain t moves at a speed set by the handles, while linear mode must cover equal
 * distances in equal steps.
 */
#include <gmock/gmock.h>

#include "trials/BezierCurve.h"

using namespace police;
using Node = BezierCurve::BezierCurveNode;
using enum BezierCurve::ConnectionType;
using enum BezierCurve::ResFactor;

namespace {

Ref<BezierCurve> Curve(const std::vector<Node>& nodes, bool isClosedLoop = false) {
    Ref<BezierCurve> curve = Object::Create("curve")->Add<BezierCurve>();
    for (const Node& node : nodes) curve->AddNode(node);
    curve->SetIsClosedLoop(isClosedLoop);
    return curve;
}

// A circle of four Bezier curves, accurate to a thousandth.
std::vector<Node> Circle(float r) {
    // A cubic comes closest to a quarter circle with handles of 4/3 * tan(pi/8) = 0.5522847 radii.
    // The nodes run from +x to +z, so the angle grows with t.
    const float k = r * 0.5522847f;
    return {{Linked, {r, 0, 0}, {0, 0, -k}, {0, 0, k}}, {Linked, {0, 0, r}, {k, 0, 0}, {-k, 0, 0}},
            {Linked, {-r, 0, 0}, {0, 0, k}, {0, 0, -k}}, {Linked, {0, 0, -r}, {-k, 0, 0}, {k, 0, 0}}};
}

TEST(BezierCurve, MeasuresItsLength) {
    struct Case { const char* what; std::vector<Node> nodes; bool isClosed; double length; };
    // y = x (1 - x) from 0 to 1, drawn with one handle: its length is (sqrt 2 + arsinh 1) / 2.
    const Node rising{Linked, {0, 0, 0}, {}, {0.5f, 0.5f, 0}}, falling{None, {1, 0, 0}};
    // The tolerance is a share of the length, so the cases of length 0 must give exactly 0. The
    // triangle reaches 3 + 5 + 4 = 12 only with its closing edge.
    for (const Case& c : {Case{"line", {{None, {0, 0, 0}}, {None, {3, 0, 4}}}, false, 5},
                          Case{"triangle", {{None, {0, 0, 0}}, {None, {3, 0, 0}}, {None, {0, 0, 4}}}, true, 12},
                          Case{"parabola", {rising, falling}, false, (std::sqrt(2) + std::asinh(1)) / 2},
                          Case{"circle", Circle(2), true, 4 * M_PI},
                          Case{"one node", {{None, {1, 0, 0}}}, true, 0}, Case{"nothing", {}, false, 0}})
        EXPECT_NEAR(Curve(c.nodes, c.isClosed)->CalculateCurveLength(VeryHigh), c.length, 0.001 * c.length) << c.what;
}

TEST(BezierCurve, LinearModeHasConstantSpeed) {
    // The long handle makes steps of t three times as long at the end.
    Ref<BezierCurve> line = Curve({{Linked, {0, 0, 0}, {}, {0, 0, 0}}, {None, {8, 0, 0}}});
    line->object->SetPosition({1, 2, 3});
    line->object->SetLocalScale(Vec3(2));
    // The zero handle makes x = 8 * t * t: t = 0.5 gives 2, scaled to 4, plus the position's 1.
    // Linear mode gives 1 + 16 * 0.5 = 9 there, and clamps t = 7 to the end.
    EXPECT_NEAR(line->GetVector(0.5f).x, 1 + 4, 0.01f);
    for (float t : {0.0f, 0.25f, 0.5f, 0.8f, 1.0f, 7.0f})
        EXPECT_NEAR(glm::distance(line->GetVectorLinearMode(t), Vec3(1 + 16 * std::min(t, 1.0f), 2, 3)), 0, 0.02f) << t;

    Ref<BezierCurve> circle = Curve(Circle(1), true);
    // On a closed loop t wraps instead of being clamped: -0.1 means 0.9, and 3.3 means 0.3.
    for (float t : {0.125f, 0.9f, -0.1f, 3.3f, 1e9f, -1e9f}) {
        const float angle = 2 * Pi * (t - std::floor(t));
        EXPECT_NEAR(glm::distance(circle->GetVectorLinearMode(t), Vec3(std::cos(angle), 0, std::sin(angle))), 0, 0.01f) << t;
    }
}

TEST(BezierCurve, FollowsItsNodes) {
    Ref<BezierCurve> curve = Curve({{None, {0, 0, 0}}, {None, {0, 0, 0}}, {None, {1, 0, 0}}});    // the first segment has no length
    EXPECT_TRUE(Same(curve->GetVectorLinearMode(0), {0, 0, 0}));
    EXPECT_TRUE(Same(curve->GetVectorLinearMode(1), {1, 0, 0}));
    curve->AddNode({None, {1, 0, 2}});
    EXPECT_NEAR(curve->CurveLength(), 3, 1e-4f);
    // Removing the node at (1, 0, 0) joins its neighbours directly, so the length drops from 3 to
    // sqrt(1 + 4).
    curve->RemoveNode((*curve)[2]);
    EXPECT_NEAR(curve->CurveLength(), std::sqrt(5), 1e-4f);
    curve->RemoveNode(Node());    // not a node of the curve
    EXPECT_EQ(curve->NodeCount(), 3);
}

TEST(BezierCurve, Binomials) {
    EXPECT_EQ(BezierCurve::Binominal(4, 2), 6);
    // The product stops above the second argument: 5 * 4 * 3 = 60.
    EXPECT_EQ(BezierCurve::Factorial(5, 2), 60);
    EXPECT_THROW(BezierCurve::Binominal(2, 3), Exception);
    EXPECT_THROW(BezierCurve::Factorial(-1, 1), Exception);
}

}  // namespace
