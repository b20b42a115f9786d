#include "look/Look.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>

#include "base/Log.h"
#include "data/Glb.h"
#include "device/Window.h"
#include "look/Sheet.h"
#include "motion/Animator.h"
#include "physics/Colliders.h"
#include "ui/Widgets.h"
#include "view/Glow.h"
#include "view/Light.h"
#include "view/Renderers.h"
#include "world/World.h"

namespace content {

using namespace engine;

namespace {

Mesh::Box BoundsOf(const Object& object) {
    Mesh::Box all{Vec3(1e9f), Vec3(-1e9f)};
    for (Ref<MeshRenderer> part : object.GetAllBelow<MeshRenderer>()) {
        if (!part->mesh) continue;
        Mesh::Box box = part->MeshRenderer::Bounds();    // at rest: the bounds of a bent mesh are too large
        all.low = glm::min(all.low, box.low), all.high = glm::max(all.high, box.high);
    }
    return all;
}

// Names and touchable areas, written over a picture.
class Labels {
public:
    explicit Labels(Ref<Camera> camera) : camera(camera), canvas(Object::Create("labels")) {
        canvas->Add<Rect>();
        canvas->Add<Canvas>()->scales = false;
        canvas->Get<Canvas>()->order = 10000;
    }
    ~Labels() { canvas->Destroy(); }

    void Name(const std::string& name, Vec3 at) {
        Vec3 seen = camera->ToScreen(at);
        if (seen.z > 0 && seen.x > 0 && seen.x < float(screen.width) && seen.y > 0)
            Write(name, {seen.x, std::min(seen.y, float(screen.height) - 12)});
    }
    void Write(const std::string& name, Vec2 place) {
        while (std::any_of(taken.begin(), taken.end(), [&](Vec2 other) {
            return std::abs(other.x - place.x) < 90 && std::abs(other.y - place.y) < 17;
        }))
            place.y -= 17;
        taken.push_back(place);
        Ref<Object> label = Put({place.x - 60, place.y - 9, 120, 18});
        label->Add<Image>()->colour = {1, 1, 1, 0.6f};
        Ref<Text> text = label->Add<Text>();
        text->text = name;
        text->size = 15;
        text->wraps = false;
        text->colour = {0.16f, 0.1f, 0.3f};
    }
    void Area(const Rectangle& area) { Put(area)->Add<Image>()->colour = {1, 0.9f, 0.2f, 0.28f}; }
    void Area(Vec3 low, Vec3 high) {
        Vec2 from(1e9f), to(-1e9f);
        for (int i = 0; i < 8; i++) {
            Vec3 seen = camera->ToScreen({i & 1 ? high.x : low.x, i & 2 ? high.y : low.y, i & 4 ? high.z : low.z});
            if (seen.z < 0) return;
            from = glm::min(from, Vec2(seen)), to = glm::max(to, Vec2(seen));
        }
        Area({from.x, from.y, to.x - from.x, to.y - from.y});
    }

private:
    Ref<Object> Put(const Rectangle& area) {
        Ref<Object> made = Object::Create("label", canvas.Get());
        Ref<Rect> rect = made->Add<Rect>();
        rect->anchorMin = rect->anchorMax = rect->pivot = {0, 0};
        rect->position = {area.x, area.y};
        rect->size = {area.width, area.height};
        return made;
    }
    Ref<Camera> camera;
    Ref<Object> canvas;
    std::vector<Vec2> taken;
};

// The visible root objects of the scene, and the bounds of all their parts.
struct Contents {
    struct Named {
        std::string name;
        Vec3 middle;
    };
    std::vector<Named> things;
    Mesh::Box reach{Vec3(1e9f), Vec3(-1e9f)};

    explicit Contents(const Camera& camera) {
        for (const auto& scene : scenes.All())
            for (const auto& root : scene->roots) Add(*root, camera);
        if (reach.low.x > reach.high.x) reach = {camera.object->Position() - 5.0f, camera.object->Position() + 5.0f};
    }

private:
    void Add(const Object& root, const Camera& camera) {
        Mesh::Box whole = BoundsOf(root);
        Vec3 middle = (whole.low + whole.high) / 2.0f, seen = camera.ToScreen(middle);
        if (whole.low.x > whole.high.x || seen.z < 0 || seen.z > 60 || std::abs(seen.x - 640) > 900) return;
        things.push_back({root.name, middle});
        for (Ref<MeshRenderer> part : root.GetAllBelow<MeshRenderer>()) {
            Mesh::Box box = part->MeshRenderer::Bounds();
            bool isRoom = glm::distance(box.low, box.high) > 6;
            if (!part->mesh || !part->IsVisible() || isRoom) continue;
            reach.low = glm::min(reach.low, box.low), reach.high = glm::max(reach.high, box.high);
        }
    }
};

// Includes the drawing, which may end after its frame.
float MillisecondsAFrame() {
    auto drawn = [](int frames) {
        for (int i = 0; i < frames; i++) world.Frame(0.016f);
        renderer.Picture();
    };
    drawn(30);
    auto start = std::chrono::steady_clock::now();
    drawn(30);
    return std::chrono::duration<float, std::milli>(std::chrono::steady_clock::now() - start).count() / 30;
}

// Draws everything in view without perspective, with names and touchable areas.
void DrawPlan(const Contents& contents, Ref<Camera> eye, Quat turn) {
    Vec3 size = contents.reach.high - contents.reach.low + 0.6f, middle = (contents.reach.low + contents.reach.high) / 2.0f;
    glm::mat3 back = glm::mat3_cast(glm::inverse(turn));
    Vec3 seen = glm::abs(back[0]) * size.x + glm::abs(back[1]) * size.y + glm::abs(back[2]) * size.z;    // wide, high, deep
    eye->orthographicSize = std::max(seen.y, seen.x / eye->Aspect()) / 2;
    eye->near = 0;
    eye->far = seen.z + 20;
    eye->object->SetRotation(turn);
    eye->object->SetPosition(middle - turn * Vec3(0, 0, seen.z / 2 + 0.3f));
    Labels labels(eye);
    for (const Ref<Collider>& touched : FindAll<Collider>())
        if (Vec3 low, high; touched->BoundsInWorld(low, high)) labels.Area(low, high);
    for (const auto& [name, at] : contents.things) labels.Name(name, at);
    world.Frame(0);
    world.Frame(0);    // new letters appear one frame late
}

bool LookAtScene(const std::string& name, const std::string& file) {
    scenes.Load(name);
    for (int i = 0; i < 20; i++) world.Frame(0.05f);
    Ref<Camera> camera = Camera::Main();
    if (!camera) return engineLog.Trouble("the scene has no main camera"), false;
    float milliseconds = MillisecondsAFrame();
    fmt::print("{} triangles, {} draws, {:.1f} ms a frame in the cheap light\n", renderer.triangles, renderer.draws,
               milliseconds);

    Sheet sheet(1280, 1080);
    renderer.quality.tier = Quality::Tier::Full;
    world.Frame(0);
    sheet.Add(0, 0);

    Contents contents(*camera);
    screen.width = 640, screen.height = 360;
    Ref<Camera> other = Object::Create("eye")->Add<Camera>();
    other->CopyFrom(*camera);
    other->orthographic = true;
    camera->SetEnabled(false);
    float yaw = camera->object->Euler().y;    // keeps left and right as the child sees them
    DrawPlan(contents, other, FromEuler({90, yaw, 0}));
    sheet.Add(0, 720);
    DrawPlan(contents, other, FromEuler({0, yaw + 90, 0}));
    sheet.Add(640, 720);
    return sheet.Write(file);
}

// Draws things by themselves, in the light of a room.
class Studio {
public:
    Studio() {
        light->sun = {0.86f, 0.78f, 0.64f};
        light->sky = {0.47f, 0.50f, 0.60f};
        light->ground = {0.44f, 0.36f, 0.34f};
        light->hazeShare = 0;
        camera->object->tag = "MainCamera";
        camera->fieldOfView = 20;
        camera->clear = Camera::Clear::Colour;
        camera->background = {0.8f, 0.886f, 0.93f};
    }
    explicit Studio(const Template& thing) : Studio() {
        shown = thing.Make();
        world.Frame(0);
        box = BoundsOf(*shown);
    }

    // From the child's side, with the light behind the camera.
    void LookFrom(float yaw, float room) {
        Vec3 middle = (box.low + box.high) / 2.0f, half = (box.high - box.low) / 2.0f;
        float around = std::max(half.y, glm::length(Vec2(half.x, half.z)) / camera->Aspect());
        float away = around * room / std::tan(Radians(camera->fieldOfView / 2)) + half.z;
        Quat turn = FromEuler({5, yaw, 0});
        camera->object->SetRotation(turn);
        camera->object->SetPosition(middle - turn * Vec3(0, 0, away));
        light->object->SetRotation(turn * LookRotation({0.42f, -0.62f, 0.78f}));
    }

    Ref<Object> shown;
    Ref<Camera> camera = Object::Create("eye")->Add<Camera>();

private:
    Ref<Light> light = Object::Create("sun")->Add<Light>();
    Mesh::Box box;
};

std::vector<std::string> ClipsOf(const std::string& path) {
    std::vector<std::string> clips;
    if (std::string file = resources.Find(path, ".glb"); !file.empty())
        for (const Data& animation : Glb::Open(file)->json["animations"].Items()) clips.push_back(animation["name"].Text());
    return clips;
}

// A row for each clip and side, at five moments of the clip.
void AddClips(const std::string& figure, const std::vector<std::string>& clips, const std::vector<float>& sides,
              Studio& studio, Sheet& sheet) {
    auto graph = std::make_shared<AnimatorGraph>();
    for (const std::string& clip : clips)
        graph->states.push_back({.name = clip, .clip = figure + "#" + clip, .loop = false});
    Ref<Animator> animator = studio.shown->Add<Animator>();
    animator->graph = graph;
    animator->speed = 0;
    world.Frame(0);
    int row = 1;
    for (const std::string& clip : clips)
        for (float side : sides) {
            studio.LookFrom(side, 1.35f);    // room for jumps and gestures
            Labels labels(studio.camera);
            labels.Write(clip, {62, float(screen.height) - 12});
            for (int i = 0; i < 5; i++) {
                animator->Play(clip, float(i) / 4.001f);
                world.Frame(0);
                if (i == 0) world.Frame(0);    // new letters appear one frame late
                sheet.Add(i * screen.width, row * screen.height);
            }
            row++;
        }
}

// A part of the user interface, where it lies on the screen.
bool LookAtPanel(const Template& panel, const std::string& file) {
    Studio studio;
    Ref<Object> canvas = Object::Create("canvas");
    canvas->Add<Rect>();
    canvas->Add<Canvas>()->camera = studio.camera;
    panel.Make(canvas.Get());
    for (int i = 0; i < 20; i++) world.Frame(0.05f);
    Sheet sheet(screen.width, screen.height);
    sheet.Add(0, 0);
    return sheet.Write(file);
}

bool LookAtThing(const std::string& path, const std::string& file, std::vector<std::string> clips) {
    auto thing = resources.Load<Template>(path);
    if (!thing) return engineLog.Trouble("there is neither a scene nor a thing " + path), false;
    renderer.quality.tier = Quality::Tier::Full;
    if (thing->root->Get<Rect>()) return LookAtPanel(*thing, file);
    const bool near = !clips.empty();
    screen.width = near ? 640 : 256, screen.height = near ? 720 : 288;
    Studio studio(*thing);
    size_t triangles = 0;
    for (Ref<MeshRenderer> part : studio.shown->GetAllBelow<MeshRenderer>())
        if (part->mesh) triangles += part->mesh->Triangles().size() / 3;
    fmt::print("{} triangles\n", triangles);

    if (!near) clips = ClipsOf(path);
    const std::vector<float> sides = near ? std::vector<float>{188, 250} : std::vector<float>{196};
    Sheet sheet(5 * screen.width, int(clips.size() * sides.size() + 1) * screen.height);
    int x = 0;
    for (float yaw : {180.0f, 215.0f, 270.0f, 0.0f, 145.0f}) {
        studio.LookFrom(yaw, 1.1f);
        world.Frame(0);
        sheet.Add(x++ * screen.width, 0);
    }
    if (!clips.empty()) AddClips(path, clips, sides, studio, sheet);
    return sheet.Write(file);
}

}  // namespace

bool Look(std::string what, const std::string& file, std::vector<std::string> clips) {
    // "game/station/content/scenes/X.yaml" is the scene X.
    if (size_t content = what.find("content/"); content != what.npos) {
        what = what.substr(what.find('/', content + 8) + 1);
        what = what.substr(0, what.find('.', what.rfind('/') == what.npos ? 0 : what.rfind('/')));
    }
    engineLog.brief = true;    // what runs in the scene complains that its game has not begun
    Window window;
    if (!window.Open("look", 1280, 720, false)) return engineLog.Trouble(window.Problem()), false;
    bool good = scenes.Exists(what) ? LookAtScene(what, file) : LookAtThing(what, file, std::move(clips));
    world.Close();
    return good;
}

}  // namespace content
