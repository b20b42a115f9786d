#include "ui/Painter.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstddef>

#include "base/Log.h"
#include "view/Renderer.h"

namespace engine {

void Painter::Paint(Rectangle area, Rectangle uv, Colour c, const std::shared_ptr<Texture>& texture, float radius) {
    if (c.a * alpha <= 0) return;    // invisible: it is there only to be touched
    Vec2 middle = area.Centre(), half = Vec2(area.width, area.height) / 2.0f;
    if (clip) {
        Vec2 low = glm::max(Vec2(area.x, area.y), Vec2(clip->x, clip->y));
        Vec2 high = glm::min(Vec2(area.x + area.width, area.y + area.height), Vec2(clip->x + clip->width, clip->y + clip->height));
        if (low.x >= high.x || low.y >= high.y) return;
        Vec2 share = Vec2(uv.width, uv.height) / Vec2(area.width, area.height);
        uv = {uv.x + (low.x - area.x) * share.x, uv.y + (low.y - area.y) * share.y, (high.x - low.x) * share.x, (high.y - low.y) * share.y};
        area = {low.x, low.y, high.x - low.x, high.y - low.y};
    }
    auto byte = [](float v) { return uint32_t(Clamp01(v) * 255 + 0.5f); };
    uint32_t colour = byte(c.r) | byte(c.g) << 8 | byte(c.b) << 16 | byte(c.a * alpha) << 24;
    Vec3 shape = radius > 0 ? Vec3(half, std::min({radius, half.x, half.y})) : Vec3(0);
    if (batches.empty() || batches.back().texture != texture || batches.back().shape != shape ||
        batches.back().grey != grey)
        batches.push_back({texture, shape, grey, int(corners.size()), 0});
    Corner quad[4];
    for (int i = 0; i < 4; i++) {
        float x = i & 1 ? 1.0f : 0.0f, y = i & 2 ? 1.0f : 0.0f;
        Vec2 at(area.x + x * area.width, area.y + y * area.height);
        quad[i] = {Vec3(place * Vec4(at, 0, 1)), {uv.x + x * uv.width, uv.y + y * uv.height}, colour, at - middle};
    }
    for (int i : {0, 2, 1, 1, 2, 3}) corners.push_back(quad[i]);
    batches.back().count += 6;
}

namespace {

// The painter's OpenGL objects.
struct Card {
    GLuint program = 0, array = 0, buffer = 0;
    GLint toClip = 0, plain = 0, shape = 0, grey = 0;
};

const char* const Corners = R"(#version 300 es
    layout(location = 0) in vec3 position;
    layout(location = 1) in vec2 coordinate;
    layout(location = 2) in vec4 colour;
    layout(location = 3) in vec2 fromMiddle;
    uniform mat4 toClip;
    out vec2 at;
    out vec4 tint;
    out highp vec2 inside;
    void main() {
        at = coordinate;
        tint = colour;
        inside = fromMiddle;
        gl_Position = toClip * vec4(position, 1.0);
    })";

const char* const Pixels = R"(#version 300 es
    precision mediump float;
    in highp vec2 at;
    in vec4 tint;
    in highp vec2 inside;
    uniform sampler2D picture;
    uniform bool plain, grey;
    uniform highp vec3 shape;
    out vec4 pixel;
    void main() {
        pixel = plain ? tint : texture(picture, at) * tint;
        if (grey) pixel.rgb = mix(vec3(0.35, 0.33, 0.45), vec3(0.93, 0.92, 0.97), dot(pixel.rgb, vec3(0.30, 0.59, 0.11)));
        if (shape.z <= 0.0) return;
        highp vec2 beyond = abs(inside) - shape.xy + shape.z;
        highp float edge = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - shape.z;
        pixel.a *= clamp(0.5 - edge / fwidth(edge), 0.0, 1.0);
    })";

Card& OnCard() {
    static Card card;
    if (card.program) return card;
    card.program = glCreateProgram();
    for (auto [kind, code] : {std::pair(GL_VERTEX_SHADER, Corners), std::pair(GL_FRAGMENT_SHADER, Pixels)}) {
        GLuint shader = glCreateShader(GLenum(kind));
        glShaderSource(shader, 1, &code, nullptr);
        glCompileShader(shader);
        glAttachShader(card.program, shader);
        glDeleteShader(shader);
    }
    glLinkProgram(card.program);
    GLint good = 0;
    glGetProgramiv(card.program, GL_LINK_STATUS, &good);
    if (!good) engineLog.Fault("the painter's shader does not link");
    card.toClip = glGetUniformLocation(card.program, "toClip");
    card.plain = glGetUniformLocation(card.program, "plain");
    card.shape = glGetUniformLocation(card.program, "shape");
    card.grey = glGetUniformLocation(card.program, "grey");
    glGenVertexArrays(1, &card.array);
    glGenBuffers(1, &card.buffer);
    return card;
}

}  // namespace

void Painter::Draw(const Mat4& toClip) {
    if (!corners.empty() && renderer.IsOpen()) {
        Card& card = OnCard();
        glUseProgram(card.program);
        glUniformMatrix4fv(card.toClip, 1, GL_FALSE, &toClip[0][0]);
        glBindVertexArray(card.array);
        glBindBuffer(GL_ARRAY_BUFFER, card.buffer);
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof(Corner)), corners.data(), GL_STREAM_DRAW);
        auto value = [](GLuint place, GLint count, GLenum kind, size_t offset) {
            glEnableVertexAttribArray(place);
            glVertexAttribPointer(place, count, kind, kind == GL_UNSIGNED_BYTE, sizeof(Corner), reinterpret_cast<void*>(offset));
        };
        value(0, 3, GL_FLOAT, offsetof(Corner, at));
        value(1, 2, GL_FLOAT, offsetof(Corner, uv));
        value(2, 4, GL_UNSIGNED_BYTE, offsetof(Corner, colour));
        value(3, 2, GL_FLOAT, offsetof(Corner, inside));
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_CULL_FACE);
        glEnable(GL_BLEND);
        glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        glActiveTexture(GL_TEXTURE0);
        for (const Batch& batch : batches) {
            if (batch.texture) batch.texture->Use();
            glUniform1i(card.plain, !batch.texture);
            glUniform3f(card.shape, batch.shape.x, batch.shape.y, batch.shape.z);
            glUniform1i(card.grey, batch.grey);
            glDrawArrays(GL_TRIANGLES, batch.first, batch.count);
            renderer.draws++;
        }
        glBindVertexArray(0);
    }
    corners.clear();
    batches.clear();
}

}  // namespace engine
