#pragma once

#include "view/Texture.h"

namespace quillo {

using namespace engine;

// Returns a resized copy of a picture, made on the graphics card.
struct ImageResizeHD {
    static std::shared_ptr<Texture> Process(Texture& tex, int width, int height) {
        RenderTarget target(width, height);
        target.Paint(tex);
        return std::make_shared<Texture>(width, height, target.ReadBack());
    }
};

}  // namespace quillo
