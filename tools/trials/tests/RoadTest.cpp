/*
 * Checks the curve sampler and the ribbon bench. The bench is compared with the traffic game's own
 * drawer by giving both the same road and demanding identical middle lines and meshes. The other
 * bench tests cover a road too short for a ribbon and the merging of vertices in a bend, which
 * works on the ribbon laid last.
 */
#include <gmock/gmock.h>

#include "memory/CaseState.h"
#include "traffic/TrafficGameControl.h"
#include "trials/createPoint.h"

using namespace police;
using testing::FloatNear;
using testing::Pointwise;

namespace {

std::vector<float> Xs(const std::vector<Vec3>& points) {
    std::vector<float> xs;
    for (Vec3 point : points) xs.push_back(point.x);
    return xs;
}

TEST(RoadBench, ConnectsBezierCurves) {
    std::vector<Vec3> points;
    for (int i = 0; i < 7; i++) points.push_back({float(i), 0, 0});
    const std::vector<Vec3> four(points.begin(), points.begin() + 4);
    // The first point comes once by itself, then four samples at t = 0, 0.25, 0.5 and 0.75. The
    // control points are evenly spaced, so x = 3 * t; the end point is not sampled.
    EXPECT_THAT(Xs(BezierPathTest::CreateCurve(four, 4)), Pointwise(FloatNear(1e-5f), {0.0f, 0.0f, 0.75f, 1.5f, 2.25f}));
    // Seven points make two cubics that share the fourth point: 1 + 2 * 7 = 15.
    EXPECT_EQ(BezierPathTest::CreateCurve(points, 7).size(), 15u);
    for (int sliderCount : {0, -1, 8}) EXPECT_TRUE(BezierPathTest::CreateCurve(points, sliderCount).empty());
}

class Bench : public testing::Test {
protected:
    Bench() {
        engineLog.printing = false;
        bench->mate = std::make_shared<Material>();
    }
    ~Bench() override { world.Close(); }
    Ref<teshmeshcre> bench = Object::Create("bench")->Add<teshmeshcre>();
    // Laying a ribbon writes heights into this list; each test gets a new fixture, so the changes
    // don't reach the next one.
    std::vector<Vec3> road{{0, 0, 0}, {4, 0, 1}, {6, 0, 5}, {11, 0, 6}};
};

TEST_F(Bench, LaysTheSameRibbonAsTheTrafficGame) {
    TrafficGameControl::SetTrafficGameControlLevel(int(LevelType::Normal));    // the easy level needs its table of cars
    Ref<TrafficGameControl> game = Object::Create("game")->Add<TrafficGameControl>();
    Ref<PathEndTraffic> sign = Object::Create("sign")->Add<PathEndTraffic>();
    sign->colorType = CarColor::red;
    game->pathEndTraffic = {sign};
    Ref<Object> line = Object::Create("line", Object::Create("0").Get());
    Object::Create("point", line.Get());
    Ref<PathCalculate> anywhere = line->Add<PathCalculate>();
    Ref<LineDrawerControl> drawer = Object::Create("drawer")->Add<LineDrawerControl>();
    drawer->mateOfTips = drawer->mate2 = bench->mate;
    drawer->textureOfRoad = {std::make_shared<Texture>(1, 1)};

    std::vector<Vec3> middle, middleOfGame;
    drawer->CreateMeshByPoint(road, anywhere, anywhere, CarDirection::right, middleOfGame, false);
    // The vertices are compared exactly, so the bench must use the drawer's half width, not its
    // own default of 0.2.
    bench->width = 1.2f;
    Ref<Object> laid = bench->CreateMeshByPoint(road, anywhere, anywhere, CarDirection::right, middle, false);
    // Without this check two empty middle lines would pass as equal.
    EXPECT_GT(middle.size(), 60u);
    EXPECT_EQ(middle, middleOfGame);
    const Mesh &ours = *laid->Get<MeshRenderer>()->mesh, &theirs = *drawer->RoadMesh()->Get<MeshRenderer>()->mesh;
    EXPECT_EQ(ours.positions, theirs.positions);
    EXPECT_EQ(ours.parts, theirs.parts);
}

TEST_F(Bench, ATooShortRoadGetsNoRibbon) {
    std::vector<Vec3> stub{{0, 0, 0}, {0.3f, 0, 0}};
    EXPECT_EQ(bench->CreatepOint(stub), nullptr);
    // The stub left no current ribbon, so there is no last pair to insert before. The bench stays
    // usable: the next call lays a ribbon along the longer road.
    EXPECT_ANY_THROW(bench->AddSlider());
    EXPECT_NE(bench->CreatepOint(road), nullptr);
    EXPECT_EQ(road[1].y, bench->height);
}

// In a sharp bend the inner vertices are merged, so that the ribbon no longer overlaps itself.
TEST_F(Bench, MergesTheInnerVerticesOfSharpBends) {
    std::vector<Vec3> straight{{9, 0, 0}, {0, 0, 0}}, bend{{9, 0, 0}, {5, 0, 0}, {5, 0, 4}};
    bench->width = 0.8f;
    bench->CreatepOint(straight);
    bench->ReCalculateVertices2();
    EXPECT_TRUE(bench->errorIndex.empty());
    bench->CreatepOint(bend);
    bench->ReCalculateVertices2();
    EXPECT_FALSE(bench->errorIndex.empty());
    std::set<float> corners;
    const auto& pairs = bench->ribbon->pairs;
    // Folds x and z into one number, so the set counts distinct places: x = 5.8 and z = 0.8 give
    // 85.8. Seven vertices at fewer than four places must have been merged.
    for (size_t i = 17; i < 24; i++) corners.insert(pairs[i][0].x + 100 * pairs[i][0].z);
    EXPECT_LT(corners.size(), 4u);
}

}  // namespace
