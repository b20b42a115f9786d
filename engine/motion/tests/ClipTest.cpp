/*
 * Builds a small binary glTF file in memory, plays its clip through an Animator and compares the
 * pose with expected values; a second test samples a smooth track directly. The first test goes
 * through real files: it writes the figure and an animator graph into a temporary folder, points
 * `resources` there and loads both by name. Log, resources and world are global, so it counts
 * faults from a starting value and closes the world before it deletes the folder.
 */
#include <gmock/gmock.h>

#include <cstring>
#include <filesystem>

#include "base/Files.h"
#include "base/Log.h"
#include "data/Json.h"
#include "data/Resources.h"
#include "motion/Animator.h"
#include "motion/AnimatorSource.h"
#include "world/World.h"

#include "Started.h"

using namespace engine;

namespace {

// A figure with one joint, "arm", and the clip "wave" with all three interpolations.
std::string Figure() {
    std::vector<std::vector<float>> rows = {
        {0, 1, 2},                                         // times
        {1, 0, 0, 2, 0, 0, 3, 0, 0},                       // straight positions, x to the left
        {1, 1, 1, 2, 2, 2, 3, 3, 3},                       // sizes in steps
        {0, 0, 0, 0,  0, 0, 0, 1,  0, 0, 0, 0,             // turns: slope, value, slope
         0, 0, 0, 0,  0, 0.70710678f, 0, 0.70710678f,  0, 0, 0, 0,
         0, 0, 0, 0,  0, 0, 0, 1,  0, 0, 0, 0}};
    std::string buffer;
    Data::List views, accessors;
    for (const auto& row : rows) {
        // The address of a row tells which one it is, and so how many floats make one element: 1
        // for times, 4 for turns, 3 for the rest. The turns have 36 floats, which gives a count of
        // 9: slope, value and slope for each of three keys.
        int64_t size = int64_t(row.size() * 4), width = &row == &rows[0] ? 1 : &row == &rows[3] ? 4 : 3;
        views.push_back(Data::Map{{"buffer", 0}, {"byteOffset", int64_t(buffer.size())}, {"byteLength", size}});
        accessors.push_back(Data::Map{{"bufferView", int64_t(views.size()) - 1},
                                      {"componentType", 5126},
                                      {"count", int64_t(row.size()) / width},
                                      {"type", width == 1   ? "SCALAR"
                                               : width == 4 ? "VEC4"
                                                            : "VEC3"}});
        buffer.append(reinterpret_cast<const char*>(row.data()), size_t(size));
    }
    Data json = ParseJson(R"({"nodes": [{"name": "arm"}], "animations": [{"name": "wave",
        "samplers": [{"input": 0, "output": 1}, {"input": 0, "output": 2, "interpolation": "STEP"},
                     {"input": 0, "output": 3, "interpolation": "CUBICSPLINE"}],
        "channels": [{"sampler": 0, "target": {"node": 0, "path": "translation"}}, {"sampler": 1, "target": {"node": 0, "path": "scale"}},
                     {"sampler": 2, "target": {"node": 0, "path": "rotation"}}, {"sampler": 1, "target": {"node": 0, "path": "weights"}}],
        "extras": {"length": 2.5, "calls": [{"time": 0.5, "method": "Say", "text": "hello"}]}}]})");
    json.Set("bufferViews", views);
    json.Set("accessors", accessors);
    std::string text = WriteJson(json);
    // A glTF chunk must be a multiple of 4 bytes long, and JSON is padded with spaces. The buffer
    // holds nothing but floats, so it needs no padding.
    text.resize((text.size() + 3) / 4 * 4, ' ');
    std::string file;
    auto word = [&](size_t value) { uint32_t w = uint32_t(value); file.append(reinterpret_cast<char*>(&w), 4); };
    // The total length counts 12 bytes of file header and 8 bytes in front of each of the two
    // chunks, together 28.
    word(0x46546C67), word(2), word(28 + text.size() + buffer.size());
    word(text.size()), word(0x4E4F534A), file += text;
    word(buffer.size()), word(0x004E4942), file += buffer;
    return file;
}

TEST(ClipTest, PlaysClipsFromGltfWithAllInterpolations) {
    StartMotionOnce();
    engineLog.printing = false;
    int faults = engineLog.Faults();
    // The process id keeps test runs at the same time out of each other's folder.
    std::string folder = std::filesystem::temp_directory_path() / ("motion" + std::to_string(getpid()));
    std::filesystem::create_directories(folder + "/resources/common");
    resources.folder = folder;
    WriteFile(folder + "/resources/common/fox.glb", Figure());
    AnimatorLinks links;
    links.hasClip = [](const std::string& path) { return resources.Load<Clip>(path) != nullptr; };
    std::vector<SourceFault> wrong;
    Data graph = BuildAnimator(
        ParseJson(R"({"figure": "common/fox", "states": {"waves": {"clip": "wave", "once": true}}})"), links, wrong);
    EXPECT_TRUE(wrong.empty());
    WriteFile(folder + "/resources/common/figure.animator.json", WriteJson(graph));

    auto animator = Object::Create("fox")->Add<Animator>();
    // The arm is a grandchild of the animator's object, so its track must find it by name below
    // "body", which the file doesn't have.
    auto arm = Object::Create("arm", Object::Create("body", animator->object).Get());
    animator->graph = resources.Load<AnimatorGraph>("common/figure");
    ASSERT_TRUE(animator->graph);
    ASSERT_TRUE(resources.Load<Clip>("common/fox#wave"));
    EXPECT_EQ(resources.Load<Clip>("common/fox#wave")->calls[0].text, "hello");

    // Loading mirrors x: 1 in the file becomes -1, and a quarter turn about y becomes 270 degrees.
    // At 0.5 the straight track is halfway from 1 to 2, the stepped size is still 1, and the turn
    // is 45 degrees backwards, 315. At 2.4, after the last key, the last values hold. A turn of -1
    // is not checked.
    struct { double time; float x, size, turn; } moments[] = {
        {0, -1, 1, 0}, {0.5, -1.5f, 1, 315}, {0.9, -1.9f, 1, -1}, {1, -2, 2, 270}, {2.4, -3, 3, 0}};
    for (auto [time, x, size, turn] : moments) {
        animator->PlayFrom("waves", float(time));
        // A frame of zero seconds applies the pose without moving on from the given time.
        world.Frame(0);
        EXPECT_FLOAT_EQ(arm->LocalPosition().x, x) << time;
        EXPECT_FLOAT_EQ(arm->LocalScale().x, size) << time;
        // The difference is taken around the circle, so 359.9 counts as close to 0.
        if (turn >= 0) EXPECT_NEAR(std::abs(DeltaAngle(arm->LocalEuler().y, turn)), 0, 1) << time;
    }
    // The length comes from the extras, not from the last key, which is at 2.
    EXPECT_FLOAT_EQ(animator->Current().length, 2.5f);
    EXPECT_EQ(engineLog.Faults(), faults + 1);    // no component has the method Say
    world.Close();
    std::filesystem::remove_all(folder);
}

TEST(ClipTest, SmoothTracksHaveNoKinksAndKeepHeldPoses) {
    Clip::Track track{"hand", Clip::Channel::Position, {0, 1, 2, 3, 4, 5}, {}, false, true};
    // The values rest at 0 in the first second and at 4 in the last, where a smooth curve must not
    // overshoot. Straight lines would have the speeds 0, 1, 2, 1 and 0, with a jump at each inner
    // key.
    for (float y : {0, 0, 1, 3, 4, 4}) track.values.emplace_back(0, y, 0, 0);
    float before = 0, speed = 0;
    for (float time = 0.05f; time < 5; time += 0.05f) {
        const float y = track.At(time).y, now = (y - before) / 0.05f;
        if (time < 1 || time > 4) EXPECT_EQ(y, time < 1 ? 0 : 4) << time;
        EXPECT_LT(std::abs(now - speed), 0.3f) << time;    // straight lines: 1
        before = y, speed = now;
    }
}

}  // namespace
