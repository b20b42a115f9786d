#include "jigsaw/PuzzleTable.h"

#include <algorithm>

namespace police::PuzzleScene {

static constexpr float Button = 0.19f;    // size of the button in the upper left corner, in screen heights
static constexpr float Rim = 0.015f;      // least free space at each edge, in screen heights
static constexpr float Spacing = 0.72f;   // in piece widths; below 1, because few pieces are turned so that they touch

PuzzleTable::PuzzleTable(float aspect, Vec2 board, float piece, int count) {
    std::vector<Line> lines;
    int room = 0;
    for (height = std::max(board.y, board.x / aspect) / (1 - 2 * Rim); room < count;) {
        height += 0.05f;
        lines = Lines(aspect, board, piece);
        room = 0;
        for (const Line& line : lines) room += line.pieces;
    }
    for (; room > count; room--) std::ranges::max_element(lines, {}, &Line::pieces)->pieces--;
    for (const Line& line : lines)
        for (int i = 0; i < line.pieces; i++)
            places.push_back(glm::mix(line.from, line.to, line.pieces > 1 ? float(i) / float(line.pieces - 1) : 0.5f));
}

// Returns the upper left corner. Nothing is random, in spite of the name.
static Vec2 GetRandomValuesOnBoundsEdgeXY(Vec2 extent) { return {-extent.x, extent.y}; }

std::vector<PuzzleTable::Line> PuzzleTable::Lines(float aspect, Vec2 board, float piece) {
    // Columns beside the board, rows above and below it, with equal gaps. The first ones are on the side of the button.
    const Vec2 screen = Vec2(aspect, 1) * height, spare = screen - board;
    const Vec2 room = (spare - 2 * Rim * height) / piece;
    const int columns = int(room.x), rows = int(room.y), left = (columns + 1) / 2, above = (rows + 1) / 2;
    const Vec2 gap = (spare - Vec2(columns, rows) * piece) / Vec2(columns + 2, rows + 2), step = gap + piece;
    const Vec2 corner = GetRandomValuesOnBoundsEdgeXY(board / 2.0f + gap + Vec2(left, above) * step);    // of the screen
    middle = corner + Vec2(screen.x, -screen.y) / 2.0f;

    std::vector<Line> lines;
    auto add = [&](Vec2 from, Vec2 to) {
        const float length = glm::distance(from, to);
        const Vec2 end = (to - from) / length * (piece / 2);
        if (length >= piece) lines.push_back({from + end, to - end, 1 + int((length - piece) / (piece * Spacing))});
    };
    const float button = Button * height;
    for (int i = 0; i < columns; i++) {
        const float x = corner.x + float(i) * step.x + gap.x + piece / 2 + (i < left ? 0 : board.x + gap.x);
        add({x, corner.y - (i ? 0 : button)}, {x, corner.y - height});
    }
    for (int i = 0; i < rows; i++) {
        const float y = corner.y - float(i) * step.y - gap.y - piece / 2 - (i < above ? 0 : board.y + gap.y);
        add({(i || columns ? 0 : button) - board.x / 2, y}, {board.x / 2, y});
    }
    return lines;
}

}  // namespace police::PuzzleScene
