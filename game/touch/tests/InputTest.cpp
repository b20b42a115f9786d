/*
 * Checks taps, drags, swipes, the turning wheel and the guide mask by feeding finger events to the
 * global input and running the world frame by frame. The fixture sets up a camera and a box, and
 * small subclasses record which callbacks reach them. Down, Move and Up each run one frame, so a
 * test can read the result at once. The tests share input, screen and world, so the destructor
 * clears the fingers and removes the objects.
 */
#include <gmock/gmock.h>

#include "physics/Colliders.h"
#include "physics/Start.h"
#include "touch/ControlMaskDiving.h"
#include "touch/DragRota.h"
#include "touch/InputBases.h"
#include "ui/Canvas.h"
#include "ui/Graphic.h"
#include "ui/Input.h"
#include "ui/Start.h"
#include "view/Camera.h"

using namespace police;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Bell : BaseClick {
    std::vector<std::string> told;
    void OnMouseDowm(Ref<Object>) override { told.push_back("down"); }
    void OnMouseUp() override { told.push_back("up"); }
    void OnClick() override { told.push_back("click"); }
};

// Moves the toy to the finger, so that its position shows whether the drag is running.
struct Hat : BaseDrag {
    int begun = 0, over = 0;
    void DragBegin(Ref<Object>) override { begun++; }
    void DragOver() override { over++; }
    void OnDraging(Vec3 at) override { object->SetPosition(at); }
};

struct Switch : BaseDragDirection {
    std::vector<BaseDragDiretionEnum> told;
    void Direction(BaseDragDiretionEnum way) override { told.push_back(way); }
};

class InputTest : public testing::Test {
protected:
    InputTest() {
        // A local static is initialised once per process, so the two start functions run for the
        // first test only.
        static bool started = (StartUI(), StartPhysics(), true);
        (void)started;
        engineLog.printing = false;
        screen.width = 1000, screen.height = 1000;
        camera = Object::Create("camera");
        camera->tag = "MainCamera";
        camera->Add<Camera>()->orthographic = true;    // 100 pixels a metre
        camera->Add<PhysicsRaycaster>();
        camera->Add<EventSystem>();
        toy = Object::Create("toy");
        toy->SetPosition({0, 0, 10});
        // At 100 pixels a metre the box covers the pixels from 400 to 600 in both directions, so
        // `on` hits its centre and `off` misses it.
        toy->Add<BoxCollider>()->size = {2, 2, 0.02f};
    }
    ~InputTest() override {
        // Some tests end with a finger still down; it must not reach the next test.
        input.LoseAll();
        world.Frame(0.02f);
        camera->Destroy();
        toy->Destroy();
        world.Frame(0.02f);
    }
    void Down(Vec2 at, int finger = 0) { input.Down(finger, at); world.Frame(0.02f); }
    void Move(Vec2 at, int finger = 0) { input.Move(finger, at); world.Frame(0.02f); }
    void Up(Vec2 at, int finger = 0) { input.Up(finger, at); world.Frame(0.02f); }
    Ref<Object> camera, toy;
    const Vec2 on{500, 500}, off{900, 900};
};

TEST_F(InputTest, TapMustBeginAndEndOnTheObject) {
    struct Case { bool rays; Vec2 down, up; std::vector<std::string> told; };
    // Without RaycastAll, "up" comes even if the finger has left the toy. A click needs both ends
    // of the tap on it.
    for (const Case& c : {Case{false, on, on, {"down", "up", "click"}}, Case{false, on, off, {"down", "up"}},
                          Case{true, on, on, {"down", "click"}}, Case{true, on, off, {"down"}}, Case{true, off, on, {}}}) {
        Ref<Bell> bell = toy->Add<Bell>();
        bell->RaycastAll = c.rays;
        world.Frame(0.02f);
        Down(c.down);
        Move(c.up);
        Up(c.up);
        // This checks which calls came and how often, but not their order.
        EXPECT_THAT(bell->told, testing::UnorderedElementsAreArray(c.told)) << c.rays;
        Destroy(*bell);
        // A listener left on the toy would outlive the bell and carry over into the next case.
        if (Ref<EventTriggerListener> listener = toy->Get<EventTriggerListener>()) Destroy(*listener);
        world.Frame(0.02f);
    }
}

TEST_F(InputTest, SecondFingerPausesADrag) {
    Ref<Hat> hat = toy->Add<Hat>();
    world.Frame(0.02f);
    Down(on);
    Move({600, 500});
    EXPECT_NEAR(toy->Position().x, 1, 0.01f);
    Down(off, 1);
    Move({700, 500});
    // With two fingers down the toy stays at 1 m, although the first finger has moved on to 2 m.
    EXPECT_NEAR(toy->Position().x, 1, 0.01f);
    Up(off, 1);
    Move({800, 500});
    world.Frame(0.02f);
    // After the pause the toy catches up with the finger: (800 - 500) / 100 = 3 m. It is still the
    // same drag, so `begun` stays 1.
    EXPECT_NEAR(toy->Position().x, 3, 0.01f);
    Up({800, 500});
    world.Frame(0.02f);
    EXPECT_EQ(hat->begun, 1);
    EXPECT_EQ(hat->over, 1);
    hat->Scale();
    hat->RestPosition();
    world.Frame(1);
    EXPECT_TRUE(Same(toy->Position(), {0, 0, 10}));
    EXPECT_TRUE(Same(toy->LocalScale(), Vec3(1)));
}

TEST_F(InputTest, PressReachesADragBehindAnotherObject) {
    Ref<Object> cover = Object::Create("cover");
    // At z 5 the cover hides the toy, which is at z 10, from the camera.
    cover->SetPosition({0, 0, 5});
    cover->Add<BoxCollider>()->size = {2, 2, 0.02f};
    Ref<Hat> hat = toy->Add<Hat>();
    hat->raycastAll = true;
    world.Frame(0.02f);
    Down(on);
    EXPECT_EQ(hat->begun, 1);
    cover->Destroy();
}

TEST_F(InputTest, SwipeReportsItsMainDirection) {
    Ref<Switch> lever = toy->Add<Switch>();
    world.Frame(0.02f);
    Down(on);
    world.Frame(0.02f);
    EXPECT_THAT(lever->told, IsEmpty());
    Vec2 at = on;
    // If both parts are equal, the vertical one wins: the first two moves give down and up. One
    // pixel more sideways gives left or right.
    for (Vec2 way : {Vec2(10, -10), Vec2(10, 10), Vec2(-11, 10), Vec2(11, -10)}) Move(at += way);
    using enum BaseDragDiretionEnum;
    EXPECT_THAT(lever->told, ElementsAre(down, up, left, right));
}

TEST_F(InputTest, WheelFollowsTheFingerAtAnySpeed) {
    Ref<DragRota> wheel = toy->Add<DragRota>();
    wheel->rotaSpeed = 0.5f;
    Down({550, 500});
    Move({500, 550});    // a quarter to the left
    Move(off);           // beside it: nothing
    // The finger went 90 degrees round the centre, and rotaSpeed 0.5 turns the wheel by half of
    // that.
    EXPECT_NEAR(std::abs(DeltaAngle(0, toy->LocalEuler().z)), 45, 0.5f);
    Move({500, 550});
    Move({550, 500});
    EXPECT_NEAR(DeltaAngle(0, toy->LocalEuler().z), 0, 0.5f);
}

TEST_F(InputTest, GuideMaskIsCentredOnItsTarget) {
    Ref<Camera> eye = camera->Get<Camera>();
    eye->orthographic = false;
    Ref<Object> board = Object::Create("canvas"), guide = Object::Create("guide", board.Get());
    board->Add<Canvas>()->camera = eye;
    guide->Add<Rect>();
    Ref<Image> picture = Object::Create("Mask", guide.Get())->Add<Image>();
    Ref<ControlMaskDiving> mask = guide->Add<ControlMaskDiving>();
    EXPECT_FALSE(picture->object->ActiveSelf());
    const Vec3 shown{2, 1, 10};
    world.Frame(0.02f);
    mask->SetPosition(shown, 2);
    board->Get<Canvas>()->Arrange();
    EXPECT_TRUE(picture->object->IsActive());
    // The two points are compared in pixels on the screen, so a difference in depth doesn't count.
    EXPECT_NEAR(glm::distance(Vec2(eye->ToScreen(guide->Position())), Vec2(eye->ToScreen(shown))), 0, 0.5f);
    mask->SetAlpha(1.5f);
    EXPECT_EQ(picture->colour.a, 1);
    mask->Hide();
    EXPECT_EQ(picture->colour.a, 0.6f);
    EXPECT_FALSE(picture->object->ActiveSelf());
    board->Destroy();
}

}  // namespace
