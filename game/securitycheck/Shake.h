#pragma once

#include "world/Tween.h"

namespace police {

// Shakes to and fro by fewer and fewer degrees, and stands as before.
inline Tween Shake(Ref<Object> thing, float degrees, float seconds) {
    const Vec3 rest = thing->LocalEuler();
    auto lean = [thing, rest, degrees](float share) {
        thing->SetLocalEuler(rest + Vec3(0, 0, degrees * (1 - share) * std::sin(share * 10 * Pi)));
    };
    return TweenTo(thing.Get(), [] { return 0.0f; }, lean, 1, seconds).With(Ease::Linear);
}

}  // namespace police
