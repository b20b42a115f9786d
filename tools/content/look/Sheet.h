#pragma once

#include <string>
#include <vector>

#include "view/Renderer.h"

namespace content {

// A large picture that consists of several smaller ones, which the renderer has drawn.
class Sheet {
public:
    Sheet(int width, int height) : width(width), height(height), pixels(size_t(width) * size_t(height), 0xFFFFFFFF) {}

    // Copies the renderer's last frame into the large picture. x, y: where the frame's upper left corner goes, in pixels.
    void Add(int x, int y) {
        std::vector<uint32_t> picture = engine::renderer.Picture();
        size_t wide = size_t(engine::screen.width), high = size_t(engine::screen.height);
        for (size_t line = 0; line < high; line++)
            std::copy_n(&picture[line * wide], wide,
                        &pixels[(size_t(height - y) - high + line) * size_t(width) + size_t(x)]);
    }
    bool Write(const std::string& file) const { return engine::WritePng(file, width, height, pixels); }

private:
    int width, height;
    std::vector<uint32_t> pixels;
};

}  // namespace content
