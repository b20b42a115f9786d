#include <gmock/gmock.h>

#include "core/VelmoSceneLoader.h"
#include "parts/Effects.h"
#include "parts/PausePanel.h"
#include "parts/SceneLoader.h"
#include "parts/Screens.h"
#include "world/Tween.h"

using namespace police;
using testing::ElementsAre;

namespace {

class SceneTest : public testing::Test {
protected:
    SceneTest() {
        engineLog.printing = false;
        clocks.scale = 1;
    }
    ~SceneTest() override {
        root->Destroy();
        world.Frame(0.02f);
        clocks.scale = 1;
    }
    void Run(float seconds) { for (float t = 0; t < seconds - 0.01f; t += 0.05f) world.Frame(0.05f); }
    Ref<Object> Child(const char* name) { return Object::Create(name, root.Get()); }

    Ref<Object> root = Object::Create("scene");
    Thing owner;
};

Ref<ControlUV> AddWipe() {    // takes half a second
    Ref<Object> object = Object::Create("wipe");
    object->SetActive(false);
    Ref<ControlUV> wipe = object->Add<ControlUV>();
    wipe->plane = object;
    wipe->animaTime = 0.5f;
    object->Add<MeshRenderer>()->materials = {std::make_shared<Material>()};
    object->SetActive(true);
    return wipe;
}

class PauseTest : public SceneTest {
protected:
    PauseTest() {
        Ref<Object> dialog = Child("dialog");
        panel = root->Add<PausePanel>();
        panel->panelCanvas = dialog->Add<Canvas>();
        panel->panel = dialog;
        dialog->SetActive(false);
        panel->OnClose.Add(&owner, [this] { closed++; });
    }
    Ref<NumericCountdown> AddCountdown(int numbers) {
        Ref<Object> canvas = Child("numbers");
        for (int i = 1; i <= numbers; i++) Object::Create("num" + std::to_string(i), canvas.Get())->SetActive(false);
        canvas->Add<Canvas>();
        root->SetActive(false);
        Ref<NumericCountdown> countdown = root->Add<NumericCountdown>();
        countdown->canvas = canvas->Get<Canvas>();
        countdown->Finish.Add(&owner, [this] { finished++; });
        root->SetActive(true);
        return countdown;
    }
    Ref<PausePanel> panel;
    int closed = 0, finished = 0;
};

TEST_F(PauseTest, ClosingRestoresTheTimeScale) {
    clocks.scale = 0.5f;
    panel->Close(true);    // never opened: nothing
    EXPECT_EQ(clocks.scale, 0.5f);
    panel->ShowDelay(0.5f);
    Run(0.3f);
    panel->ShowDelay(0.5f);
    Run(0.4f);
    EXPECT_FALSE(panel->Shown());
    Run(0.2f);
    EXPECT_TRUE(panel->Shown());
    EXPECT_EQ(clocks.scale, 0);
    panel->Close();
    panel->Close();
    Run(0.7f);
    panel->Close(true);
    EXPECT_EQ(clocks.scale, 0.5f);
    EXPECT_EQ(closed, 1);
}

TEST_F(PauseTest, CountsDownBeforeTheGameGoesOn) {
    Ref<NumericCountdown> countdown = AddCountdown(3);
    countdown->StartCountdown();
    panel->Show();
    EXPECT_FALSE(countdown->IsCountingDown());
    panel->Close(true);
    panel->Close(true);
    Run(1);
    EXPECT_EQ(clocks.scale, 0);
    Run(1);
    EXPECT_EQ(clocks.scale, 1);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(finished, 1);
}

TEST_F(PauseTest, TheGameStandsStillInTheFrameInWhichTheDialogOpens) {
    MoveLocalTo(root, Axis::X, 10, 1).With(Ease::Linear);
    panel->ShowDelay(0.11f);
    bool speaks = false;
    delays.After(root.Get(), GameSeconds(0.12), [&] { speaks = true; });    // in the same frame
    float before = 0;
    while (!panel->Shown()) {
        before = root->LocalPosition().x;
        world.Frame(0.05f);
    }
    EXPECT_EQ(root->LocalPosition().x, before);
    EXPECT_FALSE(speaks);
}

TEST_F(PauseTest, TheDialogWaitsUntilTheWipeHasOpened) {
    Ref<ControlUV> wipe = AddWipe();
    wipe->StartTavikAnima(UVAnimaType::Out);
    panel->Show();
    Run(0.4f);
    EXPECT_FALSE(panel->Shown());
    Run(0.3f);
    EXPECT_TRUE(panel->Shown());
    wipe->object->Destroy();
}

TEST_F(PauseTest, DestroyingThePanelEndsThePause) {
    panel->Show();
    Destroy(*panel);
    world.Frame(0.02f);
    EXPECT_EQ(clocks.scale, 1);
}

TEST_F(PauseTest, CountdownShowsTheLastNumberFirstAndFinishesOnce) {
    for (int numbers : {0, 1, 3})
        for (bool atTheLast : {false, true}) {
            Ref<NumericCountdown> countdown = AddCountdown(numbers);
            countdown->finishAtTheLastNum = atTheLast;
            finished = 0;
            std::string seen;
            countdown->StartCountdown();
            for (int i = 0; i < 40; i++) {
                for (const auto& num : countdown->canvas->object->Children())
                    if (num->IsActive() && !seen.ends_with(num->name.back())) seen += num->name.back();
                if (i == 2) EXPECT_EQ(finished, numbers == 0 || (numbers == 1 && atTheLast));
                world.Frame(0.05f);
            }
            EXPECT_EQ(seen, numbers == 3 ? "321" : numbers == 1 ? "1" : "");
            EXPECT_EQ(finished, 1);
            countdown->canvas->object->Destroy();
            Destroy(*countdown);
            world.Frame(0.02f);
        }
}

TEST_F(SceneTest, EffectsWithTheSameKeyRestartTogether) {
    struct Spark : Component {
        int shown = 0;
        void OnEnabled() override { shown++; }
    };
    Ref<EffectPlay> effects = root->Add<EffectPlay>();
    std::vector<Ref<Spark>> sparks;
    for (const char* key : {"盾", "落地", "盾"}) {
        Ref<Object> effect = Child(key);
        sparks.push_back(effect->Add<Spark>());
        effect->SetActive(false);
        effects->effects.push_back({key, effect});
    }
    effects->effects.push_back({"盾", nullptr});
    effects->Play("盾");
    effects->Play("盾", Vec3(1, 2, 3));
    EXPECT_THAT((std::vector{sparks[0]->shown, sparks[1]->shown, sparks[2]->shown}), ElementsAre(3, 1, 3));
    EXPECT_TRUE(Same(sparks[2]->object->Position(), {1, 2, 3}));
    effects->Stop();
    EXPECT_FALSE(sparks[0]->object->ActiveSelf());
}

TEST_F(SceneTest, FirstControllerStaysTheInstance) {
    Ref<EffectPlay> first = Child("first")->Add<EffectPlay>(), second = Child("second")->Add<EffectPlay>();
    EffectPlay::Instance(second);
    EXPECT_EQ(EffectPlay::Instance(), first);
    EffectPlay::Enabled(false);
    EXPECT_FALSE(first->Component::Enabled() || EffectPlay::Enabled());
    EffectPlay::activeSelf(false);
    EXPECT_FALSE(first->object->ActiveSelf());
    EXPECT_TRUE(second->object->ActiveSelf());
    EffectPlay::Instance(nullptr);
    EffectPlay::Instance(second);
    EXPECT_EQ(EffectPlay::Instance(), second);
}

TEST_F(SceneTest, WideScreensShowTheWholeBackground) {
    Ref<Camera> camera = root->Add<Camera>();
    Ref<Object> plane = Child("plane");
    plane->SetPosition({0, 0, 10});
    plane->SetLocalScale({23, 1, 1});
    for (int width : {1778, 2300}) {
        screen.width = width, screen.height = 1000;
        Ref<Object> fitter = Child("fitter");
        fitter->SetActive(false);
        Ref<BackgroudCamera> fit = fitter->Add<BackgroudCamera>();
        fit->backGroudPlane = plane;
        fit->mainCamera = camera;
        fitter->SetActive(true);
        if (width == 1778) EXPECT_EQ(camera->fieldOfView, 60);
        else EXPECT_NEAR(camera->fieldOfView, 2 * Degrees(std::atan(5 / glm::length(Vec2(1.7f, 10)))), 0.01f);
        EXPECT_NEAR(plane->Position().x, width == 1778 ? 0 : -1.7f, 0.001f);
    }
}

TEST(SceneLoader, IgnoresFurtherRequests) {
    engineLog.printing = false;
    Ref<ControlUV> wipe = AddWipe();    // further requests come while it closes

    clocks.scale = 0;
    SceneLoader::Instance().LoadScene("first");
    EXPECT_EQ(clocks.scale, 1);
    SceneLoader::Instance().LoadScene("second");
    SceneLoader::Instance().LoadPolice();
    clocks.scale = 0;    // the game behind the wipe is lost
    for (int i = 0; i < 20; i++) world.Frame(0.1f);
    EXPECT_EQ(VelmoSceneLoader::NextSceneName(), "first");
    wipe->object->Destroy();
}

}  // namespace
