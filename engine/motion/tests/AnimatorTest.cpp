#include <gmock/gmock.h>

#include "base/Log.h"
#include "data/Json.h"
#include "motion/Animator.h"
#include "motion/Curve.h"
#include "motion/Start.h"
#include "world/World.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class AnimatorTest : public testing::Test {
protected:
    AnimatorTest() {
        static bool started = (StartMotion(), true);
        (void)started;
        engineLog.printing = false;
        clocks.scale = 1;
        object = Object::Create("door");
        leaf = Object::Create("leaf", object.Get());
        leaf->SetLocalPosition({1, 0, 0});
        animator = object->Add<Animator>();
        animator->graph = AnimatorGraph::Read(ParseJson(R"({
            "parameters": {"go": "trigger", "stay": "bool"},
            "states": {"shut": {"report": true}, "open": {"once": true, "report": true, "length": 1,
                "move": {"leaf": {"at": {"0": [0,0,0], "1": [0,2,0]}}}}, "rest": {"report": true}},
            "ways": {"shut -> open": {"when": "go and not stay", "fade": 0.5}, "open -> rest": {"when": "end", "fade": 0}}})"));
        animatorReports.onEnter.Add(object.Get(), [this](Animator&, const StateInfo& s) { told.push_back("+" + s.name); });
        animatorReports.onExit.Add(object.Get(), [this](Animator&, const StateInfo& s) { told.push_back("-" + s.name); });
    }
    ~AnimatorTest() override { world.Close(); }
    void Run(float seconds) { for (float t = 0; t < seconds - 0.01f; t += 0.1f) world.Frame(0.1f); }

    Ref<Object> object, leaf;
    Ref<Animator> animator;
    std::vector<std::string> told;
};

TEST_F(AnimatorTest, EntersWhenTheWayInBeginsAndLeavesWhenItEnds) {
    Run(0.2f);
    animator->SetBool("stay", true);
    animator->SetTrigger("go");
    Run(0.2f);
    EXPECT_TRUE(animator->IsIn("shut"));    // the trigger waits for its way to open
    animator->SetBool("stay", false);
    EXPECT_TRUE(animator->IsIn("shut"));
    Run(0.1f);
    EXPECT_THAT(told, ElementsAre("+shut", "+open"));
    Run(0.6f);
    EXPECT_THAT(told, ElementsAre("+shut", "+open", "-shut"));
    EXPECT_GT(leaf->LocalPosition().y, 1);
    EXPECT_FLOAT_EQ(leaf->LocalPosition().x, 1);
    Run(0.6f);
    EXPECT_THAT(told, ElementsAre("+shut", "+open", "-shut", "+rest", "-open"));
    EXPECT_NEAR(leaf->LocalPosition().y, 0, 1e-4);    // what a state leaves alone goes back to rest
}

TEST_F(AnimatorTest, StatePlayedBeforeTheFirstUpdateIsTheFirst) {
    animator->Play("rest");
    Run(0.2f);
    EXPECT_THAT(told, ElementsAre("+rest"));
    object->SetActive(false);
    EXPECT_THAT(told, ElementsAre("+rest"));          // hiding tells nothing
}

TEST_F(AnimatorTest, SourceFaultsNameTheirPlace) {
    for (const char* bad : {R"({"states": {"a": {}}, "ways": {"a -> b": "end"}})", R"({"states": {"a": {}}, "ways": {"any -> a": "x"}})",
                            R"({"states": {}})", R"({"states": {"a": {"clp": "x"}}})"})
        EXPECT_THROW(AnimatorGraph::Read(ParseJson(bad)), FormatException) << bad;
}

TEST(CurveTest, PassesThroughItsKeysAndStaysAtTheEnds) {
    Curve curve;
    EXPECT_TRUE(curve.Add(1, 2));
    EXPECT_TRUE(curve.Add(0, 0));
    EXPECT_FALSE(curve.Add(1, 5));
    EXPECT_FLOAT_EQ(curve.At(-1), 0);
    EXPECT_FLOAT_EQ(curve.At(0.5f), 1);
    EXPECT_FLOAT_EQ(curve.At(9), 2);
}

}  // namespace
