#pragma once

#include <memory>
#include <vector>

#include "view/Texture.h"

namespace engine {

// Collects the rectangles of one canvas and draws neighbours with the same picture in one go.
class Painter {
public:
    // Everything painted from here on stands there and is tinted so.
    Mat4 place{1};
    float alpha = 1;
    float scale = 1;    // pixels a unit, for sharp letters

    // A radius above 0 rounds the corners; units.
    void Paint(const Rectangle& area, const Rectangle& uv, Colour colour, const std::shared_ptr<Texture>& texture, float radius = 0);
    void Draw(const Mat4& toClip);

private:
    struct Corner {
        Vec3 at;
        Vec2 uv;
        uint32_t colour;
        Vec2 inside;    // from the middle of a rounded area
    };
    struct Batch {
        std::shared_ptr<Texture> texture;
        int first, count;
        Vec3 shape;     // half the size and the radius of a rounded area
    };
    std::vector<Corner> corners;
    std::vector<Batch> batches;
};

}  // namespace engine
