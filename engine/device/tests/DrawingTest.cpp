#include <gmock/gmock.h>

#include <cmath>

#include "base/Log.h"
#include "device/Window.h"
#include "view/ContactBlob.h"
#include "view/Glow.h"
#include "view/Light.h"
#include "view/Renderer.h"
#include "view/Start.h"
#include "view/tests/Shapes.h"
#include "world/World.h"

using namespace engine;

namespace {

// Draws offscreen, with a real graphics context.
class DrawingTest : public testing::TestWithParam<Quality::Tier> {
protected:
    static void SetUpTestSuite() {
        StartView();
        ASSERT_TRUE(window.Open("test", 128, 128, false)) << window.Problem();
    }
    static void TearDownTestSuite() { window.Close(); }

    DrawingTest() {
        renderer.quality.tier = GetParam();
        faults = engineLog.Faults();
        camera = Object::Create("camera")->Add<Camera>();    // looks down from above
        camera->fieldOfView = 10;
        camera->object->SetLocalPlace({0, 5, 0}, FromEuler({90, 0, 0}), Vec3(1));
    }
    ~DrawingTest() override {
        EXPECT_EQ(engineLog.Faults(), faults);
        world.Close();
    }
    void Run(int frames) {
        for (int i = 0; i < frames; i++) world.Frame(0.02f);
    }
    static uint32_t Pixel(int x = 64, int y = 64) { return renderer.Picture()[size_t(y * screen.width + x)]; }
    static int Green(int x = 64, int y = 64) { return int(Pixel(x, y) >> 8 & 255); }

    static Window window;
    Ref<Camera> camera;
    int faults;
};
Window DrawingTest::window;

INSTANTIATE_TEST_SUITE_P(, DrawingTest, testing::Values(Quality::Tier::Cheap, Quality::Tier::Full),
                         [](const auto& tier) { return tier.param == Quality::Tier::Full ? "Full" : "Cheap"; });

TEST_P(DrawingTest, SurfacesHaveTheExpectedColours) {
    // A level ground seen from straight above, outdoors; worked out by hand.
    struct Case {
        const char* name;
        uint32_t colour;
        Mesh::Surface surface;
        float height;
        int r, g, b;
    };
    for (const Case& c : {Case{"open", 0xFFDB864C, {255, 0, 0, 0}, 5, 73, 141, 237},
                          Case{"nook", 0xFF3A89F5, {102, 0, 0, 0}, 5, 218, 110, 26},
                          Case{"with light of its own", 0xFF3DC5FF, {255, 0, 153, 0}, 5, 248, 201, 29},
                          Case{"white", 0xFFFFFFFF, {255, 0, 0, 0}, 5, 247, 247, 247},
                          Case{"far", 0xFFDB864C, {255, 0, 0, 0}, 44, 130, 176, 240}}) {
        Ref<MeshRenderer> ground = Put(Cube(c.colour, c.surface), {0, -0.5f, 0}, {20, 1, 20});
        camera->object->SetPosition({0, c.height, 0});
        Run(2);
        uint32_t seen = Pixel();
        EXPECT_LE(std::max({std::abs(int(seen & 255) - c.r), std::abs(int(seen >> 8 & 255) - c.g),
                            std::abs(int(seen >> 16 & 255) - c.b)}),
                  2)
            << c.name << std::hex << " " << seen;
        ground->object->Destroy();
        Run(1);
    }
}

TEST_P(DrawingTest, StillObjectsCastShadowsAndShareADrawCall) {
    Put(Cube(), {0, -0.5f, 0}, {20, 1, 20});
    Run(1);
    int lit = Green();
    Ref<Object> sun = Object::Create("sun");    // shines from the right, so that the cube there shades the middle
    sun->Add<Light>();
    sun->SetRotation(LookRotation({-1, -1, 0}));
    Ref<MeshRenderer> cloud = Put(Cube(), {2, 2, 0});
    Put(Cube(), {-3, 0, 0});
    Run(2);
    EXPECT_LT(Green(), lit - 20);
    EXPECT_EQ(renderer.draws, 1);

    // While it moves, it is drawn by itself, and with the Cheap tier it has no shadow.
    cloud->object->SetPosition({2, 2, 0.01f});
    Run(1);
    if (GetParam() == Quality::Tier::Cheap)
        EXPECT_GT(Green(), lit - 20);
    else
        EXPECT_LT(Green(), lit - 20);
    Run(20);
    EXPECT_LT(Green(), lit - 20);
    cloud->object->SetPosition({2, 2, 5});
    Run(20);
    EXPECT_GT(Green(), lit - 20);    // its shadow has gone, too
}

TEST_P(DrawingTest, SceneryAddsObjectsThatComeIntoView) {
    for (int i = 0; i < 8; i++) Put(Cube(i & 1 ? 0xFF00FF00 : 0xFF0000FF), {i * 10, 0, 0}, {i & 2 ? -1 : 1, 1, 1});
    for (int i : {0, 1, 2, 3, 4, 5, 6, 7, 0, 3}) {    // more than the buffer holds at first
        camera->object->SetPosition({i * 10, 5, 0});
        Run(1);
        EXPECT_GT(int(Pixel() >> (i & 1 ? 8 : 0) & 255), 200) << i;
        EXPECT_LT(int(Pixel() >> (i & 1 ? 0 : 8) & 255), 100) << i;
    }
}

TEST_P(DrawingTest, ManyObjectsLowerTheDetail) {
    auto mesh = Cube();
    mesh->levels.push_back({0.01f, mesh->parts});
    auto& part = mesh->parts[0];
    for (int i = 0; i < 7; i++) part.insert(part.end(), part.begin(), part.begin() + std::ptrdiff_t(part.size()));
    int whole = int(part.size() / 3), fit = (GetParam() == Quality::Tier::Full ? 100000 : 60000) / whole;
    std::vector<Ref<MeshRenderer>> things;
    auto count = [&](int number) {
        while (int(things.size()) < number) things.push_back(Put(mesh, {0, 0, 0}));
        for (; int(things.size()) > number; things.pop_back()) things.back()->object->Destroy();
        Run(2);
        return renderer.triangles;
    };
    EXPECT_EQ(count(fit), whole * fit);
    EXPECT_EQ(count(fit + 1), 12 * (fit + 1));
    EXPECT_EQ(count(fit), 12 * fit) << "it changes to and fro";
    EXPECT_EQ(count(fit / 2), whole * (fit / 2));
}

TEST_P(DrawingTest, CamerasFromDepth100DrawOverCanvases) {
    Ref<Camera> front = Object::Create("front")->Add<Camera>();
    front->object->SetLocalPlace({50, 5, 0}, FromEuler({90, 0, 0}), Vec3(1));
    front->clear = Camera::Clear::Depth;
    front->depth = 100;
    Put(Cube(0xFF00FF00), {50, 0, 0})->OwnMaterial().shader = "plain";
    std::vector<Camera*> order;    // of the last picture
    renderer.overlay = [&](Camera* drawn) {
        if (drawn == camera.Get()) order.clear();
        order.push_back(drawn);
    };
    Run(1);
    renderer.overlay = nullptr;
    EXPECT_THAT(order, testing::ElementsAre(camera.Get(), nullptr, front.Get()));
    EXPECT_EQ(Pixel() & 0xFFFFFF, 0x00FF00u);
}

TEST_P(DrawingTest, BlackEdgesSurroundANarrowerPicture) {
    Put(Cube(0xFF00FF00), {0, -0.5f, 0}, {20, 1, 20})->OwnMaterial().shader = "plain";
    const Screen window = std::exchange(screen, {.width = 1, .height = 1});    // also of a tiny window
    Run(1);
    screen = {.width = 64, .height = 128, .left = 32};
    Run(1);
    EXPECT_EQ(Green(0), 255);
    screen = window;
    EXPECT_EQ(Green(16), 0);
    EXPECT_EQ(Green(112), 0);
}

TEST_P(DrawingTest, TransparentObjectsShowWhatIsBehind) {
    Put(Cube(0xFF00FF00), {0, -0.5f, 0}, {20, 1, 20})->OwnMaterial().shader = "plain";
    Ref<MeshRenderer> pane = Put(Cube(0xFF0000FF), {0, 1, 0});
    pane->OwnMaterial().shader = "plain";
    pane->OwnMaterial().colour.a = 0.5f;
    Ref<MeshRenderer> late = Put(Cube(0xFFFF0000), {0.25f, 0.2f, 0}, {0.2f, 0.2f, 0.2f});    // opaque, and further away
    late->OwnMaterial().shader = "plain";
    late->OwnMaterial().queue = 2500;
    Run(1);
    EXPECT_NEAR(int(Pixel() & 255), 128, 2);
    EXPECT_NEAR(Green(), 128, 2);
    uint32_t through = Pixel(64 + 37, 64);    // the blue cube, seen through the pane
    EXPECT_NEAR(int(through & 255), 128, 2);
    EXPECT_NEAR(int(through >> 16 & 255), 128, 2);
}

TEST_P(DrawingTest, AllShadersCompile) {
    auto picture = std::make_shared<Texture>(2, 2, std::vector<uint32_t>(4, 0x80FFFFFF));
    for (const char* shader : {"toy", "plain", "glass", "add", "blob", "glow"})
        for (bool textured : {false, true}) {
            Material& look = Put(Cube(), {0, 0, 0})->OwnMaterial();
            look.shader = shader;
            if (textured) look.texture = picture;
            if (textured && look.shader == "plain") look.numbers["cutOff"] = 0.3f;
        }
    Ref<Object> thing = Put(Cube(), {0, 0, 0})->object;
    thing->Add<Glow>();
    thing->Add<ContactBlob>();
    Ref<SkinnedMeshRenderer> bent = thing->Add<SkinnedMeshRenderer>();
    bent->mesh = Cube();
    bent->mesh->influences.assign(24, {{0}, {255}});
    bent->mesh->bones = {"thing"};
    bent->mesh->toBones = {Mat4(1)};
    thing->Add<SpriteRenderer>()->sprite = picture;
    Run(3);    // a shader that does not compile is a fault
}

TEST_P(DrawingTest, RenderTargetsStoreAndReturnPictures) {
    Put(Cube(0xFF0000FF), {0, 0, 1}, {9, 1, 2})->OwnMaterial().shader = "plain";    // red in the upper half
    auto target = std::make_shared<RenderTarget>(16, 8);
    EXPECT_EQ(target->ReadBack()[0], 0u);    // transparent, not what was in the card's memory
    camera->clear = Camera::Clear::Colour;
    camera->background = {0, 0, 1, 1};
    camera->target = target;
    camera->Render();
    std::vector<uint32_t> pixels = target->ReadBack();
    EXPECT_EQ(pixels[8], 0xFFFF0000);    // the first row is the lowest
    EXPECT_EQ(pixels[7 * 16 + 8], 0xFF0000FF);

    RenderTarget smaller(4, 4);
    smaller.Paint(*target);
    pixels = smaller.ReadBack();
    EXPECT_EQ(pixels[1], 0xFFFF0000);
    EXPECT_EQ(pixels[13], 0xFF0000FF);
    std::vector<uint32_t> stripes(33 * 17);    // when reduced they are grey
    for (size_t i = 0; i < stripes.size(); i++) stripes[i] = i % 33 & 1 ? 0xFFFFFFFF : 0xFF000000;
    Texture striped(33, 17, stripes);
    smaller.Paint(striped);
    for (uint32_t pixel : smaller.ReadBack()) EXPECT_NEAR(int(pixel & 255), 128, 8);
    RenderTarget half(4, 4);
    Texture faint(1, 1, {0x80FFFFFF});
    half.Paint(faint);
    EXPECT_NEAR(int(half.ReadBack()[5] & 255), 255, 1);    // half transparent, but still white
    camera->target = nullptr;
}

}  // namespace
