#pragma once

#include "world/Tween.h"

namespace police {

// Gives way under a finger and comes back.
inline void Squeeze(Ref<Object> thing, float share) {
    Vec3 size = thing->LocalScale();
    ScaleTo(thing, size * share, 0.3f).OnComplete(thing.Get(), [thing, size] { ScaleTo(thing, size, 0.2f); });
}

// Shakes about its z axis for a second, by fewer and fewer degrees, and stands as before.
inline Tween Shake(Ref<Object> thing, float degrees) {
    Vec3 rest = thing->LocalEuler();
    auto lean = [thing, rest, degrees](float share) {
        float angle = degrees * (1 - share) * std::sin(share * 10 * Pi);
        thing->SetLocalEuler(rest + Vec3(0, 0, angle));
    };
    return TweenTo(thing.Get(), [] { return 0.0f; }, lean, 1, 1).With(Ease::Linear);
}

}  // namespace police
