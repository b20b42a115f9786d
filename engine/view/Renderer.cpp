#include "view/Renderer.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <bit>

#include "view/Glow.h"
#include "view/Light.h"
#include "view/MeshOnCard.h"
#include "view/Program.h"
#include "view/Scenery.h"
#include "view/Shaders.h"
#include "view/ShadowMap.h"
#include "view/SmoothFrame.h"
#include "world/Clocks.h"
#include "world/World.h"

namespace engine {

Renderer renderer;

namespace {

bool IsTransparent(const Material* material) {    // something behind may show through
    if (!material) return false;
    const std::string& shader = material->shader;
    if (material->texture && material->texture->IsTransparent() && !material->numbers.count("cutOff")) return true;
    return material->queue >= 3000 || material->colour.a < 1 || shader == "glass" || shader == "add" ||
           shader == "blob";
}

// Paints over everything that was drawn before.
bool Clears(const Camera* camera) { return camera->clear == Camera::Clear::Sky || camera->clear == Camera::Clear::Colour; }

unsigned FeaturesOf(const Material* material, bool full) {
    static const std::map<std::string, unsigned> unlit = {{"plain", 0}, {"add", 0}, {"blob", Blob}, {"glow", Shell}};
    unsigned lit = full ? Lit | Full : Lit;
    if (!material) return lit;
    auto known = unlit.find(material->shader);
    unsigned features = known == unlit.end() ? lit : known->second;
    if (material->shader == "glass") features |= Glass;
    if (material->texture) features |= Textured;
    if (material->texture && material->numbers.count("cutOff")) features |= CutOut;
    return features;
}

}  // namespace

struct Renderer::Item {
    MeshRenderer* thing;
    const Material* material;
    int part, queue;    // part -1: all parts
    // In drawing order. A glowing object covers the middle of its own rim.
    enum Turn { Solid, Backdrop, Rim, Rimmed, Transparent } turn;
    float distance;
};

struct Renderer::Parts {
    std::map<unsigned, Program> programs;
    Program sky{"", WholePicture, SkyPixels}, copy{"", WholePicture, CopyPixels};
    Scenery scenery;
    ShadowMap shadows, targetShadows;    // for the screen, and for cameras with a target
    SmoothFrame smooth, targetSmooth;
    std::unique_ptr<RenderTarget> picture;    // what the cameras draw, unless it goes directly to the screen
    GLuint view = 0, poses = 0, noCorners = 0;
    std::vector<Vec4> poseRows;

    Parts() {
        glGenBuffers(1, &view);
        glGenBuffers(1, &poses);
        glGenVertexArrays(1, &noCorners);
        glBindBufferBase(GL_UNIFORM_BUFFER, ViewBinding, view);
    }

    const Program& Use(unsigned features) {
        auto known = programs.find(features);
        if (known == programs.end()) known = programs.emplace(features, Program::For(features)).first;
        known->second.Use();
        return known->second;
    }

    void SetView(const ViewBlock& block) {
        glBindBuffer(GL_UNIFORM_BUFFER, view);
        glBufferData(GL_UNIFORM_BUFFER, sizeof block, &block, GL_STREAM_DRAW);
    }

    // Writes all bones into one buffer; `standing.pose` keeps where those of each object begin.
    void SetPoses(const std::vector<MeshRenderer*>& things) {
        poseRows.clear();
        for (MeshRenderer* thing : things) {
            if (!thing->Bends()) continue;
            thing->standing.pose = int(poseRows.size());
            std::vector<Mat4> pose = static_cast<SkinnedMeshRenderer*>(thing)->Pose();
            for (size_t i = 0; i < pose.size() && i < MostBones; i++) {
                Mat4 rows = glm::transpose(pose[i]);
                poseRows.insert(poseRows.end(), &rows[0], &rows[0] + 3);
            }
            poseRows.resize((poseRows.size() + 15) / 16 * 16);    // offsets must be multiples of 256 bytes
        }
        if (poseRows.empty()) return;
        poseRows.resize(poseRows.size() + MostBones * 3);    // the last offset, too, needs a full block after it
        glBindBuffer(GL_UNIFORM_BUFFER, poses);
        glBufferData(GL_UNIFORM_BUFFER, GLsizeiptr(poseRows.size() * sizeof(Vec4)), poseRows.data(), GL_STREAM_DRAW);
    }

    // Draws one part of a mesh; -1 draws all parts.
    void DrawMesh(const Program& program, MeshRenderer& thing, int part, int level) {
        Mesh::OnCard* card = thing.mesh->Use();
        bool mirrored = false;
        if (thing.Bends()) {
            glBindBufferRange(GL_UNIFORM_BUFFER, PoseBinding, poses,
                              GLintptr(thing.standing.pose) * GLintptr(sizeof(Vec4)), MostBones * 3 * sizeof(Vec4));
        } else {
            const Mat4& place = thing.object->Matrix();
            glUniformMatrix4fv(program.toWorld, 1, GL_FALSE, &place[0][0]);
            mirrored = IsMirrored(place);
        }
        const auto& parts = card->levels[std::min(size_t(level), card->levels.size() - 1)];
        int first = parts.empty() ? 0 : parts[size_t(std::max(part, 0))].first, count = 0;
        for (size_t i = 0; i < parts.size(); i++)
            if (part < 0 || int(i) == part) count += parts[i].count;
        if (!count) return;
        if (mirrored) glFrontFace(GL_CCW);
        glBindVertexArray(card->buffers.array);
        glDrawElements(GL_TRIANGLES, count, GL_UNSIGNED_INT, reinterpret_cast<void*>(size_t(first) * 4));
        if (mirrored) glFrontFace(GL_CW);
        renderer.draws++;
    }

    void DrawScenery(const Program& program, const std::vector<int>& pieces) {
        if (pieces.empty()) return;
        static const Mat4 whereItLies(1);
        glUniformMatrix4fv(program.toWorld, 1, GL_FALSE, &whereItLies[0][0]);
        scenery.Draw(pieces);
        renderer.draws++;
    }

    // Draws a texture over the whole framebuffer.
    void Copy(Texture& from) {
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_CULL_FACE);
        copy.Use();
        glActiveTexture(GL_TEXTURE0);
        from.Use();
        glBindVertexArray(noCorners);
        glDrawArrays(GL_TRIANGLES, 0, 3);
    }

    void DrawShadows(ShadowMap& map, const Camera& camera, const std::vector<MeshRenderer*>& seen, const Light& light,
                     Vec3 toSun);
    void DrawSky(const Camera& camera, const Light& light);
    void DrawItem(const Item& item);
};

void Renderer::Open() {
    parts = std::make_unique<Parts>();
    std::string_view card = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    if (card.find("llvmpipe") != card.npos || card.find("softpipe") != card.npos) quality.StayCheap();
}

void Renderer::Close() {
    for (MeshRenderer* thing : MeshRenderer::active.All()) thing->standing = {};
    parts = nullptr;
}

Renderer::Renderer() = default;
Renderer::~Renderer() = default;

// Without material, order and bones, so that Scenery can draw it together with others.
bool Renderer::IsPlain(const MeshRenderer& thing) {
    return thing.order == 0 && !thing.isTransparent && !thing.Bends() &&
           std::all_of(thing.materials.begin(), thing.materials.end(), [](const auto& material) { return !material; });
}

void Renderer::Prepare() {
    sight.Prepare();
    if (!IsOpen()) return;
    for (MeshRenderer* thing : MeshRenderer::active.All()) {
        if (!thing->mesh) continue;
        bool stands = thing->standing.Rests() && IsPlain(*thing);
        if (thing->standing.piece >= 0 && !stands) parts->scenery.Remove(*thing);
        if (thing->standing.piece < 0 && stands && drawing) parts->scenery.Add(*thing);
    }
}

void Renderer::Forget(MeshRenderer& thing) {
    if (thing.standing.piece >= 0 && parts) parts->scenery.Remove(thing);
    sight.Forget(thing);
}

// --- Shadows ---

void Renderer::Parts::DrawShadows(ShadowMap& map, const Camera& camera, const std::vector<MeshRenderer*>& seen,
                                  const Light& light, Vec3 toSun) {
    // Centre the box on the objects that are largest in the picture.
    Vec3 eye = camera.object->Position(), focus(0);
    float weights = 0;
    for (const MeshRenderer* thing : seen) {
        const Mesh::Box& box = thing->standing.bounds;
        Vec3 middle = (box.low + box.high) / 2.0f;
        float size = glm::distance(box.low, box.high),
              share = std::min(size / std::max(glm::distance(middle, eye), 0.1f), 1.0f);
        if (!thing->castsShadow || size > light.shadowReach) continue;
        focus += middle * share * share;
        weights += share * share;
    }
    map.Follow(weights > 0 ? focus / weights : eye + camera.object->Forward() * (light.shadowReach / 2), toSun,
               light.shadowReach);

    bool full = renderer.quality.IsFull();
    std::vector<int> pieces;
    std::vector<MeshRenderer*> others;
    uint64_t key = 1469598103934665603u;
    auto mix = [&](uint64_t value) { key = (key ^ value) * 1099511628211u; };
    for (int i = 0; i < 16; i++) mix(std::bit_cast<uint32_t>((&map.toMap[0][0])[i]));
    for (MeshRenderer* thing : MeshRenderer::active.All()) {
        const auto& known = thing->standing;
        if (!thing->castsShadow || !thing->mesh || !(camera.layers >> thing->object->layer & 1)) continue;
        if ((!full && !known.Rests()) || IsTransparent(thing->MaterialOf(0)) || !map.Holds(known.bounds)) continue;
        if (known.piece >= 0)
            pieces.push_back(known.piece);
        else
            others.push_back(thing);
        mix(uint64_t(reinterpret_cast<size_t>(thing)));
        mix(uint64_t(known.moves) << 32 | known.version);
        if (thing->Bends()) mix(uint64_t(clocks.frames));
    }
    if (key == map.shown) return;
    map.shown = key;

    SetPoses(others);
    ViewBlock block;
    block.toShadow = map.toMap;
    SetView(block);
    map.Begin();
    DrawScenery(Use(DepthOnly), pieces);
    for (MeshRenderer* thing : others)
        DrawMesh(Use(DepthOnly | (thing->Bends() ? Skinned : 0)), *thing, -1, thing->standing.level);
    map.End();
}

// --- One camera ---

void Renderer::Parts::DrawSky(const Camera& camera, const Light& light) {
    if (camera.clear != Camera::Clear::Sky) return;
    sky.Use();
    Vec3 horizon = Linear(light.horizon), zenith = Linear(light.zenith);
    glUniform3fv(sky.At("horizon"), 1, &horizon[0]);
    glUniform3fv(sky.At("zenith"), 1, &zenith[0]);
    Mat4 toDirection =
        glm::inverse(camera.Projection() * glm::inverse(Placement(Vec3(0), camera.object->Rotation(), Vec3(1))));
    glUniformMatrix4fv(sky.At("toDirection"), 1, GL_FALSE, &toDirection[0][0]);
    glBindVertexArray(noCorners);
    glDepthMask(GL_FALSE);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glDepthMask(GL_TRUE);
}

namespace {

ViewBlock BlockOf(const Camera& camera, const Light& light, Vec3 toSun, const ShadowMap& shadows) {
    ViewBlock block;
    block.toClip = camera.Projection() * camera.View();
    // What is drawn over the scene, such as an object in the child's hand, gets no shadow: its position is off the map.
    block.toShadow = camera.clear == Camera::Clear::Depth ? Mat4(Vec4(0), Vec4(0), Vec4(0), Vec4(9, 9, 9, 1)) : shadows.toMap;
    block.eye = Vec4(camera.object->Position(), 1);
    block.toSun = Vec4(toSun, 0);
    block.sun = Vec4(light.sun, 1);
    block.sky = Vec4(light.sky, 1);
    block.ground = Vec4(light.ground, 1);
    block.rim = Vec4(light.rim, 1);
    block.haze = Vec4(Linear(light.haze), light.hazeShare);
    block.hazeReach = Vec4(light.hazeFrom, light.hazeDepth, 0, 0);
    auto shadow = renderer.colours.find("_VELMOShaderShadowColor");
    if (shadow != renderer.colours.end()) block.shade = Vec4(Linear(shadow->second), 1);
    auto opacity = renderer.numbers.find("_VELMOShaderLightmapOpacity");
    if (opacity != renderer.numbers.end()) block.shade.a = opacity->second;
    return block;
}

}  // namespace

void Renderer::Parts::DrawItem(const Item& item) {
    static const Material plain;
    const Material& material = item.material ? *item.material : plain;
    unsigned features = FeaturesOf(item.material, renderer.quality.IsFull()) | (item.thing->Bends() ? Skinned : 0);
    const Program& program = Use(features);
    auto number = [&](const char* name) {    // the material's value, or else the one for all surfaces
        for (const auto* numbers : {&material.numbers, &std::as_const(renderer).numbers})
            if (auto known = numbers->find(name); known != numbers->end()) return known->second;
        return 0.0f;
    };
    Vec4 tint(Linear(material.colour), material.colour.a), area(material.textureScale, material.textureOffset);
    glUniform4fv(program.tint, 1, &tint[0]);
    glUniform4fv(program.area, 1, &area[0]);
    if (features & Textured) material.texture->Use();
    if (features & CutOut) glUniform1f(program.cutOff, number("cutOff"));
    if (features & Shell) glUniform1f(program.push, number("push"));
    if (item.turn != Item::Solid)
        glBlendFuncSeparate(GL_SRC_ALPHA, material.shader == "add" ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA, GL_ONE,
                            GL_ONE_MINUS_SRC_ALPHA);
    if (features & Shell) glDisable(GL_CULL_FACE);    // its far side shows above the object, its near side below
    int level = item.thing->standing.level;
    if (features & Shell && !item.thing->Bends()) level = std::min(level, 1);    // simpler levels lack bevels: the rim would tear
    DrawMesh(program, *item.thing, item.part, level);
    glEnable(GL_CULL_FACE);
}

// Lists what to draw: the visible pieces of the scenery, near ones first, and the parts of all other objects.
void Renderer::Gather(const Camera& camera, std::vector<int>& pieces, std::vector<Item>& items) const {
    Vec3 eye = camera.object->Position(), ahead = camera.object->Forward();
    std::vector<std::pair<float, int>> standing;
    for (MeshRenderer* thing : sight.seen) {
        const Mesh::Box& box = thing->standing.bounds;
        float distance = glm::dot((box.low + box.high) / 2.0f - eye, ahead);
        bool glows = false;
        for (Glow* glow : Glow::active.All()) {
            Ref<Camera> own = glow->Get<Camera>();
            if ((own && own.Get() != &camera) || thing->isTransparent || IsTransparent(thing->MaterialOf(0)) ||
                !glow->Covers(*thing->object))
                continue;
            glow->rim.shader = "glow";
            glow->rim.colour = glow->colour;
            glow->rim.numbers["push"] = glow->width;
            items.push_back({thing, &glow->rim, -1, 2000, Item::Rim, distance});
            glows = true;
        }
        if (thing->standing.piece >= 0 && !glows) {
            float end = distance + glm::distance(box.low, box.high) / 2;    // the ground comes after what stands on it
            standing.push_back({end, thing->standing.piece});
            continue;
        }
        for (int i = 0; i < int(thing->mesh->parts.size()); i++) {
            const Material* material = thing->MaterialOf(i);
            bool transparent = thing->isTransparent || IsTransparent(material);
            Item::Turn turn = !transparent ? (glows ? Item::Rimmed : Item::Solid)
                              : material && material->queue < 2000 ? Item::Backdrop : Item::Transparent;
            items.push_back({thing, material, i, material ? material->queue : 2000, turn, distance});
        }
    }
    std::sort(standing.begin(), standing.end());
    for (auto [distance, piece] : standing) pieces.push_back(piece);
    std::stable_sort(items.begin(), items.end(), [](const Item& a, const Item& b) {
        if (a.turn != b.turn) return a.turn < b.turn;
        if (a.queue != b.queue) return a.queue < b.queue;
        if (a.thing->order != b.thing->order) return a.thing->order < b.thing->order;
        return a.turn == Item::Transparent || a.turn == Item::Backdrop ? a.distance > b.distance : a.distance < b.distance;
    });
}

void Renderer::Draw(Camera& camera, const Surface& onto) {
    static const Light daylight;
    auto lights = Light::active.All();
    // A camera may have its own light below it, disabled so that no other camera uses it.
    Ref<Light> own = camera.object->GetBelow<Light>(true);
    const Light& light = own ? *own : lights.empty() ? daylight : *lights.back();
    Vec3 toSun = light.object ? -light.object->Forward() : Normalized({0.52f, 0.66f, 0.62f});
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CW);
    glDisable(GL_BLEND);

    // A camera that draws over another's picture uses that camera's shadows.
    bool clears = Clears(&camera);
    ShadowMap& shadows = camera.target ? parts->targetShadows : parts->shadows;
    if (clears) parts->DrawShadows(shadows, camera, sight.seen, light, toSun);

    glBindFramebuffer(GL_FRAMEBUFFER, onto.frame);
    glViewport(onto.frame ? 0 : screen.left, onto.frame ? 0 : screen.bottom, onto.width, onto.height);
    glDepthMask(GL_TRUE);
    if (camera.clear != Camera::Clear::Nothing) {
        glClearColor(camera.background.r, camera.background.g, camera.background.b, camera.background.a);
        glClear(GL_DEPTH_BUFFER_BIT | (clears ? GL_COLOR_BUFFER_BIT : 0));
    }
    parts->SetView(BlockOf(camera, light, toSun, shadows));
    parts->SetPoses(sight.seen);
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, shadows.texture);
    glActiveTexture(GL_TEXTURE0);

    std::vector<int> pieces;
    std::vector<Item> items;
    Gather(camera, pieces, items);
    auto item = items.begin();
    for (; item != items.end() && item->turn == Item::Solid; ++item) parts->DrawItem(*item);
    const Program& plain = parts->Use(FeaturesOf(nullptr, quality.IsFull()));
    glUniform4f(plain.tint, 1, 1, 1, 1);
    parts->DrawScenery(plain, pieces);
    parts->DrawSky(camera, light);
    glEnable(GL_BLEND);
    for (; item != items.end(); ++item) {
        glDepthMask(item->turn == Item::Rimmed);
        parts->DrawItem(*item);
    }
    glDepthMask(GL_TRUE);
    glDisable(GL_BLEND);
    glBindVertexArray(0);
    if (overlay) overlay(&camera);
}

void Renderer::Render(Camera& camera) {
    if (!IsOpen() || !camera.target) return;
    RenderTarget& target = *camera.target;
    int width = target.Width(), height = target.Height();
    bool smooth = quality.IsFull() && Clears(&camera);
    sight.See(camera);
    Draw(camera, {smooth ? parts->targetSmooth.Begin(width, height) : target.Frame(), width, height});
    if (smooth) parts->targetSmooth.End(target.Frame());
    target.Drawn();
}

// --- A frame ---

constexpr int OverCanvases = 100;    // cameras from this depth on are drawn after the canvases

void Renderer::Frame() {
    draws = 0;
    Prepare();
    auto all = Camera::active.All();
    cameras.assign(all.begin(), all.end());
    std::sort(cameras.begin(), cameras.end(), [](const Camera* a, const Camera* b) {
        return std::pair(a->depth, a->place) < std::pair(b->depth, b->place);
    });
    // Skip cameras that a later one paints over.
    auto covers = [](const Camera* camera) { return !camera->target && Clears(camera); };
    auto below = std::find_if(cameras.rbegin(), cameras.rend(), covers);
    bool covered = below != cameras.rend();
    if (covered) {
        auto end = below.base() - 1;
        cameras.erase(std::remove_if(cameras.begin(), end, [](const Camera* camera) { return !camera->target; }), end);
    }

    bool isDrawn = IsOpen() && drawing, full = quality.IsFull();
    bool apart = full || quality.resolution < 1 || screen.left || screen.bottom;
    Surface onto{0, int(float(screen.width) * quality.resolution), int(float(screen.height) * quality.resolution)};
    if (isDrawn) {
        if (apart &&
            (!parts->picture || parts->picture->Width() != onto.width || parts->picture->Height() != onto.height))
            parts->picture = std::make_unique<RenderTarget>(onto.width, onto.height);
        if (apart) onto.frame = full ? parts->smooth.Begin(onto.width, onto.height) : parts->picture->Frame();
        if (!covered) {
            glBindFramebuffer(GL_FRAMEBUFFER, onto.frame);
            glDepthMask(GL_TRUE);
            glClearColor(0, 0, 0, 1);
            glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
        }
    }
    triangles = sight.Count(cameras, quality.MostTriangles());
    if (isDrawn) {
        auto draw = [&](Camera* camera) {
            if (camera->target) return Render(*camera);
            sight.See(*camera);
            Draw(*camera, onto);
        };
        auto last = std::find_if(cameras.begin(), cameras.end(), [](const Camera* camera) { return camera->depth >= OverCanvases; });
        if (world.CoveredBy()) last = cameras.end();    // the canvas that covers the game is in front of everything
        std::for_each(cameras.begin(), last, draw);
        if (full) parts->smooth.End(parts->picture->Frame());
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glClearColor(0, 0, 0, 1);
        if (apart) glClear(GL_COLOR_BUFFER_BIT);    // the black edges around the picture
        glViewport(screen.left, screen.bottom, screen.width, screen.height);
        glDisable(GL_BLEND);
        if (apart) parts->Copy(*parts->picture);
        if (overlay) overlay(nullptr);
        onto = {0, screen.width, screen.height};
        std::for_each(last, cameras.end(), draw);
    }
    sight.RaiseVisibility();
}

void Renderer::Paint(Texture& picture, RenderTarget& onto) {
    glBindFramebuffer(GL_FRAMEBUFFER, onto.Frame());
    glViewport(0, 0, onto.Width(), onto.Height());
    glEnable(GL_BLEND);
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    parts->Copy(picture);
}

std::vector<uint32_t> Renderer::Picture() {
    std::vector<uint32_t> pixels(size_t(screen.width) * size_t(screen.height));
    if (!IsOpen()) return pixels;
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glReadPixels(screen.left, screen.bottom, screen.width, screen.height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    for (uint32_t& pixel : pixels) pixel |= 0xFF000000;
    return pixels;
}

}  // namespace engine
