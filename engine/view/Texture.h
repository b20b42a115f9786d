#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/Maths.h"
#include "data/Asset.h"

namespace engine {

// A picture in 8-bit sRGB with straight alpha, bottom row first. It is uploaded when first drawn, so that a program without
// a screen needs no graphics context.
class Texture : public Asset {
public:
    Texture(int width, int height, std::vector<uint32_t> pixels = {});    // only a RenderTarget may leave out `pixels`
    ~Texture() override;
    static std::shared_ptr<Texture> FromFile(std::string_view pngOrJpegBytes);    // null if unreadable or too large

    int Width() const { return width; }
    int Height() const { return height; }
    std::span<const uint32_t> Pixels() const { return pixels; }    // 0xAABBGGRR
    std::span<uint32_t> Change() { stale = true; return pixels; }    // the pixels, for editing in place
    bool IsTransparent() const { return transparent; }    // true if any pixel is transparent, even partly

    bool clamped = true;      // false: the picture repeats beyond its edges

    unsigned Use();           // uploads changes and binds the texture; returns its OpenGL name

protected:
    int width, height;
    std::vector<uint32_t> pixels;
    unsigned handle = 0;
    bool transparent = false, stale = true, wrapped = false;    // `wrapped`: uploaded as a repeating picture
};

// A texture that cameras draw into, with its own depth buffer.
class RenderTarget : public Texture {
public:
    RenderTarget(int width, int height);
    ~RenderTarget() override;
    std::vector<uint32_t> ReadBack();    // the current picture, bottom row first
    void Clear(Colour colour);
    void Paint(Texture& picture);        // draws `picture` over the current one, stretched to the whole target

    unsigned Frame();                    // OpenGL name of the target's framebuffer
    void Drawn();                        // call after drawing: updates the mipmaps
    static void Describe(Type<RenderTarget>& type) { type.Base<Texture>(); }

private:
    unsigned frame = 0, depth = 0;
};

// Writes a PNG file. `pixels` have the order and format of Texture. Returns false if the file can't be written.
bool WritePng(const std::string& file, int width, int height, const std::vector<uint32_t>& pixels);

}  // namespace engine
