#pragma once

#include <map>
#include <string>

#include "view/Texture.h"

namespace engine {

// How a surface is drawn. Most things need none: their colours lie in the mesh. One asset may serve many renderers, and
// a change shows on all of them; a renderer's OwnMaterial gives a copy of its own.
class Material : public Asset {
public:
    // "toy": lit · "plain": colour and texture as they are · "glass": lit, and clear where it does not shine · "add": light
    // that adds up · "blob": the soft shade under a thing · "glow": the rim of Glow
    std::string shader = "toy";
    Colour colour{1, 1, 1, 1};         // multiplies mesh and texture; alpha below 1 makes it see-through
    std::shared_ptr<Texture> texture;
    Vec2 textureScale{1, 1}, textureOffset{0, 0};
    // Lower is drawn first. What is clear comes after all else, far before near; below 2000, before the rims of Glow.
    int queue = 2000;
    std::map<std::string, float> numbers;    // further values by name; "cutOff": the alpha below which nothing is drawn
    std::map<std::string, Colour> colours;

    static void Describe(Type<Material>& type);
};

}  // namespace engine
