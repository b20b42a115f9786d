#pragma once

#include "base/Outline.h"
#include "base/Random.h"

namespace police::PuzzleScene {

using namespace engine;

// Cuts a picture into jigsaw pieces. Knobs, each a little different, connect neighbours. The pieces are numbered row by row
// from the upper left, starting at 0.
class PuzzleCut {
public:
    PuzzleCut(int columns, int rows, Vec2 picture, Random& chance);    // picture: size of the picture

    // Returns the middle of a piece, relative to the middle of the picture.
    Vec2 Middle(int piece) const { return FromCorner(piece) - Crossing(columns, rows) / 2.0f; }
    Outline EdgeOf(int piece) const;     // the piece's outline, relative to its middle, counter-clockwise

private:
    Vec2 Crossing(int column, int row) const { return {size.x * float(column), -size.y * float(row)}; }
    Vec2 FromCorner(int piece) const { return Crossing(piece % columns, piece / columns) + Vec2(size.x, -size.y) / 2.0f; }
    Outline Cut(Vec2 from, Vec2 to, bool isBorder, Random& chance) const;

    int columns, rows;
    Vec2 size;                           // size of a piece without its knobs
    std::vector<Outline> level;          // horizontal cuts, row by row: above each piece, and below each piece of the last row
    std::vector<Outline> upright;        // vertical cuts, row by row: left of each piece, and right of the row's last piece
};

}  // namespace police::PuzzleScene
