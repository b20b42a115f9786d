#pragma once

#include <cstdint>

namespace engine {

// The two clocks of the game. Game time runs at `scale`; real time always runs at full speed.
struct Clocks {
    float frame = 0;             // game time of this frame, seconds
    float realFrame = 0;         // of real time
    double game = 0;             // seconds of game time since the start
    double real = 0;             // of real time
    double sinceScene = 0;       // of game time since the scene was loaded
    float scale = 1;             // game seconds per real second; 0 halts the game
    float step = 0.02f;          // game seconds per fixed step
    float longestFrame = 0.333f; // the most game time in one frame, for example after a pause
    uint64_t frames = 0;         // counted since the start

    // The date on the phone; plays can set it.
    int64_t milliseconds = 0;    // since 1970, UTC
};

extern Clocks clocks;

}  // namespace engine
