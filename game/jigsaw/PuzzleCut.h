#pragma once

#include "base/Outline.h"
#include "base/Random.h"

namespace police::PuzzleScene {

using namespace engine;

// A picture cut into pieces: between any two neighbours goes a knob, each a little different. They are numbered from the
// upper left, row by row.
class PuzzleCut {
public:
    PuzzleCut(int columns, int rows, Vec2 picture, Random& chance);

    Vec2 Middle(int piece) const { return FromCorner(piece) - Crossing(columns, rows) / 2.0f; }    // from the picture's
    Outline EdgeOf(int piece) const;     // from the piece's middle, counter-clockwise

private:
    Vec2 Crossing(int column, int row) const { return {size.x * float(column), -size.y * float(row)}; }
    Vec2 FromCorner(int piece) const { return Crossing(piece % columns, piece / columns) + Vec2(size.x, -size.y) / 2.0f; }
    Outline Cut(Vec2 from, Vec2 to, bool isBorder, Random& chance) const;

    int columns, rows;
    Vec2 size;                           // of a piece without its knobs
    std::vector<Outline> level;          // the cuts above the pieces of each row, and those below the last
    std::vector<Outline> upright;        // row by row, those left of each piece and right of the last
};

}  // namespace police::PuzzleScene
