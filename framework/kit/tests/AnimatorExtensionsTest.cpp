/*
 * Checks that one call starts a state or sets a parameter on several animators, with the name
 * given as text or as a hash.
 */
#include "kit/AnimatorExtensions.h"

#include <gmock/gmock.h>

using namespace quillo;

namespace {

TEST(AnimatorExtensionsTest, ControlsSeveralAnimatorsByNameOrHash) {
    auto graph = std::make_shared<AnimatorGraph>();
    graph->parameters = {{"Speed", AnimatorGraph::Kind::Float}};
    graph->states = {{.name = "待机"}, {.name = "跑步"}};
    AnimatorExtensions::Animators all;
    for (int i = 0; i < 2; i++) {
        all.push_back(Object::Create("figure")->Add<Animator>());
        all.back()->graph = graph;
    }
    auto play = [&](const AnimatorExtensions::Name& state) {
        AnimatorExtensions::Play(all, state);
        AdvanceAnimators();
        // Joins both names, so one comparison shows that neither animator was left out.
        return all[0]->Current().name + all[1]->Current().name;
    };
    EXPECT_EQ(play("跑步"), "跑步跑步");
    EXPECT_EQ(play(AnimatorHash("待机")), "待机待机");
    // A hash of the path with the layer's name finds the state as well.
    EXPECT_EQ(play(AnimatorHash("Base Layer.跑步")), "跑步跑步");
    AnimatorExtensions::SetFloat(all, AnimatorHash("Speed"), 2);
    EXPECT_EQ(all[1]->GetFloat("Speed"), 2);
    EXPECT_THROW(AnimatorExtensions::Play(all, "跑步", 1), engine::ArgumentOutOfRangeException);
}

}  // namespace
