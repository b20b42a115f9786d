#pragma once

#include <vector>

#include "base/Maths.h"

namespace police::PuzzleScene {

using namespace engine;

// Arranges the board and the loose pieces on the screen. The pieces lie in rows and columns around the board, without covering
// it or each other, and everything is as large as possible. Positions are in metres from the board's middle: x to the right,
// y up.
class PuzzleTable {
public:
    // aspect: width of the screen divided by its height. board: size of the board. piece: largest width of a loose piece at any
    // rotation. count: number of loose pieces.
    PuzzleTable(float aspect, Vec2 board, float piece, int count);

    float height = 0;                    // height of the visible part of the table
    Vec2 middle{0};                      // middle of the visible part
    std::vector<Vec2> places;            // positions of the loose pieces

private:
    struct Line {
        Vec2 from, to;                   // middles of the line's first and last piece
        int pieces;
    };
    std::vector<Line> Lines(float aspect, Vec2 board, float piece);    // full rows and columns around the board
};

}  // namespace police::PuzzleScene
