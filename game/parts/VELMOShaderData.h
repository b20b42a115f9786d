#pragma once

#include "memory/Prelude.h"
#include "view/Renderer.h"

namespace police {

// Sets how dark the shadows in its scene are.
class VELMOShaderData : public Component {
public:
    Colour VELMOShaderShadowColor{0, 0, 0, 1};    // colour of the sunlight that remains in a shadow
    float VELMOShaderLightmapOpacity = 1;         // strength of the ambient occlusion baked into the models, 0 to 1

    void OnFirstFrame() override {
        renderer.colours["_VELMOShaderShadowColor"] = VELMOShaderShadowColor;
        renderer.numbers["_VELMOShaderLightmapOpacity"] = VELMOShaderLightmapOpacity;
    }
    static void Describe(Type<VELMOShaderData>& type) {
        type.Field("VELMOShaderShadowColor", &VELMOShaderData::VELMOShaderShadowColor);
        type.Field("VELMOShaderLightmapOpacity", &VELMOShaderData::VELMOShaderLightmapOpacity);
    }
};

}  // namespace police
