// A crowded scene: checks frame times without drawing, that quiet frames allocate no memory, and how times grow with the crowd.

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cstdlib>
#include <new>

#include "assets/AssetBundleManager.h"
#include "audio/AudioMaster.h"
#include "base/Log.h"
#include "base/Threads.h"
#include "facade/OMNI.h"
#include "kit/HolidayUtil.h"
#include "motion/Animator.h"
#include "motion/Start.h"
#include "sound/Mixer.h"
#include "sound/Start.h"
#include "world/Tween.h"
#include "world/World.h"

// Atomic because other threads may allocate at the same time. It is never reset; a test takes the
// difference of two readings.
static std::atomic<long> allocations = 0;

#if !__has_feature(address_sanitizer)    // the sanitizer replaces these operators itself
// Replaces the operator for the whole program, so allocations with new inside the libraries count
// too, but direct calls of malloc don't. A size of 0 becomes 1, since malloc(0) may return null,
// which would look like exhausted memory.
void* operator new(size_t size) {
    allocations++;
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
#endif

using namespace engine;

void ListAllTypes(engine::TypeList& types);

namespace {

#if defined(__OPTIMIZE__) && !__has_feature(address_sanitizer)
// Where this is false, the tests still run everything and check the counts, but skip the time
// limits.
constexpr bool Timed = true;
#else
constexpr bool Timed = false;    // this build is too slow for time limits
#endif

// Turns 90 degrees a second, which is 1.5 degrees in a frame of 1/60 second, so its object has a
// new matrix in each frame.
class Spinner : public Component {
public:
    float angle = 0;
    void OnFrame() override { object->SetLocalEuler({0, angle += 90 * clocks.frame, 0}); }
};

// Keeps a coroutine waiting in steps of half a second. Enabling the component starts the routine,
// so showing a hidden object has this cost as well.
class Waiter : public Component {
public:
    int rounds = 0;
    void OnEnabled() override { Start(Wait()); }
    Routine Wait() {
        for (;; rounds++) co_await GameSeconds(0.5);
    }
};

// Uses the steady clock, which doesn't jump when the system time is adjusted.
double Milliseconds(const std::function<void()>& work) {
    auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// Runs the work `times` times, so its effects add up. The median keeps a few slow runs from
// spoiling the result; of 99 times it is the one with 49 on either side, and nth_element finds it
// without a full sort.
double Median(int times, const std::function<void()>& work) {
    std::vector<double> all;
    for (int i = 0; i < times; i++) all.push_back(Milliseconds(work));
    std::nth_element(all.begin(), all.begin() + times / 2, all.end());
    return all[size_t(times) / 2];
}

// A figure of 60 joints in chains of five. Each joint moves, turns and changes its size.
constexpr int Joints = 60;

// Makes two states with 60 joints and 3 channels each, which is 180 tracks of 31 keys per state.
std::shared_ptr<AnimatorGraph> Dance() {
    auto graph = std::make_shared<AnimatorGraph>();
    for (const char* name : {"left", "right"}) {
        AnimatorGraph::State state{.name = name, .length = 2};
        for (int joint = 0; joint < Joints; joint++)
            for (auto channel : {Clip::Channel::Position, Clip::Channel::Rotation, Clip::Channel::Scale}) {
                Clip::Track track{.target = fmt::format("joint {}", joint), .channel = channel};
                // Key 30 lies at 30 / 15 = 2 seconds, the length of the state. The rotation has
                // then made a full turn of 30 * 12 = 360 degrees, and the other channels have gone
                // from 1 to 1.3.
                for (int key = 0; key <= 30; key++) {
                    track.times.push_back(float(key) / 15);
                    Quat q = FromEuler({0, float(key * 12), 0});
                    track.values.push_back(channel == Clip::Channel::Rotation ? Vec4(q.x, q.y, q.z, q.w)
                                                                              : Vec4(1 + 0.01f * float(key)));
                }
                state.moves.push_back(track);
            }
        graph->states.push_back(state);
    }
    return graph;
}

// Joints 0, 5, 10 and so on hang on the figure itself and the others on the joint before, which
// gives 12 chains. The names must match the targets in Dance.
Ref<Object> Figure(const std::shared_ptr<AnimatorGraph>& graph) {
    auto figure = Object::Create("figure");
    Ref<Object> above = figure;
    for (int joint = 0; joint < Joints; joint++)
        above = Object::Create(fmt::format("joint {}", joint), joint % 5 ? above.Get() : figure.Get());
    figure->Add<Animator>()->graph = graph;
    return figure;
}

class Stress : public testing::Test {
protected:
    Stress() {
        // The fixture is built anew for each test, but motion must start and the render step be
        // added once; a second step would double the measured work.
        static bool started = [] {
            StartMotion();
            // Stands for drawing, which asks for the matrix of every object.
            world.At(Moment::Render, [] {
                for (const auto& scene : scenes.All())
                    for (const auto& root : scene->roots) root->ForAll([](Object& part) { part.Matrix(); });
            });
            return true;
        }();
        (void)started;
    }
    ~Stress() override { world.Close(); }
    static void Run(int frames) { while (frames--) world.Frame(1 / 60.0f); }
};

// Of the 2000 objects, 500 spin, 200 move, 100 wait in a coroutine and 100 have a repeating delay.
TEST_F(Stress, ACrowdedSceneIsFastAndAllocatesNothing) {
    for (int i = 0; i < 2000; i++) {
        auto object = Object::Create(fmt::format("object {}", i));
        object->SetLocalPosition({float(i % 50), 0, float(i / 50)});
        if (i % 4 == 0) object->Add<Spinner>();
        if (i % 10 == 1) MoveLocalTo(object, {0, 5, 0}, 1.5f).Loops(-1, true);
        if (i % 20 == 2) object->Add<Waiter>();
        if (i % 20 == 3) delays.Every(object.Get(), GameSeconds(0.5), GameSeconds(0.5), [] {});
    }
    auto graph = Dance();
    std::vector<Ref<Object>> figures;
    for (int i = 0; i < 50; i++) figures.push_back(Figure(graph));
    // About 1.7 seconds of warming up, longer than one 1.5-second move and several waits of 0.5,
    // so that first-time allocations are over.
    Run(100);

    long before = allocations;
    Run(300);
    // The 300 frames last 5 seconds, so waits, delays and moves all come round several times. The
    // count is read before Median and print, which allocate themselves.
    EXPECT_EQ(allocations - before, 0) << "in 300 quiet frames";
    double frame = Median(300, [] { Run(1); });
    double figuresOnly = Median(300, AdvanceAnimators);
    // The fade is long enough to last through all measurements, so two states are blended each
    // time.
    for (Ref<Object> figure : figures) figure->Get<Animator>()->CrossFadeIn("right", 1000);
    Run(2);
    double fading = Median(300, AdvanceAnimators);
    fmt::print("a frame {:.2f} ms, of that 50 figures {:.2f} ms; in a cross-fade {:.2f} ms\n", frame, figuresOnly,
               fading);
    if (Timed) {
        EXPECT_LT(frame, 2);
        EXPECT_LT(figuresOnly, 1);
    }
}

TEST_F(Stress, AHundredSoundsTakeLittleTime) {
    StartSound();
    ASSERT_TRUE(mixer.Open());
    resources.folder = "build/data";
    auto bundles = Object::Create("bundles")->Add<quillo::AssetBundleManager>();
    bundles->LaunchSync();
    ASSERT_TRUE(bundles->IsReady());
    auto& channel = quillo::AudioChannelHelper::CreateAssetBundleChannel("stress", quillo::AudioPlayMode::Multiple, "police");
    // Holds the time of each clip's first Play, which includes the work that a first use needs.
    std::vector<double> firstPlays;
    for (const char* bundle : {"voice", "scenesound", "bgm"})
        for (const std::string& asset : bundles->FindAllAssetNames(std::string("audio_master/police/") + bundle)) {
            size_t name = asset.rfind('/') + 1;
            std::string key = fmt::format("am://police/{}/{}", bundle, asset.substr(name, asset.rfind('.') - name));
            firstPlays.push_back(Milliseconds([&] { channel.Play(key, true); }));
        }
    while (channel.AudioDataList().size() > 100) channel.DisposeAudio(channel.AudioDataList().back());
    // Work that loading left to other threads must not fall into the measured frames.
    FinishWorkers();
    Run(100);
    double frame = Median(300, [] { Run(1); });
    std::ranges::nth_element(firstPlays, firstPlays.begin() + int(firstPlays.size() / 2));
    double firstPlay = firstPlays[firstPlays.size() / 2];
    fmt::print("a clip's first play {:.2f} ms; a frame with 100 sounds {:.2f} ms\n", firstPlay, frame);
    // Also fails if the bundles had fewer than 100 clips, because the loop above can only remove
    // some.
    EXPECT_EQ(channel.AudioDataList().size(), 100);
    if (Timed) {
        EXPECT_LT(firstPlay, 4);
        EXPECT_LT(frame, 0.5);
    }
}

TEST_F(Stress, CallsByNameAreNearlyAsFastAsDirectOnes) {
    using quillo::OMNI, quillo::HolidayUtil;
    // The facade finds its functions by name, so the types must be listed before the first call.
    ListAllTypes(types);
    const Date day = Date::Of(2026, 10, 1);
    constexpr int Calls = 10000;
    int found = 0;
    auto cost = [&](auto call) {    // microseconds each
        // Converts milliseconds for 10,000 calls to microseconds for one: 1 ms gives 0.1.
        return Median(99, [&] { for (int i = 0; i < Calls; i++) found += call(); }) * 1000 / Calls;
    };
    double direct = cost([&] { return HolidayUtil::IsInHoliday(day); });
    double byName = cost([&] { return OMNI::Tools::IsInHoliday(day); });
    fmt::print("a call {:.3f} us, through the facade {:.3f} us\n", direct, byName);
    // Expects 1,980,000 hits, so both ways must answer true in every call. Counting also keeps the
    // compiler from dropping calls whose result nobody uses.
    EXPECT_EQ(found, 2 * 99 * Calls);
    if (Timed) EXPECT_LT(byName, 8 * direct);    // a busy machine slows both
}

// The time of each operation on all objects of a crowd, in milliseconds.
std::map<std::string, double> Costs(int count) {
    std::map<std::string, double> costs;
    std::vector<Ref<Object>> all;
    int fired = 0;
    auto house = Object::Create("house");
    costs["make"] = Milliseconds([&] {
        for (int i = 0; i < count; i++) {
            // Half of the objects share the parent `house` and the other half are roots, so both
            // kinds of place in the scene are measured.
            auto object = Object::Create("object", i % 2 ? house.Get() : nullptr);
            object->Add<Spinner>();
            object->Add<Waiter>();
            // Lasts 100 seconds, so the move is still running in all later measurements.
            MoveLocalTo(object, {0, 5, 0}, 100).With(Ease::Linear).After(0.1f);
            delays.After(object.Get(), GameSeconds(1), [&fired] { fired++; });
            all.push_back(object);
        }
    });
    costs["first frame"] = Milliseconds([] { world.Frame(0.01f); });
    // With the first frame, these make ten frames of 0.01 seconds, so no delay of 1 second is due
    // yet.
    costs["frame"] = Median(9, [] { world.Frame(0.01f); });
    costs["delays due at once"] = Milliseconds([&] { world.Frame(1); world.Frame(1); world.Frame(1); world.Frame(1); });
    // Each delay must have fired exactly once; otherwise the time measured above would mean
    // nothing.
    EXPECT_EQ(fired, count);
    costs["hide and show"] = Milliseconds([&] {
        for (auto& object : all) object->SetActive(false);
        // Enabling starts the Waiter's routine again, which is part of the measured cost.
        for (auto& object : all) object->SetActive(true);
    });
    world.Frame(0.01f);
    costs["destroy components"] = Milliseconds([&] {
        for (auto& object : all) Destroy(*object->Get<Spinner>());
        // This frame is measured too, so that work put off until the next frame counts as part of
        // the destruction.
        world.Frame(0.01f);
    });
    costs["cancel"] = Milliseconds([&] {
        std::vector<CallId> calls;
        // Nothing runs for 9 seconds here, so all calls are still waiting when they are cancelled.
        for (auto& object : all) calls.push_back(object->Get<Waiter>()->After(GameSeconds(9), [] {}));
        for (CallId call : calls) delays.Cancel(call);
    });
    costs["destroy"] = Milliseconds([&] {
        for (auto& object : all) object->Destroy();
        world.Frame(0.01f);
    });
    // The first crowd is destroyed by now, so the house is filled again. All `count` parts are its
    // children, and one Clone copies them all.
    for (int i = 0; i < count; i++) Object::Create("part", house.Get())->Add<Spinner>();
    costs["copy"] = Milliseconds([&] { house->Clone()->Destroy(); });
    house->Destroy();
    world.Frame(0.01f);
    return costs;
}

TEST_F(Stress, TimesGrowNoFasterThanTheCrowd) {
    // The result is dropped; this run takes the costs that arise only once out of the comparison.
    Costs(10000);    // warms up
    std::map<std::string, double> few, many;    // nanoseconds per object, the best of three
    for (int round = 0; round < 3; round++)
        for (auto [costs, count] : {std::pair(&few, 1000), std::pair(&many, 10000)})
            for (const auto& [what, cost] : Costs(count)) {
                // The huge first value loses against any real time, so min keeps the best round. 2
                // ms for 1,000 objects are 2,000 ns for each.
                auto& best = costs->try_emplace(what, 1e9).first->second;
                best = std::min(best, cost * 1e6 / count);
            }
    for (const auto& [what, cost] : few) {
        fmt::print("{:20} {:5.0f} ns each of 1,000 {:5.0f} ns each of 10,000\n", what, cost, many[what]);
        // If an operation looked at all others for each object, ten times the crowd would cost
        // about ten times as much per object, well above this limit.
        if (Timed) EXPECT_LT(many[what], 4 * cost) << what;    // 10,000 objects do not fit into the CPU cache
    }
    // Times 1,000 objects, this limits the destruction of the small crowd to 5 ms in all.
    if (Timed) EXPECT_LT(few["destroy"] * 1000, 5e6);
}

}  // namespace
