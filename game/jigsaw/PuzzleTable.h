#pragma once

#include <vector>

#include "base/Maths.h"

namespace police::PuzzleScene {

using namespace engine;

// How the board and the loose pieces share the screen: the pieces in files round the board, where they hide neither it nor
// each other, and everything as large as that allows. Metres from the board's middle, to the right and up.
class PuzzleTable {
public:
    // aspect: the screen's width a height; piece: the breadth of a loose one, however it is turned.
    PuzzleTable(float aspect, Vec2 board, float piece, int count);

    float height = 0;                    // of what the screen shows
    Vec2 middle{0};                      // of the screen
    std::vector<Vec2> places;            // of the loose pieces

private:
    struct File {
        Vec2 from, to;                   // the middles of its first and last piece
        int pieces;
    };
    std::vector<File> Files(float aspect, Vec2 board, float piece);    // full ones, at the present height
};

}  // namespace police::PuzzleScene
