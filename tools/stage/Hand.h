#pragma once

#include <functional>
#include <vector>

#include "stage/Program.h"

namespace stage {

// The path of a finger. Returns the finger's position on the screen, in pixels. `share` is the fraction of the gesture's time
// that has passed.
using Way = std::function<Vec2(float share)>;
Way Along(std::vector<Vec2> points);    // straight lines from point to point, each in the same time

// Moves simulated fingers, which reach the game like real ones. Each gesture runs the game until the gesture is finished.
class Hand {
public:
    explicit Hand(Program& program) : program(program) {}

    void Tap(Vec2 at, float seconds = 0.1f) { Move(seconds, Along({at})); }
    void Drag(Vec2 from, Vec2 to, float seconds = 0.5f) { Move(seconds, Along({from, to})); }
    void Move(float seconds, const Way& way);    // puts the finger down, moves it along the path, and lifts it
    // Turns a dial to this angle on the screen (0 is upright, 90 leans right), by moving the finger in a circle on the dial.
    void Turn(const Object& dial, float degrees, float seconds);
    void PressKey(const std::string& key);

    // Adds a second finger to the next gesture. The second finger stays down for `seconds`, even if the first one is lifted
    // earlier; 0: for a third of the gesture.
    void Join(Way way, float seconds = 0) { second = std::move(way), secondStays = seconds; }

private:
    int Frames(float seconds) const;    // number of frames in this time

    Program& program;
    Way second;                // path of the second finger; empty: none
    float secondStays = 0;     // how long the second finger stays down, in seconds
};

}  // namespace stage
