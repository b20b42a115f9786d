/*
 * Checks the rules of the game that need no scene: how a finger traces a digit stroke by stroke,
 * in which order the recordings come, and when the instruction is repeated. The drawing tests
 * share one made-up digit with round lengths, so that the expected numbers can be worked out by
 * hand.
 */
#include <gmock/gmock.h>

#include "monitor/NumberDrawingData.h"
#include "monitor/RecordingOrder.h"

using namespace police::MonitorScene;
using engine::Vec2;
using testing::Each;
using testing::UnorderedElementsAre;
using Step = NumberDrawingCharacterData::Step;

namespace {

// A hook, down and to the right, and a bar beside it.
NumberDrawingCharacterData Hook() {
    // The first stroke is 100 down and 100 to the right, 200 in all. The points 14 units from the
    // corner lie on both sides of it.
    NumberDrawingCharacterData digit;
    digit.strokeList.emplace_back(std::vector<Vec2>{{0, 100}, {0, 14}, {0, 0}, {14, 0}, {100, 0}});
    digit.strokeList.emplace_back(std::vector<Vec2>{{50, 50}, {50, 0}});
    digit.Reset();
    return digit;
}

TEST(NumberDrawing, ArrowKeepsToTheStroke) {
    NumberDrawingCharacterData digit = Hook();
    EXPECT_EQ(digit.Follow({-30, 75}), Step::Along);    // beside it
    EXPECT_EQ(digit.GetCurrentPosition(), Vec2(0, 75));
    // 25 of 200 units are done.
    EXPECT_FLOAT_EQ(digit.Stroke().progress, 0.125f);
    digit.Follow({0, 5});
    digit.Follow({0, 90});                              // back again: what was passed stays passed
    // The finger got to (0, 5), which is 95 of 200 units or 0.475, but close to the corner the
    // arrow waits at the point before it. The move back to (0, 90) changes neither.
    EXPECT_EQ(digit.GetCurrentPosition(), Vec2(0, 14));
    EXPECT_FLOAT_EQ(digit.Stroke().progress, 0.475f);
}

TEST(NumberDrawing, CornerMayBeCut) {
    NumberDrawingCharacterData digit = Hook();
    digit.Follow({0, 30});
    digit.Follow({30, 20});                             // never went down to the corner
    // (30, 20) is nearer to the horizontal part, 20 away, than to the vertical one, 30 away. The
    // arrow therefore goes to (30, 0) and points right.
    EXPECT_FLOAT_EQ(digit.GetCurrentPosition().x, 30);
    EXPECT_FLOAT_EQ(digit.ArrowAngle(), 0);
}

TEST(NumberDrawing, EachStrokeNeedsItsOwnTouch) {
    NumberDrawingCharacterData digit = Hook();
    // The point is far beyond both strokes, yet only the first one ends, and the arrow waits at
    // the start of the second.
    EXPECT_EQ(digit.Follow({500, -500}), Step::NextStroke);    // one long move ends with the stroke
    EXPECT_EQ(digit.GetCurrentPosition(), Vec2(50, 50));
    EXPECT_FALSE(digit.isFinished);
    EXPECT_EQ(digit.Follow({50, -1}), Step::Finished);
    EXPECT_TRUE(digit.isFinished);
    digit.Reset();
    EXPECT_EQ(digit.GetCurrentPosition(), Vec2(0, 100));
}

TEST(Recordings, DogIsNeverFirst) {
    // A fixed seed gives the same shuffles in each run, so the counts below can't fail by chance.
    engine::Random random(7);
    int dogAt[5] = {};
    for (int i = 0; i < 400; i++) {
        std::vector<int> order = ShuffledRecordings(random);
        EXPECT_THAT(order, UnorderedElementsAre(0, 1, 2, 3, DogClip));
        dogAt[std::ranges::find(order, DogClip) - order.begin()]++;
    }
    EXPECT_EQ(dogAt[0], 0);
    // 400 shuffles over four places make about 100 for each, so more than 50 leaves room for an
    // uneven spread.
    EXPECT_THAT(std::vector(dogAt + 1, dogAt + 5), Each(testing::Gt(50)));
}

TEST(Recordings, EveryThirdRecordingRepeatsTheInstruction) {
    Reminder reminder;
    std::string said;
    // The fourth recording is due, and then the seventh. The seventh is the dog, so the reminder
    // moves on to the eighth.
    for (int recording : {0, 1, 2, 3, 0, 1, DogClip, 2, 3}) said += reminder.IsDueAt(recording) ? '!' : '.';
    EXPECT_EQ(said, "...!...!.");    // silent for the dog; the next recording repeats it instead
}

}  // namespace
