/*
 * Checks several small games and tools on objects built by hand, without a scene. The random
 * orders are tested by their frequencies and by rules that must hold after every draw; the others
 * by the child objects, flags, points or meshes they leave behind. Several tests repeat a call
 * with too little input first, to show that it changes nothing.
 */
#include <gmock/gmock.h>

#include <map>

#include "trials/DragDirection.h"
#include "trials/Orders.h"
#include "trials/TestComponents.h"

using namespace police;
using enum CookieType;

namespace {

TEST(Orders, BakesMoreOfTheOrderedColours) {
    struct Case { std::array<int, 2> index; std::map<CookieType, int> percent; };
    Random chance(5);
    // The index pair picks the two ordered colours from the list. Red and Yellow get 30 percent
    // each; if both orders are Red, it gets 60.
    for (const Case& c : {Case{{0, 1}, {{Red, 30}, {Yellow, 30}, {Green, 20}, {Purple, 20}}},
                          Case{{0, 0}, {{Red, 60}, {Green, 20}, {Yellow, 10}, {Purple, 10}}}}) {
        Orders orders{{Red, Yellow, Green, Purple, Blue}, c.index};
        // Begin picks the colour left out at random. Repeating it until that is Blue keeps the
        // ordered colours as indexed, so the expected shares apply.
        do orders.Begin(chance);
        while (orders.passName != Blue);
        std::map<CookieType, int> baked;
        for (int i = 0; i < 10000; i++) baked[orders.Bake(chance)]++;
        EXPECT_EQ(baked.size(), 4u);
        // 10000 draws divided by 100 give percent. The tolerance of 1.5 is about three standard
        // deviations for a share of 30 or 60 percent.
        for (auto [color, percent] : c.percent) EXPECT_NEAR(baked[color] / 100.0, percent, 1.5);
    }
}

TEST(Orders, NeverOrdersTheColourLeftOut) {
    Random chance(5);
    Orders orders{{Red, Yellow, Green, Purple, Blue}, {0, 4}};
    for (int i = 0; i < 200; i++) {
        // The first round has i = 0, so Begin runs before any Renew. Renew then replaces one order
        // at a time, alternating between the two.
        if (i % 9 == 0) orders.Begin(chance);
        else orders.Renew(size_t(i % 2), chance);
        EXPECT_THAT(orders.wanted, testing::Not(testing::Contains(orders.passName)));
        EXPECT_THAT(orders.wanted[0], testing::AnyOf(Red, Yellow));
        // Index 4 is the last colour, so its substitute wraps round to Red, the first.
        EXPECT_THAT(orders.wanted[1], testing::AnyOf(Blue, Red));
        EXPECT_THAT(Orders::Number(chance), testing::AnyOf(3, 4, 5, 7, 8, 9));
    }
}

TEST(DragDirection, PlacesNodesAlongThePath) {
    engineLog.printing = false;
    Ref<Object> garden = Object::Create("garden");
    Ref<DragDirection> game = garden->Add<DragDirection>();
    game->Parent = Object::Create("path");
    game->node = std::make_shared<Template>();
    game->node->root = std::make_unique<Object>();
    game->node->root->Add<BoxCollider>();
    for (int i = 0; i < 9; i++) {
        // Called before the corner is added, so it sees 0 to 8 corners and must place nothing each
        // time.
        game->SetInteveralPath();
        EXPECT_EQ(game->Parent->ChildCount(), 0) << "a path needs nine corners";
        game->m_intervalObj.push_back(Object::Create("corner"));
    }
    game->m_intervalObj[0]->SetLocalPosition({0, 0.1f, 0});
    game->SetInteveralPath();
    EXPECT_EQ(game->Parent->ChildCount(), 7 + 5 * 2);    // a segment without a length has two nodes
    // Seven nodes in steps of 0.02 down from 0.1 end at 0.1 - 6 * 0.02 = -0.02, one step past the
    // corner at the origin.
    EXPECT_TRUE(Same(game->Parent->Child(6)->LocalPosition(), {0, -0.02f, 0}));
}

TEST(TestComponents, AToolIsDoneAfterThreeZones) {
    Ref<Object> iron = Object::Create("熨斗"), zone = Object::Create("zone");
    Ref<CheckTrigger> tool = iron->Add<CheckTrigger>();
    Ref<BoxCollider> collider = zone->Add<BoxCollider>();
    // Only different zones count: the second trigger2 and the wall add nothing, so two of three
    // are reached here. The zone is renamed before each call because the tool goes by the name of
    // the object it touches.
    for (const char* name : {"trigger2", "trigger2", "wall", "trigger4"}) zone->name = name, tool->OnTriggerEnter(*collider);
    EXPECT_FALSE(CheckTrigger::completeYunDou);
    zone->name = "trigger1";
    tool->OnTriggerEnter(*collider);
    EXPECT_TRUE(CheckTrigger::completeYunDou);
    EXPECT_FALSE(CheckTrigger::completePenHu);
}

TEST(TestComponents, LogisticCurveIsSteepestInItsMiddle) {
    Ref<testlogi> curve = Object::Create("curve")->Add<testlogi>();
    for (Vec3 end : {Vec3(100, 0, 100), Vec3(-100, 0, 100), Vec3(100, 0, -100)}) {
        const std::vector<Vec3> points = curve->Curve({0, 0, 0}, end);
        ASSERT_EQ(points.size(), 100u);
        EXPECT_NEAR(glm::distance(points[49], end / 2.0f), 0, 1e-3f);
        // A logistic curve approaches its limit without reaching it, hence the wide tolerance at
        // the end. The middle is met closely.
        EXPECT_NEAR(glm::distance(points[99], end), 0, 1);
    }
    // Start and end share the same x, which yields no points although z differs by 9.
    EXPECT_TRUE(curve->Curve({3, 0, 0}, {3, 0, 9}).empty());
}

// The target has no mesh and lacks one of the bones.
TEST(TestComponents, CombinesAnOutfitIntoOneMesh) {
    engineLog.printing = false;
    Ref<Object> target = Object::Create("figure"), source = Object::Create("outfit");
    Object::Create("hip", target.Get());
    for (const char* bone : {"hip", "tail"}) {
        auto piece = std::make_shared<Mesh>();
        piece->positions = {{0, 0, 0}, {1, 0, 0}, {0, 1, 0}};
        piece->influences.assign(3, {{0}, {255}});
        piece->parts = {{0, 1, 2}};
        piece->bones = {bone};
        piece->toBones = {Mat4(1)};
        Object::Create("piece", source.Get())->Add<SkinnedMeshRenderer>()->mesh = piece;
    }
    testclothsee::AddSkinnedMeshFromModle(target, source, true);
    Ref<SkinnedMeshRenderer> worn = target->Get<SkinnedMeshRenderer>();
    EXPECT_EQ(worn->mesh->parts.size(), 2u);
    // The renderer needs one entry for each bone of the mesh, even for the tail that the target
    // lacks; otherwise later bone indices would shift.
    EXPECT_EQ(worn->bones.size(), worn->mesh->bones.size());
    EXPECT_TRUE(target->Get<MeshCollider>());
    // Neither a null source nor one without skinned meshes may remove the outfit already worn, so
    // its two parts remain.
    testclothsee::AddSkinnedMeshFromModle(target, nullptr, false);
    testclothsee::AddSkinnedMeshFromModle(target, Object::Create("bare"), false);
    EXPECT_EQ(target->Get<SkinnedMeshRenderer>()->mesh->parts.size(), 2u);
}

}  // namespace
