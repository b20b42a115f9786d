#pragma once

#include "memory/Prelude.h"
#include "view/Renderer.h"

namespace police {

// How dark the shade of a scene is: what every surface of it asks for.
class VELMOShaderData : public Component {
public:
    Colour VELMOShaderShadowColor{0, 0, 0, 1};    // what is left of the sun in a shadow
    float VELMOShaderLightmapOpacity = 1;         // how much the shade counts that lies in the models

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
