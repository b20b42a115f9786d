#include <gmock/gmock.h>

#include "parts/Utility.h"

using namespace police;

namespace {

class UtilityTest : public testing::Test {
protected:
    std::shared_ptr<Template> kind = std::make_shared<Template>();
    Ref<Object> parent = Object::Create("street");

    UtilityTest() {
        kind->root = std::make_unique<Object>();
        kind->root->SetLocalPlace({0.2f, 0, 3}, FromEuler({0, 30, 0}), Vec3(2));
        parent->SetPosition({0, 0, 50});
        parent->SetEuler({0, 90, 0});
        parent->layer = DefaultAdd;
    }
    ~UtilityTest() override { world.Close(); }
};

TEST_F(UtilityTest, InstantiatesInALaneOrAtTheParent) {
    Ref<Object> left = Utility::InstantiateLocalGO(kind, parent, -1);
    EXPECT_TRUE(Same(left->LocalPosition(), {-1.3f, 0, 3}));
    EXPECT_NEAR(left->Euler().y, 30, 0.01f);    // as the template, however the parent is turned
    EXPECT_EQ(left->layer, DefaultAdd);

    Ref<Object> there = Utility::InstantiateGO(kind, parent);
    EXPECT_TRUE(Same(there->Position(), parent->Position()));
    EXPECT_TRUE(Same(there->LocalScale(), Vec3(1)));
    EXPECT_TRUE(Same(Utility::InstantiateGO(kind, nullptr)->Position(), {0.2f, 0, 3}));
}

TEST_F(UtilityTest, MeasuresCurvesInStraightPieces) {
    const Vec3 a{0}, b{0, 0, 1}, c{0, 0, 2}, d{0, 0, 3};
    EXPECT_NEAR(Utility::CalculateBezierLength(a, b, c, d, 7), 3, 1e-4f);
    EXPECT_EQ(Utility::CalculateBezierLength(a, b, c, d, 0), 0);
    EXPECT_EQ(Utility::Range<std::string>({"a", "b"}, {"a"}), "b");
}

}  // namespace
