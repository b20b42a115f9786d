#include "jigsaw/PuzzleTable.h"

#include <algorithm>

namespace police::PuzzleScene {

static constexpr float Button = 0.19f;    // in the screen's upper left corner; a share of its height
static constexpr float Spacing = 0.72f;   // a share of a piece's breadth: few are turned so that they would touch

PuzzleTable::PuzzleTable(float aspect, Vec2 board, float piece, int count) {
    std::vector<File> files;
    int room = 0;
    for (height = std::max(board.y, board.x / aspect); room < count;) {
        height += 0.05f;
        files = Files(aspect, board, piece);
        room = 0;
        for (const File& file : files) room += file.pieces;
    }
    for (; room > count; room--) std::ranges::max_element(files, {}, &File::pieces)->pieces--;
    for (const File& file : files)
        for (int i = 0; i < file.pieces; i++)
            places.push_back(glm::mix(file.from, file.to, file.pieces > 1 ? float(i) / float(file.pieces - 1) : 0.5f));
}

// The upper left corner, always.
static Vec2 GetRandomValuesOnBoundsEdgeXY(Vec2 extent) { return {-extent.x, extent.y}; }

std::vector<PuzzleTable::File> PuzzleTable::Files(float aspect, Vec2 board, float piece) {
    // Beside the board, and above and below it. The first ones lie on the side of the button.
    const Vec2 screen = Vec2(aspect, 1) * height, spare = screen - board;
    const int columns = int(spare.x / piece), rows = int(spare.y / piece), left = (columns + 1) / 2, above = (rows + 1) / 2;
    const Vec2 breadth = spare / Vec2(std::max(columns, 1), std::max(rows, 1));
    const Vec2 before = breadth * Vec2(columns ? float(left) : 0.5f, rows ? float(above) : 0.5f);
    const Vec2 corner = GetRandomValuesOnBoundsEdgeXY(board / 2.0f + before);    // of the screen
    middle = corner + Vec2(screen.x, -screen.y) / 2.0f;

    std::vector<File> files;
    auto add = [&](Vec2 from, Vec2 to) {
        const float length = glm::distance(from, to);
        const Vec2 end = (to - from) / length * (piece / 2);
        if (length >= piece) files.push_back({from + end, to - end, 1 + int((length - piece) / (piece * Spacing))});
    };
    const float button = Button * height;
    for (int i = 0; i < columns; i++) {
        const float x = corner.x + (float(i) + 0.5f) * breadth.x + (i < left ? 0 : board.x);
        add({x, corner.y - (i ? 0 : button)}, {x, corner.y - height});
    }
    for (int i = 0; i < rows; i++) {
        const float y = corner.y - (float(i) + 0.5f) * breadth.y - (i < above ? 0 : board.y);
        add({(i || columns ? 0 : button) - board.x / 2, y}, {board.x / 2, y});
    }
    return files;
}

}  // namespace police::PuzzleScene
