#pragma once

#include <cstdint>

namespace engine {

// The two clocks of the game. Game time follows the time scale and stands still at 0; real time does not.
struct Clocks {
    float frame = 0;             // seconds of game time that this frame stands for
    float realFrame = 0;         // of real time
    double game = 0;             // seconds of game time since the start
    double real = 0;             // of real time
    double sinceScene = 0;       // of game time since the scene was loaded
    float scale = 1;             // game seconds a real second; 0 halts the game
    float step = 0.02f;          // game seconds a fixed step
    float longestFrame = 0.333f; // after a pause or a load, game time goes on by no more than this
    uint64_t frames = 0;         // counted since the start

    // The date, told by the phone; plays set it.
    int64_t milliseconds = 0;    // since 1970, UTC
};

extern Clocks clocks;

}  // namespace engine
