#include <gtest/gtest.h>

#include "woodcabin/Turning.h"
#include "woodcabin/ZipperPath.h"

using namespace police;

namespace {

// Up for three metres, then one to the side.
TEST(ZipperPathTest, PullMovesOnlyForwardsAlongThePath) {
    ZipperPath path({{0, 0, 0}, {0, 3, 0}, {1, 3, 0}});
    struct Pull {
        float from;
        Vec3 step;
        float to;
    };
    for (const Pull& pull : {Pull{0, {0, 1, 0}, .25f}, Pull{0, {0, -1, 0}, 0}, Pull{.5f, {1, 0, 0}, .5f},    // back, aside
                             Pull{0, {5, 1, 0}, .25f},                                                     // only its upward part counts
                             Pull{.75f, {0, 1, 0}, .75f}, Pull{.75f, {.4f, 0, 0}, .85f},                   // round the corner
                             Pull{.9f, {2, 0, 0}, 1}, Pull{1, {1, 0, 0}, 1}})
        EXPECT_NEAR(path.Pull(pull.from, pull.step), pull.to, 1e-5) << pull.from << " " << pull.step.x << " " << pull.step.y;
    EXPECT_TRUE(Same(path.At(0), {0, 0, 0}));
    EXPECT_TRUE(Same(path.At(.25f), {0, 1, 0}));
    EXPECT_TRUE(Same(path.At(.75f), {0, 3, 0}));
    EXPECT_TRUE(Same(path.At(1), {1, 3, 0}));
}

// The child looks towards -z: +x is at his left.
TEST(TurningTest, AnglesAreMeasuredClockwise) {
    Vec3 top(0, 1, 0), right(-1, 0, 0), left(1, 0, 0);
    EXPECT_NEAR(angle_360(top, right), 90, 1e-3);
    EXPECT_NEAR(angle_360(top, left), 270, 1e-3);
    EXPECT_NEAR(angle_360(top, -top), 180, 1e-3);
}

}  // namespace
