#include "view/Texture.h"

#include <epoxy/gl.h>
#include <turbojpeg.h>
#include <zlib.h>

#include <algorithm>
#include <cstdlib>
#include <cstring>

namespace {

// A small file may unpack to more than fits into memory. The largest picture allowed needs half of this limit.
void* Room(void* old, size_t bytes) { return bytes > 128 << 20 ? nullptr : std::realloc(old, bytes); }

}  // namespace

#define STB_IMAGE_IMPLEMENTATION
#define STBI_ONLY_PNG
#define STBI_MAX_DIMENSIONS 4096
#define STBI_MALLOC(bytes) Room(nullptr, bytes)
#define STBI_REALLOC Room
#define STBI_FREE std::free
#include <stb/stb_image.h>

#include "base/Files.h"
#include "view/Renderer.h"

namespace engine {

namespace {

bool HasTransparency(const std::vector<uint32_t>& pixels) {
    return std::any_of(pixels.begin(), pixels.end(), [](uint32_t pixel) { return pixel >> 24 < 250; });
}

// These return pixels as in Texture, or none if the file is unreadable or too large.
std::vector<uint32_t> ReadPng(std::string_view bytes, int& width, int& height) {
    int channels = 0;
    auto data = reinterpret_cast<const stbi_uc*>(bytes.data());
    stbi_uc* read = stbi_load_from_memory(data, int(bytes.size()), &width, &height, &channels, 4);
    if (!read) return {};
    std::vector<uint32_t> pixels(size_t(width) * size_t(height));
    for (int y = 0; y < height; y++)    // files begin at the top
        std::memcpy(&pixels[size_t(height - 1 - y) * size_t(width)], read + size_t(y) * size_t(width) * 4,
                    size_t(width) * 4);
    stbi_image_free(read);
    return pixels;
}

std::vector<uint32_t> ReadJpeg(std::string_view bytes, int& width, int& height) {
    std::unique_ptr<void, int (*)(tjhandle)> reader(tjInitDecompress(), tjDestroy);
    auto data = reinterpret_cast<const unsigned char*>(bytes.data());
    int sampling = 0, space = 0;
    if (tjDecompressHeader3(reader.get(), data, bytes.size(), &width, &height, &sampling, &space)) return {};
    if (std::max(width, height) > STBI_MAX_DIMENSIONS) return {};
    const bool isCmyk = space == TJCS_CMYK || space == TJCS_YCCK;
    std::vector<uint32_t> pixels(size_t(width) * size_t(height));
    if (tjDecompress2(reader.get(), data, bytes.size(), reinterpret_cast<unsigned char*>(pixels.data()), width, 0, height,
                      isCmyk ? TJPF_CMYK : TJPF_RGBA, TJFLAG_BOTTOMUP)) {
        // Despite a warning, there is a picture to show, unless the file is cut off.
        const bool isCut = std::string_view(tjGetErrorStr2(reader.get())).starts_with("Premature end");
        if (isCut || tjGetErrorCode(reader.get()) != TJERR_WARNING) return {};
    }
    if (isCmyk)
        for (uint32_t& pixel : pixels) {    // 255 means no ink
            auto channel = [&](int shift) { return (pixel >> shift & 255) * (pixel >> 24) / 255 << shift; };
            pixel = channel(0) | channel(8) | channel(16) | 0xFF000000;
        }
    return pixels;
}

// Gives transparent pixels the colour of their neighbours. In files they are black, which filtering would show as a dark
// rim.
void Bleed(std::vector<uint32_t>& pixels, int width) {
    size_t wide = size_t(width), all = pixels.size();
    auto take = [&](size_t at, size_t from) {
        if (!(pixels[at] >> 24)) pixels[at] = pixels[from] & 0xFFFFFF;
    };
    for (size_t i = 1; i < all; i++) take(i, i >= wide && !(pixels[i - 1] & 0xFFFFFF) ? i - wide : i - 1);
    for (size_t i = all - 1; i-- > 0;)
        if (!(pixels[i] & 0xFFFFFF)) take(i, i + wide < all && !(pixels[i + 1] & 0xFFFFFF) ? i + wide : i + 1);
}

// Returns the next smaller mipmap. Drivers can make mipmaps, too, but Mesa compiles programs for this, which takes a tenth
// of a second when the first texture appears.
std::vector<uint32_t> Halved(std::span<const uint32_t> pixels, int width, int height) {
    int wide = std::max(width / 2, 1), high = std::max(height / 2, 1);
    std::vector<uint32_t> half(size_t(wide) * size_t(high));
    const uint32_t* low = pixels.data();
    for (size_t y = 0, at = 0; y < size_t(high); y++, low += width * 2) {
        const uint32_t* up = height > 1 ? low + width : low;
        for (size_t x = 0; x < size_t(wide); x++, at++) {
            size_t left = x * 2, right = width > 1 ? left + 1 : left;
            auto mean = [&](int shift) {    // of two of the four channels
                uint32_t sum = 0x20002;
                for (uint32_t pixel : {low[left], low[right], up[left], up[right]}) sum += pixel >> shift & 0xFF00FF;
                return (sum >> 2 & 0xFF00FF) << shift;
            };
            half[at] = mean(0) | mean(8);
        }
    }
    return half;
}

}  // namespace

Texture::Texture(int width, int height, std::vector<uint32_t> given)
    : width(width), height(height), pixels(std::move(given)), transparent(HasTransparency(pixels)) {}

Texture::~Texture() {
    if (handle && renderer.IsOpen()) glDeleteTextures(1, &handle);
}

std::shared_ptr<Texture> Texture::FromFile(std::string_view bytes) {
    int width = 0, height = 0;
    const bool isJpeg = bytes.starts_with("\xFF\xD8");
    std::vector<uint32_t> pixels = isJpeg ? ReadJpeg(bytes, width, height) : ReadPng(bytes, width, height);
    if (pixels.empty()) return nullptr;
    if (HasTransparency(pixels)) Bleed(pixels, width);
    return std::make_shared<Texture>(width, height, std::move(pixels));
}

unsigned Texture::Use() {
    if (!renderer.IsOpen()) return 0;
    if (!handle) glGenTextures(1, &handle);
    glBindTexture(GL_TEXTURE_2D, handle);
    if (stale || wrapped == clamped) {
        wrapped = !clamped;
        GLint wrap = clamped ? GL_CLAMP_TO_EDGE : GL_REPEAT;
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    }
    if (!stale) return handle;
    stale = false;
    auto upload = [](int level, int wide, int high, const uint32_t* from) {
        glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, wide, high, 0, GL_RGBA, GL_UNSIGNED_BYTE, from);
    };
    bool mipped = !pixels.empty();
    upload(0, width, height, mipped ? pixels.data() : nullptr);
    std::vector<uint32_t> smaller;
    for (int level = 1, wide = width, high = height; mipped && (wide > 1 || high > 1); level++) {
        smaller = Halved(smaller.empty() ? pixels : smaller, wide, high);
        wide = std::max(wide / 2, 1), high = std::max(high / 2, 1);
        upload(level, wide, high, smaller.data());
    }
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, mipped ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    return handle;
}

// --- RenderTarget ---

RenderTarget::RenderTarget(int width, int height) : Texture(width, height) {}

RenderTarget::~RenderTarget() {
    if (!frame || !renderer.IsOpen()) return;
    glDeleteFramebuffers(1, &frame);
    glDeleteRenderbuffers(1, &depth);
}

unsigned RenderTarget::Frame() {
    if (frame || !renderer.IsOpen()) return frame;
    Use();
    glGenFramebuffers(1, &frame);
    glGenRenderbuffers(1, &depth);
    glBindRenderbuffer(GL_RENDERBUFFER, depth);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, handle, 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth);
    Clear({0, 0, 0, 0});    // otherwise it shows what was in the card's memory
    return frame;
}

void RenderTarget::Drawn() {
    Use();
    glGenerateMipmap(GL_TEXTURE_2D);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
}

std::vector<uint32_t> RenderTarget::ReadBack() {
    std::vector<uint32_t> read(size_t(width) * size_t(height));
    if (!Frame()) return read;
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, read.data());
    for (uint32_t& pixel : read) {    // blending onto a transparent background has darkened half-transparent pixels
        uint32_t alpha = pixel >> 24;
        if (alpha == 0 || alpha == 255) continue;
        auto channel = [&](int shift) { return std::min((pixel >> shift & 255) * 255 / alpha, 255u) << shift; };
        pixel = channel(0) | channel(8) | channel(16) | alpha << 24;
    }
    return read;
}

void RenderTarget::Clear(Colour colour) {
    if (!Frame()) return;
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glDepthMask(GL_TRUE);
    glClearColor(colour.r, colour.g, colour.b, colour.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void RenderTarget::Paint(Texture& picture) {
    if (Frame()) renderer.Paint(picture, *this);
}

// --- PNG ---

bool WritePng(const std::string& file, int width, int height, const std::vector<uint32_t>& pixels) {
    std::string rows;
    for (int y = height - 1; y >= 0; y--) {    // files begin at the top
        rows += '\0';
        rows.append(reinterpret_cast<const char*>(&pixels[size_t(y) * size_t(width)]), size_t(width) * 4);
    }
    uLongf packedSize = compressBound(rows.size());
    std::string packed(packedSize, '\0');
    compress2(reinterpret_cast<Bytef*>(packed.data()), &packedSize, reinterpret_cast<const Bytef*>(rows.data()),
              rows.size(), 6);
    packed.resize(packedSize);

    auto word = [](uint32_t v) { return std::string{char(v >> 24), char(v >> 16), char(v >> 8), char(v)}; };
    std::string png = "\x89PNG\r\n\x1a\n";
    auto chunk = [&](std::string content) {
        png += word(uint32_t(content.size() - 4)) + content;
        png += word(uint32_t(crc32(0, reinterpret_cast<const Bytef*>(content.data()), uInt(content.size()))));
    };
    chunk("IHDR" + word(uint32_t(width)) + word(uint32_t(height)) + std::string("\x08\x06\0\0\0", 5));
    chunk("IDAT" + packed);
    chunk("IEND");
    return WriteFile(file, png);
}

}  // namespace engine
