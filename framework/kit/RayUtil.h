#pragma once

#include <limits>

#include "ui/Pointer.h"

namespace quillo {

using namespace engine;

// Rays from the main camera through the pointer, into space. A target is an object with a collider, or the collider itself.
struct RayUtil {
    static constexpr float Endless = std::numeric_limits<float>::infinity();

    // The nearest thing is the target: one that lies behind another is not met.
    static bool CastFromMouse(const Thing& target, RayHit& raycastHit, float maxDistance = Endless,
                              uint32_t layerMask = AllButIgnored);
    static bool CastFromMouse(const Thing& target, float maxDistance = Endless, uint32_t layerMask = AllButIgnored);

    // The target is among all that the ray goes through, near to far.
    static bool CastFromMouseAll(const Thing& target, std::vector<RayHit>& raycastHits, float maxDistance = Endless,
                                 uint32_t layerMask = AllButIgnored);
    static bool CastFromMouseAll(const Thing& target, float maxDistance = Endless, uint32_t layerMask = AllButIgnored);
};

// What fingers would reach under the pointer, front-most first; nothing without an event system.
struct UniversalRaycaster {
    static std::vector<PointerHit> Cast(uint32_t layerMask = AllButIgnored);
    static bool IsOnTop(Ref<Object> go, uint32_t layerMask = AllButIgnored);
};

}  // namespace quillo
