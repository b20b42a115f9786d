/*
 * Holds the roster that lights join when enabled and leave when disabled or destroyed, and
 * registers a light's settings under text names that are independent of the C++ member names.
 */
#include "view/Light.h"

namespace engine {

Roster<Light> Light::active;

void Light::Describe(Type<Light>& type) {
    type.Field("sun", &Light::sun);
    type.Field("sky", &Light::sky);
    type.Field("ground", &Light::ground);
    type.Field("rim", &Light::rim);
    type.Field("haze", &Light::haze);
    type.Field("hazeShare", &Light::hazeShare);
    type.Field("hazeFrom", &Light::hazeFrom);
    type.Field("hazeDepth", &Light::hazeDepth);
    type.Field("horizon", &Light::horizon);
    type.Field("zenith", &Light::zenith);
    type.Field("shadowReach", &Light::shadowReach);
}

}  // namespace engine
