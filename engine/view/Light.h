#pragma once

#include "world/Object.h"

namespace engine {

// The light of a scene: a sun that shines along its object's z axis, sky and ground light, haze. Colours are linear
// shares, 1 for full, since they are amounts of light. The values here are those of outdoors.
class Light : public Component {
public:
    Vec3 sun{0.94f, 0.86f, 0.70f}, sky{0.44f, 0.50f, 0.62f}, ground{0.38f, 0.29f, 0.30f};
    Vec3 rim{0.55f, 0.55f, 0.60f}, haze{0.62f, 0.80f, 0.95f};
    float hazeShare = 0.6f, hazeFrom = 14, hazeDepth = 40;    // share 0: none, as indoors
    Colour horizon{0.72f, 0.88f, 0.97f}, zenith{0.20f, 0.50f, 0.86f};
    float shadowReach = 14;              // metres around what the camera looks at

    static void Describe(Type<Light>& type);
};

}  // namespace engine
