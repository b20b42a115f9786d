#include <gmock/gmock.h>

#include "physics/Start.h"
#include "ui/Start.h"
#include "ui/Widgets.h"
#include "world/World.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Records the events that it receives.
class Toy : public Component, public PointerListener {
public:
    std::vector<std::string> told;
    std::map<int, float> dragged;    // pixels to the right, by finger
    std::function<void()> onDown;

    void OnPointerDown(const PointerEvent& e) override {
        Tell("down", e);
        if (onDown) onDown();
    }
    void OnPointerUp(const PointerEvent& e) override { Tell("up", e); }
    void OnPointerClick(const PointerEvent& e) override { Tell("click", e); }
    void OnDragStart(const PointerEvent& e) override { Tell("drag", e); }
    void OnDrag(const PointerEvent& e) override { dragged[e.id] += e.delta.x; }
    void OnDragEnd(const PointerEvent& e) override { Tell("dropped", e); }

private:
    void Tell(const char* what, const PointerEvent& e) { told.push_back(what + (e.id ? " " + std::to_string(e.id) : "")); }
};

// A finger that reports 120 times a second, whatever the frame rate.
struct Gesture {
    int id;
    double start, seconds;
    Vec2 from, to;
};

class PointerTest : public testing::TestWithParam<int> {
protected:
    PointerTest() {
        static bool started = (StartUI(), StartPhysics(), true);
        (void)started;
        auto camera = Object::Create("camera");
        camera->tag = "MainCamera";
        camera->Add<Camera>();
        camera->Add<PhysicsRaycaster>();
        events = Object::Create("events")->Add<EventSystem>();
        toy = MakeToy({0, 0, 5});
    }
    ~PointerTest() override {
        world.Close();
        input = Input();
    }
    Ref<Toy> MakeToy(Vec3 at) {
        auto object = Object::Create("toy");
        object->SetPosition(at);
        auto part = Object::Create("part", object.Get());    // the collider lies below the listener
        part->Add<BoxCollider>()->size = {1, 1, 1};
        return object->Add<Toy>();
    }
    template <class T> Ref<T> MakeUi(const char* name, Object* parent) {
        auto made = Object::Create(name, parent);
        made->Add<Rect>();
        return made->Add<T>();
    }
    static void Frames(int count, float seconds = 0.02f) {
        for (int i = 0; i < count; i++) world.Frame(seconds);
    }
    static void Tap(Vec2 at) {
        input.Down(0, at);
        Frames(1);
        input.Up(0, at);
        Frames(1);
    }
    // Plays all gestures at the test's frame rate; calls `each` after every frame.
    void Play(const std::vector<Gesture>& gestures, const std::function<void()>& each = [] {}) {
        struct Report { double time; int order; std::function<void()> tell; };
        std::vector<Report> reports;
        for (const Gesture& g : gestures) {
            reports.push_back({g.start, 0, [g] { input.Down(g.id, g.from); }});
            for (double t = 1 / 120.0; t < g.seconds; t += 1 / 120.0)
                reports.push_back({g.start + t, 1, [g, t] { input.Move(g.id, glm::mix(g.from, g.to, float(t / g.seconds))); }});
            reports.push_back({g.start + g.seconds, 2, [g] { input.Up(g.id, g.to); }});
        }
        std::stable_sort(reports.begin(), reports.end(), [](const Report& a, const Report& b) { return a.time < b.time; });
        auto next = reports.begin();
        for (int frame = 1; frame <= GetParam() * 2; frame++) {
            for (; next != reports.end() && next->time < double(frame) / GetParam(); ++next) next->tell();
            world.Frame(1.0f / float(GetParam()));
            each();
        }
    }

    Ref<EventSystem> events;
    Ref<Toy> toy;
    const Vec2 middle{640, 360}, aside{60, 60};
};

INSTANTIATE_TEST_SUITE_P(FramesASecond, PointerTest, testing::Values(20, 60, 144), testing::PrintToStringParamName());

TEST_P(PointerTest, QuickTapsClick) {
    Play({{0, 0.011, 0.012, middle, middle}});
    EXPECT_THAT(toy->told, ElementsAre("down", "up", "click"));
}

TEST_P(PointerTest, QuickSwipesDragTheObjectWhereTheyBegan) {
    Play({{0, 0.01, 0.06, middle, aside}});    // far off the toy within one slow frame
    EXPECT_THAT(toy->told, ElementsAre("down", "drag", "up", "dropped"));
    EXPECT_NEAR(toy->dragged[0], aside.x - middle.x, 0.5);
}

TEST_P(PointerTest, EachFingerDragsItsOwnObject) {
    Ref<Toy> other = MakeToy({-2, 0, 5});
    Vec2 there(Camera::Main()->ToScreen({-2, 0, 5}));
    Play({{1, 0.1, 1, middle, middle + Vec2(200, 0)}, {2, 0.3, 0.4, there, there + Vec2(-50, 90)}, {3, 0.5, 0.1, aside, aside}});
    EXPECT_THAT(toy->told, ElementsAre("down 1", "drag 1", "up 1", "dropped 1"));
    EXPECT_THAT(other->told, ElementsAre("down 2", "drag 2", "up 2", "dropped 2"));
    EXPECT_NEAR(toy->dragged[1], 200, 0.5);
    EXPECT_NEAR(other->dragged[2], -50, 0.5);
}

TEST_P(PointerTest, FirstFingerStaysPrimaryUntilItIsLifted) {
    std::vector<float> presses, releases;
    float farthest = 0;
    auto look = [&] {
        if (input.Pressed()) presses.push_back(input.Pointer().x);
        if (input.Released()) releases.push_back(input.Pointer().x);
        farthest = std::max(farthest, input.Pointer().x);
    };
    // A wrist comes down during the first touch and stays; then two fingers tap in turn, the second before the next frame.
    Play({{1, 0.1, 0.3, {310, 0}, {320, 0}}, {2, 0.2, 1.5, {900, 0}, {900, 0}}, {3, 0.6, 0.1, {330, 0}, {330, 0}}, {4, 0.701, 0.1, {340, 0}, {340, 0}}}, look);
    EXPECT_THAT(presses, ElementsAre(310, 330, 340));
    EXPECT_THAT(releases, ElementsAre(320, 330, 340));
    EXPECT_LT(farthest, 900);
}

TEST_P(PointerTest, WithoutMultiTouchOtherFingersAreIgnored) {
    input.multiTouch = false;
    size_t most = 0;
    Play({{1, 0.1, 0.5, {310, 0}, {320, 0}}, {2, 0.2, 0.1, {900, 0}, {900, 0}}, {3, 0.8, 0.1, {330, 0}, {330, 0}}},
         [&] { most = std::max(most, input.touches.size()); });
    input.multiTouch = true;
    EXPECT_EQ(most, 1u);
    EXPECT_EQ(input.Pointer().x, 330);    // later fingers count again
}

TEST_P(PointerTest, SmallMovementsClickAndDoNotDrag) {
    Play({{0, 0.1, 0.3, middle, middle + Vec2(6, 5)}});
    EXPECT_THAT(toy->told, ElementsAre("down", "up", "click"));
}

TEST_P(PointerTest, TapsThatSlipOffTheObjectStillClick) {
    const Vec2 edge = Camera::Main()->ToScreen({0.49f, 0, 4.5f});
    Play({{0, 0.1, 0.3, edge, edge + Vec2(40, 0)}});
    EXPECT_THAT(toy->told, ElementsAre("down", "drag", "up", "click", "dropped"));
}

// Even without multi-touch.
TEST_P(PointerTest, ThumbAtTheEdgeEndsWhenAnotherFingerTaps) {
    input.multiTouch = false;
    Play({{1, 0, 1.9, {20, 20}, {30, 200}}, {2, 0.8, 0.1, middle, middle}});
    EXPECT_THAT(toy->told, ElementsAre("down 2", "up 2", "click 2"));
}

TEST_P(PointerTest, ShortTapsAtTheEdgeClickBesideAnotherFinger) {
    Ref<Toy> other = MakeToy({-4.6f, 0, 5});
    const Vec2 edge(Camera::Main()->ToScreen({-4.6f, 0, 5}));
    Play({{1, 0.1, 0.3, edge, edge}, {2, 0.2, 0.1, middle, middle}});
    EXPECT_THAT(other->told, ElementsAre("down 1", "up 1", "click 1"));
}

TEST_F(PointerTest, ThumbEndedByATapResumesOnce) {
    const Vec2 edge{20, 300};
    input.Down(1, edge);
    Frames(30);
    for (bool resumes : {true, false}) {
        Tap(middle);
        Frames(2);
        input.Resume();
        Frames(2);
        EXPECT_EQ(input.Held(), resumes);
        EXPECT_EQ(input.Pointer(), resumes ? edge : middle);
    }
}

TEST_F(PointerTest, PressedObjectsGetUpWhenTouchesAreLost) {
    input.Down(0, middle);
    input.LoseAll();    // before the next frame: nothing was ever pressed
    Frames(2);
    EXPECT_THAT(toy->told, IsEmpty());

    input.Down(0, middle);
    Frames(1);
    input.LoseAll();
    input.Down(0, middle);    // a new touch after the return
    Frames(3);
    EXPECT_THAT(toy->told, ElementsAre("down", "up", "down"));

    toy->told.clear();
    const Screen whole = std::exchange(screen, {.width = screen.width * 2, .height = screen.height});
    Frames(1);
    EXPECT_THAT(toy->told, ElementsAre("up"));    // positions in the old picture mean nothing in the new one
    screen = whole;
    Frames(1);
    input.Down(0, middle);
    Frames(1);

    toy->told.clear();
    events->SetEnabled(false);
    EXPECT_THAT(toy->told, ElementsAre("up"));
    input.Up(0, middle);
    Frames(2);
    events->SetEnabled(true);
    Tap(middle);
    EXPECT_THAT(toy->told, ElementsAre("up", "down", "up", "click"));
}

TEST_F(PointerTest, ListenersMayDestroyTheirObjectAndThrow) {
    toy->onDown = [&] {
        events->object->SetActive(false);
        toy->object->Destroy();
        throw std::runtime_error("and fail");
    };
    Tap(middle);
    EXPECT_FALSE(toy);
    EXPECT_FALSE(EventSystem::Current());
}

TEST_F(PointerTest, UiBlocksTouchesUnlessItsGroupLetsThemThrough) {
    auto canvas = Object::Create("canvas");
    canvas->Add<Canvas>();
    auto button = MakeUi<Button>("button", canvas.Get());
    int clicks = 0;
    button->click.Add(button.Get(), [&] { clicks++; });
    MakeUi<Image>("label", button->object);    // a touch on the label reaches the button
    Tap(middle);
    EXPECT_EQ(clicks, 1);
    EXPECT_THAT(toy->told, IsEmpty());

    auto group = canvas->Add<CanvasGroup>();
    group->interactable = false;
    Tap(middle);
    EXPECT_EQ(clicks, 1);
    EXPECT_THAT(toy->told, IsEmpty());

    group->blocksRaycasts = false;
    Tap(middle);
    EXPECT_THAT(toy->told, ElementsAre("down", "up", "click"));
}

TEST_F(PointerTest, ShrunkenButtonsKeepTheirTouchArea) {
    auto canvas = Object::Create("canvas");
    canvas->Add<Canvas>()->scales = false;
    auto button = MakeUi<Button>("button", canvas.Get());
    button->object->Add<Image>();
    int clicks = 0;
    button->click.Add(button.Get(), [&] { clicks++; });
    input.Down(0, middle + Vec2(49, 0));
    Frames(20);    // it has shrunk by now
    EXPECT_LT(button->ShownSize(), 0.95f);
    input.Up(0, middle + Vec2(49, 0));
    Frames(20);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(button->ShownSize(), 1);
}

TEST_F(PointerTest, DragsOfContentScrollTheViewAndDoNotClick) {
    auto canvas = Object::Create("canvas");
    canvas->Add<Canvas>()->scales = false;
    auto view = MakeUi<ScrollView>("view", canvas.Get());
    view->Get<Rect>()->size = {400, 100};
    MakeUi<Image>("content", view->object);
    view->content = view->object->Child(0)->Get<Rect>();
    view->content->size = {1000, 100};
    auto card = MakeUi<Toy>("card", view->content->object);
    card->object->Add<Image>();
    auto pull = [&](float way) {
        input.Down(0, middle);
        Frames(1);
        input.Move(0, middle + Vec2(way, 0));
        Frames(1);
        input.Up(0, middle + Vec2(way, 0));
        Frames(1);
        view->velocity = 0;
    };
    pull(-150);
    EXPECT_THAT(card->told, ElementsAre("down", "up"));
    EXPECT_GE(view->Share(), 0.75f);    // it glides on
    pull(-900);
    EXPECT_NEAR(view->Share(), 1, 0.01f);
    view->SetShare(-0.5f);
    EXPECT_NEAR(view->content->position.x, 600, 0.01f);

    view->horizontal = false;
    view->SetShare(0.5f);
    card->told.clear();
    pull(-20);
    EXPECT_THAT(card->told, ElementsAre("down", "drag", "up", "click", "dropped"));
}

TEST_F(PointerTest, TouchesHitWhatIsDrawnLast) {
    auto low = Object::Create("low")->Add<Canvas>(), high = Object::Create("high")->Add<Canvas>();
    MakeUi<Image>("a", low->object);
    MakeUi<Image>("b", low->object);
    MakeUi<Image>("c", high->object);
    auto names = [&] {
        std::string all;
        for (const PointerHit& hit : EventSystem::HitsAt(middle)) all += hit.object->name + " ";
        return all;
    };
    EXPECT_EQ(names(), "c b a part ");
    low->order = 1;
    EXPECT_EQ(names(), "b a c part ");
    low->object->Child(0)->SetSiblingIndex(1);
    high->object->SetActive(false);
    EXPECT_EQ(names(), "a b part ");
}

}  // namespace
