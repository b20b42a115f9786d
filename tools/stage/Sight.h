#pragma once

#include <optional>
#include <string>
#include <vector>

#include "ui/Pointer.h"
#include "world/Scene.h"

namespace stage {

using namespace engine;

// The width of a small child's fingertip, in pixels: a tenth of a phone's screen height.
float Fingertip();
Vec2 ToPixels(Vec2 share);    // fractions of the screen
Vec2 OnScreen(Vec3 place);    // pixels, as seen by the main camera
inline Vec2 OnScreen(Ref<Object> thing) { return OnScreen(thing->Position()); }

// A point on the screen where a fingertip's width of an object is free, or the reason why there is none.
struct Sight {
    std::optional<Vec2> point;
    std::string why;
};
Sight FindTouchable(const Object& object);    // a finger on the point would reach the object now
Sight FindSeen(const Object& object);         // the object is drawn and nothing covers it there

std::optional<Rectangle> FindArea(const Object& object);    // its bounding rectangle on the screen
float FindAngle(const Object& object);        // its rotation on the screen: 0 is upright, 90 leans right

// Points at which something reacts to a finger. Buttons in the upper corners are left out: they leave the game.
std::vector<Vec2> FindInviting();

}  // namespace stage
