#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/Maths.h"
#include "data/Asset.h"

namespace engine {

// A picture, in 8-bit sRGB with straight alpha; the first row is the lowest. It lies in memory until it is first drawn,
// so that a program without a screen needs no graphics at all.
class Texture : public Asset {
public:
    Texture(int width, int height, std::vector<uint32_t> pixels = {});
    ~Texture() override;
    static std::shared_ptr<Texture> FromFile(std::string_view pngOrJpegBytes);    // null when it is neither
    static const char* FaultOfFile();                                             // why it has just given null

    int Width() const { return width; }
    int Height() const { return height; }
    std::span<const uint32_t> Pixels() const { return pixels; }    // 0xAABBGGRR
    std::span<uint32_t> Change() { stale = true; return pixels; }    // in place
    bool IsClear() const { return clear; }    // in places; what lies behind shows there

    bool clamped = true;      // else it repeats

    unsigned Use();           // its name in the graphics context; brings it there first

protected:
    int width, height;
    std::vector<uint32_t> pixels;
    unsigned handle = 0;
    bool clear = false, stale = true, wrapped = false;    // as it lies in the context
};

// A texture that cameras draw into, with a depth of its own.
class RenderTarget : public Texture {
public:
    RenderTarget(int width, int height);
    ~RenderTarget() override;
    std::vector<uint32_t> ReadBack();    // the picture as it is now, the first row the lowest
    void Clear(Colour colour);
    void Paint(Texture& picture);        // all over it, stretched; what is clear in the picture stays as it was

    unsigned Frame();                    // its framebuffer's name
    void Drawn();                        // a picture is complete: readies it for being shown smaller
    static void Describe(Type<RenderTarget>& type) { type.Base<Texture>(); }

private:
    unsigned frame = 0, depth = 0;
};

// Pixels as a texture has them.
bool WritePng(const std::string& file, int width, int height, const std::vector<uint32_t>& pixels);

}  // namespace engine
