#pragma once

namespace police {

// Values that several scenes share. They are not saved.
struct StaticManager {
    inline static int currentLevel = 0;             // obstacle groups placed so far in the chase after the bank robber
    inline static int grade = 0;                    // difficulty of the chase: 0 easy, 1 normal, 2 hard
    inline static bool isBeginRecord = false;       // true while the duration of the lost-way case is measured
    inline static bool isBeginPuzzle = false;       // true once the jigsaw of the lost-way case has started
};

}  // namespace police
