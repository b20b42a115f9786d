#pragma once

#include <cstdint>
#include <vector>

#include "base/Maths.h"

namespace engine {

// A flat polygon, as its vertices in order.
using Outline = std::vector<Vec2>;

// Splits a polygon into triangles and returns three vertex indices for each. The polygon must be counter-clockwise and must
// not cross itself.
std::vector<uint32_t> Triangulate(const Outline& outline);

}  // namespace engine
