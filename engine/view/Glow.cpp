/*
 * Registers the rim's settings and decides which objects get the rim: those below a listed object
 * or, without a list, below the Glow's own.
 */
#include "view/Glow.h"

#include <algorithm>

namespace engine {

Roster<Glow> Glow::active;

void Glow::Describe(Type<Glow>& type) {
    type.Field("colour", &Glow::colour);
    type.Field("width", &Glow::width);
    type.Field("things", &Glow::things);
}

bool Glow::Covers(const Object& other) const {
    if (things.empty()) return other.IsBelow(*object);
    // Empty references are skipped. A list with nothing else covers no object, because only an
    // empty list falls back to the Glow's own object.
    return std::any_of(things.begin(), things.end(),
                       [&](const Ref<Object>& thing) { return thing && other.IsBelow(*thing); });
}

}  // namespace engine
