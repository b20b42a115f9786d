#include "look/Look.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/Log.h"
#include "data/Glb.h"
#include "device/Window.h"
#include "motion/Animator.h"
#include "view/Light.h"
#include "view/Renderer.h"
#include "view/Renderers.h"
#include "world/World.h"

namespace content {

using namespace engine;

namespace {

int Width = 480, Height = 360;    // of one picture

// Pictures side by side.
class Sheet {
public:
    Sheet(int columns, int count) : columns(columns), rows((count + columns - 1) / columns), pixels(size_t(columns * rows) * Width * Height, 0xFFFFFFFF) {}
    void Add() {
        int x = at % columns * Width, y = (rows - 1 - at / columns) * Height;
        at++;
        std::vector<uint32_t> picture = renderer.Picture();
        for (int line = 0; line < Height; line++)
            std::copy_n(&picture[size_t(line) * Width], Width, &pixels[size_t(y + line) * size_t(columns) * Width + size_t(x)]);
    }
    bool Write(const std::string& file) const { return WritePng(file, columns * Width, rows * Height, pixels); }

private:
    int columns, rows, at = 0;
    std::vector<uint32_t> pixels;
};

void Aim(Camera& camera, Vec3 at, float distance, Vec3 euler) {
    Quat turn = FromEuler(euler);
    camera.object->SetRotation(turn);
    camera.object->SetPosition(at - turn * Vec3(0, 0, distance));
}

Mesh::Box BoundsOf(const Object& object) {
    Mesh::Box all{Vec3(1e9f), Vec3(-1e9f)};
    for (Ref<MeshRenderer> part : object.GetAllBelow<MeshRenderer>()) {
        Mesh::Box box = part->Bounds();
        all.low = glm::min(all.low, box.low), all.high = glm::max(all.high, box.high);
    }
    return all;
}

}  // namespace

bool Look(const std::string& what, const std::string& file, bool around) {
    if (scenes.Exists(what)) Width = 1280, Height = 720;
    Window window;
    if (!window.Open("look", Width, Height, false)) return engineLog.Error(window.Problem()), false;
    renderer.tier = Renderer::Tier::Full;
    if (scenes.Exists(what)) {
        scenes.Load(what);
        for (int i = 0; i < 30; i++) world.Frame(0.05f);
        Sheet sheet(1, around ? 3 : 1);
        sheet.Add();
        if (!around) return sheet.Write(file);
        Ref<Camera> camera = Camera::Main();
        if (!camera) return engineLog.Error("the scene has no main camera"), false;
        Vec3 at = camera->object->Position() + camera->object->Forward() * 5.0f;
        for (Vec3 euler : {Vec3(89, 180, 0), Vec3(10, 90, 0)}) {
            Aim(*camera, at, 14, euler);
            world.Frame(0.01f);
            sheet.Add();
        }
        return sheet.Write(file);
    }
    auto thing = resources.Load<Template>(what);
    if (!thing) return engineLog.Error("there is neither a scene nor a model " + what), false;
    Ref<Object> sun = Object::Create("sun");
    Ref<Light> light = sun->Add<Light>();
    light->hazeShare = 0;
    light->sun = {0.98f, 0.80f, 0.56f};
    light->sky = {0.46f, 0.49f, 0.60f};
    light->ground = {0.46f, 0.35f, 0.31f};
    sun->SetRotation(LookRotation({-0.5f, -0.66f, 0.78f}));
    Ref<Object> eye = Object::Create("eye");
    eye->tag = "MainCamera";
    Ref<Camera> camera = eye->Add<Camera>();
    camera->fieldOfView = 25;
    Ref<Object> shown = thing->Make();
    world.Frame(0);
    Mesh::Box box = BoundsOf(*shown);
    Vec3 middle = (box.low + box.high) / 2.0f;
    float distance = glm::length(box.high - box.low) * 1.9f;

    std::vector<std::string> clips;
    std::string glb = resources.Find(what, ".glb");
    if (!glb.empty()) {
        auto figure = Glb::Open(glb);
        for (const Data& animation : figure->json["animations"].Items()) clips.push_back(animation["name"].Text());
    }
    Sheet sheet(5, 5 + int(clips.size()) * 5);
    for (float yaw : {180.0f, 215.0f, 270.0f, 0.0f, 145.0f}) {
        Aim(*camera, middle, distance, {6, yaw, 0});
        world.Frame(0);
        sheet.Add();
    }
    Aim(*camera, middle, distance, {5, 196, 0});
    Ref<Animator> animator;
    if (!clips.empty()) {
        auto graph = std::make_shared<AnimatorGraph>();
        for (const std::string& clip : clips) graph->states.push_back({.name = clip, .clip = what + "#" + clip, .loop = false});
        animator = shown->Add<Animator>();
        animator->graph = graph;
        animator->speed = 0;
        world.Frame(0);
    }
    for (const std::string& clip : clips)
        for (int i = 0; i < 5; i++) {
            animator->Play(clip, float(i) / 4.001f);
            world.Frame(0);
            sheet.Add();
        }
    bool written = sheet.Write(file);
    world.Close();
    return written;
}

}  // namespace content
