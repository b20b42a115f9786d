#include <gmock/gmock.h>

#include "parts/FixArText.h"
#include "parts/Geometry.h"
#include "parts/Utility.h"

using namespace police;

namespace {

TEST(Geometry, SegmentsCrossOnTheGround) {
    struct Case { Vec3 a, b, c, d; int result; Vec3 point; };
    const Vec3 untouched(7);
    for (const Case& c : {Case{{0, 0, 0}, {2, 0, 2}, {0, 0, 2}, {2, 0, 0}, 1, {1, 7, 1}},
                          Case{{0, 5, 0}, {1, 5, 1}, {0, 0, 4}, {4, 0, 0}, -1, {2, 7, 2}},
                          Case{{0, 0, 0}, {3, 0, 0.1f}, {3, 0, 0.1f}, {3, 0, 9}, 1, {3, 7, 0.1f}},    // touching ends
                          Case{{0, 0, 0}, {1, 0, 0}, {0, 0, 1}, {1, 0, 1}, 0, untouched},
                          Case{{1, 0, 1}, {1, 0, 1}, {0, 0, 2}, {2, 0, 0}, 0, untouched}}) {
        Vec3 point = untouched;
        EXPECT_EQ(LineIntersect::GetIntersection(c.a, c.b, c.c, c.d, point), c.result);
        EXPECT_NEAR(glm::distance(point, c.point), 0, 1e-5f) << Extensions::ToPreciseString(point);
    }
}

TEST(Geometry, ClassifiesLinesInSpace) {
    struct Case { Vec3 a, b, c, d; LineIntersectType result; Vec3 point; };
    using enum LineIntersectType;
    for (const Case& c : {Case{{0, 0, 0}, {1, 0, 0}, {3, 1, 0}, {3, 2, 0}, Intersect, {3, 0, 0}},
                          Case{{0, 0, 0}, {1, 0, 0}, {3, 1, 1}, {3, 2, 1}, Bifacial, {0, 0, 0}},
                          Case{{0, 0, 0}, {1, 0, 0}, {5, 0, 0}, {9, 0, 0}, Coincide, {0, 0, 0}},
                          Case{{0, 0, 0}, {1, 0, 0}, {0, 1, 0}, {-1, 1, 0}, Parallel, {0, 0, 0}}}) {
        Vec3 point;
        EXPECT_EQ(LineIntersect::JudgeLineIntersect(c.a, c.b, c.c, c.d, point), c.result);
        EXPECT_TRUE(Same(point, c.point));
    }
}

TEST(Geometry, ComputesAnglesTextsAndCurvePoints) {
    for (auto [to, angle] : {std::pair(Vec2(0, -1), 270), {Vec2(-1, 0), 180}, {Vec2(1, 0), 0}, {Vec2(0, 1), 90}})
        EXPECT_NEAR(Extensions::GetRelativeAngle({0, 0}, to), angle, 1e-3f);
    EXPECT_EQ(Extensions::ToPreciseString(Vec3(1, 2.5f, -0.1234f)), "(x=1.000, y=2.500, z=-0.123)");
    auto bow = LineIntersect::GetListByBezier({0, 0, 0}, {1, 1, 0}, {2, 0, 0}, 4);
    ASSERT_EQ(bow.size(), 5u);
    EXPECT_TRUE(Same(bow[2], {1, 0.5f, 0}));
    EXPECT_TRUE(Same(bow[4], {2, 0, 0}));
}

// A coat for shoulders and tail, on a figure without a tail.
TEST(Model, MissingBoneIsReplacedByItsNearestAncestor) {
    engineLog.printing = false;
    auto figure = [](std::initializer_list<const char*> names) {
        Ref<Object> root = Object::Create("figure"), at = root;
        for (const char* name : names) at = Object::Create(name, at.Get());
        return root;
    };
    Ref<Object> target = figure({"hip", "shoulder"}), source = figure({"hip", "tail", "tip"});
    auto coat = std::make_shared<Mesh>();
    coat->bones = {"tip", "hip", "elsewhere"};
    Ref<SkinnedMeshRenderer> part = Object::Create("coat", source.Get())->Add<SkinnedMeshRenderer>();
    part->mesh = coat;
    Ref<Object> merged = Utility::AddSkinnedMeshFromModle(target, source);
    const auto& bones = merged->GetBelow<SkinnedMeshRenderer>()->bones;
    ASSERT_EQ(bones.size(), 3u);
    EXPECT_EQ(bones[0]->name, "hip");
    EXPECT_EQ(bones[1]->name, "hip");
    EXPECT_EQ(bones[2], target);
    EXPECT_EQ(Utility::AddSkinnedMeshFromModle(target, Object::Create("bare")), nullptr);
}

TEST(FixArText, ArabicBreaksAtSpaces) {
    Ref<FixArText> fix = Object::Create("board")->Add<FixArText>();
    fix->subLength = 6;
    for (auto [text, lines] : {std::pair("ab cd ef", "ab cd \nef\n"), {"abcdefgh", "abcdef\ngh\n"}, {"ab", "ab\n"},
                               {"", "\n"}})
        EXPECT_EQ(fix->subStr(text), lines);
    fix->subLength = 0;
    EXPECT_EQ(fix->subStr("ab"), "ab");
}

}  // namespace
