#include <gmock/gmock.h>

#include <unistd.h>

#include <filesystem>

#include "base/Files.h"
#include "base/Threads.h"
#include "core/AppInitializer.h"
#include "core/EasyCoroutine.h"
#include "core/TimerSystem.h"
#include "core/VelmoCfg.h"
#include "core/VelmoSceneLoader.h"

using namespace quillo;
using testing::ElementsAre;

namespace {

class KernelTest : public testing::Test {
protected:
    KernelTest() {
        engineLog.printing = false;
        clocks.scale = 1;
        clocks.longestFrame = 10;
        listener = engineLog.Listen([this](const LogLine& line) { lines.push_back(line.text); });
    }
    ~KernelTest() override { engineLog.StopListening(listener); }
    std::vector<std::string> lines;
    std::vector<int> counts;
    int listener;
};

TEST_F(KernelTest, LongFrameFiresAnIntervalSeveralTimes) {
    auto timer = TimerSystem::Interval(0.5f, [this](int count) { counts.push_back(count); });
    world.Frame(1.6f);
    EXPECT_THAT(counts, ElementsAre(1, 2, 3));
    EXPECT_NEAR(timer->Progress(), 0.2f, 0.001f);
    clocks.scale = 0;
    world.Frame(5);
    clocks.scale = 1;
    EXPECT_EQ(counts.size(), 3u);
    TimerSystem::RemoveTimer(timer);
}

TEST_F(KernelTest, CallbackThatStopsItsTimerEndsALongFrame) {
    struct Case { const char* what; std::function<void(const TimerSystem::Timer&)> stop; };
    for (const Case& c : {Case{"stop", [](auto& t) { t->Stop(true); }}, Case{"reset", [](auto& t) { t->Reset(); }},
                          Case{"remove", [](auto& t) { TimerSystem::RemoveTimer(t); }}}) {
        int fired = 0;
        TimerSystem::Timer timer;
        timer = TimerSystem::Interval(0.1f, [&](int) { fired++, c.stop(timer); });
        world.Frame(1);
        world.Frame(1);
        EXPECT_EQ(fired, 1) << c.what;
        TimerSystem::RemoveTimer(timer);
    }
}

// The newest timer fires first.
TEST_F(KernelTest, TimerRemovedInTheSameFrameDoesNotFire) {
    int fired = 0;
    auto older = TimerSystem::FrameLoop([&] { fired++; });
    auto newer = TimerSystem::FrameLoop([&] { TimerSystem::RemoveTimer(older); });
    world.Frame(0.1f);
    EXPECT_EQ(fired, 0);
    TimerSystem::RemoveTimer(newer);
}

TEST_F(KernelTest, RemovedTimerStillWorksWhenUpdatedByHand) {
    SimpleTimer timeout;
    timeout.onTrigger.Add(&timeout, [&](int) { timeout.Stop(); });
    timeout.Start(1);
    timeout.Update(1.5f);
    EXPECT_TRUE(timeout.Completed());

    auto interval = TimerSystem::Interval(0.5f, [this](int count) { counts.push_back(count); });
    TimerSystem::RemoveTimer(interval);
    interval->Update(1.6f);
    EXPECT_THAT(counts, ElementsAre(1, 2, 3));
}

TEST_F(KernelTest, TimersEndWithTheirOwner) {
    auto owner = Object::Create("owner");
    int fired = 0;
    TimerSystem::Timeout(0.5f, [&] { fired++; }, owner.Get());
    TimerSystem::Timeout(0, [&] { owner->Destroy(); });
    for (int i = 0; i < 5; i++) world.Frame(0.2f);
    TimerSystem::FrameLoop([&] { fired++; }, owner);    // it has gone already
    world.Frame(0.2f);
    EXPECT_EQ(fired, 0);

    auto brief = std::make_unique<Thing>();
    TimerSystem::Interval(0.1f, [&](int) { fired++, brief.reset(); }, brief.get());
    world.Frame(1);
    EXPECT_EQ(fired, 1);
}

TEST_F(KernelTest, TimeoutThatIsOverMayStartAgain) {
    int fired = 0;
    auto timer = TimerSystem::Timeout(0.5f, [&] { fired++; });
    timer->Stop();
    for (int i = 0; i < 5; i++) world.Frame(0.2f);
    EXPECT_EQ(fired, 0);
    timer->Start(0.5f);
    world.Frame(0.6f);
    EXPECT_EQ(fired, 1);
    timer->Start(0.5f);    // in the frame in which it fired
    for (int i = 0; i < 5; i++) world.Frame(0.2f);
    EXPECT_EQ(fired, 2);
    timer->Start(0);
    for (int i = 0; i < 5; i++) world.Frame(0.2f);
    EXPECT_EQ(fired, 3);
}

class Service : public LazyMonoSingleton<Service> {
public:
    static void Describe(Type<Service>& type) { type.FullName("Test.Service"); }
};

TEST_F(KernelTest, SecondSingletonDestroysItself) {
    Ref<Service> first = Service::Ins();
    EXPECT_EQ(first->object->name, "Service(LazyMonoSingleton)");
    auto second = Object::Create("second");
    second->Add<Service>();
    world.Frame(0.02f);
    EXPECT_FALSE(second);
    EXPECT_TRUE(Service::Ins() == first);
    EXPECT_THAT(lines, testing::Contains("There's already an instance of Singleton \"Test.Service\" present!"));
}

TEST_F(KernelTest, PoolSkipsDestroyedObjects) {
    SceneObjectPool pool(false, "", 1, 2);
    Ref<Object> gone = pool.Get(), kept = pool.Get(), other = pool.Get();
    pool.Set(gone), pool.Set(kept);
    gone->Destroy();
    world.Frame(0.02f);
    EXPECT_TRUE(pool.Set(other));    // there is room again
    EXPECT_TRUE(pool.Get() == kept);
}

struct Stepper : Thing {
    std::vector<int>* steps;
    explicit Stepper(std::vector<int>* steps) : steps(steps) {}
    Routine Go(int count) {
        for (int i = 1; i <= count; i++) {
            steps->push_back(i);
            co_await NextFrame();
        }
    }
    Routine GiveWay(uint32_t own) {
        co_await NextFrame();
        EasyCoroutine::Ins()->StopCoroutine(own);
        next = EasyCoroutine::Ins()->StartCoroutine(Go(3), this);
    }
    Routine WaitFails() {
        co_await Until([]() -> bool { throw engine::FormatException("no luck"); });
    }
    uint32_t next = 0;
};

TEST_F(KernelTest, RoutinesReuseTheNumbersOfTheirHosts) {
    Stepper stepper(&counts);
    auto service = EasyCoroutine::Ins();
    uint32_t first = service->StartCoroutine(stepper.Go(1), &stepper);
    uint32_t second = service->StartCoroutine(stepper.Go(1), &stepper);
    EXPECT_THAT(counts, ElementsAre(1, 1));    // the first steps ran inside the calls
    for (int i = 0; i < 3; i++) world.Frame(0.02f);
    EXPECT_EQ(service->StartCoroutine(stepper.Go(9), &stepper), second);    // the last started goes back first
    EXPECT_EQ(service->StartCoroutine(stepper.WaitFails(), &stepper), first);
    for (int i = 0; i < 3; i++) world.Frame(0.02f);
    EXPECT_EQ(service->StartCoroutine(stepper.Go(9), &stepper), first);
    counts.clear();
    service->StopCoroutine(&stepper);
    world.Frame(0.02f);
    EXPECT_THAT(counts, ElementsAre());
}

TEST_F(KernelTest, RoutineCanStopItselfAndStartAnother) {
    Stepper stepper(&counts);
    auto service = EasyCoroutine::Ins();
    uint32_t own = service->StartCoroutine(stepper.Go(1), &stepper);    // returns the number that comes next
    for (int i = 0; i < 3; i++) world.Frame(0.02f);
    counts.clear();
    service->StartCoroutine(stepper.GiveWay(own), &stepper);
    for (int i = 0; i < 6; i++) world.Frame(0.02f);
    EXPECT_EQ(stepper.next, own);
    EXPECT_THAT(counts, ElementsAre(1, 2, 3));
}

TEST_F(KernelTest, RoutineEndsWithItsOwner) {
    auto stepper = std::make_unique<Stepper>(&counts);
    EasyCoroutine::Ins()->StartCoroutine(stepper->Go(9), stepper.get());
    stepper = nullptr;
    world.Frame(0.02f);
    EXPECT_THAT(counts, ElementsAre(1));
}

TEST_F(KernelTest, AllRoutinesOfAnOwnerStopAtOnce) {
    Stepper stepper(&counts);
    for (int i = 0; i < 30; i++) EasyCoroutine::Ins()->StartCoroutine(stepper.Go(9), &stepper);    // more hosts than are kept
    counts.clear();
    EasyCoroutine::Ins()->StopCoroutine(&stepper);
    world.Frame(0.02f);
    EXPECT_THAT(counts, ElementsAre());
}

TEST_F(KernelTest, LogJoinsValuesAndKeepsTheOrderOfWorkers) {
    ULog::Info("a", nullptr, 3, true, 0.5f, std::string_view("b"), engine::FormatException("no luck"));
    EXPECT_EQ(lines.back(), "a null 3 True 0.5 b no luck");
    Object::Create("helper")->Add<ThreadHelper>();
    lines.clear();
    engineLog.printing = true;
    testing::internal::CaptureStdout();
    RunOnWorker([] { ULog::Info("w1"), ULog::Info("w2"); });
    FinishWorkers();
    ULog::Info("main");
    world.Frame(0.02f);
    EXPECT_THAT(lines, ElementsAre("main", "w1", "w2"));
    EXPECT_EQ(testing::internal::GetCapturedStdout(), "main\nw1\nw2\n");
    engineLog.printing = false;

    lines.clear();
    auto e1 = std::make_exception_ptr(engine::FormatException("e1"));
    ULog::Exception("text", e1, 5);
    EXPECT_THAT(lines, ElementsAre("e1"));
    lines.clear();
    try {
        std::rethrow_exception(e1);
    } catch (const std::exception& caught) {
        ULog::Exception(caught, engine::FormatException("e2"));
    }
    EXPECT_THAT(lines, ElementsAre("e1", "e2"));
}

TEST_F(KernelTest, LoadsTheLastRequestedSceneThatExists) {
    types.Add<VelmoLoading>();
    resources.folder = (std::filesystem::temp_directory_path() / ("kernel-" + std::to_string(getpid()))).string();
    std::filesystem::create_directories(resources.folder + "/scenes");
    for (const char* name : {"loading", "home", "a", "b"}) WriteFile(scenes.FileOf(name), R"({"objects": [{}]})");
    WriteFile(scenes.FileOf("velmo-loading"), R"({"objects": [{"components": [{"type": "VelmoLoading"}]}]})");
    struct Case { std::vector<const char*> targets; const char* comes; };
    for (const Case& c : {Case{{"a"}, "a"}, {{"a", "b"}, "b"}, {{"a", "nowhere"}, "a"}, {{"nowhere"}, "home"},
                          {{"b", "nowhere", "nobody"}, "b"}})
        for (int pause = 0; pause < 6; pause++) {    // frames from one request to the next
            scenes.Load("home");
            world.Frame(0.02f);
            for (const char* target : c.targets) {
                VelmoSceneLoader::LoadScene(target);
                for (int i = 0; i < pause; i++) world.Frame(0.02f);
            }
            for (int i = 0; i < 9; i++) world.Frame(0.02f);
            EXPECT_EQ(scenes.Active(), c.comes) << c.targets.back() << " after " << pause;
            EXPECT_EQ(scenes.All().size(), 2u);    // the loading screen has gone
            EXPECT_FALSE(VelmoSceneLoader::IsLoading());
        }
    auto go = [](const std::string& target) {
        VelmoSceneLoader::LoadScene(target);
        for (int i = 0; i < 9; i++) world.Frame(0.02f);
        return scenes.Active();
    };
    go("a"), go("b");
    EXPECT_EQ(go(VelmoSceneLoader::LastSceneName()), "a");
    std::filesystem::remove_all(resources.folder);
}

TEST_F(KernelTest, ReadsTheConfigurationFormat) {
    IniFile file = IniFile::Parse("top = 1\n; note\n[app]\n code_name = police ; city\nhas_ad=TRUE\nempty=\n[b]\ncode_name=x");
    VelmoCfg::ConfClass app(std::make_shared<IniFile>(file), "app");
    EXPECT_EQ(app.GetString("code_name"), "police ; city");
    EXPECT_TRUE(app.GetBool("has_ad"));
    EXPECT_FALSE(app.Has("top"));
    EXPECT_EQ(app.GetInt("absent"), 0);
    for (const char* bad : {"[app]\na=1\na=2", "[a]\n[a]", "[]", "no equals", "[ ]"})
        EXPECT_THROW(IniFile::Parse(bad), engine::FormatException) << bad;

    IniFile numbers = IniFile::Parse("[app]\na= 42 \nb=4.2\nc=99999999999\nd=1");
    VelmoCfg::ConfClass read(std::make_shared<IniFile>(numbers), "app");
    EXPECT_EQ(read.GetInt("a"), 42);
    EXPECT_THROW(read.GetInt("b"), engine::FormatException);
    EXPECT_THROW(read.GetInt("c"), engine::OverflowException);
    EXPECT_THROW(read.GetBool("d"), engine::FormatException);
    EXPECT_FLOAT_EQ(read.GetFloat("b"), 4.2f);
}

class First : public IAppInitializer {
public:
    void Initialize() override { throw engine::FormatException("first fails"); }
    static void Describe(Type<First>& type) {
        type.Base<IAppInitializer>();
        type.Attribute(VelmoExecutionOrderAttribute{-5000});
    }
};
class Slow : public IAppAsyncInitializer {
public:
    bool Done() const override { return clocks.real > began + 12; }
    void Initialize() override { began = clocks.real; }
    static void Describe(Type<Slow>& type) { type.Base<IAppAsyncInitializer>(); }
    double began = 0;
};

TEST_F(KernelTest, StartUpRunsInOrderAndReportsSlowSteps) {
    types.Module("ql-velmo");
    types.Add<Slow>();
    types.Add<ThreadHelperInitializer>();
    types.Add<First>();
    AppInitializer::Initialize();
    AppInitializer::Initialize();
    EXPECT_THAT(lines, testing::Contains("项目初始化Initializer: First").Times(1));
    auto at = [&](const char* line) { return std::find(lines.begin(), lines.end(), line) - lines.begin(); };
    EXPECT_LT(at("first fails"), at("项目初始化Initializer: ThreadHelperInitializer"));
    for (int i = 0; i < 26; i++) world.Frame(0.5f);
    EXPECT_TRUE(AppInitializer::Initialized());
    EXPECT_THAT(lines, testing::Contains("AppAysncIntializer: Slow took over  5 and didn't finished yet!").Times(1));
    EXPECT_THAT(lines, testing::Contains("AppAysncIntializer: Slow took over  10 and didn't finished yet!").Times(1));
}

}  // namespace
