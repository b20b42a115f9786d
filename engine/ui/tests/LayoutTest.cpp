#include <gmock/gmock.h>

#include "ui/Graphic.h"
#include "world/Tween.h"
#include "world/World.h"

using namespace engine;

namespace {

class LayoutTest : public testing::Test {
protected:
    LayoutTest() { canvas = Object::Create("canvas")->Add<Canvas>(); }
    ~LayoutTest() override {
        world.Close();
        screen = Screen();
    }
    Ref<Rect> Make(Object* parent) { return Object::Create("part", parent)->Add<Rect>(); }
    Ref<Canvas> canvas;
};

void ExpectNear(Rectangle found, Rectangle wanted) {
    EXPECT_NEAR(found.x, wanted.x, 0.05);
    EXPECT_NEAR(found.y, wanted.y, 0.05);
    EXPECT_NEAR(found.width, wanted.width, 0.05);
    EXPECT_NEAR(found.height, wanted.height, 0.05);
}

TEST_F(LayoutTest, ScalesWithTheHeightOfTheScreen) {
    Ref<Rect> corner = Make(canvas->object), strip = Make(canvas->object), inner = Make(strip->object);
    corner->anchorMin = corner->anchorMax = corner->pivot = {0, 1};
    corner->position = {20, -20};
    strip->anchorMin = {0, 0}, strip->anchorMax = {1, 0};    // along the bottom, 40 free on each side
    strip->pivot = {0.5f, 0};
    strip->size = {-80, 96};
    inner->anchorMin = {0.5f, 0}, inner->anchorMax = {1, 1};    // its right half
    inner->size = {0, 0};
    for (auto [w, h] : {std::pair(1366, 768), std::pair(2048, 1536), std::pair(2400, 1080)}) {
        screen.width = w, screen.height = h;
        float s = float(h) / 768, wide = float(w);
        canvas->Arrange();
        ExpectNear(corner->OnScreen(), {20 * s, float(h) - 120 * s, 100 * s, 100 * s});
        ExpectNear(strip->OnScreen(), {40 * s, 0, wide - 80 * s, 96 * s});
        ExpectNear(inner->OnScreen(), {wide / 2, 0, wide / 2 - 40 * s, 96 * s});
    }
}

TEST_F(LayoutTest, PutAtMovesThePivotToAScreenPoint) {
    Ref<Rect> part = Make(canvas->object);
    part->anchorMin = part->anchorMax = {1, 0};
    part->PutAt({300, 200});
    canvas->Arrange();
    Vec2 middle = part->OnScreen().Centre();
    EXPECT_NEAR(middle.x, 300, 0.05);
    EXPECT_NEAR(middle.y, 200, 0.05);
}

TEST_F(LayoutTest, CanvasLooksTheSameWithAndWithoutACamera) {
    Ref<Camera> camera = Object::Create("camera")->Add<Camera>();
    camera->object->SetPosition({3, 50, -7});
    camera->object->SetEuler({20, 130, 0});
    Ref<Object> carrier = Object::Create("carrier");    // the canvas's parent doesn't matter
    carrier->SetPosition({9, 9, 9});
    carrier->SetLocalScale({2, 2, 2});
    canvas->object->SetParent(carrier.Get());
    Ref<Rect> part = Make(canvas->object);
    part->anchorMin = part->anchorMax = {1, 0};
    part->position = {-70, 80};
    part->object->SetLocalEuler({0, 0, 90});
    for (bool orthographic : {false, true}) {
        canvas->camera = nullptr;
        canvas->Arrange();
        Rectangle over = part->OnScreen();
        canvas->camera = camera;
        camera->orthographic = orthographic;
        canvas->Arrange();
        ExpectNear(part->OnScreen(), over);
        Vec2 local;
        ASSERT_TRUE(part->ToLocal(over.Centre() + Vec2(0, 30) * canvas->Scale(), local));
        EXPECT_NEAR(local.x, 30, 0.1);    // turned left, its right is up
        EXPECT_NEAR(local.y, 0, 0.1);
    }
}

TEST_F(LayoutTest, MovingTheObjectMovesTheRectangle) {
    Ref<Rect> part = Make(canvas->object);
    part->anchorMin = part->anchorMax = {1, 1};
    part->position = {-100, -100};
    canvas->Arrange();
    MoveLocalTo(part->object, part->object->LocalPosition() + Vec3(0, 200, 0), 0.1f);
    for (int i = 0; i < 5; i++) {
        world.Frame(0.05f);
        canvas->Arrange();
    }
    EXPECT_NEAR(part->position.y, 100, 0.01);
    screen.width = 2000;    // the part stays in its corner
    canvas->Arrange();
    ExpectNear(part->OnScreen(), {2000 - 150 * canvas->Scale(), 720 + 50 * canvas->Scale(), 100 * canvas->Scale(), 100 * canvas->Scale()});
}

TEST_F(LayoutTest, ClonesAreInPlaceInTheFirstFrameHook) {
    struct Reader : Component {
        Vec3 seen{0};
        void OnFirstFrame() override { seen = object->Position(); }
    };
    Ref<Rect> part = Make(canvas->object);
    part->anchorMin = part->anchorMax = {0, 0.5f};
    part->position = {50, 0};
    Ref<Object> copy = part->object->Clone(canvas->object);
    Ref<Reader> reader = copy->Add<Reader>();
    world.Frame(0.02f);
    EXPECT_NEAR(reader->seen.x, 50 - canvas->Size().x / 2, 0.01);
}

}  // namespace
