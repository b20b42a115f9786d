#include <gmock/gmock.h>
#include <turbojpeg.h>

#include <filesystem>

#include "base/Files.h"
#include "base/Log.h"
#include "data/Resources.h"
#include "view/Camera.h"
#include "view/Outfit.h"
#include "view/Particles.h"
#include "view/Quality.h"
#include "view/Start.h"
#include "view/tests/Shapes.h"
#include "world/World.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// Without a graphics context, as most plays run.
class ViewTest : public testing::Test {
protected:
    ViewTest() {
        static bool started = (StartView(), true);
        (void)started;
        engineLog.printing = false;
        camera = Object::Create("camera")->Add<Camera>();
        camera->object->tag = "MainCamera";
    }
    ~ViewTest() override { world.Close(); }
    void Run(float seconds) {
        for (float t = 0; t < seconds - 0.001f; t += 0.05f) world.Frame(0.05f);
    }
    Ref<Camera> camera;
};

TEST_F(ViewTest, CamerasConvertBetweenWorldAndScreen) {
    struct Case {
        Vec3 eye, turn;
        bool flat;
        Vec3 point;
        Vec2 side;
    };    // side: of the middle of the screen
    for (const Case& c : {Case{{0, 0, 0}, {0, 0, 0}, false, {1, 2, 10}, {1, 1}},
                          Case{{0, 0, 5}, {0, 180, 0}, false, {1, -1, 0}, {-1, -1}},
                          Case{{0, 5, 0}, {90, 0, 0}, false, {1, 0, 1}, {1, 1}},
                          Case{{0, 0, 0}, {0, 90, 0}, true, {3, 1, -1}, {1, 1}}}) {
        camera->object->SetLocalPlace(c.eye, FromEuler(c.turn), Vec3(1));
        camera->orthographic = c.flat;
        Vec3 seen = camera->ToScreen(c.point);
        EXPECT_GT((seen.x - 640) * c.side.x, 1);
        EXPECT_GT((seen.y - 360) * c.side.y, 1);
        EXPECT_LT(glm::distance(camera->ToWorld(seen), c.point), 1e-3f);
        Ray ray = camera->RayThrough(Vec2(seen));
        Vec3 way = c.point - ray.from;
        EXPECT_LT(glm::length(way - ray.direction * glm::dot(way, ray.direction)), 1e-3f);
    }
}

TEST_F(ViewTest, RaisesEventsWhenVisibilityChanges) {
    Ref<MeshRenderer> thing = Put(Cube(), {0, 0, 5});
    std::vector<std::string> told;
    thing->onBecameVisible.Add(camera.Get(), [&] { told.push_back("seen"); });
    thing->onBecameInvisible.Add(camera.Get(), [&] { told.push_back("gone"); });
    camera->layers = 1 << Default;
    Ref<Camera> lid = Object::Create("lid")->Add<Camera>();    // looks elsewhere, and paints over it
    lid->depth = 1;
    lid->object->SetPosition({0, 0, 50});
    auto vanish = {std::function([&] { thing->object->SetPosition({0, 0, -5}); }),
                   std::function([&] { lid->SetEnabled(true); }),
                   std::function([&] { thing->object->layer = UI; }),
                   std::function([&] { thing->object->SetActive(false); })};
    for (const auto& how : vanish) {
        thing->object->SetPosition({0, 0, 5});
        thing->object->layer = Default;
        thing->object->SetActive(true);
        lid->SetEnabled(false);
        Run(0.1f);
        EXPECT_TRUE(thing->IsVisible());
        how();
        Run(0.1f);
        EXPECT_FALSE(thing->IsVisible());
        EXPECT_THAT(std::exchange(told, {}), ElementsAre("seen", "gone"));
    }
    thing->object->SetActive(true);
    thing->onBecameVisible.Add(camera.Get(), [&] { thing->object->Destroy(); });    // listeners may end it
    thing->object->SetPosition({0, 0, 5});
    thing->object->layer = Default;
    Run(0.1f);
    EXPECT_TRUE(thing.IsMissing());
}

TEST_F(ViewTest, QualityRisesWithSpareTimeButNeverRetriesASlowStep) {
    Quality quality;
    auto play = [&](float seconds) {
        for (int frame = 0; frame < 1000; frame++) quality.Adapt(seconds);
        return std::pair(quality.tier, quality.resolution);
    };
    EXPECT_EQ(play(0.010f), std::pair(Quality::Tier::Full, 1.0f));
    EXPECT_EQ(play(0.050f), std::pair(Quality::Tier::Cheap, 0.6f));
    EXPECT_EQ(play(0.010f), std::pair(Quality::Tier::Cheap, 0.6f));
    Quality weak;
    weak.StayCheap();
    std::swap(quality, weak);
    EXPECT_EQ(play(0.010f), std::pair(Quality::Tier::Cheap, 1.0f));
}

TEST_F(ViewTest, ParticlesPlayUntilTheLastHasFaded) {
    Ref<ParticleSystem> sparks = Object::Create("sparks")->Add<ParticleSystem>();
    sparks->looping = false;
    sparks->duration = 0.5f;
    sparks->rate = 0;
    EXPECT_TRUE(sparks->IsAlive());    // nothing flies yet, but it still emits
    Run(0.6f);
    EXPECT_FALSE(sparks->IsAlive());
    sparks->burst = 5;
    sparks->object->SetActive(false);
    sparks->object->SetActive(true);    // plays again from the start
    Run(0.6f);
    EXPECT_TRUE(sparks->IsPlaying());    // emission is over, the sparks fly on for their second
    Run(0.6f);
    EXPECT_FALSE(sparks->IsPlaying());
    sparks->Play();
    clocks.scale = 0;
    Run(2);
    clocks.scale = 1;
    EXPECT_TRUE(sparks->IsPlaying());    // in game time
}

// A piece of clothing with one corner at each of its bones.
std::shared_ptr<Mesh> Cloth(const std::vector<std::pair<std::string, Vec3>>& bones) {
    auto cloth = std::make_shared<Mesh>();
    for (const auto& [name, at] : bones) {
        cloth->influences.push_back({{uint8_t(cloth->bones.size())}, {255}});
        cloth->bones.push_back(name);
        cloth->toBones.push_back(glm::inverse(Placement(at, Quat(1, 0, 0, 0), Vec3(1))));
        cloth->positions.push_back(at);
        cloth->normals.push_back({0, 1, 0});
    }
    cloth->parts = {{0, 1, 2}};
    return cloth;
}

TEST_F(ViewTest, ClothesFollowTheBonesOfTheBody) {
    Ref<Object> body = Object::Create("body");
    Ref<Object> hips = Object::Create("hips", body.Get()), head = Object::Create("head", hips.Get());
    hips->SetPosition({0, 1, 0});
    head->SetPosition({0, 2, 0});

    Ref<Object> wardrobe = Object::Create("wardrobe");
    Ref<Object> model = Object::Create("hips", wardrobe.Get()), neck = Object::Create("head", model.Get()),
                plume = Object::Create("plume", neck.Get());
    model->SetPosition({0, 1, 0});
    neck->SetPosition({0, 2, 0});
    plume->SetPosition({0, 2.5f, 0});
    auto hang = [&](const char* name, std::shared_ptr<Mesh> mesh, std::vector<Ref<Object>> bones) {
        auto made = Object::Create(name, wardrobe.Get())->Add<SkinnedMeshRenderer>();
        made->mesh = mesh;
        made->bones = bones;
        made->materials = {std::make_shared<Material>()};
        return made;
    };
    // The hat has a bone that the body lacks: the head carries it. The bones come in another order than in the coat.
    auto hat =
        hang("hat", Cloth({{"plume", {0, 2.5f, 0}}, {"head", {0, 2, 0}}, {"hips", {0, 1, 0}}}), {plume, neck, model});
    auto coat =
        hang("coat", Cloth({{"hips", {0, 1, 0}}, {"head", {0, 2, 0}}, {"hips", {1, 1, 0}}}), {model, neck, model});
    wardrobe->SetActive(false);

    auto worn = Object::Create("worn", body.Get())->Add<SkinnedMeshRenderer>();
    Wear(*worn, {coat, hat}, *body);
    EXPECT_THAT(worn->materials, ElementsAre(coat->materials[0], hat->materials[0]));
    ASSERT_THAT(worn->mesh->parts, ElementsAre(ElementsAre(0, 1, 2), ElementsAre(3, 4, 5)));

    head->SetPosition({5, 2, 0});
    std::vector<Vec3> bent = worn->Bake()->positions;
    std::vector<Vec3> expected = {{0, 1, 0}, {5, 2, 0}, {0, 1, 0}, {5, 2.5f, 0}, {5, 2, 0}, {0, 1, 0}};
    for (size_t i = 0; i < 6; i++) EXPECT_LT(glm::distance(bent[i], expected[i]), 1e-4f) << i;
}

TEST_F(ViewTest, ReadsSkinnedMeshesFromGltf) {
    // One triangle, as glTF has it: counter-clockwise, x to the left, linear colours, weights that bytes cannot store
    // exactly.
    std::string buffer;
    auto floats = [&](std::initializer_list<float> all) {
        size_t at = buffer.size();
        for (float f : all) buffer.append(reinterpret_cast<const char*>(&f), 4);
        return at;
    };
    floats({0, 0, 0, 1, 0, 0, 0, 1, 0});                                                     // 0: positions
    floats({0, 0, 1, 0, 0, 1, 0, 0, 1});                                                     // 36: normals
    floats({.25f, 0, 0, 1, .25f, 0, 0, 1, .25f, 0, 0, 1});                                   // 72: colours
    floats({1 / 3.0f, 1 / 3.0f, 1 / 3.0f, 0, .5f, .5f, 0, 0, 1, 0, 0, 0});                   // 120: weights
    buffer.append("\0\1\2\0\0\1\0\0\0\0\0\0", 12);                                           // 168: joints
    buffer.append("\0\0\1\0\2\0\0\0", 8);                                                    // 180: triangles
    for (int i = 0; i < 3; i++) floats({1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1});    // 188: bones
    std::string json = R"({"scene":0,"scenes":[{"nodes":[0,1]}],
        "nodes":[{"name":"flag","mesh":0,"skin":0},{"name":"a","children":[2,3]},{"name":"b"},{"name":"c"}],
        "skins":[{"joints":[1,2,3],"inverseBindMatrices":6}],
        "meshes":[{"primitives":[{"indices":5,"attributes":{"POSITION":0,"NORMAL":1,"COLOR_0":2,"WEIGHTS_0":3,"JOINTS_0":4}}]}],
        "buffers":[{"byteLength":380}],"bufferViews":[{"buffer":0,"byteLength":380}],"accessors":[
        {"bufferView":0,"componentType":5126,"count":3,"type":"VEC3"},{"bufferView":0,"byteOffset":36,"componentType":5126,"count":3,"type":"VEC3"},
        {"bufferView":0,"byteOffset":72,"componentType":5126,"count":3,"type":"VEC4"},{"bufferView":0,"byteOffset":120,"componentType":5126,"count":3,"type":"VEC4"},
        {"bufferView":0,"byteOffset":168,"componentType":5121,"count":3,"type":"VEC4"},{"bufferView":0,"byteOffset":180,"componentType":5123,"count":3,"type":"SCALAR"},
        {"bufferView":0,"byteOffset":188,"componentType":5126,"count":3,"type":"MAT4"}]})";
    json.resize((json.size() + 3) / 4 * 4, ' ');
    auto word = [](size_t value) {
        return std::string{char(value), char(value >> 8), char(value >> 16), char(value >> 24)};
    };
    resources.folder = std::filesystem::temp_directory_path() / "view-test";
    std::filesystem::create_directories(resources.folder + "/resources");
    WriteFile(resources.folder + "/resources/flag.glb", "glTF" + word(2) + word(28 + json.size() + buffer.size()) +
                                                            word(json.size()) + "JSON" + json + word(buffer.size()) +
                                                            std::string("BIN\0", 4) + buffer);
    auto flag = resources.Load<Mesh>("flag#flag");
    std::filesystem::remove_all(resources.folder);
    ASSERT_TRUE(flag);
    EXPECT_EQ(flag->positions[1], Vec3(-1, 0, 0));
    EXPECT_THAT(flag->parts, ElementsAre(ElementsAre(0, 2, 1)));
    Vec3 a = flag->positions[0], b = flag->positions[2], c = flag->positions[1];
    EXPECT_GT(glm::dot(glm::cross(b - a, c - a), flag->normals[0]), 0);    // still points outwards
    EXPECT_EQ(flag->colours[0], 0xFF000080);
    EXPECT_THAT(flag->bones, ElementsAre("a", "b", "c"));
    for (const auto& corner : flag->influences)
        EXPECT_EQ(corner.weights[0] + corner.weights[1] + corner.weights[2] + corner.weights[3], 255);
}

// The header names a small picture, but the data unpacks to more than a phone's memory.
TEST(TextureTest, RejectsFilesThatUnpackToTooMuch) {
    std::string file = std::filesystem::temp_directory_path() / "large.png";
    ASSERT_TRUE(WritePng(file, 4096, 5000, std::vector<uint32_t>(4096 * 5000)));
    std::string bytes = ReadFile(file);
    std::filesystem::remove(file);
    bytes.replace(20, 4, {0, 0, 0, 2});    // its height
    EXPECT_FALSE(Texture::FromFile(bytes));
}

// Some programs leave unused bytes before the end marker.
TEST(TextureTest, ReadsJpegsWithUnusedBytesButNoneThatIsCut) {
    const std::vector<uint8_t> white(16 * 16 * 3, 255);
    unsigned char* file = nullptr;
    unsigned long size = 0;
    std::unique_ptr<void, int (*)(tjhandle)> writer(tjInitCompress(), tjDestroy);
    ASSERT_EQ(tjCompress2(writer.get(), white.data(), 16, 0, 16, TJPF_RGB, &file, &size, TJSAMP_444, 90, 0), 0);
    std::string bytes(reinterpret_cast<char*>(file), size);
    tjFree(file);
    EXPECT_FALSE(Texture::FromFile(bytes.substr(0, size - 4)));
    EXPECT_TRUE(Texture::FromFile(bytes.insert(size - 2, 99, 'x')));
}

TEST(TextureTest, RejectsJpegsWithTooManyHuffmanCodes) {
    EXPECT_FALSE(Texture::FromFile(std::string("\xFF\xD8\xFF\xC4\xFF\xFF\0", 7) + std::string(300, '\xFF')));
}

}  // namespace
