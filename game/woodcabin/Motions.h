#pragma once

#include "world/Tween.h"

namespace police {

// Scales a tapped thing to the fraction `share` of its size, and back.
inline void Squeeze(Ref<Object> thing, float share) {
    Vec3 size = thing->LocalScale();
    ScaleTo(thing, size * share, 0.3f).OnComplete(thing.Get(), [thing, size] { ScaleTo(thing, size, 0.2f); });
}

}  // namespace police
