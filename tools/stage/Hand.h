#pragma once

#include <functional>

#include "stage/Program.h"

namespace stage {

// The child's hand: fingers on the screen, through the same path as real ones. A gesture takes its time in frames.
class Hand {
public:
    explicit Hand(Program& program) : program(program) {}

    void Tap(Vec2 at, float seconds = 0.1f) { Move(seconds, [at](float) { return at; }); }
    void Drag(Vec2 from, Vec2 to, float seconds = 0.5f) {
        Move(seconds, [=](float share) { return from + (to - from) * share; });
    }
    // Down, along the way by its share from 0 to 1, up.
    void Move(float seconds, const std::function<Vec2(float share)>& way);
    void Turn(const Object& dial, float degrees, float seconds);    // circles on it until it leans so, as seen
    void PressKey(const std::string& key);

    // A second finger touches there in the middle of the next gesture.
    void Hold(Vec2 second) { besides = second; }

private:
    Program& program;
    std::optional<Vec2> besides;
};

}  // namespace stage
