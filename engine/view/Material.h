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
    // Opaque parts draw first, then transparent ones; in both groups a lower queue draws first. Transparent parts with equal
    // queues draw back to front. Transparent parts with a queue below 2000 draw before the rims of Glow.
    int queue = 2000;
    std::map<std::string, float> numbers;    // more values for the shader, by name; "cutOff": lowest alpha of visible pixels
    std::map<std::string, Colour> colours;   // more colours for the shader, by name

    static void Describe(Type<Material>& type);
};

}  // namespace engine
