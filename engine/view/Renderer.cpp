#include "view/Renderer.h"

#include <epoxy/gl.h>
#include <zlib.h>

#include <algorithm>
#include <map>

#include "base/Files.h"
#include "base/Log.h"
#include "view/Light.h"
#include "view/MeshOnCard.h"
#include "view/Particles.h"
#include "view/Renderers.h"
#include "view/Shaders.h"
#include "world/World.h"

namespace engine {

Renderer renderer;

namespace {

constexpr int ShadowSize = 2048;

struct Program {
    GLuint name = 0;
    std::map<std::string, GLint> places;
    GLint At(const char* uniform) {
        auto known = places.find(uniform);
        return known != places.end() ? known->second : places[uniform] = glGetUniformLocation(name, uniform);
    }
    void Set(const char* uniform, float value) { glUniform1f(At(uniform), value); }
    void Set(const char* uniform, int value) { glUniform1i(At(uniform), value); }
    void Set(const char* uniform, Vec2 value) { glUniform2fv(At(uniform), 1, &value[0]); }
    void Set(const char* uniform, Vec3 value) { glUniform3fv(At(uniform), 1, &value[0]); }
    void Set(const char* uniform, Vec4 value) { glUniform4fv(At(uniform), 1, &value[0]); }
    void Set(const char* uniform, const Mat4& value) { glUniformMatrix4fv(At(uniform), 1, GL_FALSE, &value[0][0]); }
};

GLuint Compile(GLenum kind, const std::string& code) {
    GLuint shader = glCreateShader(kind);
    const char* text = code.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good) {
        char message[2000] = "";
        glGetShaderInfoLog(shader, sizeof message, nullptr, message);
        engineLog.Fault(std::string("a shader does not compile: ") + message);
    }
    return shader;
}

Program Link(const std::string& defines, const char* corners, const char* pixels) {
    std::string head = "#version 300 es\nprecision highp float;\nprecision highp int;\n" + defines;
    bool shades = defines.find("LIT") != std::string::npos;
    Program program{glCreateProgram(), {}};
    GLuint vertex = Compile(GL_VERTEX_SHADER, head + (corners == CornerCode ? ShadingCode : "") + corners);
    GLuint fragment = Compile(GL_FRAGMENT_SHADER, head + (shades ? ShadingCode : "uniform vec3 eye;\n") + pixels);
    glAttachShader(program.name, vertex);
    glAttachShader(program.name, fragment);
    glLinkProgram(program.name);
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    GLint good = 0;
    glGetProgramiv(program.name, GL_LINK_STATUS, &good);
    if (!good) {
        char message[2000] = "";
        glGetProgramInfoLog(program.name, sizeof message, nullptr, message);
        engineLog.Fault(std::string("a shader does not link: ") + message);
    }
    return program;
}

struct Item {
    MeshRenderer* renderer;
    const Material* material;
    int part;
    float distance;
};

// The six planes of what a camera sees, pointing inwards.
struct Frustum {
    explicit Frustum(const Mat4& clip) {
        Mat4 rows = glm::transpose(clip);
        for (int i = 0; i < 3; i++) planes[i * 2] = rows[3] + rows[i], planes[i * 2 + 1] = rows[3] - rows[i];
    }
    bool Sees(const Mesh::Box& box) const {
        for (const Vec4& plane : planes) {
            Vec3 furthest{plane.x > 0 ? box.high.x : box.low.x, plane.y > 0 ? box.high.y : box.low.y,
                          plane.z > 0 ? box.high.z : box.low.z};
            if (glm::dot(Vec3(plane), furthest) + plane.w < 0) return false;
        }
        return true;
    }
    Vec4 planes[6];
};

}  // namespace

struct Renderer::Parts {
    std::map<std::string, Program> programs;
    GLuint shadowFrame = 0, shadowMap = 0, emptyArray = 0;
    Mat4 toShadow{1};
    uint64_t shadowKey = 0;
    std::shared_ptr<Material> plain = std::make_shared<Material>();
    std::vector<Ref<MeshRenderer>> seen;

    Program& Get(const std::string& defines, const char* corners = CornerCode, const char* pixels = PixelCode) {
        auto known = programs.find(defines);
        if (known == programs.end()) known = programs.emplace(defines, Link(defines, corners, pixels)).first;
        return known->second;
    }
};

Renderer::Renderer() : parts(std::make_unique<Parts>()) {}
Renderer::~Renderer() { open = false; }

bool Renderer::Open() {
    open = true;
    glGenVertexArrays(1, &parts->emptyArray);
    glGenTextures(1, &parts->shadowMap);
    glBindTexture(GL_TEXTURE_2D, parts->shadowMap);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT16, ShadowSize, ShadowSize, 0, GL_DEPTH_COMPONENT,
                 GL_UNSIGNED_SHORT, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
    glGenFramebuffers(1, &parts->shadowFrame);
    glBindFramebuffer(GL_FRAMEBUFFER, parts->shadowFrame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, parts->shadowMap, 0);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    return true;
}

void Renderer::Close() {
    parts = std::make_unique<Parts>();
    open = false;
}

// Which things are in view is part of the game: it holds without a picture, too.
void Renderer::See(const std::vector<Ref<Camera>>& cameras) {
    std::vector<std::pair<Frustum, uint32_t>> views;
    for (const auto& camera : cameras) views.emplace_back(Frustum(camera->Projection() * camera->View()), camera->layers);
    std::vector<Ref<MeshRenderer>> before = std::exchange(parts->seen, {});
    for (const auto& r : before)
        if (r) r->visible = false;
    for (const auto& r : FindAll<MeshRenderer>()) {
        if (!r->IsActive() || !r->mesh) continue;
        Mesh::Box bounds = r->Bounds();
        for (const auto& [frustum, layers] : views) r->visible |= (layers >> r->object->layer & 1) && frustum.Sees(bounds);
        if (r->visible) parts->seen.push_back(r);
    }
    // Listeners may destroy what is still to be asked.
    std::vector<Ref<MeshRenderer>> now = parts->seen;
    for (const auto& r : before)
        if (r && !r->visible) r->shown = false, r->onBecameInvisible.Raise();
    for (const auto& r : now)
        if (r && !std::exchange(r->shown, true)) r->onBecameVisible.Raise();
}

void Renderer::Frame() {
    if (!drawing) return;
    std::vector<Ref<Camera>> cameras = FindAll<Camera>();
    std::erase_if(cameras, [](const auto& camera) { return !camera->IsActive(); });
    std::stable_sort(cameras.begin(), cameras.end(), [](const auto& a, const auto& b) { return a->depth < b->depth; });
    See(cameras);
    if (!open) return;
    triangles = draws = 0;
    for (const auto& camera : cameras)
        if (camera && camera->IsActive()) Draw(*camera);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(0, 0, screen.width, screen.height);
    if (overlay) overlay();
}

namespace {

void DrawMesh(Program& program, MeshRenderer& what, int part, const Mat4& toClip) {
    Mesh::OnCard* card = what.mesh->Use();
    if (!card || part >= int(card->parts.size()) || !card->parts[size_t(part)].count) return;
    if (auto skinned = dynamic_cast<SkinnedMeshRenderer*>(&what); skinned && !what.mesh->bones.empty()) {
        Vec4 rows[192];
        std::vector<Mat4> pose = skinned->Pose();
        size_t count = std::min<size_t>(pose.size(), 64);
        for (size_t i = 0; i < count; i++) {
            Mat4 turned = glm::transpose(pose[i]);
            for (int r = 0; r < 3; r++) rows[i * 3 + size_t(r)] = turned[r];
        }
        glUniform4fv(program.At("pose"), GLsizei(count * 3), &rows[0][0]);
    } else {
        program.Set("toWorld", what.object->Matrix());
    }
    program.Set("toClip", toClip);
    glBindVertexArray(card->array);
    const auto& range = card->parts[size_t(part)];
    glDrawElements(GL_TRIANGLES, range.count, GL_UNSIGNED_INT, reinterpret_cast<void*>(size_t(range.first) * 4));
    renderer.triangles += range.count / 3;
    renderer.draws++;
}

bool IsSkinned(MeshRenderer& what) { return what.mesh && !what.mesh->bones.empty(); }

}  // namespace

void Renderer::Draw(Camera& camera) {
    if (!open) return;
    bool full = tier == Tier::Full;
    Ref<Light> found = Find<Light>();
    static const Light daylight;
    const Light& light = found ? *found : daylight;
    Vec3 toSun = found ? -found->object->Forward() : Normalized({0.52f, 0.66f, 0.62f});
    std::vector<Ref<MeshRenderer>> all = FindAll<MeshRenderer>();
    std::erase_if(all, [](const auto& r) { return !r->IsActive() || !r->mesh; });

    // Shadows: a box around what the camera looks at.
    Vec3 eye = camera.object->Position(), ahead = camera.object->Forward();
    float reach = light.shadowReach;
    float distance = ahead.y < -0.05f ? std::clamp(-eye.y / ahead.y, 1.0f, reach) : reach * 0.4f;
    Vec3 focus = eye + ahead * distance;
    Mat4 sunView = glm::inverse(Placement({0, 0, 0}, LookRotation(-toSun), Vec3(1)));
    Vec3 middle = Vec3(sunView * Vec4(focus, 1));
    float texel = reach / ShadowSize;
    middle = glm::floor(middle / (texel * 16)) * (texel * 16);
    Mat4 box(1);
    for (int i = 0; i < 3; i++) box[i][i] = i < 2 ? 2 / reach : 1 / reach, box[3][i] = -middle[i] * box[i][i];
    uint64_t key = 1469598103934665603u;
    auto mix = [&](uint64_t value) { key = (key ^ value) * 1099511628211u; };
    for (int i = 0; i < 3; i++) mix(uint64_t(int64_t(middle[i] * 1000)));
    for (const auto& r : all)
        if (r->castsShadow && (full || !IsSkinned(*r))) mix(r->object->Moves()), mix(uint64_t(reinterpret_cast<size_t>(r->mesh.get())));
    if (full || key != parts->shadowKey) {
        parts->shadowKey = key;
        parts->toShadow = box * sunView;
        glBindFramebuffer(GL_FRAMEBUFFER, parts->shadowFrame);
        glViewport(0, 0, ShadowSize, ShadowSize);
        glDepthMask(GL_TRUE);
        glClear(GL_DEPTH_BUFFER_BIT);
        glEnable(GL_DEPTH_TEST);
        glEnable(GL_CULL_FACE);
        glFrontFace(GL_CW);
        glDisable(GL_BLEND);
        glEnable(GL_POLYGON_OFFSET_FILL);
        glPolygonOffset(1.5f, 2);
        for (const auto& r : all) {
            if (!r->castsShadow || (!full && IsSkinned(*r))) continue;
            Program& program = parts->Get(IsSkinned(*r) ? "#define SKINNED\n" : "");
            glUseProgram(program.name);
            for (size_t i = 0; i < r->mesh->parts.size(); i++) {
                const Material* material = i < r->materials.size() ? r->materials[i].get() : nullptr;
                if (!material || (material->queue < 3000 && material->shader == "toy"))
                    DrawMesh(program, *r, int(i), parts->toShadow);
            }
        }
        glDisable(GL_POLYGON_OFFSET_FILL);
    }

    Vec2 size = camera.target ? Vec2(camera.target->Width(), camera.target->Height()) : Vec2(screen.width, screen.height);
    glBindFramebuffer(GL_FRAMEBUFFER, camera.target ? camera.target->Frame() : 0);
    glViewport(0, 0, int(size.x), int(size.y));
    glDepthMask(GL_TRUE);
    if (camera.clear != Camera::Clear::Nothing) {
        bool colour = camera.clear != Camera::Clear::Depth;
        glClearColor(camera.background.r, camera.background.g, camera.background.b, camera.background.a);
        glClear(GL_DEPTH_BUFFER_BIT | (colour ? GL_COLOR_BUFFER_BIT : 0));
    }
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CW);
    glDisable(GL_BLEND);
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

    Mat4 toClip = camera.Projection() * camera.View();
    Frustum frustum(toClip);
    std::vector<Item> items;
    for (const auto& r : all) {
        if (!(camera.layers >> r->object->layer & 1)) continue;
        Mesh::Box bounds = r->Bounds();
        if (!frustum.Sees(bounds)) continue;
        float away = glm::dot((bounds.low + bounds.high) / 2.0f - eye, ahead);
        for (size_t i = 0; i < r->mesh->parts.size(); i++) {
            const Material* material = i < r->materials.size() ? r->materials[i].get()
                                       : r->materials.empty() ? nullptr : r->materials[0].get();
            items.push_back({r.Get(), material ? material : parts->plain.get(), int(i), away});
        }
    }
    std::stable_sort(items.begin(), items.end(), [](const Item& a, const Item& b) {
        if (a.material->queue != b.material->queue) return a.material->queue < b.material->queue;
        if (a.renderer->order != b.renderer->order) return a.renderer->order < b.renderer->order;
        return a.material->queue < 3000 ? a.distance < b.distance : a.distance > b.distance;
    });

    auto sky = [&] {
        if (camera.clear != Camera::Clear::Sky) return;
        Program& program = parts->Get("#define SKY\n", SkyCorners, SkyPixels);
        glUseProgram(program.name);
        glBindVertexArray(parts->emptyArray);
        program.Set("horizon", Vec3(light.horizon.r, light.horizon.g, light.horizon.b));
        program.Set("zenith", Vec3(light.zenith.r, light.zenith.g, light.zenith.b));
        Mat4 direction = glm::inverse(camera.Projection() * glm::inverse(Placement(Vec3(0), camera.object->Rotation(), Vec3(1))));
        program.Set("toWorldDirection", direction);
        glDisable(GL_CULL_FACE);
        glDepthMask(GL_FALSE);
        glDrawArrays(GL_TRIANGLES, 0, 3);
        glDepthMask(GL_TRUE);
        glEnable(GL_CULL_FACE);
    };

    bool seeThrough = false;
    std::string last;
    Program* program = nullptr;
    for (const Item& item : items) {
        const Material& material = *item.material;
        bool through = material.queue >= 3000 || material.colour.a < 1;
        if (through && !seeThrough) {
            sky();    // behind what can be seen through
            seeThrough = true;
            glEnable(GL_BLEND);
            glDepthMask(GL_FALSE);
            last.clear();
        }
        bool lit = material.shader == "toy" || material.shader == "glass";
        std::string defines = lit ? "#define LIT\n" : "";
        if (lit && full) defines += "#define FULL\n";
        if (IsSkinned(*item.renderer)) defines += "#define SKINNED\n";
        if (material.texture) defines += "#define TEXTURED\n";
        if (material.shader == "blob") defines += "#define BLOB\n";
        if (defines != last || !program) {
            last = defines;
            program = &parts->Get(defines);
            glUseProgram(program->name);
            program->Set("eye", eye);
            program->Set("toSun", toSun);
            program->Set("sun", light.sun);
            program->Set("sky", light.sky);
            program->Set("ground", light.ground);
            program->Set("rim", light.rim);
            program->Set("haze", Vec4(light.haze, light.hazeShare));
            program->Set("hazeReach", Vec2(light.hazeFrom, light.hazeDepth));
            program->Set("toShadow", parts->toShadow);
            program->Set("shadows", 1);
            program->Set("picture", 0);
            glActiveTexture(GL_TEXTURE1);
            glBindTexture(GL_TEXTURE_2D, parts->shadowMap);
            glActiveTexture(GL_TEXTURE0);
        }
        glBlendFunc(GL_SRC_ALPHA, material.shader == "add" ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
        program->Set("tint", Vec4(material.colour.r, material.colour.g, material.colour.b, material.colour.a));
        program->Set("textureArea", Vec4(material.textureScale, material.textureOffset));
        auto cutOff = material.numbers.find("cutOff");
        program->Set("cutOff", cutOff == material.numbers.end() ? 0.01f : cutOff->second);
        if (material.texture) material.texture->Use();
        DrawMesh(*program, *item.renderer, item.part, toClip);
    }
    if (!seeThrough) sky();
    glDepthMask(GL_TRUE);
    glDisable(GL_BLEND);
    glBindVertexArray(0);
}

std::vector<uint32_t> Renderer::Picture() {
    std::vector<uint32_t> pixels(size_t(screen.width) * size_t(screen.height));
    if (!open) return pixels;
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glReadPixels(0, 0, screen.width, screen.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    for (uint32_t& pixel : pixels) pixel |= 0xFF000000;
    return pixels;
}

bool WritePng(const std::string& file, int width, int height, const std::vector<uint32_t>& pixels) {
    std::string rows;
    for (int y = height - 1; y >= 0; y--) {    // files begin at the top
        rows += '\0';
        rows.append(reinterpret_cast<const char*>(&pixels[size_t(y) * size_t(width)]), size_t(width) * 4);
    }
    uLongf packedSize = compressBound(rows.size());
    std::string packed(packedSize, '\0');
    compress2(reinterpret_cast<Bytef*>(packed.data()), &packedSize, reinterpret_cast<const Bytef*>(rows.data()), rows.size(), 6);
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
