#pragma once

#include <optional>
#include <string>
#include <vector>

#include "ui/Pointer.h"
#include "world/Scene.h"

namespace stage {

using namespace engine;

// A small child's fingertip, as it covers a phone: a tenth of the screen's height, in pixels.
float Fingertip();
Vec2 ToPixels(Vec2 share);    // of the screen
Vec2 OnScreen(Vec3 place);    // where the main camera shows it
inline Vec2 OnScreen(Ref<Object> thing) { return OnScreen(thing->Position()); }

// Where a fingertip's breadth of a thing lies free on the screen; else why there is no such place, in words that help.
struct Sight {
    std::optional<Vec2> point;
    std::string why;
};
Sight FindTouchable(const Object& object);    // a finger on it would reach it now
Sight FindSeen(const Object& object);         // drawn, and nothing hides it

std::optional<Rectangle> FindArea(const Object& object);    // what it takes up on the screen
float FindAngle(const Object& object);        // how far it is turned, as seen: 0 upright, 90 to the right

// Points at which something answers to a finger. Buttons in the upper corners lead away from the game and do not count.
std::vector<Vec2> FindInviting();

}  // namespace stage
