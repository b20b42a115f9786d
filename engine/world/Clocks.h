#pragma once

#include <cstdint>

namespace engine {

// The two clocks of the game. Game time runs at `scale`, real time always at full speed. Both stand still while a dialog of the
// phone covers the game (see World::Cover).
struct Clocks {
    float frame = 0;             // length of this frame in game seconds; in Component::OnFixedStep equal to `step`
    float realFrame = 0;         // length of this frame in real seconds
    double game = 0;             // game seconds since the program started
    double real = 0;             // real seconds since the program started
    double sinceScene = 0;       // game seconds since the active scene began
    float scale = 1;             // game seconds per real second; 0 halts the game
    float step = 0.02f;          // game seconds from one call of Component::OnFixedStep to the next
    float longestFrame = 0.333f; // seconds; a longer frame, for example after a pause, counts as this long in game time
    uint64_t frames = 0;         // number of frames since the program started

    // The phone's date and time. Plays (test scripts) can set it.
    int64_t milliseconds = 0;    // since 1970, UTC
};

extern Clocks clocks;

}  // namespace engine
