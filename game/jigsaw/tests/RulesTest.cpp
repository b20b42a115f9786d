/*
 * Tests the jigsaw's rules, cut and table layout as plain calculations, without a scene. The
 * random generators have fixed seeds, so a failure can be repeated. The cut and the layout are
 * tried on a range of board sizes or screen shapes, and the checks allow small tolerances for
 * rounding.
 */
#include <gmock/gmock.h>

#include <set>

#include "jigsaw/PuzzleCut.h"
#include "jigsaw/PuzzleRules.h"
#include "jigsaw/PuzzleTable.h"

using namespace police::PuzzleScene;

namespace {

struct Board { int columns, rows; };
constexpr Board Boards[] = {{3, 2}, {3, 3}, {4, 3}};

// Adds up signed triangle areas, three corner indices at a time: (0,0), (2,0), (0,2) gives 2, and
// the reverse order gives -2. Triangles with the wrong winding thus lower the sum and show up in
// the test.
float Area(const Outline& edge, const std::vector<uint32_t>& corners) {
    float area = 0;
    for (size_t i = 0; i < corners.size(); i += 3) {
        const Vec2 a = edge[corners[i]], b = edge[corners[i + 1]] - a, c = edge[corners[i + 2]] - a;
        area += (b.x * c.y - b.y * c.x) / 2;
    }
    return area;
}

TEST(PuzzleRules, FewWrongDropsBringMorePieces) {
    struct Case { int last, wrongDrops, next; };
    // The turning point lies between 4 wrong drops, which still raise the level, and 5, which
    // lower it. Levels stay within 0 to 2.
    for (const Case& c : {Case{0, 0, 1}, Case{1, 4, 2}, Case{2, 0, 2}, Case{2, 5, 1}, Case{1, 30, 0}, Case{0, 5, 0}})
        EXPECT_EQ(PuzzleRules::NextLevel(c.last, c.wrongDrops), c.next) << c.last << " " << c.wrongDrops;
}

TEST(PuzzleRules, NextPictureIsAlwaysAnother) {
    Random chance(3);
    for (int last : {0, 2, 3}) {
        std::set<int> drawn;
        // With four pictures and the last one excluded, exactly three can appear; 100 draws are
        // plenty to meet each of them.
        for (int i = 0; i < 100; i++) drawn.insert(PuzzleRules::NextPicture(last, 4, chance));
        EXPECT_EQ(drawn.size(), 3);
        EXPECT_FALSE(drawn.count(last));
    }
    EXPECT_EQ(PuzzleRules::NextPicture(0, 1, chance), 0);     // the only one
    EXPECT_LT(PuzzleRules::NextPicture(9, 4, chance), 4);     // the last picture no longer exists
}

TEST(PuzzleCut, PiecesFillThePicture) {
    for (uint64_t seed = 1; seed <= 30; seed++)
        for (Board board : Boards) {
            Random chance(seed);
            const PuzzleCut cut(board.columns, board.rows, {8, 6}, chance);
            float all = 0;
            for (int i = 0; i < board.columns * board.rows; i++) {
                const Outline edge = cut.EdgeOf(i);
                std::vector<uint32_t> inside = Triangulate(edge);
                // An outline of n corners that doesn't cross itself splits into n - 2 triangles:
                // 10 corners give 24 indices.
                EXPECT_EQ(inside.size(), (edge.size() - 2) * 3) << "the edge crosses itself";
                all += Area(edge, inside);
            }
            // The picture's area is 8 * 6 = 48. What a knob adds to one piece is missing from its
            // neighbour, so the sum stays the same.
            EXPECT_NEAR(all, 48, 0.15f);                      // except for the cut corners
        }
}

TEST(PuzzleTable, PiecesAreVisibleAndSeparate) {
    const Vec2 picture(8, 6);
    for (float aspect : {4 / 3.0f, 1.6f, 16 / 9.0f, 20 / 9.0f, 2.4f})
        for (auto [count, piece] : {std::pair(6, 3.0f), std::pair(9, 2.6f), std::pair(12, 2.1f)}) {
            const PuzzleTable table(aspect, picture, piece, count);
            SCOPED_TRACE(testing::Message() << aspect << " " << count);
            // The farthest that a piece's middle may be from the middle of the view with the whole
            // piece still visible.
            const Vec2 screen = Vec2(aspect, 1) * table.height, away = (screen - piece) / 2.0f + 0.01f;
            EXPECT_LT(table.height, picture.y * 1.7f);
            EXPECT_EQ(int(table.places.size()), count);
            // Free space on the narrower side of the board, as the view needn't be centred on it:
            // a screen 20 wide with its middle at x = 1 leaves (20 - 8) / 2 - 1 = 5.
            const Vec2 margin = (screen - picture) / 2.0f - glm::abs(table.middle);
            EXPECT_GT(std::min(margin.x, margin.y), table.height * 0.01f) << "the board touches the edge";
            for (Vec2 place : table.places) {
                // One positive axis is enough to clear the board. For a piece of 3, the limit in x
                // is (8 + 3) / 2 = 5.5, so at x = 5.6 any y will do.
                const Vec2 seen = place - table.middle, off = glm::abs(place) - (picture + piece) / 2.0f;
                EXPECT_TRUE(std::abs(seen.x) < away.x && std::abs(seen.y) < away.y) << "out of view";
                EXPECT_GT(std::max(off.x, off.y), -0.01f) << "overlaps the board";
                // Offset from the screen's upper left corner, with y negative downwards. The limit
                // of 0.18 is slightly below PuzzleTable's Button of 0.19.
                const Vec2 corner = seen - Vec2(-screen.x, screen.y) / 2.0f;
                EXPECT_TRUE(corner.x > 0.18f * table.height || corner.y < -0.18f * table.height) << "below the button";
                for (Vec2 other : table.places)
                    EXPECT_TRUE(other == place || glm::distance(other, place) > piece * 0.7f) << "overlaps another piece";
            }
        }
}

}  // namespace
