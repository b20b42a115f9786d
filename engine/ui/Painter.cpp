#include "ui/Painter.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstddef>

#include "base/Log.h"
#include "view/Renderer.h"

namespace engine {

void Painter::Paint(const Rectangle& area, const Rectangle& uv, Colour c, const std::shared_ptr<Texture>& texture,
                    float radius) {
    auto byte = [](float v) { return uint32_t(Clamp01(v) * 255 + 0.5f); };
    uint32_t colour = byte(c.r) | byte(c.g) << 8 | byte(c.b) << 16 | byte(c.a * alpha) << 24;
    Vec2 half = Vec2(area.width, area.height) / 2.0f;
    Vec3 shape = radius > 0 ? Vec3(half, std::min({radius, half.x, half.y})) : Vec3(0);
    if (batches.empty() || batches.back().texture != texture || batches.back().shape != shape)
        batches.push_back({texture, int(corners.size()), 0, shape});
    Corner quad[4];
    for (int i = 0; i < 4; i++) {
        float x = i & 1 ? 1.0f : 0.0f, y = i & 2 ? 1.0f : 0.0f;
        quad[i] = {Vec3(place * Vec4(area.x + x * area.width, area.y + y * area.height, 0, 1)),
                   {uv.x + x * uv.width, uv.y + y * uv.height}, colour, (Vec2(x, y) * 2.0f - 1.0f) * half};
    }
    for (int i : {0, 2, 1, 1, 2, 3}) corners.push_back(quad[i]);
    batches.back().count += 6;
}

namespace {

struct Card { GLuint program = 0, array = 0, buffer = 0; GLint toClip = 0, plain = 0, shape = 0; };

Card& OnCard() {
    static Card card;
    if (card.program) return card;
    const char* vertex = R"(#version 300 es
        layout(location = 0) in vec3 position; layout(location = 1) in vec2 coordinate; layout(location = 2) in vec4 colour;
        layout(location = 3) in vec2 middle; uniform mat4 toClip; out vec2 at; out vec4 tint; out highp vec2 inside;
        void main() { at = coordinate; tint = colour; inside = middle; gl_Position = toClip * vec4(position, 1.0); })";
    const char* fragment = R"(#version 300 es
        precision mediump float; in vec2 at; in vec4 tint; uniform sampler2D picture; uniform bool plain; out vec4 pixel;
        in highp vec2 inside; uniform highp vec3 shape;
        void main() {
            pixel = plain ? tint : texture(picture, at) * tint;
            if (shape.z <= 0.0) return;
            highp vec2 beyond = abs(inside) - shape.xy + shape.z;
            highp float edge = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - shape.z;
            pixel.a *= clamp(0.5 - edge / fwidth(edge), 0.0, 1.0);
        })";
    card.program = glCreateProgram();
    for (auto [kind, code] : {std::pair(GL_VERTEX_SHADER, vertex), std::pair(GL_FRAGMENT_SHADER, fragment)}) {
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
    glGenVertexArrays(1, &card.array);
    glGenBuffers(1, &card.buffer);
    return card;
}

}  // namespace

void Painter::Draw(const Mat4& toClip) {
    if (corners.empty() || !renderer.IsOpen()) return;
    Card& card = OnCard();
    glUseProgram(card.program);
    glUniformMatrix4fv(card.toClip, 1, GL_FALSE, &toClip[0][0]);
    glBindVertexArray(card.array);
    glBindBuffer(GL_ARRAY_BUFFER, card.buffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof(Corner)), corners.data(), GL_STREAM_DRAW);
    for (GLuint i = 0; i < 4; i++) glEnableVertexAttribArray(i);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Corner), reinterpret_cast<void*>(offsetof(Corner, at)));
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), reinterpret_cast<void*>(offsetof(Corner, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Corner), reinterpret_cast<void*>(offsetof(Corner, colour)));
    glVertexAttribPointer(3, 2, GL_FLOAT, GL_FALSE, sizeof(Corner), reinterpret_cast<void*>(offsetof(Corner, inside)));
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glActiveTexture(GL_TEXTURE0);
    for (const Batch& batch : batches) {
        if (batch.texture) batch.texture->Use();
        glUniform1i(card.plain, !batch.texture);
        glUniform3f(card.shape, batch.shape.x, batch.shape.y, batch.shape.z);
        glDrawArrays(GL_TRIANGLES, batch.first, batch.count);
        renderer.draws++;
    }
    glBindVertexArray(0);
}

}  // namespace engine
