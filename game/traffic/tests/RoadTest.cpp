#include <gmock/gmock.h>

#include "traffic/RouteRibbon.h"

using namespace police;
using testing::ElementsAre;

namespace {

Polyline Straight(float z, int points = 11) {
    std::vector<Vec3> all;
    for (int i = 0; i < points; i++) all.push_back({float(i), 0, z});
    return Polyline(all);
}

std::vector<int> Xs(const std::vector<Vec3>& points) {
    std::vector<int> xs;
    for (Vec3 point : points) xs.push_back(int(std::lround(point.x)));
    return xs;
}

TEST(Road, BeyondStartsTwoPointsAhead) {
    const Polyline road = Straight(0);
    EXPECT_THAT(Xs(road.Beyond({6.1f, 0, 1}, true)), ElementsAre(8, 9, 10));
    EXPECT_THAT(Xs(road.Beyond({7.9f, 0, 1}, true)), ElementsAre(10, 10, 9));
    EXPECT_THAT(Xs(road.Beyond({10, 0, 1}, true)), ElementsAre(10, 9));
    EXPECT_THAT(Xs(road.Beyond({5.1f, 0, 1}, false)), ElementsAre(3, 2, 1));
    EXPECT_THAT(Xs(road.Beyond({3, 0, 1}, false)), ElementsAre(1, 0, 1));
    EXPECT_THAT(Xs(road.Beyond({0, 0, 1}, false)), ElementsAre(0, 1));
}

TEST(Road, NearestFindsAnyPlaceButTheEnd) {
    const Polyline road = Straight(2);
    EXPECT_NEAR(glm::distance(road.Nearest({4.32f, 0, 5}, 1000), {4.32f, 0, 2}), 0, 0.01f);
    EXPECT_NEAR(road.Nearest({99, 0, 2}, 100).x, 9.9f, 0.01f);    // never the end itself
    EXPECT_EQ(road.Nearest({5, 0, 0}, 0), Vec3(0, 0, 2));
}

TEST(Road, StepDrawerDividesLinesEvenly) {
    StepDrawer way;
    for (float x : {0.0f, 0.5f, 0.9f}) way.execute_step_drawing_sub({x, 0, 0});
    std::vector<float> xs;
    for (Vec3 point : way.positions) xs.push_back(point.x);
    EXPECT_THAT(xs, testing::Pointwise(testing::FloatNear(1e-4f), {0.0f, 0.2f, 0.4f, 0.6f, 0.8f}));
}

// In every direction the new road is as wide as both roads at its ends, and does not extend beyond them.
TEST(Road, JoinConnectsTheFullWidthOfBothRoads) {
    constexpr float Half = 1.2f;
    for (bool up : {true, false})
        for (CarDirection direction : {CarDirection::left, CarDirection::right}) {
            const float from = up ? 0.0f : 5.0f, to = 5 - from;
            const Polyline edges[] = {Straight(from + Half), Straight(from - Half), Straight(to + Half),
                                      Straight(to - Half)};
            const float begin = direction == CarDirection::left ? 1 : 9;    // left, as the child sees it, is +x
            StepDrawer way;
            for (Vec3 end : {Vec3(begin, 0, from), Vec3(10 - begin, 0, to)}) way.execute_step_drawing_sub(end);
            RouteRibbon road = way.GetVertices(Half);
            road.Join({&edges[0], &edges[1]}, {&edges[2], &edges[3]}, direction);
            for (const RouteRibbon::Pair& pair : road.pairs)
                for (Vec3 corner : pair) {
                    EXPECT_GT(corner.z, -Half - 0.01f);
                    EXPECT_LT(corner.z, 5 + Half + 0.01f);
                }
            // The ends are rounded on their outer side: several pairs share the inner corner.
            const size_t inner = up == (direction == CarDirection::right) ? 0 : 1, last = road.pairs.size() - 1;
            EXPECT_EQ(road.pairs[0][inner], road.pairs[3][inner]);
            EXPECT_EQ(road.pairs[last][1 - inner], road.pairs[last - 3][1 - inner]);
            EXPECT_NEAR(std::abs(road.pairs.front()[0].z - road.pairs.front()[1].z), 2 * Half, 0.2f);
            EXPECT_NEAR(std::abs(road.pairs.back()[0].z - road.pairs.back()[1].z), 2 * Half, 0.2f);
        }
}

// The last road has the same colour, and others may drive there, or behind this car.
TEST(Road, ShowsNothingBehindTheCarNorOnTheLastRoad) {
    for (bool up : {true, false}) {
        const float from = up ? 0.0f : 5.0f, to = 5 - from;
        const Polyline edges[] = {Straight(to + 1.2f), Straight(to - 1.2f)};
        StepDrawer way;
        for (Vec3 end : {Vec3(1, 0, from), Vec3(9, 0, to)}) way.execute_step_drawing_sub(end);
        RouteRibbon road = way.GetVertices(1.2f);
        road.EndBefore({&edges[0], &edges[1]});
        engine::Mesh mesh;
        road.Show(mesh);
        RouteRibbon::Stack(mesh, 5, way.positions.at(19), way.positions.at(20));
        EXPECT_EQ(mesh.colours.front() >> 24, 0u);    // transparent
        EXPECT_EQ(mesh.colours.back() >> 24, 255u);
        for (size_t i = 0; i < mesh.positions.size(); i += 2) {
            const Vec3 right = mesh.positions[i], left = mesh.positions[i + 1];
            const float beyond = up ? std::max(right.z, left.z) - 3.9f : 1.1f - std::min(right.z, left.z);
            if (beyond > 0.01f) EXPECT_LT(glm::distance(right, left), 0.01f);    // no width is left
        }
    }
}

// Two roads cross at x 10. Whoever is there, or comes there first, sees his own road, also if the other car is close.
TEST(Road, StackPutsTheRoadUnderACarOnTop) {
    auto heightAtCrossing = [](int turn, float car) {
        StepDrawer way;
        for (float x : {0.0f, 20.0f}) way.execute_step_drawing_sub({x, 0, 0});
        engine::Mesh road;
        way.GetVertices(1.2f).Show(road);
        RouteRibbon::Stack(road, turn, {car - 0.1f, 0, 0}, {car, 0, 0});
        return road.positions.at(100).y;
    };
    for (auto [first, second] : {std::pair(5, 30), std::pair(30, 5), std::pair(15, 20), std::pair(20, 15)})
        for (float other : {1.0f, 6.0f, 13.0f}) EXPECT_GT(heightAtCrossing(first, 10), heightAtCrossing(second, other));
    EXPECT_GT(heightAtCrossing(5, 1), heightAtCrossing(10, 1));      // both ahead: the first to leave comes there first
    EXPECT_LT(heightAtCrossing(5, 13), heightAtCrossing(10, 13));    // both have passed: the order doesn't change again
}

}  // namespace
