#pragma once

#include <limits>

#include "ui/Pointer.h"

namespace quillo {

using namespace engine;

// Rays from the main camera through the pointer into the scene. A target is an object with a collider, or the collider itself.
struct RayUtil {
    static constexpr float Endless = std::numeric_limits<float>::infinity();

    // True if the nearest hit is the target. `raycastHit` receives the nearest hit.
    static bool CastFromMouse(const Thing& target, RayHit& raycastHit, float maxDistance = Endless,
                              uint32_t layerMask = AllButIgnored);
    static bool CastFromMouse(const Thing& target, float maxDistance = Endless, uint32_t layerMask = AllButIgnored);

    // True if the ray hits the target, even behind other objects. `raycastHits` receives all hits, nearest first.
    static bool CastFromMouseAll(const Thing& target, std::vector<RayHit>& raycastHits, float maxDistance = Endless,
                                 uint32_t layerMask = AllButIgnored);
    static bool CastFromMouseAll(const Thing& target, float maxDistance = Endless, uint32_t layerMask = AllButIgnored);
};

// The objects that a touch at the pointer's position can reach, front-most first. Empty without an event system.
struct UniversalRaycaster {
    static std::vector<PointerHit> Cast(uint32_t layerMask = AllButIgnored);
    static bool IsOnTop(Ref<Object> go, uint32_t layerMask = AllButIgnored);
};

}  // namespace quillo
