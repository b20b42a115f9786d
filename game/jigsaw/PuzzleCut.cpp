/*
 * Makes the cuts between jigsaw pieces once, in the constructor, and puts each piece's outline
 * together from the four cuts around it. Neighbours use the very same cut, one of them backwards,
 * so a knob fits its hole exactly.
 */
#include "jigsaw/PuzzleCut.h"

#include <algorithm>

namespace police::PuzzleScene {

static constexpr float Blunt = 0.07f;    // metres cut off at each corner of a piece

PuzzleCut::PuzzleCut(int columns, int rows, Vec2 picture, Random& chance)
    : columns(columns), rows(rows), size(picture / Vec2(columns, rows)) {
    // Rows 0 and `rows` are the picture's border, and only for these is the remainder 0. EdgeOf
    // relies on the order in which the cuts are stored.
    for (int row = 0; row <= rows; row++)
        for (int column = 0; column < columns; column++)
            level.push_back(Cut(Crossing(column, row), Crossing(column + 1, row), row % rows == 0, chance));
    for (int row = 0; row < rows; row++)
        for (int column = 0; column <= columns; column++)
            upright.push_back(Cut(Crossing(column, row), Crossing(column, row + 1), column % columns == 0, chance));
}

Outline PuzzleCut::Cut(Vec2 from, Vec2 to, bool isBorder, Random& chance) const {
    const Vec2 way = glm::normalize(to - from);
    from += way * Blunt;
    to -= way * Blunt;
    if (isBorder) return {from, to};
    // Three Bézier curves: to the neck, around the head, and back. In piece sizes: along the cut, and away from it.
    static constexpr Vec2 bows[] = {{-.4f, 0}, {-.22f, 0}, {.02f, -.08f}, {-.1f, .1f}, {-.22f, .31f},
                                    {.22f, .31f}, {.1f, .1f}, {-.02f, -.08f}, {.22f, 0}, {.4f, 0}};
    constexpr int steps = 8;
    const float knob = std::min(size.x, size.y) * chance.Range(0.94f, 1.06f);
    // Range(0, 2) gives 0 or 1, which decides the side that the knob points to.
    const Vec2 along = way * knob, off = Vec2(-along.y, along.x) * (chance.Range(0, 2) ? 1.0f : -1.0f);
    const Vec2 middle = (from + to) / 2.0f + along * chance.Range(-0.05f, 0.05f);
    Outline cut{from};
    for (int bow = 0; bow < 9; bow += 3)
        for (int step = bow ? 1 : 0; step <= steps; step++) {
            float t = float(step) / steps, s = 1 - t;
            const Vec2* bend = bows + bow;
            Vec2 at = bend[0] * (s * s * s) + bend[1] * (3 * s * s * t) + bend[2] * (3 * s * t * t) + bend[3] * (t * t * t);
            cut.push_back(middle + along * at.x + off * at.y);
        }
    cut.push_back(to);
    return cut;
}

Outline PuzzleCut::EdgeOf(int piece) const {
    const int column = piece % columns, row = piece / columns;
    const Vec2 middle = FromCorner(piece);
    Outline edge;
    auto follow = [&](Outline cut, bool back) {
        if (back) std::ranges::reverse(cut);
        for (Vec2 at : cut) edge.push_back(at - middle);
    };
    // Below, right, above, left: with y pointing up, this runs counter-clockwise. With 3 columns,
    // piece 4 takes level 7, upright 6, level 4 and upright 5.
    follow(level[size_t(piece + columns)], false);
    follow(upright[size_t(row * (columns + 1) + column + 1)], true);
    follow(level[size_t(piece)], true);
    follow(upright[size_t(row * (columns + 1) + column)], false);
    return edge;
}

}  // namespace police::PuzzleScene
