#include <gmock/gmock.h>

#include "physics/Start.h"
#include "ui/Start.h"
#include "ui/Widgets.h"
#include "world/World.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class Toy : public Component, public PointerListener {
public:
    std::vector<std::string> told;
    void OnPointerDown(const PointerEvent&) override { told.push_back("down"); }
    void OnPointerUp(const PointerEvent&) override { told.push_back("up"); }
    void OnPointerClick(const PointerEvent&) override { told.push_back("click"); }
    void OnDragStart(const PointerEvent& e) override { told.push_back("start " + std::to_string(e.id)); }
    void OnDrag(const PointerEvent& e) override { moved += e.delta.x; }
    void OnDragEnd(const PointerEvent&) override { told.push_back("end"); }
    float moved = 0;
};

class PointerTest : public testing::Test {
protected:
    PointerTest() {
        static bool started = (StartUI(), StartPhysics(), true);
        (void)started;
        auto camera = Object::Create("camera");
        camera->tag = "MainCamera";
        camera->Add<Camera>();
        camera->Add<PhysicsRaycaster>();
        Object::Create("events")->Add<EventSystem>();
        auto object = Object::Create("toy");
        object->SetPosition({0, 0, 5});
        toy = object->Add<Toy>();
        auto part = Object::Create("part", object.Get());    // the collider lies below the listener
        part->Add<BoxCollider>()->size = {2, 2, 2};
    }
    ~PointerTest() override {
        world.Close();
        input = Input();
    }
    Ref<Object> Ui(const char* name, Object* parent) {
        auto made = Object::Create(name, parent);
        made->Add<Rect>();
        return made;
    }
    Ref<Toy> toy;
    Vec2 middle{640, 360};
};

TEST_F(PointerTest, ClickIsDownAndUpOnTheSameThing) {
    input.Down(0, middle);
    input.Up(0, middle);    // within one frame
    for (int i = 0; i < 3; i++) world.Frame(0.05f);
    EXPECT_THAT(toy->told, ElementsAre("down", "up", "click"));
    toy->told.clear();
    input.Down(0, middle);
    world.Frame(0.05f);
    input.Move(0, {10, 10});
    world.Frame(0.05f);
    input.Up(0, {10, 10});
    world.Frame(0.05f);
    EXPECT_THAT(toy->told, ElementsAre("down", "start 0", "up", "end"));
}

TEST_F(PointerTest, SecondFingerLeavesTheFirstOnesDragAlone) {
    input.Down(0, middle);
    world.Frame(0.02f);
    input.Move(0, middle + Vec2(40, 0));
    input.Down(1, {5, 5});
    world.Frame(0.02f);
    input.Move(1, {300, 5});
    input.Move(0, middle + Vec2(90, 0));
    world.Frame(0.02f);
    input.Up(1, {300, 5});
    world.Frame(0.02f);
    EXPECT_THAT(toy->told, ElementsAre("down", "start 0"));
    EXPECT_FLOAT_EQ(toy->moved, 90);
}

TEST_F(PointerTest, UiCoversWhatLiesBehind) {
    auto canvas = Object::Create("canvas");
    canvas->Add<Canvas>();
    auto button = Ui("button", canvas.Get());
    auto click = button->Add<Button>();
    int clicks = 0;
    click->click.Add(click.Get(), [&] { clicks++; });
    auto label = Ui("label", button.Get());    // the button answers for its label
    label->Add<Image>();
    auto tap = [&] {
        input.Down(0, middle);
        world.Frame(0.02f);
        input.Up(0, middle);
        world.Frame(0.02f);
    };
    tap();
    EXPECT_EQ(clicks, 1);
    EXPECT_TRUE(toy->told.empty());
    canvas->Add<CanvasGroup>()->interactable = false;
    tap();
    EXPECT_EQ(clicks, 1);
    canvas->Get<CanvasGroup>()->blocksRaycasts = false;
    tap();
    EXPECT_EQ(toy->told.size(), 3u);
}

TEST_F(PointerTest, AnchorsHoldOnEveryScreen) {
    auto canvas = Object::Create("canvas");
    canvas->Add<Canvas>();
    auto corner = Ui("corner", canvas.Get());
    auto rect = corner->Get<Rect>();
    rect->anchorMin = rect->anchorMax = {0, 1};
    rect->pivot = {0, 1};
    rect->position = {20, -20};
    for (auto [w, h] : {std::pair(1280, 720), std::pair(2048, 1536)}) {
        screen.width = w, screen.height = h;
        world.Frame(0.02f);
        Rectangle seen = rect->OnScreen();
        float scale = float(h) / 768;
        EXPECT_NEAR(seen.x, 20 * scale, 0.1);
        EXPECT_NEAR(seen.y + seen.height, float(h) - 20 * scale, 0.1);
    }
    screen.width = 1280, screen.height = 720;
}

}  // namespace
