/*
 * Finds out what is under the pointer. RayUtil sends a ray from the main camera into the scene,
 * while UniversalRaycaster asks the event system. The overloads without a parameter for hits call
 * the others and drop the details.
 */
#include "kit/RayUtil.h"

#include <algorithm>

#include "view/Camera.h"

namespace quillo {
namespace {

Ray PointerRay() { return Camera::Main()->RayThrough(input.Pointer()); }

// The target can be the collider itself or the object it belongs to.
bool Meets(const RayHit& hit, const Thing& target) {
    return hit.collider.Get() == &target || hit.collider->object == &target;
}

}  // namespace

bool RayUtil::CastFromMouse(const Thing& target, RayHit& raycastHit, float maxDistance, uint32_t layerMask) {
    // Meets reads the hit's collider, so it may run only after a hit. If something else was hit,
    // the result is false although `raycastHit` is filled.
    return Raycast(PointerRay(), raycastHit, maxDistance, layerMask) && Meets(raycastHit, target);
}

bool RayUtil::CastFromMouse(const Thing& target, float maxDistance, uint32_t layerMask) {
    RayHit hit;
    return CastFromMouse(target, hit, maxDistance, layerMask);
}

bool RayUtil::CastFromMouseAll(const Thing& target, std::vector<RayHit>& raycastHits, float maxDistance, uint32_t layerMask) {
    // Replaces the caller's list, which holds all hits even if the target isn't among them.
    raycastHits = RaycastAll(PointerRay(), maxDistance, layerMask);
    return std::ranges::any_of(raycastHits, [&](const RayHit& hit) { return Meets(hit, target); });
}

bool RayUtil::CastFromMouseAll(const Thing& target, float maxDistance, uint32_t layerMask) {
    std::vector<RayHit> hits;
    return CastFromMouseAll(target, hits, maxDistance, layerMask);
}

std::vector<PointerHit> UniversalRaycaster::Cast(uint32_t layerMask) {
    if (!EventSystem::Current()) return {};
    std::vector<PointerHit> hits = EventSystem::HitsAt(input.Pointer());
    // Bit n of the mask admits layer n: mask 4 keeps only layer 2.
    std::erase_if(hits, [&](const PointerHit& hit) { return !(layerMask >> hit.object->layer & 1); });
    return hits;
}

bool UniversalRaycaster::IsOnTop(Ref<Object> go, uint32_t layerMask) {
    std::vector<PointerHit> hits = Cast(layerMask);
    // Cast has already dropped the other layers, so an object there doesn't cover `go`.
    return !hits.empty() && hits.front().object == go;
}

}  // namespace quillo
