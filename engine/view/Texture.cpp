#include "view/Texture.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstring>

#define STB_IMAGE_IMPLEMENTATION
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#include <stb/stb_image.h>

#include "view/Renderer.h"

namespace engine {

Texture::Texture(int width, int height, std::vector<uint32_t> given)
    : width(width), height(height), pixels(std::move(given)) {}

Texture::~Texture() {
    if (handle && renderer.IsOpen()) glDeleteTextures(1, &handle);
}

std::shared_ptr<Texture> Texture::FromFile(std::string_view bytes) {
    int width = 0, height = 0, channels = 0;
    auto data = reinterpret_cast<const stbi_uc*>(bytes.data());
    stbi_uc* read = stbi_load_from_memory(data, int(bytes.size()), &width, &height, &channels, 4);
    if (!read) return nullptr;
    std::vector<uint32_t> pixels(size_t(width) * size_t(height));
    for (int y = 0; y < height; y++)    // files begin at the top
        std::memcpy(&pixels[size_t(height - 1 - y) * size_t(width)], read + size_t(y) * size_t(width) * 4, size_t(width) * 4);
    stbi_image_free(read);
    return std::make_shared<Texture>(width, height, std::move(pixels));
}

void Texture::SetPixels(std::vector<uint32_t> changed) {
    pixels = std::move(changed);
    stale = true;
}

unsigned Texture::Use() {
    if (!renderer.IsOpen()) return 0;
    if (!handle) glGenTextures(1, &handle);
    glBindTexture(GL_TEXTURE_2D, handle);
    if (!stale) return handle;
    stale = false;
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 pixels.empty() ? nullptr : pixels.data());
    bool mipped = !pixels.empty();
    if (mipped) glGenerateMipmap(GL_TEXTURE_2D);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, mipped ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    GLint wrap = clamped ? GL_CLAMP_TO_EDGE : GL_REPEAT;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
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
    return frame;
}

std::vector<uint32_t> RenderTarget::ReadBack() {
    std::vector<uint32_t> read(size_t(width) * size_t(height));
    if (!Frame()) return read;
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, read.data());
    return read;
}

void RenderTarget::Clear(Colour colour) {
    if (!Frame()) return;
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glDepthMask(GL_TRUE);
    glClearColor(colour.r, colour.g, colour.b, colour.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

}  // namespace engine
