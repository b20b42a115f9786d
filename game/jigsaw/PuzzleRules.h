#pragma once

#include <algorithm>

#include "base/Random.h"

namespace police::PuzzleScene {

// Chooses the next jigsaw: a different picture each time, and a harder level. After many wrong drops, the level is easier.
struct PuzzleRules {
    static constexpr int HighestLevel = 2, ManyWrongDrops = 5;

    static int NextLevel(int last, int wrongDrops) {
        return wrongDrops < ManyWrongDrops ? std::min(HighestLevel, last + 1) : std::max(0, last - 1);
    }
    // Returns the index of a random picture, other than `last` if possible. count: number of pictures.
    static int NextPicture(int last, int count, engine::Random& chance) {
        if (last < 0 || last >= count || count < 2) return chance.Range(0, count);
        int next = chance.Range(0, count - 1);
        return next < last ? next : next + 1;
    }
};

}  // namespace police::PuzzleScene
