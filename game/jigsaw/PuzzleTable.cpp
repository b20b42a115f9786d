#include "jigsaw/PuzzleTable.h"

#include <algorithm>

namespace police::PuzzleScene {

static constexpr float Corner = 0.19f;    // of the screen's height: the button in its upper left corner
static constexpr float Spacing = 0.72f;   // of a piece's breadth; few are turned so that they would touch

PuzzleTable::PuzzleTable(float aspect, Vec2 board, float piece, int count, Random& chance) {
    std::vector<File> files;
    int room = 0;
    for (height = board.y; room < count; height += 0.05f) {
        files = Files(aspect, board, piece);
        room = 0;
        for (const File& file : files) room += file.pieces;
    }
    for (; room > count; room--) std::ranges::max_element(files, {}, &File::pieces)->pieces--;
    for (const File& file : files)
        for (int i = 0; i < file.pieces; i++) {
            const float share = file.pieces > 1 ? float(i) / float(file.pieces - 1) : chance.Value();
            places.push_back(glm::mix(file.from, file.to, share));
        }
}

// As many as there is room for at the present height.
std::vector<PuzzleTable::File> PuzzleTable::Files(float aspect, Vec2 board, float piece) {
    const Vec2 screen(aspect * height, height), spare = screen - board;
    const int columns = std::max(int(spare.x / piece), 0), rows = int(spare.y / piece);
    const Vec2 breadth = spare / glm::max(Vec2(columns, rows), Vec2(1));
    const int left = (columns + 1) / 2, above = (rows + 1) / 2;
    // The screen's upper left corner, seen from the board's middle.
    const Vec2 corner = Vec2(-1, 1) * (board / 2.0f + (Vec2(columns ? left : 0.5f, rows ? above : 0.5f)) * breadth);
    middle = corner + Vec2(screen.x, -screen.y) / 2.0f;

    std::vector<File> files;
    auto add = [&](Vec2 from, Vec2 to) {
        const Vec2 end = Normalized(Vec3(to - from, 0)) * (piece / 2);
        const float length = glm::distance(from, to) - piece;
        if (length >= 0) files.push_back({from + end, to - end, 1 + int(length / (piece * Spacing))});
    };
    const float button = Corner * height;
    for (int i = 0; i < columns; i++) {
        const float x = corner.x + (float(i) + 0.5f) * breadth.x + (i < left ? 0 : board.x);
        add({x, corner.y - (i ? 0 : button)}, {x, corner.y - height});
    }
    for (int i = 0; i < rows; i++) {
        const float y = corner.y - (float(i) + 0.5f) * breadth.y - (i < above ? 0 : board.y);
        add({-board.x / 2 + (i || columns ? 0 : button), y}, {board.x / 2, y});
    }
    return files;
}

}  // namespace police::PuzzleScene
