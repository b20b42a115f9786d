#pragma once

#include <functional>
#include <vector>

#include "stage/Program.h"

namespace stage {

// The position of a finger on the screen (pixels) at a fraction of its time, 0 to 1.
using Way = std::function<Vec2(float share)>;
Way Along(std::vector<Vec2> points);    // straight lines, each in the same time

// Moves simulated fingers, which reach the game like real ones. Each gesture runs frames until it is finished.
class Hand {
public:
    explicit Hand(Program& program) : program(program) {}

    void Tap(Vec2 at, float seconds = 0.1f) { Move(seconds, Along({at})); }
    void Drag(Vec2 from, Vec2 to, float seconds = 0.5f) { Move(seconds, Along({from, to})); }
    void Move(float seconds, const Way& way);                       // presses, moves along the path, lifts
    void Turn(const Object& dial, float degrees, float seconds);    // circles on the dial until it has this angle
    void PressKey(const std::string& key);

    // Adds a second finger to the next gesture, which may lift later than the first. With 0 seconds it only touches briefly.
    void Join(Way way, float seconds = 0) { second = std::move(way), secondStays = seconds; }

private:
    int Frames(float seconds) const;

    Program& program;
    Way second;                // empty: no second finger
    float secondStays = 0;     // seconds
};

}  // namespace stage
