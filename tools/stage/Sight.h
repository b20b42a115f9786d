#pragma once

#include <optional>
#include <string>
#include <vector>

#include "ui/Pointer.h"
#include "world/Scene.h"

namespace stage {

using namespace engine;

// Returns the width of a small child's fingertip in pixels: a tenth of the screen height, on tablets less.
float Fingertip();
Vec2 ToPixels(Vec2 share);    // `share`: a point in fractions of the screen from the lower left
Vec2 OnScreen(Vec3 place);    // where the main camera shows this place, in pixels
inline Vec2 OnScreen(Ref<Object> thing) { return OnScreen(thing->Position()); }

// Result of a search for a free part of an object: a point on the screen, in pixels, with a fingertip's width of free space
// around it; or the reason why there is none.
struct Sight {
    std::optional<Vec2> point;
    std::string why;
};
Sight FindTouchable(const Object& object);    // finds a point where a finger would reach the object now
Sight FindSeen(const Object& object);         // finds a point where the object is visible and nothing covers it

// Returns the object's bounding rectangle on the screen, in pixels; null if the object is behind the camera or has no shape.
std::optional<Rectangle> FindArea(const Object& object);
float FindAngle(const Object& object);        // the object's rotation on the screen, in degrees: 0 is upright, 90 leans right

// Returns points on the screen at which something reacts to a finger. Leaves out buttons in the upper corners, because they
// leave the game.
std::vector<Vec2> FindInviting();

}  // namespace stage
