#include "kit/SceneBehaviours.h"

#include <gmock/gmock.h>

#include "base/Log.h"
#include "kit/SceneObjectLookAt.h"
#include "ui/Canvas.h"
#include "ui/Start.h"
#include "view/Start.h"
#include "world/World.h"

using namespace quillo;

namespace {

class SceneBehavioursTest : public testing::Test {
protected:
    SceneBehavioursTest() {
        static bool started = (StartView(), StartUI(), true);
        (void)started;
        engineLog.printing = false;
        object = Object::Create("object");
    }
    ~SceneBehavioursTest() override {
        world.Close();
        screen = Screen();
    }
    // As in a scene: its fields are set before its first hook.
    template <class T> Ref<T> Add(const std::function<void(T&)>& set) {
        object->SetActive(false);
        Ref<T> made = object->Add<T>();
        set(*made);
        object->SetActive(true);
        return made;
    }
    static void Run(float seconds) {
        for (float t = 0; t < seconds - 0.05f; t += 0.1f) world.Frame(0.1f);
    }
    Ref<Object> object;
};

TEST_F(SceneBehavioursTest, LookAtRespectsItsLimits) {
    Ref<Object> camera = Object::Create("camera"), thing = Object::Create("thing");
    camera->tag = "MainCamera";
    camera->Add<Camera>();
    const Quat up = AngleAxis(-30, {1, 0, 0});
    struct Case { const char* what; float range; Vec3 target; float speed; Vec3 expected; };
    for (const Case& c : {Case{"to the side", 60, {5, 0, 0}, 1, {0, 30, 0}}, Case{"all around", 0, {5, 0, 0}, 1, {0, 90, 0}},
                          Case{"within reach", 60, {1, 0, 5}, 1, {0, 11.31f, 0}}, Case{"up", 60, {0, 9, 1}, 1, {330, 0, 0}},
                          Case{"to the other side", 60, {-5, 0, -1e-4f}, 1, {0, 330, 0}},
                          Case{"behind, to the right", 60, {0.05f, 0, -5}, 1, ToEuler(up * AngleAxis(30, {0, 1, 0}))},
                          Case{"behind, to the left", 60, {-0.05f, 0, -5}, 1, ToEuler(up * AngleAxis(-30, {0, 1, 0}))},
                          Case{"not at all", 60, {5, 0, 0}, 0, {0, 0, 0}}}) {
        object->SetRotation(Quat(1, 0, 0, 0));
        thing->SetPosition(c.target);
        Ref<SceneObjectLookAt> look = Add<SceneObjectLookAt>([&](auto& look) {
            look.pivot = object, look.target = thing, look.turnSpeed = c.speed;
            look.maxHorizontalAngle = look.maxVerticalAngle = c.range;
        });
        camera->SetActive(false);
        look->mouseCamera = nullptr;    // it isn't needed to look at a thing
        world.Frame(0.02f);
        camera->SetActive(true);
        EXPECT_LT(Angle(object->Rotation(), FromEuler(c.expected)), 0.1f) << c.what;
        Destroy(*look);
        world.Frame(0.02f);
    }
}

TEST_F(SceneBehavioursTest, HintsComeWhenTheChildHesitates) {
    Ref<Object> hint = Object::Create("hint");
    Ref<Reminder> reminder = Add<Reminder>([&](auto& r) { r.targetObj = hint, r.InitDelay = 3, r.ActivateDelay = 5; });
    Run(4);
    EXPECT_FALSE(hint->IsActive());    // nobody has started it
    reminder->StartReminder();
    Run(2);
    reminder->Suppress();
    Run(4.8f);
    EXPECT_FALSE(hint->IsActive());
    Run(0.3f);
    EXPECT_TRUE(hint->IsActive());
    reminder->StopReminder();
    reminder->Suppress();
    Run(6);
    EXPECT_FALSE(hint->IsActive());
}

TEST_F(SceneBehavioursTest, EffectsHideWhenTheLastParticleHasGone) {
    Ref<ParticleSystem> sparks = Add<ParticleSystem>([](auto& p) { p.rate = 10, p.lifetime = {1, 1}; });
    Ref<SmartParticleFx> effect = object->Add<SmartParticleFx>();
    Run(2);
    effect->Hide();
    Run(0.5f);
    EXPECT_TRUE(object->IsActive());
    Run(1);
    EXPECT_FALSE(object->IsActive());
    effect->Play();
    Run(2);
    EXPECT_TRUE(object->IsActive());
    sparks->looping = false;
    effect->AutoHide = true;
    Run(3);
    EXPECT_FALSE(object->IsActive());
}

TEST_F(SceneBehavioursTest, LockedThingsStayWhereTheyWereLocked) {
    Ref<AnimationLock> lock = object->Add<AnimationLock>();
    Run(0.1f);
    object->SetPosition({1, 0, 0});
    lock->SetLockPosition(true);
    object->SetPosition({2, 0, 0});
    object->SetEuler({0, 90, 0});
    Run(0.1f);
    EXPECT_EQ(object->Position(), Vec3(1, 0, 0));
    EXPECT_NEAR(object->Euler().y, 90, 0.01f);
}

TEST_F(SceneBehavioursTest, VeryWideScreensUseTheirMiddle) {
    Ref<Canvas> canvas = object->Add<Canvas>();
    canvas->reference = {800, 450};
    Ref<Object> area = Object::Create("area", object.Get());
    area->Add<UIScreenBoundary>();
    struct Case { int width; float expected; };
    for (const Case& c : {Case{2400, 900}, Case{1920, 800}}) {
        screen.width = c.width, screen.height = 1080;
        Run(0.2f);
        EXPECT_NEAR(area->Get<Rect>()->Size().x, c.expected, 0.01f);
        EXPECT_NEAR(area->Get<Rect>()->Size().y, 450, 0.01f);
        EXPECT_NEAR(area->Get<Rect>()->OnScreen().Centre().x, float(c.width) / 2, 0.1f);
    }
}

}  // namespace
