#include <gmock/gmock.h>

#include "parts/LineRenderer.h"
#include "parts/ZRKTTweens.h"

using namespace police;

namespace {

class TweenTest : public testing::Test {
protected:
    TweenTest() { clocks.scale = 1; }
    ~TweenTest() override {
        box->Destroy();
        world.Frame(0);
    }
    float X() const { return box->LocalPosition().x; }
    void Frames(int count) { while (count--) world.Frame(0.125f); }

    Ref<Object> box = Object::Create("box");
    Ref<ZRKTTweenPosition> tween = box->Add<ZRKTTweenPosition>();
    int ends = 0;
};

TEST_F(TweenTest, RunsOnceInEitherDirection) {
    tween->InitWithEndEvent({1, 0, 0}, {9, 0, 0}, 1, 0.5f, nullptr, [this] { ends++; }, true);
    Frames(4);
    EXPECT_EQ(X(), 0);       // the delay
    Frames(4);
    EXPECT_EQ(X(), 5);
    Frames(8);
    EXPECT_EQ(X(), 9);
    tween->PlayReverse();    // without the delay
    Frames(2);
    EXPECT_EQ(X(), 7);
    Frames(8);
    EXPECT_EQ(X(), 1);
    EXPECT_EQ(ends, 2);
    tween->SetToPercentagePoint(0.5f);
    EXPECT_EQ(X(), 5);

    tween->startDelay = 0.3f;
    tween->duration = 0.4f;
    tween->SetToPercentagePoint(1);    // only sets the value, so no end event
    EXPECT_EQ(X(), 1);
    EXPECT_EQ(ends, 2);
}

TEST_F(TweenTest, RepeatsByStyleAndBurstsWhilePaused) {
    using enum ZRKTTweenBase::TweenerStyle;
    Frames(1);
    for (auto [style, x] : {std::pair(Loop, 2), {PingPong, 6}, {Once, 8}}) {
        tween->style = style;
        tween->Init({0, 0, 0}, {8, 0, 0}, 1).Play();
        Frames(10);
        EXPECT_EQ(X(), x) << int(style);
    }
    tween->style = Loop;
    tween->Play();
    tween->PauseTweener();
    tween->BurstTweenBasedOnFrames(3);
    Frames(5);
    EXPECT_EQ(X(), 3);
}

TEST_F(TweenTest, RelativeValuesDoNotAddUp) {
    box->SetLocalPosition({10, 0, 0});
    tween->useRelativeValueBasedOnStartingValue = true;
    Frames(1);
    for (int i = 0; i < 3; i++) {
        tween->Init({0, 0, 0}, {8, 0, 0}, 1, 0, true);
        Frames(9);
        EXPECT_EQ(X(), 18);
    }
    tween->duration = 0;     // jumps to the end
    tween->toValue.x = 2;
    tween->Play();
    Frames(1);
    EXPECT_EQ(X(), 12);
}

TEST_F(TweenTest, MultipliesTheValueByTheTimeScale) {
    tween->ignoreTimeScale = false;
    Frames(1);
    tween->toValue.x = 8;
    clocks.scale = 0.5f;
    tween->SetToPercentagePoint(1);
    EXPECT_EQ(X(), 4);
}

TEST_F(TweenTest, DestroysItsObjectAtTheEnd) {
    tween->InitAutoDestroyGO({0, 0, 0}, {1, 0, 0}, 0.5f, 0, true);
    Frames(6);
    EXPECT_TRUE(box.IsMissing());
    box = Object::Create("box");
}

TEST_F(TweenTest, RibbonFacesTheCameraAndIsDrawnGradually) {
    Ref<Object> eye = Object::Create("eye", box.Get());
    std::vector<Ref<Object>> points{Object::Create("a", box.Get()), Object::Create("b", box.Get())};
    points[1]->SetPosition({10, 0, 0});
    Ref<Object> pen = Object::Create("pen");
    pen->Add<MeshRenderer>();
    Ref<LineRenderer> line = pen->Add<LineRenderer>();
    line->pathPoints = points;
    line->referenceCamera = eye;
    for (auto [z, side] : {std::pair(0, 0.5f), {50, -0.5f}}) {
        eye->SetPosition({0, 0, z});
        line->InitWithRespectToXYPlane();
        const Mesh& mesh = *pen->Get<MeshRenderer>()->mesh;
        ASSERT_EQ(mesh.positions.size(), 22u);
        EXPECT_NEAR(glm::distance(mesh.positions[6], Vec3(3, side, 0)), 0, 1e-4f);
        line->Test();
        while (mesh.parts.empty() || mesh.parts[0].size() < 60) Frames(1);
        for (auto [share, corners] : {std::pair(0.0f, 0), {0.5f, 30}, {0.51f, 30}, {0.52f, 33}, {1.0f, 60}, {1.9f, 60}}) {
            line->DisplayLine(share);
            EXPECT_EQ(int(mesh.parts[0].size()), corners) << share;
        }
    }
    pen->Destroy();
}

}  // namespace
