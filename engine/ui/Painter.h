#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "view/Texture.h"

namespace engine {

// Collects the rectangles of one canvas, then draws them. Successive rectangles with the same texture need one draw call.
class Painter {
public:
    // Settings for everything painted from now on.
    Mat4 place{1};                    // converts the painted areas to world space
    float alpha = 1;
    std::optional<Rectangle> clip;    // nothing is drawn outside this area; in the same coordinates as painted areas
    float scale = 1;                  // pixels per unit; sets the resolution of letters
    bool grey = false;                // true: draws in shades of grey

    // Adds a rectangle. `place` converts `area` to world space. `uv` is the part of the texture, in fractions. Without a
    // texture, the area has one colour. A radius above 0 rounds the corners.
    void Paint(Rectangle area, Rectangle uv, Colour colour, const std::shared_ptr<Texture>& texture, float radius = 0);
    void Draw(const Mat4& toClip);    // draws the collected rectangles and removes them

private:
    struct Corner {
        Vec3 at;
        Vec2 uv;
        uint32_t colour;
        Vec2 inside;      // position relative to the centre of a rounded area
    };
    struct Batch {
        std::shared_ptr<Texture> texture;
        Vec3 shape;       // of a rounded area: half its width, half its height, corner radius
        bool grey;
        int first, count;
    };
    std::vector<Corner> corners;
    std::vector<Batch> batches;
};

}  // namespace engine
