#pragma once

#include "view/Roster.h"
#include "world/Object.h"

namespace engine {

// The light of a scene: a sun that shines along its object's z axis, light from sky and ground, and haze. `haze`, `horizon`
// and `zenith` are sRGB. The other colours are linear RGB, with 1 for full light. The defaults are for outdoors.
class Light : public Component {
public:
    Vec3 sun{0.94f, 0.86f, 0.70f}, sky{0.44f, 0.50f, 0.62f}, ground{0.38f, 0.29f, 0.30f};
    Vec3 rim{0.55f, 0.55f, 0.60f};       // additional light on the outlines of objects
    Colour haze{0.788f, 0.894f, 0.976f};
    // Haze begins `hazeFrom` metres from the camera and is thickest `hazeDepth` metres farther. There it replaces the fraction
    // `hazeShare` of an object's colour.
    float hazeShare = 0.6f, hazeFrom = 14, hazeDepth = 40;
    Colour horizon{0.847f, 0.937f, 0.984f}, zenith{0.447f, 0.706f, 0.929f};    // colours of the visible sky
    float shadowReach = 14;              // width of the area with shadows, around the point that the camera looks at, metres

    void OnEnabled() override { active.Join(*this); }
    void OnDisabled() override { active.Leave(*this); }
    ~Light() override { active.Leave(*this); }
    static void Describe(Type<Light>& type);

private:
    friend class Renderer;
    friend class Roster<Light>;
    static Roster<Light> active;
    int place = -1;
};

}  // namespace engine
