#pragma once

namespace police {

// Values shared by several cases, until the program ends.
struct StaticManager {
    inline static int currentLevel = 0;             // obstacle layouts placed so far in the chase
    inline static int grade = 0;                    // how hard the current chase is
    inline static bool isBeginRecord = false;       // the page timer of the lost-way case runs
    inline static bool isBeginPuzzle = false;       // the jigsaw of the lost-way case has started
};

}  // namespace police
