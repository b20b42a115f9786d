/*
 * Drives rays, click guards and slide detection with simulated input in a small world. The fixture
 * builds a camera, an event system and a box for each test, and clears the world and the input
 * afterwards. Tests change the input and then run a frame, in which time passes and the components
 * react.
 */
#include <gmock/gmock.h>

#include "kit/AntiSpamClicker.h"
#include "kit/MouseSlideDetector.h"
#include "kit/RayUtil.h"
#include "physics/Start.h"
#include "ui/Start.h"
#include "ui/Widgets.h"
#include "view/Camera.h"
#include "world/World.h"

using namespace quillo;

namespace {

// A screen of 1280 by 720 with a box in its middle.
class ClickTest : public testing::Test {
protected:
    ClickTest() {
        // The initialiser of the static runs once per process, though the constructor runs for
        // each test.
        static bool started = (StartUI(), StartPhysics(), true);
        (void)started;
        clocks.real = 10;    // a click in the very first second doesn't count
        Ref<Object> camera = Object::Create("camera");
        camera->tag = "MainCamera";
        camera->Add<Camera>();
        camera->Add<PhysicsRaycaster>();
        Object::Create("events")->Add<EventSystem>();
        toy = MakeBox(5);
    }
    ~ClickTest() override {
        world.Close();
        input = Input();
    }
    static Ref<Object> MakeBox(float distance) {
        Ref<Object> box = Object::Create("box");
        box->SetPosition({0, 0, distance});
        box->Add<BoxCollider>();
        return box;
    }
    // Press and release get a frame each, and both together last `wait` seconds: 0.4 gives 0.02
    // and 0.38.
    static void Tap(Vec2 down, Vec2 up, float wait = 0.02f) {
        input.Down(0, down);
        world.Frame(0.02f);
        input.Move(0, up);
        input.Up(0, up);
        world.Frame(wait - 0.02f);
    }
    static constexpr Vec2 Middle{640, 360}, Corner{20, 20};
    Ref<Object> toy;
};

TEST_F(ClickTest, RaysMeetTheNearestOrAll) {
    Ref<Object> hidden = MakeBox(8);
    input.Down(0, Middle);
    world.Frame(0.02f);
    std::vector<RayHit> hits;
    EXPECT_TRUE(RayUtil::CastFromMouse(*toy));
    EXPECT_TRUE(RayUtil::CastFromMouse(*toy->Get<Collider>()));
    EXPECT_FALSE(RayUtil::CastFromMouse(*toy, 4));
    // The toy at distance 5 stands before this box at 8, so only the cast that collects all hits
    // can find it.
    EXPECT_FALSE(RayUtil::CastFromMouse(*hidden));
    EXPECT_TRUE(RayUtil::CastFromMouseAll(*hidden, hits));
    EXPECT_EQ(hits.size(), 2u);

    // UI covers them, on every layer except the one that rays ignore.
    Ref<Object> canvas = Object::Create("canvas"), picture = Object::Create("picture", canvas.Get());
    canvas->Add<Canvas>();
    picture->Add<Rect>();
    picture->Add<Image>();
    world.Frame(0.02f);
    picture->layer = 31;
    EXPECT_TRUE(UniversalRaycaster::IsOnTop(picture));
    // With the picture out of the rays' reach, the box behind it comes first.
    picture->layer = IgnoreRays;
    EXPECT_TRUE(UniversalRaycaster::IsOnTop(toy));
    // Without an active event system the list is empty, so nothing is on top.
    Find<EventSystem>()->object->SetActive(false);
    EXPECT_FALSE(UniversalRaycaster::IsOnTop(toy));
}

TEST_F(ClickTest, RapidClicksCountOnceASecond) {
    struct Case { const char* what; std::function<Ref<AntiSpamClickerBase>(Object&)> make; };
    for (const Case& c : {Case{"by its button", [](Object& o) { return o.Add<Button>(), o.Add<AntiSpamClicker>(); }},
                          Case{"without a button", [](Object& o) { return o.Add<AntiSpamClicker>(); }},
                          Case{"in space", [](Object& o) { return o.Add<AntiSpamClicker3D>(); }}}) {
        toy->Destroy();
        toy = MakeBox(5);
        int clicks = 0;
        Ref<AntiSpamClickerBase> clicker = c.make(*toy);
        clicker->Click.Add(toy.Get(), [&](Ref<Component> sender) { clicks += sender == clicker; });
        // The taps are 0.4 seconds apart. After the first one counts, those at 0.4 and 0.8 come
        // too soon, the one at 1.2 counts and the one at 1.6 doesn't.
        for (int i = 0; i < 5; i++) Tap(Middle, Middle, 0.4f);
        EXPECT_EQ(clicks, 2) << c.what;
        world.Frame(1);
    }
}

TEST_F(ClickTest, Clicks3DNeedPressAndReleaseOnTheObject) {
    int clicks = 0;
    Ref<AntiSpamClicker3D> clicker = toy->Add<AntiSpamClicker3D>();
    clicker->Click.Add(toy.Get(), [&](Ref<Component>) { clicks++; });
    Tap(Middle, Corner);
    Tap(Corner, Middle);
    Tap(Middle, Middle + Vec2(10, 0));    // a drag
    EXPECT_EQ(clicks, 0);
    // A small movement is allowed: 3 pixels still make a click, while the 10 above don't.
    Tap(Middle, Middle + Vec2(3, 0));
    EXPECT_EQ(clicks, 1);
    // Lets the second after the counted click run out, or the next click would be ignored.
    world.Frame(1);
    clicker->clickMode = AntiSpamClickMode::MouseDown;
    // In this mode the press alone counts, so the release in the corner doesn't matter.
    Tap(Middle, Corner);
    EXPECT_EQ(clicks, 2);
}

TEST_F(ClickTest, SlidesNeedLengthAndDirection) {
    struct Case { float wanted, way, length; bool good; };
    // The least length lies near 64 for a horizontal slide and near 36 for a vertical one, a
    // twentieth of this screen's width and height. The direction may be off by about 45 degrees,
    // also across the jump from 180 to -180: 180 and -170 are just 10 apart.
    for (const Case& c : {Case{0, 0, 65, true}, {0, 0, 63, false}, {90, 90, 37, true}, {90, 90, 35, false},
                          {45, 45, 52, true}, {45, 45, 50, false}, {0, 44, 300, true}, {0, -44, 300, true},
                          {0, 46, 300, false}, {180, -170, 300, true}, {-175, 175, 300, true}, {0, 180, 300, false}}) {
        auto towards = [](float angle) { return Vec2(std::cos(Radians(angle)), std::sin(Radians(angle))); };
        MouseSlideDetector slide;
        input.Down(0, Middle);
        world.Frame(0.02f);
        // The direction has length 3, so the detector can't rely on a unit vector.
        slide.Start(towards(c.wanted) * 3.0f);
        input.Move(0, Middle + towards(c.way) * c.length);
        world.Frame(0.02f);
        EXPECT_EQ(slide.Stop(), c.good) << c.wanted << " " << c.way << " " << c.length;
        input.Up(0, Middle);
        world.Frame(0.02f);
    }
}

}  // namespace
