#include <gmock/gmock.h>

#include "motion/Start.h"
#include "parts/AnimationStateMachine.h"

using namespace police;

namespace {

class Driver : public Component {
public:
    std::vector<int> told;
    static void Describe(Type<Driver>&) {}
};

// Two of the three states form a state machine.
TEST(StateMachineTest, StateMachineBeginsAndEndsOnce) {
    static bool started = (StartMotion(), true);
    (void)started;
    auto graph = std::make_shared<AnimatorGraph>();
    for (const char* name : {"idle", "play.a", "play.b"}) graph->states.push_back({.name = name, .length = 9, .report = true});
    Ref<Object> figure = Object::Create("figure");
    Ref<Animator> animator = figure->Add<Animator>();
    animator->graph = graph;
    figure->Add<AnimationStateMachine>();
    Ref<Driver> driver = figure->Add<Driver>();
    AnimationStateMachine::Drive(animator, driver.Get(), [driver](int state) { driver->told.push_back(state); },
                                 [driver](int state) { driver->told.push_back(-state); });
    for (const char* state : {"idle", "play.a", "play.b", "idle"}) {
        animator->Play(state);
        for (int i = 0; i < 3; i++) world.Frame(0.02f);
    }
    const int idle = AnimatorHash("Base Layer.idle"), play = AnimatorHash("Base Layer.play"), a = AnimatorHash("Base Layer.play.a"),
              b = AnimatorHash("Base Layer.play.b");
    EXPECT_THAT(driver->told, testing::ElementsAre(idle, play, a, -idle, b, -a, idle, -b, -play));
    world.Close();
}

}  // namespace
