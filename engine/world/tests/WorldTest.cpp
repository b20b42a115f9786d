#include <gmock/gmock.h>

#include "base/Log.h"
#include "world/SpawnPool.h"
#include "world/Tween.h"
#include "world/World.h"

using namespace engine;
using testing::ElementsAre;

namespace {

std::vector<std::string> told;    // what the components below report, in order

class Teller : public Component {
public:
    std::string word;
    Ref<Teller> other;
    Event<> rung;
    int rings = 0;

    void OnCreated() override { Tell("created"); }
    void OnEnabled() override { Tell("enabled"); }
    void OnFirstFrame() override { Tell("first"); }
    void OnDisabled() override { Tell("disabled"); }
    void OnDestroyed() override { Tell("destroyed"); }
    void Ring() { rings++; }
    void UseOther() { other->Ring(); }

    Routine Count(int steps) {
        for (int i = 1; i <= steps; i++) {
            told.push_back("step " + std::to_string(i));
            co_await GameSeconds(1);
        }
    }
    Routine Outer() {
        co_await Count(1);
        told.push_back("outer goes on");
        for (Routine failing : {Fails(), WaitFails()}) {
            try {
                co_await failing;
            } catch (const std::exception& exception) {
                told.push_back(exception.what());
            }
        }
    }
    Routine After(Routine other) {
        co_await other;
        told.push_back("after it");
    }
    Routine Fails() {
        co_await NextFrame();
        throw FormatException("no luck");
    }
    Routine WaitFails() {
        co_await Until([]() -> bool { throw FormatException("no luck in waiting"); });
    }
    Routine HidesItself() {
        object->SetActive(false);
        co_await NextFrame();
        told.push_back("never");
    }

    static void Describe(Type<Teller>& type) {
        type.Field("word", &Teller::word);
        type.Field("other", &Teller::other);
        type.Field("rung", &Teller::rung);
        type.Method<&Teller::Ring>("Ring");
    }

private:
    void Tell(const char* what) { told.push_back(object->name + " " + what); }
};

class Early : public Component {
public:
    void OnCreated() override { told.push_back("early"); }
    static void Describe(Type<Early>& type) { type.Order(-1); }
};

class WorldTest : public testing::Test {
protected:
    WorldTest() {
        types.Add<Teller>();
        types.Add<Early>();
        engineLog.printing = false;
        told.clear();
        clocks.scale = 1;
        faults = engineLog.Faults();
    }
    ~WorldTest() override { world.Close(); }
    int NewFaults() const { return engineLog.Faults() - faults; }
    int faults;
};

TEST_F(WorldTest, HooksRunInOrder) {
    auto parent = Object::Create("parent");
    parent->SetActive(false);
    auto child = Object::Create("child", parent.Get());
    child->Add<Teller>();
    world.Frame(0.02f);
    EXPECT_THAT(told, ElementsAre());    // nothing while it is hidden

    parent->SetActive(true);
    world.Frame(0.02f);
    parent->SetActive(false);
    parent->SetActive(true);
    world.Frame(0.02f);
    parent->Destroy();
    EXPECT_TRUE(child);                  // exists until the frame's end
    world.Frame(0.02f);
    EXPECT_FALSE(child);
    EXPECT_FALSE(child.IsNull());
    EXPECT_THAT(told, ElementsAre("child created", "child enabled", "child first", "child disabled", "child enabled",
                                  "child disabled", "child destroyed"));
}

TEST_F(WorldTest, DestroysAChildOnceWithItsParent) {
    auto parent = Object::Create("parent");
    auto child = Object::Create("child", parent.Get());
    child->Add<Teller>();
    child->Destroy();
    parent->Destroy();
    world.Frame(0.02f);
    EXPECT_FALSE(parent);
    EXPECT_THAT(told, ElementsAre("child created", "child enabled", "child first", "child disabled", "child destroyed"));
}

// Destroys another object in its own destruction hook.
class Leader : public Component {
public:
    Ref<Object> follower;
    void OnDestroyed() override { follower->Destroy(); }
};

TEST_F(WorldTest, ADestructionHookCanDestroyOtherObjects) {
    auto leader = Object::Create("leader"), follower = Object::Create("follower");
    follower->Add<Teller>();
    leader->Add<Leader>()->follower = follower;
    leader->Destroy();
    world.Frame(0.02f);
    EXPECT_FALSE(follower);
    EXPECT_EQ(told.back(), "follower destroyed");
}

// While its house is being destroyed, moves a guest in, tries to move a child out, and creates a new object there.
class Mover : public Component {
public:
    Ref<Object> guest, child;
    void OnDestroyed() override {
        guest->SetParent(object);
        guest->Destroy();
        child->SetParent(nullptr);
        Object::Create("new", object)->Add<Teller>();
    }
};

TEST_F(WorldTest, DestroysWhatAHookAddsToADestroyedObject) {
    auto house = Object::Create("house"), guest = Object::Create("guest");
    auto child = Object::Create("child", house.Get());
    guest->Add<Teller>();
    child->Add<Teller>();
    auto mover = house->Add<Mover>();
    mover->guest = guest;
    mover->child = child;
    told.clear();
    house->Destroy();
    for (int i = 0; i < 3; i++) world.Frame(0.02f);
    EXPECT_FALSE(guest);
    EXPECT_FALSE(child);
    EXPECT_THAT(told, testing::UnorderedElementsAre("guest first", "child first", "guest disabled", "guest destroyed",
                                                    "child disabled", "child destroyed"));
    EXPECT_EQ(NewFaults(), 0);
}

TEST_F(WorldTest, CopiesPointToTheirOwnParts) {
    auto house = Object::Create("house");
    auto a = Object::Create("a", house.Get())->Add<Teller>();
    auto b = Object::Create("b", house.Get())->Add<Teller>();
    a->other = b;
    a->word = "hello";
    a->rung.calls.push_back({b, "Ring", {}});
    told.clear();

    auto copy = house->Clone();
    EXPECT_EQ(copy->name, "house(Clone)");
    auto copied = copy->Child("a")->Get<Teller>();
    EXPECT_EQ(copied->word, "hello");
    EXPECT_TRUE(copied->other == copy->Child("b")->Get<Teller>());
    copied->rung.Raise();
    EXPECT_EQ(copied->other->rings, 1);
    EXPECT_EQ(b->rings, 0);
}

TEST_F(WorldTest, CreationHooksFollowTheClassOrder) {
    auto object = Object::Create("late");
    object->SetActive(false);
    object->Add<Teller>();
    object->Add<Early>();
    object->SetActive(true);
    EXPECT_EQ(told.front(), "early");
}

TEST_F(WorldTest, LogsTheFieldOfAMissingReferenceAndGoesOn) {
    auto teller = Object::Create("teller")->Add<Teller>();
    std::string line;
    int listener = engineLog.Listen([&](const LogLine& l) { line = l.text; });
    Event<> event;
    event.Add<&Teller::UseOther>(teller.Get());
    event.Add<&Teller::Ring>(teller.Get());
    event.Raise();
    engineLog.StopListening(listener);
    EXPECT_THAT(line, testing::HasSubstr("field other"));
    EXPECT_THAT(line, testing::HasSubstr("teller"));
    EXPECT_EQ(teller->rings, 1);
    EXPECT_EQ(NewFaults(), 1);
}

TEST_F(WorldTest, ListenersMayChangeTheList) {
    auto teller = Object::Create("teller")->Add<Teller>();
    Event<int> event;
    int heard = 0;
    event.Add(teller.Get(), [&](int) { event.Clear(), heard++; });
    event.Add(teller.Get(), [&](int) { heard++; });
    event.Raise(1);
    event.Raise(1);
    EXPECT_EQ(heard, 2);
}

TEST_F(WorldTest, RoutineWaitsOnGameTime) {
    auto teller = Object::Create("t")->Add<Teller>();
    told.clear();
    teller->Start(teller->Count(3));
    EXPECT_THAT(told, ElementsAre("step 1"));    // the first step runs inside the call
    world.Frame(0.25f);
    clocks.scale = 0;
    for (int i = 0; i < 10; i++) world.Frame(0.25f);
    clocks.scale = 1;
    for (int i = 0; i < 3; i++) world.Frame(0.25f);
    EXPECT_THAT(told, ElementsAre("step 1", "t first", "step 2"));
    teller->object->SetActive(false);
    EXPECT_TRUE(teller->Start(teller->Count(3)).Done());    // a hidden object runs none
    teller->object->SetActive(true);
    for (int i = 0; i < 8; i++) world.Frame(0.25f);
    EXPECT_THAT(told, testing::Not(testing::Contains("step 3")));
}

TEST_F(WorldTest, RoutineInsideAnother) {
    auto teller = Object::Create("t")->Add<Teller>();
    told.clear();
    teller->Start(teller->Outer());
    for (int i = 0; i < 8; i++) world.Frame(0.25f);
    EXPECT_THAT(told, ElementsAre("step 1", "t first", "outer goes on", "no luck", "no luck in waiting"));
    EXPECT_EQ(NewFaults(), 0);
}

TEST_F(WorldTest, RoutineEndsWithItsComponentWhoeverRunsIt) {
    auto counting = Object::Create("a")->Add<Teller>(), waiting = Object::Create("b")->Add<Teller>();
    waiting->Start(waiting->After(counting->Count(9)));
    world.Frame(0.25f);
    counting->object->Destroy();
    world.Frame(0.25f);
    told.clear();
    for (int i = 0; i < 8; i++) world.Frame(0.25f);
    EXPECT_THAT(told, ElementsAre("after it"));
}

TEST_F(WorldTest, RoutinesStopByNameOrAllTogether) {
    auto teller = Object::Create("t")->Add<Teller>();
    auto steps = [](int count) { return std::count(told.begin(), told.end(), "step " + std::to_string(count)); };
    for (const char* name : {"a", "b", "a", "c"}) teller->Start(teller->Count(4), name);
    teller->StopRoutines("a");
    for (int i = 0; i < 5; i++) world.Frame(0.25f);
    EXPECT_EQ(steps(1), 4);
    EXPECT_EQ(steps(2), 2);
    teller->StopRoutines("b");
    for (int i = 0; i < 5; i++) world.Frame(0.25f);
    EXPECT_EQ(steps(3), 1);
    teller->StopRoutines();
    for (int i = 0; i < 5; i++) world.Frame(0.25f);
    EXPECT_EQ(steps(4), 0);
}

TEST_F(WorldTest, RoutineThatEndsItself) {
    auto teller = Object::Create("t")->Add<Teller>();
    teller->Start(teller->HidesItself());
    teller->object->SetActive(true);
    world.Frame(0.25f);
    world.Frame(0.25f);
    EXPECT_THAT(told, testing::Not(testing::Contains("never")));
}

TEST_F(WorldTest, DelaysFireInOrderOfDueTime) {
    auto owner = Object::Create("owner"), gone = Object::Create("gone");
    told.clear();
    delays.After(owner.Get(), GameSeconds(0.2), [] { told.push_back("0.2"); });
    delays.After(owner.Get(), GameSeconds(0.1), [] { told.push_back("0.1"); });
    delays.After(gone.Get(), GameSeconds(0.1), [] { told.push_back("of the dead"); });
    CallId cancelled = delays.After(owner.Get(), GameSeconds(0.25), [] { told.push_back("cancelled"); });
    delays.After(owner.Get(), GameSeconds(0.05), [=] { told.push_back("0.05"), delays.Cancel(cancelled); });
    delays.After(owner.Get(), GameSeconds(0), [] { told.push_back("0"); });
    delays.Every(owner.Get(), GameSeconds(0.15), GameSeconds(0.15), [] { told.push_back("every 0.15"); });
    gone->Destroy();
    world.Frame(0);
    EXPECT_THAT(told, ElementsAre("0"));
    world.Frame(0.31f);
    EXPECT_THAT(told, ElementsAre("0", "0.05", "0.1", "every 0.15", "0.2", "every 0.15"));
}

TEST_F(WorldTest, TweensReachTheirEnd) {
    auto object = Object::Create("object");
    MoveTo(object, {1, 2, 3}, 0.5f).With(Ease::BackOut).After(0.1f).OnComplete(object.Get(), [] { told.push_back("there"); });
    for (int i = 0; i < 5; i++) world.Frame(0.1f);
    EXPECT_FALSE(Same(object->Position(), {1, 2, 3}));
    for (int i = 0; i < 3; i++) world.Frame(0.1f);
    EXPECT_TRUE(Same(object->Position(), {1, 2, 3}));
    EXPECT_THAT(told, ElementsAre("there"));

    TurnLocalTo(object, {0, 350, 0}, 1).With(Ease::Linear);    // the shorter way: by -10
    world.Frame(0.3f);
    EXPECT_NEAR(object->LocalEuler().y, 357, 0.01);
}

TEST_F(WorldTest, AxisTweensAndShakesChangeNothingElse) {
    auto object = Object::Create("object");
    MoveLocalTo(object, Axis::X, 2, 0.2f);
    ShakeTurn(object, {5, 5, 5}, 0.2f);
    world.Frame(0.1f);
    EXPECT_GT(Angle(object->LocalRotation(), Quat(1, 0, 0, 0)), 0.5f);
    object->SetLocalPosition({0, 7, 9});
    world.Frame(0.15f);
    EXPECT_TRUE(Same(object->LocalPosition(), {2, 7, 9}));
    EXPECT_LT(Angle(object->LocalRotation(), Quat(1, 0, 0, 0)), 0.01f);
}

TEST_F(WorldTest, PoolReusesHiddenObjects) {
    auto pool = Object::Create("pool")->Add<SpawnPool>();
    pool->poolName = "trees";
    for (const char* name : {"fir", "oak"}) {
        auto kind = std::make_shared<Template>();
        kind->name = name;
        kind->root = std::make_unique<Object>();
        pool->templates.push_back(kind);
    }
    SpawnPool& trees = SpawnPool::Named("trees");
    Ref<Object> fir = trees.Spawn("fir", {1, 2, 3}), other = trees.Spawn("fir", {0, 0, 0});
    EXPECT_TRUE(Same(fir->Position(), {1, 2, 3}));
    EXPECT_FALSE(fir == other);
    trees.Despawn(fir);
    EXPECT_FALSE(fir->IsActive());
    EXPECT_FALSE(trees.Spawn("oak", {0, 0, 0}) == fir);
    EXPECT_TRUE(trees.Spawn("fir", {4, 0, 0}) == fir);
    EXPECT_TRUE(fir->IsActive());
    EXPECT_THROW(trees.Spawn("palm", {0, 0, 0}), ArgumentException);
}

TEST_F(WorldTest, ConvertsEulerAnglesToRotationsAndBack) {
    for (Vec3 euler : {Vec3(30, 200, 10), Vec3(0, 270, 0), Vec3(0, 0, 300), Vec3(350, 10, 340)}) {
        Vec3 back = ToEuler(FromEuler(euler));
        EXPECT_NEAR(glm::distance(back, euler), 0, 0.01) << euler.x << " " << euler.y << " " << euler.z;
    }
    EXPECT_TRUE(Same(FromEuler({0, 90, 0}) * Vec3(0, 0, 1), {1, 0, 0}));     // turns to the right
    EXPECT_TRUE(Same(FromEuler({90, 0, 0}) * Vec3(0, 0, 1), {0, -1, 0}));    // looks down
}

}  // namespace
