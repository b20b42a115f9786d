/*
 * Checks the small movements that Lively adds to a figure: blinking, swinging ears, the gaze and a
 * speaking mouth. Figures are built from empty objects with the names of joints, so the tests need
 * no model; they step the world by fixed times and read local rotations and scales. The camera
 * takes the place of the child whom figures look at. For speech, a WAV file is made in memory,
 * with its speaker's name inside, and played by a separate source.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "base/Threads.h"
#include "figures/Lively.h"
#include "figures/Skeleton.h"
#include "sound/AudioSource.h"
#include "sound/Start.h"
#include "view/Camera.h"
#include "view/Start.h"

using namespace police;

namespace {

class LivelyTest : public testing::Test {
protected:
    LivelyTest() {
        // View and sound start once for the whole program, though the fixture is built anew for
        // every test.
        static bool started = (StartView(), StartSound(), true);
        (void)started;
        camera = Object::Create("camera")->Add<Camera>();
        camera->object->tag = "MainCamera";
    }
    ~LivelyTest() override { world.Close(); }
    // Steps of 0.05 s, with a slack of 0.001 s so that rounding doesn't add a frame.
    void Run(float seconds) {
        for (float t = 0; t < seconds - 0.001f; t += 0.05f) world.Frame(0.05f);
    }
    Ref<Camera> camera;
};

// A head with eyes, lids and ears, and a tail: as the skeletons name them.
Ref<Lively> Figure(Vec3 at) {
    Ref<Object> figure = Object::Create("figure");
    figure->SetLocalPosition(at);
    Ref<Object> head = Object::Create(Skeleton::Head, figure.Get());
    // Turned by 90 degrees about x, the head has its y axis along the nose and z downwards, as
    // Skeleton describes it. That is why the ears, which sit above, have a negative z.
    head->SetLocalPlace({0, 1, 0}, FromEuler({90, 0, 0}), Vec3(1));
    for (const char* side : {" R", " L"}) {
        for (const char* part : {"lid", "gaze"}) Object::Create(std::string(part) + side, head.Get());
        Object::Create(std::string("ear") + side, head.Get())->SetLocalPosition({side[1] == 'R' ? 0.2f : -0.2f, 0, -0.3f});
    }
    return figure->Add<Lively>();
}

// Plays 40 seconds at 60 frames a second and measures how long the lids stay open and shut. Eight
// blinks are one in five seconds on average.
TEST_F(LivelyTest, FiguresBlinkBrieflyEveryFewSeconds) {
    Ref<Lively> figure = Figure({0, 0, 5});
    Ref<Object> lid = figure->object->Child(std::string(Skeleton::Head) + "/lid R");
    float open = 0, shut = 0;
    int blinks = 0;
    for (int frame = 0; frame < 60 * 40; frame++) {
        world.Frame(1 / 60.0f);
        // A lid more than one degree from its rest counts as shut.
        if (Angle(lid->LocalRotation(), Quat(1, 0, 0, 0)) > 1) {
            // Only the first frame of a blink gets past `!shut`. The first blink of all isn't
            // checked, because `blinks++` is still 0 there: the time before it began with the
            // figure and not with a blink.
            if (!shut && blinks++) EXPECT_TRUE(open > 2.8f && open < 5.2f) << open;
            shut += 1 / 60.0f;
            open = 0;
        } else {
            // Checked in the frames with open eyes, where `shut` still holds the length of the
            // blink that just ended; ten frames, 0.167 s, are the longest allowed.
            EXPECT_LT(shut, 0.17f);
            shut = 0;
            open += 1 / 60.0f;
        }
    }
    EXPECT_GE(blinks, 8);

    auto lowered = [&] { return Angle(lid->LocalRotation(), Quat(1, 0, 0, 0)); };
    // Six seconds are more than the longest pause of 5.2 s, so a blink must come. The loop stops
    // with the lids down, and OpenEyes has to lift them without another frame.
    for (int frame = 0; frame < 60 * 6 && lowered() < 90; frame++) world.Frame(1 / 60.0f);
    EXPECT_GT(lowered(), 90);
    figure->OpenEyes();
    EXPECT_EQ(lowered(), 0);
}

TEST_F(LivelyTest, EyesThatWereReplacedReturnWithABlink) {
    Ref<Lively> figure = Figure({0, 0, 5});
    Ref<Object> head = figure->object->Child(Skeleton::Head), lid = head->Child("lid R");
    Ref<Object> eyes[] = {Object::Create("eye R", head.Get()), Object::Create("eye L", head.Get())};
    // The eyes are there, vanish for one frame and come back. In the frame of their return the
    // lids must be down, and 0.15 s later open again.
    for (float size : {1.0f, 0.0f, 1.0f}) {
        for (Ref<Object> eye : eyes) eye->SetLocalScale(Vec3(size));
        world.Frame(1 / 60.0f);
    }
    EXPECT_GT(Angle(lid->LocalRotation(), Quat(1, 0, 0, 0)), 90);
    for (int frame = 0; frame < 9; frame++) world.Frame(1 / 60.0f);
    EXPECT_LT(Angle(lid->LocalRotation(), Quat(1, 0, 0, 0)), 1);
}

// The ears must lean to one side while the head moves, swing past their rest to the other side
// when it stops, and then come to rest.
TEST_F(LivelyTest, EarsFollowLateAndSwingBeyond) {
    Ref<Lively> figure = Figure({0, 0, 5});
    Ref<Object> ear = figure->object->Child(std::string(Skeleton::Head) + "/ear R");
    auto lean = [&] { return DeltaAngle(0, ear->LocalEuler().y); };    // in the head, whose z axis looks down
    for (int frame = 0; frame < 30; frame++) world.Frame(1 / 60.0f);
    EXPECT_EQ(lean(), 0);

    float least = 0, most = 0;
    for (int frame = 1; frame <= 120; frame++) {    // he jumps to his right, and stands
        // 0.03 m a frame for ten frames, then he stays at 0.3 m for the other 110, long enough for
        // the ears to settle.
        figure->object->SetPosition({std::min(0.3f, float(frame) * 0.03f), 0, 5});
        world.Frame(1 / 60.0f);
        least = std::min(least, lean()), most = std::max(most, lean());
    }
    EXPECT_LT(least, -3);
    EXPECT_GT(most, 3);
    EXPECT_NEAR(lean(), 0, 0.5f);

    figure->object->SetPosition({9, 0, 5});    // elsewhere at once: nothing swings
    world.Frame(1 / 60.0f);
    EXPECT_NEAR(lean(), 0, 0.5f);
}

// Seen from the figure, the camera lies at 180 degrees, 10 more than he is turned. The partner, 3
// to the side and 2 ahead, lies at about 56 degrees, 26 more than the 30 he is turned to then.
TEST_F(LivelyTest, EyesStayOnTheChildOrThePartner) {
    Ref<Lively> figure = Figure({0, 0, 5}), other = Figure({3, 0, 7});
    Ref<Object> head = figure->object->Child(Skeleton::Head), eye = head->Child("gaze R");
    figure->object->SetLocalEuler({0, 170, 0});    // the child is 10 degrees to his right
    camera->object->SetPosition({0, 1, 0});
    Run(0.5f);
    EXPECT_NEAR(DeltaAngle(0, eye->LocalEuler().y), 10, 1);

    figure->object->SetLocalEuler({0, 30, 0});     // the other stands 26 degrees to his right
    figure->partner = other;
    Run(2);
    const Vec3 way = Normalized(Vec3(3, 0, 2));
    // Up is the head's y axis, along the nose. An unmoved head would be 26 degrees off, so it has
    // to turn at least 6 itself, and the eyes do part of the rest.
    EXPECT_LT(Angle(head->Up(), way), 20);         // the head helps
    EXPECT_GT(DeltaAngle(0, eye->LocalEuler().y), 5);
}

// A WAV file in which the speaker says two words of 0.4 s, with a pause as long between them.
std::string TwoWords(const std::string& speaker) {
    // Copies the lowest bytes of the value as they lie in memory, which gives the order that WAV
    // wants on little-endian machines.
    auto number = [](uint32_t value, size_t bytes) { return std::string(reinterpret_cast<char*>(&value), bytes); };
    auto chunk = [&](const std::string& name, const std::string& data) { return name + number(uint32_t(data.size()), 4) + data; };
    std::string samples;
    // 9600 samples at 8000 a second are 1.2 s. The middle third, samples 3200 to 6399, is silent.
    // Negative samples wrap around in uint32_t, and their lowest two bytes are the right 16-bit
    // value.
    for (int i = 0; i < 9600; i++) samples += number(i / 3200 == 1 ? 0 : uint32_t(std::lround(9000 * std::sin(i * 0.2))), 2);
    // PCM, one channel, 8000 samples and 16000 bytes a second, 2 bytes a sample, 16 bits.
    const std::string format = number(1, 2) + number(1, 2) + number(8000, 4) + number(16000, 4) + number(2, 2) + number(16, 2);
    // The speaker stands in the artist entry of the file's information. Its name needs an even
    // number of letters, as "bear" has: RIFF pads odd chunks, and nothing is padded here.
    return chunk("RIFF", "WAVE" + chunk("fmt ", format) + chunk("LIST", "INFO" + chunk("IART", speaker)) + chunk("data", samples));
}

// Plays the bear's two words.
Ref<AudioSource> Radio() {
    Ref<AudioSource> source = Object::Create("radio")->Add<AudioSource>();
    source->clip = AudioClip::FromBytes(TwoWords("bear"));
    source->clip->LoudnessAt(0);    // a worker decodes it
    // Waits for the decoding, so that the result doesn't depend on how fast the worker is.
    FinishWorkers();
    return source;
}

// The mouths are counted from 1 in their names: `mouths[0]` is "mouth 1".
std::vector<Ref<Object>> AddMouths(Lively& figure) {
    std::vector<Ref<Object>> mouths;
    for (int i = 1; i <= 6; i++)
        mouths.push_back(Object::Create("mouth " + std::to_string(i), figure.object->Child(Skeleton::Head).Get()));
    return mouths;
}

// Without a voice name the mouth keeps the clip's pose, whoever speaks. With it, a word turns
// mouth 1 into 2 and mouth 3 into 6, and in the pause the clip's mouth returns.
TEST_F(LivelyTest, MouthFollowsItsOwnVoice) {
    Ref<Lively> figure = Figure({0, 0, 5});
    const std::vector<Ref<Object>> mouths = AddMouths(*figure);
    auto pose = [&](size_t mouth) { for (auto& one : mouths) one->SetLocalScale(Vec3(one == mouths[mouth - 1] ? 1 : 0)); };
    Ref<AudioSource> source = Radio();

    // The mouths seen in each twentieth of a second, while a clip poses another one.
    auto speak = [&](size_t posed) {
        std::string seen;
        source->Play();
        for (int frame = 0; frame < 26; frame++) {
            // Posed again before each frame, as a running clip does; otherwise the mouth chosen in
            // the last frame would remain.
            pose(posed);
            world.Frame(0.05f);
            for (size_t i = 0; i < mouths.size(); i++)
                if (mouths[i]->LocalScale().x > 0) seen += char('1' + i);
        }
        return seen;
    };
    EXPECT_EQ(speak(1), std::string(26, '1'));
    figure->voice = "bear";
    // One digit a frame means that a single mouth was visible in each. A word of 0.4 s fills eight
    // frames of 0.05 s.
    EXPECT_EQ(speak(1), "22222222111111122222222111");
    EXPECT_EQ(speak(3), "66666666333333366666666333");
}

TEST_F(LivelyTest, ListenerLooksOnlyAtTheSpeaker) {
    Ref<Lively> listener = Figure({0, 0, 5}), speaker = Figure({3, 0, 7});
    listener->object->SetLocalEuler({0, 100, 0});    // between the partner, on his left, and the child
    listener->partner = speaker;
    AddMouths(*speaker);
    speaker->voice = "bear";
    Ref<AudioSource> source = Radio();
    source->loop = true;
    Ref<Object> eye = listener->object->Child(std::string(Skeleton::Head) + "/gaze R");
    // Watches for four seconds whether the eye ever turns more than 5 degrees to the right, where
    // the child is; the partner is about 44 degrees to the left.
    auto looksAtChild = [&] {
        bool looks = false;
        for (int frame = 0; frame < 80; frame++) {
            world.Frame(0.05f);
            looks |= DeltaAngle(0, eye->LocalEuler().y) > 5;
        }
        return looks;
    };
    EXPECT_TRUE(looksAtChild());
    source->Play();
    // Gives the listener a second to turn to the speaker. The sound loops, so the gaze must also
    // hold through the pauses between words.
    Run(1);
    EXPECT_FALSE(looksAtChild());
}

}  // namespace
