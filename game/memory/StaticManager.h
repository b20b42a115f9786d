#pragma once

namespace police {

// What several cases share while the program runs.
struct StaticManager {
    inline static int currentLevel = 0;             // the obstacle layouts of the chase so far
    inline static int grade = 0;                    // how hard the current chase is
    inline static bool isBeginRecord = false;       // the page timer of the lost-way case runs
    inline static bool isBeginPuzzle = false;       // its jigsaw has started
};

}  // namespace police
