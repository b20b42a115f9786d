#pragma once

#include <functional>
#include <vector>

#include "stage/Program.h"

namespace stage {

// The path of a finger: its position on the screen, in pixels, after the fraction `share` of the gesture's time.
using Way = std::function<Vec2(float share)>;
Way Along(std::vector<Vec2> points);    // straight lines from point to point, each in the same time

// Moves simulated fingers, which reach the game like real ones. Each gesture runs the game until the gesture is finished.
class Hand {
public:
    explicit Hand(Program& program) : program(program) {}

    void Tap(Vec2 at, float seconds = 0.1f) { Move(seconds, Along({at})); }
    void Drag(Vec2 from, Vec2 to, float seconds = 0.5f) { Move(seconds, Along({from, to})); }
    void Move(float seconds, const Way& way);    // puts the finger down, moves it along the path, and lifts it
    // Moves the finger in a circle on the dial, until the dial has turned to this angle.
    void Turn(const Object& dial, float degrees, float seconds);
    void PressKey(const std::string& key);

    // Adds a second finger to the next gesture. The second finger stays down for `seconds`, perhaps longer than the first;
    // with 0 it only touches briefly.
    void Join(Way way, float seconds = 0) { second = std::move(way), secondStays = seconds; }

private:
    int Frames(float seconds) const;    // number of frames in this time

    Program& program;
    Way second;                // path of the second finger; empty: none
    float secondStays = 0;     // seconds
};

}  // namespace stage
