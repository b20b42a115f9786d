/*
 * Checks that shadows keep their height and stay level while their figure jumps and turns, both
 * for one apart from the figure and for one that is its child.
 */
#include <gtest/gtest.h>

#include "figures/Shadows.h"

using namespace police;

namespace {

TEST(Shadows, ShadowsStayOnTheGround) {
    Ref<Object> officer = Object::Create("officer"), apart = Object::Create("apart");
    Ref<Object> part = Object::Create("part", officer.Get());
    apart->SetPosition({1, 0.1f, 0});
    apart->Add<TavikShadow>()->_obj = officer;
    part->Add<FollowerShadow>();
    // The shadows note their height and distance in their first frame, so it has to come before
    // the move. The distance (1, 0.1, 0) then gives (6, 0.1, 2), with the height unchanged.
    world.Frame(0.02f);
    officer->SetPosition({5, 3, 2});
    officer->SetEuler({0, 90, 20});
    world.Frame(0.02f);
    EXPECT_TRUE(Same(apart->Position(), {6, 0.1f, 2}));
    EXPECT_TRUE(Same(part->Position(), {5, 0, 2}));
    EXPECT_NEAR(Angle(part->Rotation(), Quat(1, 0, 0, 0)), 0, 0.1f);
    officer->Destroy();
    apart->Destroy();
}

}  // namespace
