#pragma once

#include <limits>
#include <vector>

#include "physics/Colliders.h"

namespace engine {

struct Ray {
    Vec3 from{0}, direction{0, 0, 1};
    Vec3 At(float distance) const { return from + direction * distance; }
};

struct RayHit {
    Ref<Collider> collider;
    Vec3 point{0}, normal{0, 1, 0};
    float distance = 0;
};

// All layers except IgnoreRays. In the parameter `layers` below, bit n selects the objects in layer n.
constexpr uint32_t AllButIgnored = ~(1u << IgnoreRays);

// Raycast finds the nearest collider that a ray hits, and returns false if it hits none. RaycastAll returns all hits, from near
// to far. Both ignore triggers unless `triggersToo` is set. Distances are in metres, whatever the length of Ray::direction.
bool Raycast(Ray ray, RayHit& hit, float length = std::numeric_limits<float>::infinity(),
             uint32_t layers = AllButIgnored, bool triggersToo = false);
std::vector<RayHit> RaycastAll(Ray ray, float length = std::numeric_limits<float>::infinity(),
                               uint32_t layers = AllButIgnored, bool triggersToo = false);

}  // namespace engine
