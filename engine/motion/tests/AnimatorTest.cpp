#include <gmock/gmock.h>

#include "base/Log.h"
#include "data/Json.h"
#include "motion/Animator.h"
#include "motion/AnimatorSource.h"
#include "world/World.h"

#include "Started.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::shared_ptr<AnimatorGraph> Graph(const char* source) {
    std::vector<SourceFault> faults;
    auto graph = std::make_shared<AnimatorGraph>();
    ReadFields(InfoOf<AnimatorGraph>(), BuildAnimator(ParseJson(source), {}, faults), graph.get());
    for (const SourceFault& fault : faults) ADD_FAILURE() << fault.text;
    return graph;
}

// Records the events of all animators, and the calls of its own.
class Door : public Component {
public:
    std::vector<std::string> told;

    void OnCreated() override {
        animatorReports.onEnter.Add(this,
                                    [this](Animator&, const StateInfo& state) { told.push_back("+" + state.name); });
        animatorReports.onExit.Add(this,
                                   [this](Animator&, const StateInfo& state) { told.push_back("-" + state.name); });
    }
    void OnFirstFrame() override { told.push_back("first frame"); }
    void OnLateFrame() override {
        if (overwrite) object->Child("leaf")->SetLocalPosition({9, 9, 9});
    }
    void Say(std::string text) { told.push_back("says " + text); }
    void Ring() { told.push_back("rings"); }
    void Hide() { object->SetActive(false); }

    Routine WaitFor(std::string state) {
        co_await StateEntered(Get<Animator>(), state);
        told.push_back("seen " + state);
        co_await StateLeft(Get<Animator>(), state);
        told.push_back("over " + state);
    }
    static void Describe(Type<Door>& type) {
        type.Method<&Door::Say>("Say");
        type.Method<&Door::Ring>("Ring");
        type.Method<&Door::Hide>("Hide");
    }
    bool overwrite = false;
};

class AnimatorTest : public testing::Test {
protected:
    AnimatorTest() {
        StartMotionOnce();
        types.Add<Door>();
        engineLog.printing = false;
        faults = engineLog.Faults();
        leaf = Object::Create("leaf", Object::Create("door").Get());
        leaf->SetLocalPosition({1, 0, 0});
        object = leaf->Parent();
        door = object->Add<Door>();
        animator = object->Add<Animator>();
        animator->graph = Graph(R"({
            "parameters": {"go": "trigger", "locked": "bool", "wind": "float"},
            "states": {
                "shut": {"report": true},
                "opens": {"once": true, "report": true, "moves": {"leaf": {"at": {"0": [0, 0, 0], "1": [0, 2, 0]}}}},
                "open": {"report": true}},
            "ways": {
                "shut -> opens": {"when": "go and not locked", "fade": 0.5},
                "opens -> open": {"when": "end", "fade": 0},
                "any -> shut": "wind > 3"}})");
    }
    ~AnimatorTest() override {
        world.Close();
        EXPECT_EQ(engineLog.Faults() - faults, expectedFaults);
    }
    void Run(int tenths) { while (tenths--) world.Frame(0.1f); }

    Ref<Object> object, leaf;
    Ref<Door> door;
    Ref<Animator> animator;
    int faults, expectedFaults = 0;
};

TEST_F(AnimatorTest, EntersStatesWhenFadesBeginAndLeavesThemWhenFadesEnd) {
    Run(2);
    animator->SetTrigger("go");
    animator->SetBool("locked", true);
    Run(2);
    EXPECT_TRUE(animator->IsIn("shut"));    // the trigger stays set
    animator->SetBool("locked", false);
    EXPECT_TRUE(animator->IsIn("shut"));    // the frame still sees the old state
    Run(1);
    EXPECT_TRUE(animator->IsIn("opens"));
    EXPECT_FALSE(animator->GetBool("go"));
    EXPECT_THAT(door->told, ElementsAre("first frame", "+shut", "+opens"));
    Run(5);
    EXPECT_THAT(door->told, ElementsAre("first frame", "+shut", "+opens", "-shut"));
    EXPECT_TRUE(Same(leaf->LocalPosition(), {1, 1, 0}));    // half of its second
    Run(5);
    EXPECT_THAT(door->told, ElementsAre("first frame", "+shut", "+opens", "-shut", "+open", "-opens"));
    Run(1);
    EXPECT_TRUE(Same(leaf->LocalPosition(), {1, 0, 0}));    // this state doesn't move the leaf: back to the rest pose

    animator->SetTrigger("go");
    animator->ResetTrigger("go");
    animator->SetFloat("wind", 4);
    Run(4);
    animator->SetFloat("wind", 0);
    Run(2);
    EXPECT_TRUE(animator->IsIn("shut"));
}

TEST_F(AnimatorTest, PlayBeforeTheFirstFrameSetsTheFirstState) {
    animator->Play("open");
    Run(2);
    EXPECT_THAT(door->told, ElementsAre("first frame", "+open"));
}

TEST_F(AnimatorTest, NewFigureTakesItsPoseAtOnceAndRaisesEventsLater) {
    delays.After(object.Get(), GameSeconds(0), [this] { object->Clone()->Get<Animator>()->Play("opens", 1); });
    Run(1);
    Ref<Object> copy = Find("door(Clone)");
    ASSERT_TRUE(copy);
    EXPECT_TRUE(Same(copy->Child("leaf")->LocalPosition(), {1, 2, 0}));
    EXPECT_THAT(copy->Get<Door>()->told, ElementsAre("+shut"));    // an event of the first door
    Run(1);
    EXPECT_THAT(copy->Get<Door>()->told, ElementsAre("+shut", "first frame", "+opens"));
}

TEST_F(AnimatorTest, HidingRaisesNoEventsAndResetsTheState) {
    Run(1);
    animator->Play("open");
    animator->SetBool("locked", true);
    Run(1);
    door->Start(door->WaitFor("open"));
    animator->CrossFade("open", 0.5f);
    Run(2);
    door->told.clear();
    object->SetActive(false);
    EXPECT_THAT(door->told, IsEmpty());
    EXPECT_TRUE(animator->IsIn("open"));    // still readable in OnDisabled hooks
    object->SetActive(true);
    Run(1);
    EXPECT_THAT(door->told, ElementsAre("+shut"));
    EXPECT_TRUE(animator->GetBool("locked"));
    auto other = Object::Create("other")->Add<Door>();
    object->Destroy();
    Run(2);
    EXPECT_THAT(other->told, ElementsAre("first frame"));
}

TEST_F(AnimatorTest, CrossFadesRaiseEventsAndNeverJump) {
    Run(1);
    animator->Play("opens", 1);
    Run(1);
    door->told.clear();
    animator->CrossFadeIn("shut", 1);
    Run(6);
    EXPECT_NEAR(leaf->LocalPosition().y, 1, 0.01);
    animator->CrossFade("open", 0.5f);     // interrupts the other fade, from the leaf's current position
    for (float y : {0.8f, 0.64f}) {
        Run(1);
        EXPECT_NEAR(leaf->LocalPosition().y, y, 0.01);
        EXPECT_THAT(door->told, ElementsAre("+shut", "-opens", "+open"));
    }
    Run(5);
    EXPECT_THAT(door->told, ElementsAre("+shut", "-opens", "+open", "-shut"));
}

TEST_F(AnimatorTest, PartsShownByOneStateDoNotShrinkInAFade) {
    animator->graph = Graph(R"({"states": {
        "hidden": {"moves": {"leaf": {"size": {"0": 0}}}},
        "small": {"moves": {"leaf": {"size": {"0": 1}}}},
        "large": {"moves": {"leaf": {"size": {"0": 2}}}}}})");
    Run(1);
    struct { const char* state; float early, late; } fades[] = {{"large", 0, 2}, {"small", 1.7f, 1.3f}, {"hidden", 1, 0}};
    for (auto [state, early, late] : fades) {
        animator->CrossFadeIn(state, 1);
        Run(4);
        EXPECT_NEAR(leaf->LocalScale().x, early, 0.01) << state;
        Run(4);
        EXPECT_NEAR(leaf->LocalScale().x, late, 0.01) << state;
        Run(4);
    }
}

TEST_F(AnimatorTest, FadesNeverReverseTheirRotation) {
    animator->graph = Graph(R"({"states": {
        "turning": {"moves": {"leaf": {"turn": {"0": [0, 100, 0], "1": [0, 200, 0], "2": [0, 300, 0]}}}},
        "still": {"moves": {"leaf": {"turn": {"0": [0, 0, 0]}}}}}})");
    Run(1);
    animator->CrossFadeIn("still", 1.6f);
    for (int frame = 0; frame < 16; frame++) {    // after 0.8 s, both poses are half a turn apart
        float before = leaf->LocalEuler().y;
        Run(1);
        EXPECT_LT(std::abs(DeltaAngle(before, leaf->LocalEuler().y)), 40) << frame;
    }
}

TEST_F(AnimatorTest, PlayInEachFrameHoldsAMoment) {
    Run(1);
    for (float share : {0.0f, 0.25f, 0.5f, 1.0f}) {
        animator->Play("opens", share);
        Run(1);
        EXPECT_NEAR(animator->Current().time, share, 1e-4);
    }
    EXPECT_TRUE(Same(leaf->LocalPosition(), {1, 2, 0}));
    EXPECT_THAT(door->told, ElementsAre("first frame", "+shut", "+opens", "-shut"));
}

TEST_F(AnimatorTest, LateHooksOverwriteMovements) {
    door->overwrite = true;
    Run(1);
    EXPECT_TRUE(Same(leaf->LocalPosition(), {9, 9, 9}));
    door->overwrite = false;
    Run(1);
    EXPECT_TRUE(Same(leaf->LocalPosition(), {1, 0, 0}));
}

TEST_F(AnimatorTest, RoutinesWaitForStates) {
    Run(1);
    door->told.clear();
    door->Start(door->WaitFor("opens"));
    Run(2);
    animator->Play("opens");
    Run(2);
    EXPECT_THAT(door->told, ElementsAre("+opens", "-shut", "seen opens"));
    Run(11);
    EXPECT_THAT(door->told, ElementsAre("+opens", "-shut", "seen opens", "+open", "-opens", "over opens"));
}

TEST_F(AnimatorTest, UnknownNamesAreFaultsAndEndWaits) {
    Run(1);
    door->told.clear();
    animator->SetTrigger("goo");
    animator->CrossFade("opnes", 0.2f);
    door->Start(door->WaitFor("opnes"));    // each wait is a fault
    Run(2);
    EXPECT_THAT(door->told, ElementsAre("seen opnes", "over opnes"));
    EXPECT_EQ(engineLog.Faults() - faults, 4);
    animator->graph = nullptr;
    animator->SetTrigger("go");
    Run(1);
    expectedFaults = 5;
}

TEST_F(AnimatorTest, CallsComeOnceALoopInOrderAndDuringFades) {
    animator->graph = Graph(R"({"states": {
        "a": {"length": 0.5, "calls": [[0.45, "Say", "late"], [0, "Ring"], [0.1, "Say", 7]]},
        "b": {"length": 1, "once": true, "calls": [[1, "Hide"]]}}})");
    Run(1);
    door->told.clear();
    world.Frame(0.3f);
    world.Frame(0.3f);    // across the end of a loop
    EXPECT_THAT(door->told, ElementsAre("rings", "says 7", "says late", "rings", "says 7"));
    Run(2);
    door->told.clear();
    animator->CrossFadeIn("b", 0.3f);
    Run(3);
    EXPECT_THAT(door->told, ElementsAre("says late", "rings", "says 7"));    // a state that fades out still makes its calls
    door->told.clear();
    Run(20);
    EXPECT_FALSE(object->IsActive());    // a call may hide its own figure
    EXPECT_THAT(door->told, IsEmpty());
}

TEST_F(AnimatorTest, TransitionWaitsForTheGivenNumberOfLoops) {
    animator->graph = Graph(R"({"states": {"a": {"length": 0.5}, "b": {}}, "ways": {"a -> b": "end 2"}})");
    Run(10);
    EXPECT_TRUE(animator->IsIn("a"));
    Run(2);
    EXPECT_TRUE(animator->IsIn("b"));
}

TEST_F(AnimatorTest, MovementsAreRelativeToTheRestPoseAndCanHide) {
    leaf->SetLocalEuler({0, 90, 0});
    animator->graph = Graph(R"({"states": {
        "spin": {"moves": {"leaf": {"turn": {"0": 0, "1": 360}, "size": {"0": 2}, "shown": {"0": true, "0.75": false}}}},
        "rest": {}}})");
    world.Frame(0);
    for (float angle : {180.0f, 270.0f}) {
        world.Frame(0.25f);
        EXPECT_NEAR(leaf->LocalEuler().y, angle, 0.1);    // evenly, without a stop between two loops
    }
    EXPECT_FLOAT_EQ(leaf->LocalScale().x, 2);
    EXPECT_TRUE(leaf->IsActive());
    world.Frame(0.3f);
    EXPECT_FALSE(leaf->IsActive());
    animator->Play("rest");
    Run(1);
    EXPECT_TRUE(leaf->IsActive());
    EXPECT_FLOAT_EQ(leaf->LocalScale().x, 1);

    animator->Play("spin");
    Run(2);
    animator->graph = Graph(R"({"states": {"other": {"moves": {"leaf": {"size": {"0": 3}}}}}})");
    Run(1);
    EXPECT_FLOAT_EQ(leaf->LocalScale().x, 3);    // relative to its own size, not to that of the old movement
}

// --- Sources ---

// The lines of a JSON text with one member a line.
void Number(Data& data, int& line) {
    data.line = line++;
    if (data.IsMap()) for (auto& [name, value] : data.Members()) Number(value, line);
}

TEST(AnimatorSourceTest, FaultsNameTheirLines) {
    struct Case { const char* source; std::vector<std::string> faults; };
    AnimatorLinks links;
    links.hasClip = [](const std::string& path) { return path == "fox#wave"; };
    links.animator = [](const std::string& path) {
        return path == "figure"
                   ? ParseJson(
                         R"({"figure": "fox", "parameters": {"go": "trigger"}, "states": {"a": {"clip": "wave"}}})")
               : path == "loop" ? ParseJson(R"({"extends": "loop"})")
                                : Data();
    };
    const Case cases[] = {
        {R"({"states": {"a": {}, "b": {}}, "ways": {"a -> b": "end", "b -> c": "end"}})",
         {"6: there is no state \"c\""}},
        {R"({"states": {"a": {}, "b": {}}, "ways": {"any -> b": "x"}})", {"5: there is no parameter \"x\""}},
        {R"({"parameters": {"n": "int"}, "states": {"a": {}, "b": {}}, "ways": {"a -> b": "n", "b -> a": ["n > 1", "n > x"]}})",
         {"7: n is a number: write a comparison, such as n > 2", "8: \"n > x\": after n comes >, < or =, and a number"}},
        {R"({"parameters": {"n": "number"}, "states": {}})",
         {"2: a parameter is a bool, int, float or trigger", "0: an animator needs a state"}},
        {R"({"figure": "fox", "states": {"a": {"clip": "wavy", "clp": 1, "speed": 0}}})",
         {"5: a state has no \"clp\"", "6: speed must be above 0",
          "3: there is no clip fox#wavy for the state a"}},
        {R"({"states": {"a": {"clip": "wave"}}})", {"2: the clip wave needs a figure: set \"figure\", or write FIGURE#wave"}},
        {R"({"states": {"a": {"moves": {"x": {"at": {"0": [1, 2]}}}}}})",
         {"6: \"at\" takes SECONDS: [x, y, z], not 0: [1, 2]", "5: \"at\" of x has no keys"}},
        {R"({"extends": "figure", "states": {"b": {}}, "ways": {"a -> b": "go", "b -> a": "end .8"}})", {}},
        {R"({"extends": "figure", "figure": "cat"})", {"1: there is no clip cat#wave for the state a"}},
        {R"({"extends": "loop"})", {"1: in loop: loop extends itself", "0: an animator needs a state"}},
        {R"({"extends": "none", "states": {"a": {}}})", {"1: there is no animator none"}},
    };
    for (const Case& c : cases) {
        Data source = ParseJson(c.source);
        int line = 0;
        Number(source, line);
        std::vector<SourceFault> faults;
        BuildAnimator(source, links, faults);
        std::vector<std::string> told;
        for (const SourceFault& fault : faults) told.push_back(std::to_string(fault.line) + ": " + fault.text);
        EXPECT_EQ(told, c.faults) << c.source;
    }
}

}  // namespace
