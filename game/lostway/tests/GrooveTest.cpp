/*
 * Checks Groove::Follow() on a small H-shaped groove. Drag() plays a series of finger positions as
 * many short steps, and one table of cases gives the start, the fingers and the place where the
 * knob must come to rest.
 */
#include <gtest/gtest.h>

#include "lostway/Groove.h"

using namespace police;
using engine::Vec2;

namespace {

// Shaped like an H: from the lower left to the upper right, with two dead ends.
const Groove groove{{{{-3, -1}, {-1, -1}, {-1, 0}, {1, 0}, {1, 1}, {3, 1}},
                     {{-3, 1}, {-1, 1}, {-1, 0}, {1, 0}, {1, -1}, {3, -1}}}, 1};

Vec2 Drag(Vec2 knob, const std::vector<Vec2>& fingers) {
    for (Vec2 finger : fingers)
        for (Vec2 before(9); before != knob;) {
            before = knob;
            knob = groove.Follow(knob, finger, 0.3f);
            EXPECT_LE(glm::distance(before, knob), 0.3001f);
        }
    return knob;
}

TEST(GrooveTest, KnobFollowsTheFingerButCrossesNoWall) {
    struct Case {
        const char* what;
        Vec2 knob;
        std::vector<Vec2> fingers;
        Vec2 ends;
    };
    for (const Case& c : {
             // The finger is half a unit below the lower left arm, so the knob should rest at the
             // nearest point of it, (-2, -1).
             Case{"beside the groove", {-3, -1}, {{-2, -1.5f}}, {-2, -1}},
             Case{"up the wall", {-3, -1}, {{-3, 1}}, {-3, -1}},
             Case{"straight across", {-3, -1}, {{3, -1}}, {-1, -1}},
             Case{"corners cut roughly", {-3, -1}, {{-1.2f, -.8f}, {-.8f, .1f}, {.8f, .2f}, {1.2f, .8f}, {5, 2}}, {3, 1}},
             Case{"up the first fork", {-3, -1}, {{-1, -1}, {-1, 1}, {-9, 1}}, {-3, 1}},
             Case{"down the second and back", {0, 0}, {{1, 0}, {1, -1}, {3, -1}, {1, -1}, {1, .1f}, {1, 1}}, {1, 1}},
             Case{"far out of the picture", {0, 0}, {{1000, 0}, {-1000, 700}, {0, 0}}, {0, 0}},
         })
        EXPECT_LT(glm::distance(Drag(c.knob, c.fingers), c.ends), 0.01f) << c.what;
}

}  // namespace
