#pragma once

#include <cstdint>
#include <vector>

#include "base/Maths.h"

namespace engine {

// The edge of something flat, corner by corner.
using Outline = std::vector<Vec2>;

// What an outline encloses that runs counter-clockwise and never crosses itself: its corners by number, three a triangle.
std::vector<uint32_t> Triangulate(const Outline& outline);

}  // namespace engine
