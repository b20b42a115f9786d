#pragma once

#include <map>
#include <string>

#include "view/Texture.h"

namespace engine {

// How a surface is drawn. Most objects need no material: their colours are in the mesh. Renderers may share a material, and
// a change shows on all of them. MeshRenderer::OwnMaterial makes a copy for one renderer.
class Material : public Asset {
public:
    // "toy": lit · "plain": unlit · "glass": lit, transparent except for highlights · "add": unlit, brightens what is behind ·
    // "blob": the soft shadow of ContactBlob · "glow": the rim of Glow
    std::string shader = "toy";
    Colour colour{1, 1, 1, 1};         // multiplies the colours of mesh and texture; alpha below 1: transparent
    std::shared_ptr<Texture> texture;
    Vec2 textureScale{1, 1}, textureOffset{0, 0};
    // Lower draws first. Transparent parts draw after opaque ones, back to front; below 2000, before Glow's rims.
    int queue = 2000;
    std::map<std::string, float> numbers;    // more shader values by name; "cutOff": pixels with less alpha are skipped
    std::map<std::string, Colour> colours;

    static void Describe(Type<Material>& type);
};

}  // namespace engine
