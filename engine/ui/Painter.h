#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "view/Texture.h"

namespace engine {

// Collects the rectangles of one canvas. Successive ones with the same texture need only one draw call.
class Painter {
public:
    // Position, opacity and clipping of everything painted from now on.
    Mat4 place{1};
    float alpha = 1;
    std::optional<Rectangle> clip;    // relative to `place`, like the areas
    float scale = 1;                  // pixels per unit, for sharp letters
    bool grey = false;                // without colours

    // No texture: a plain area. A radius above 0 rounds the corners.
    void Paint(Rectangle area, Rectangle uv, Colour colour, const std::shared_ptr<Texture>& texture, float radius = 0);
    void Draw(const Mat4& toClip);    // and clears the collection

private:
    struct Corner {
        Vec3 at;
        Vec2 uv;
        uint32_t colour;
        Vec2 inside;      // from the middle of a rounded area
    };
    struct Batch {
        std::shared_ptr<Texture> texture;
        Vec3 shape;       // half the size and the radius of a rounded area
        bool grey;
        int first, count;
    };
    std::vector<Corner> corners;
    std::vector<Batch> batches;
};

}  // namespace engine
