/*
 * Checks how the playback of a walking clip and the turning of a body follow a figure's movement.
 * The fixture writes a tiny glTF binary into a temporary folder, points the resources at it and
 * builds a figure with an animator, a gait and one child as body. The tests then move the figure
 * through Walk, frame by frame, and read the animator's time and speed or the body's direction.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "base/Files.h"
#include "data/Resources.h"
#include "figures/Gait.h"
#include "motion/Start.h"

using namespace police;

namespace {

// A figure whose steps carry it half a metre a second, at 50 frames a second.
class GaitTest : public testing::Test {
protected:
    GaitTest() {
        static bool started = (StartMotion(), true);
        (void)started;
        // The clips are padded with blanks to a multiple of four bytes, as glTF wants of its
        // chunks: 77 bytes become 80. The 20 counts the file header of 12 bytes and the chunk
        // header of 8, and the numbers are written lowest byte first.
        std::string clips = R"({"animations": [{"name": "walk", "extras": {"length": 1, "pace": 0.5}}]})", file = "glTF";
        clips.resize((clips.size() + 3) / 4 * 4, ' ');
        for (size_t number : {size_t(2), 20 + clips.size(), clips.size(), size_t(0x4E4F534A)})
            for (int byte = 0; byte < 4; byte++) file += char(number >> 8 * byte);
        std::filesystem::create_directories(folder + "/resources");
        WriteFile(folder + "/resources/walker.glb", file + clips);
        resources.folder = folder;

        auto graph = std::make_shared<AnimatorGraph>();
        graph->states = {{.name = "walks", .clip = "walker#walk"}};
        figure = Object::Create("walker");
        body = Object::Create("figure", figure.Get());
        animator = figure->Add<Animator>();
        animator->graph = graph;
        figure->Add<Gait>();
        world.Frame(0.02f);
    }
    ~GaitTest() override {
        world.Close();
        std::filesystem::remove_all(folder);
    }
    // Moves along the world's z axis, wherever the figure looks. Walk(1, 1) makes 50 steps of 0.02
    // m; the slack of 0.001 s keeps rounding in t from adding a 51st.
    void Walk(float metres, float seconds) {
        for (float t = 0; t < seconds - 0.001f; t += 0.02f) {
            figure->SetPosition(figure->Position() + Vec3(0, 0, metres / seconds * 0.02f));
            world.Frame(0.02f);
        }
    }
    // The process number keeps test runs at the same time out of each other's folder.
    std::string folder = std::filesystem::temp_directory_path() / ("gait" + std::to_string(getpid()));
    Ref<Object> figure, body;
    Ref<Animator> animator;
};

// At 1 m/s, twice the clip's pace of 0.5, two seconds of clip pass in one second. Doubled in size,
// the figure covers 1 m/s at the clip's normal speed, so one second passes.
TEST_F(GaitTest, StepsKeepPaceWithTheFigureOfAnySize) {
    Walk(1, 1);
    float before = animator->Current().time;
    Walk(1, 1);
    EXPECT_NEAR(animator->Current().time - before, 2, 0.1f);
    figure->SetLocalScale(Vec3(2));
    before = animator->Current().time;
    Walk(1, 1);
    EXPECT_NEAR(animator->Current().time - before, 1, 0.1f);
}

TEST_F(GaitTest, StepsBackwardsIfTheFigureMovesBackwards) {
    Walk(1, 1);
    EXPECT_GT(animator->speed, 0);
    Walk(-1, 1);
    EXPECT_LT(animator->speed, 0);
}

// As a child, the body would turn with the figure at once. One frame after the turn by 170 degrees
// it must still be near its old direction, and a second later within 2 degrees of the new one.
TEST_F(GaitTest, BodySwingsAfterATurn) {
    Walk(0.1f, 0.1f);
    const Vec3 ahead = body->Forward();
    figure->SetEuler({0, 170, 0});
    Walk(0.01f, 0.02f);
    EXPECT_LT(Angle(body->Forward(), ahead), 20);
    Walk(1, 1);
    EXPECT_LT(Angle(body->Forward(), figure->Forward()), 2);
}

}  // namespace
