/*
 * Checks how a Curve runs through its keys, which slopes it chooses or keeps, and that writing and
 * reading preserve it.
 */
#include <gmock/gmock.h>

#include "data/Json.h"
#include "motion/Curve.h"

using namespace engine;

namespace {

TEST(CurveTest, IsSmoothAtKeysAndConstantBeyondTheEnds) {
    Curve curve;
    EXPECT_TRUE(curve.Add(2, 0));
    EXPECT_TRUE(curve.Add(0, 0));
    EXPECT_TRUE(curve.Add(1, 1));
    // A second key at the same time is refused, and the first value stays.
    EXPECT_FALSE(curve.Add(1, 5));
    for (auto [time, value] : {std::pair(-1.0f, 0.0f), {0.0f, 0.0f}, {1.0f, 1.0f}, {2.0f, 0.0f}, {9.0f, 0.0f}})
        EXPECT_FLOAT_EQ(curve.At(time), value) << time;
    // Straight lines would give 0.99 here, outside the tolerance.
    EXPECT_NEAR(curve.At(0.99f), 1, 1e-3);    // level at its top
    EXPECT_FLOAT_EQ(Curve::Linear(1, 1, 3, 5).At(1.5f), 2);
}

TEST(CurveTest, KeepsGivenSlopes) {
    Curve curve;
    // A key is time, value, slope before and slope after. Both slopes inside the segment are 1, so
    // it is a straight line, and the key added later must not bend it.
    Codec<Curve>::Read(ParseJson("[[0, 0, 0, 1], [1, 1, 1, 0]]"), curve, nullptr);
    EXPECT_FLOAT_EQ(curve.At(0.3f), 0.3f);
    curve.Add(2, 5);
    EXPECT_FLOAT_EQ(curve.At(0.3f), 0.3f);
    Curve copy;
    Codec<Curve>::Read(Codec<Curve>::Write(curve), copy, nullptr);
    EXPECT_FLOAT_EQ(copy.At(1.7f), curve.At(1.7f));
    EXPECT_THROW(Codec<Curve>::Read(ParseJson("[[0, 0], [0, 1]]"), copy, nullptr), FormatException);
}

}  // namespace
