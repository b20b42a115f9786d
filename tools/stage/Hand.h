#pragma once

#include <functional>
#include <vector>

#include "stage/Program.h"

namespace stage {

// Where a finger is, by the share of its time, from 0 to 1.
using Way = std::function<Vec2(float share)>;
Way Along(std::vector<Vec2> points);    // straight from one to the next, each leg in the same time

// The child's hand: fingers on the screen, through the same path as real ones. A gesture takes its time in frames.
class Hand {
public:
    explicit Hand(Program& program) : program(program) {}

    void Tap(Vec2 at, float seconds = 0.1f) { Move(seconds, Along({at})); }
    void Drag(Vec2 from, Vec2 to, float seconds = 0.5f) { Move(seconds, Along({from, to})); }
    void Move(float seconds, const Way& way);                       // down, along the way, up
    void Turn(const Object& dial, float degrees, float seconds);    // circles on it until it leans so, as seen
    void PressKey(const std::string& key);

    // A second finger joins in the middle of the next gesture, and may let go after the first. Without a time it only touches.
    void Join(Way way, float seconds = 0) { second = std::move(way), secondStays = seconds; }

private:
    int Frames(float seconds) const;

    Program& program;
    Way second;                // none: it stays away
    float secondStays = 0;     // seconds
};

}  // namespace stage
