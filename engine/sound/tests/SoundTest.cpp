#include <gmock/gmock.h>
#include <sndfile.h>

#include <cmath>
#include <fstream>

#include "base/Files.h"
#include "base/Threads.h"
#include "sound/Mixer.h"
#include "sound/Start.h"
#include "world/World.h"

using namespace engine;

namespace {

std::vector<float> Tone(double seconds, int channels = 1) {
    std::vector<float> samples(size_t(std::lround(seconds * 48000)) * channels);
    for (size_t i = 0; i < samples.size(); i++) samples[i] = 0.5f * float(std::sin(double(i / channels) * 2 * Pi / 96));
    return samples;
}

double Level(const std::vector<float>& mix, size_t side = 0) {
    double sum = 0;
    for (size_t i = side; i < mix.size(); i += 2) sum += mix[i] * mix[i];
    return std::sqrt(2 * sum / double(mix.size()));
}

struct Player : Component {
    Routine Wait() {
        co_await source->End();
        ended++;
    }
    Ref<AudioSource> source;
    int ended = 0;
};

class SoundTest : public testing::Test {
protected:
    SoundTest() {
        static bool started = (StartSound(), mixer.Open());
        EXPECT_TRUE(started);
        mixer.onBegan = nullptr;
        source = Object::Create("radio")->Add<AudioSource>();
        source->clip = Clip(1);
    }
    ~SoundTest() override {
        world.Close();
        Run(0.3f);
    }
    static std::shared_ptr<AudioClip> Clip(double seconds, int channels = 1) {
        auto clip = std::make_shared<AudioClip>(channels, 48000, Tone(seconds, channels));
        FinishWorkers();
        return clip;
    }
    // Ends the current frame, returns what is heard until the next one, and begins that one.
    static std::vector<float> Frame(float seconds = 0.05f) {
        mixer.Update();
        std::vector<float> heard = mixer.Render(int(std::lround(seconds * 48000)));
        world.Frame(seconds);
        return heard;
    }
    static void Run(float seconds) {
        for (float t = 0; t < seconds - 0.001f; t += 0.05f) Frame();
    }
    // A character for each twentieth of a second: "." silent or nearly so, "o" soft, "#" loud.
    static std::string Listen(float seconds) {
        std::string levels;
        for (float t = 0; t < seconds - 0.001f; t += 0.05f) {
            double level = Level(Frame());
            levels += level < 0.055 ? '.' : level < 0.12 ? 'o' : '#';
        }
        return levels;
    }
    Ref<AudioSource> source;
};

TEST_F(SoundTest, PlaysItsLengthAndEndsOnce) {
    auto player = Object::Create("player")->Add<Player>();
    player->source = source;
    player->Start(player->Wait());
    EXPECT_EQ(player->ended, 0);
    Frame();
    EXPECT_EQ(player->ended, 1) << "what never played is over at once";

    source->clip = Clip(0.5);
    source->Play();
    player->Start(player->Wait());
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(Listen(0.3f), "######");
    source->Play();    // while it plays, it just continues
    EXPECT_EQ(Listen(0.15f), "###");
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(player->ended, 1);
    EXPECT_EQ(Listen(0.05f), "#");
    EXPECT_FALSE(source->IsPlaying()) << "over in the frame that reaches its end";
    EXPECT_EQ(source->Time(), 0);
    EXPECT_EQ(player->ended, 2);
    EXPECT_EQ(Listen(0.2f), "....");

    source->Play();
    player->Start(player->Wait());
    Frame();
    source->Stop();
    source->Play();    // the wait still notices the end of the first one
    Frame();
    EXPECT_EQ(player->ended, 3);
}

TEST_F(SoundTest, PauseHaltsSoundAndStartDelay) {
    source->clip = Clip(0.3);
    source->PlayDelayed(0.2f);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(Listen(0.1f), "..");
    source->Pause();
    EXPECT_EQ(Listen(0.5f), "..........");
    EXPECT_TRUE(source->IsPaused()) << "not ended, though it stands at 0";
    EXPECT_FALSE(source->IsPlaying());
    source->UnPause();
    EXPECT_EQ(Listen(0.25f), "..###");
    source->Pause();
    Frame();
    EXPECT_EQ(Listen(0.5f), "..........");
    EXPECT_NEAR(source->Time(), 0.15, 1e-4);
    source->UnPause();
    EXPECT_EQ(Listen(0.3f).substr(1), "##...");

    source->PlayDelayed(0.2f);
    Frame();
    source->Stop();
    source->UnPause();
    EXPECT_EQ(Listen(0.5f), "..........");
}

TEST_F(SoundTest, PlaysFromTheTimeThatWasSet) {
    source->SetTime(0.7);
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(source->Time(), 0.7);
    source->Play();
    EXPECT_EQ(Listen(0.5f).substr(1), "#####....");
    source->Play();
    source->SetTime(0.9);
    EXPECT_EQ(Listen(0.2f).substr(1), "#..");
}

TEST_F(SoundTest, LoopsWithoutAGap) {
    source->clip = Clip(0.1);    // fifty whole waves
    source->loop = true;
    source->Play();
    Frame();
    float largestStep = 0;
    for (int i = 0; i < 20; i++) {
        std::vector<float> mix = Frame();
        for (size_t n = 2; n < mix.size(); n += 2) largestStep = std::max(largestStep, std::abs(mix[n] - mix[n - 2]));
        EXPECT_NEAR(Level(mix), 0.5 / std::sqrt(2), 0.01);
    }
    EXPECT_LT(largestStep, 0.5f * 2 * Pi / 96 * 1.1f);
    EXPECT_NEAR(source->Time(), 0.05, 1e-4);
    source->loop = false;
    EXPECT_EQ(Listen(0.2f), "#...");
}

TEST_F(SoundTest, StopsWithoutAClick) {
    source->Play();
    Frame();
    source->Stop();
    std::vector<float> mix = Frame();
    float largestStep = 0;
    for (size_t n = 2; n < mix.size(); n += 2) largestStep = std::max(largestStep, std::abs(mix[n] - mix[n - 2]));
    EXPECT_LT(largestStep, 0.05f);
    EXPECT_EQ(Listen(0.1f), "..");
}

TEST_F(SoundTest, FadesOutAfterItHasStopped) {
    source->Play();
    Frame();
    source->FadeOut(0.3f);
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(Listen(0.4f), "#####o..");
}

TEST_F(SoundTest, VolumeFollowsTheFieldsWhileGameTimeStandsStill) {
    clocks.scale = 0;
    source->volume = 0.2f;
    source->Play();
    EXPECT_EQ(Listen(0.2f), "oooo");
    source->volume = 1;
    EXPECT_EQ(Listen(0.2f), "####");
    source->mute = true;
    Frame();
    EXPECT_EQ(Listen(0.2f), "....");
    source->mute = false;
    source->object->SetActive(false);
    Frame();
    EXPECT_EQ(Listen(0.2f), "....");
    clocks.scale = 1;
}

TEST_F(SoundTest, MonoIsPlacedInSpaceAndStereoIsNot) {
    auto ears = Object::Create("ears");
    ears->Add<AudioListener>();
    ears->SetRotation(FromEuler({0, 90, 0}));    // looks along x
    source->spatialBlend = 1;
    source->loop = true;
    struct { Vec3 at; double left, right; } cases[] = {
        {{0, 0, 1}, 1, 0}, {{0, 0, -1}, 0, 1}, {{0, 0, 4}, 0.25, 0}, {{2, 0, 0}, 0.3, 0.3}};
    for (int channels : {1, 2}) {
        source->clip = Clip(1, channels);
        source->dopplerLevel = 0;
        source->Play();
        for (const auto& [at, left, right] : cases) {
            source->object->SetPosition(at);
            Frame();
            std::vector<float> mix = Frame();
            double far = std::max(1.0f, glm::length(at));
            EXPECT_NEAR(Level(mix, 0) / 0.5, channels == 2 ? 0.7071 / far : left, 0.05) << channels << " " << at.z;
            EXPECT_NEAR(Level(mix, 1) / 0.5, channels == 2 ? 0.7071 / far : right, 0.05) << channels << " " << at.z;
        }
    }
}

std::string FileOf(SF_INFO info, const std::vector<float>& samples) {
    std::string file = testing::TempDir() + "tone";
    SNDFILE* out = sf_open(file.c_str(), SFM_WRITE, &info);
    EXPECT_TRUE(out);
    sf_write_float(out, samples.data(), sf_count_t(samples.size()));
    sf_close(out);
    return ReadFile(file);
}

TEST_F(SoundTest, ReadsTheExactLengthOfEveryFormat) {
    for (int format : {SF_FORMAT_WAV | SF_FORMAT_PCM_16, SF_FORMAT_OGG | SF_FORMAT_VORBIS,
                       SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III}) {
        SCOPED_TRACE(format);
        std::vector<float> tone = Tone(1.2345, 2);
        auto clip = AudioClip::FromBytes(FileOf({.samplerate = 44100, .channels = 2, .format = format}, tone));
        ASSERT_TRUE(clip);
        EXPECT_EQ(clip->Frames(), int(tone.size() / 2));
        EXPECT_EQ(clip->Rate(), 44100);
        std::vector<float> samples = clip->Samples();
        ASSERT_EQ(samples.size(), tone.size());
        EXPECT_NEAR(Level(samples), Level(tone), 0.02);
        EXPECT_NEAR(Level({samples.end() - 2000, samples.end()}), Level(tone), 0.05) << "nothing is missing at its end";

        clip->SetSamples({0.25f, -0.25f});
        EXPECT_EQ(clip->Samples()[1], -0.25f);
        EXPECT_EQ(clip->Samples()[2], samples[2]);
        EXPECT_EQ(clip->Frames(), int(tone.size() / 2));
    }
    EXPECT_FALSE(AudioClip::FromBytes("no sound"));
    EXPECT_FALSE(AudioClip::FromBytes(""));
    SF_INFO slow{.samplerate = 8, .channels = 1, .format = SF_FORMAT_WAV | SF_FORMAT_PCM_U8};
    EXPECT_FALSE(AudioClip::FromBytes(FileOf(slow, std::vector<float>(601 * 8)))) << "a small file, and more than ten minutes";
}

TEST_F(SoundTest, OneShotsPlayBesideTheClipAndCallOnBegan) {
    std::string began;
    mixer.onBegan = [&](const AudioClip& clip) { began += clip.name + " "; };
    source->clip->name = "song";
    auto bell = Clip(0.1);
    bell->name = "bell";
    source->PlayDelayed(0.1f);
    source->PlayOneShot(bell);
    EXPECT_EQ(Listen(0.2f), "####");
    EXPECT_EQ(began, "bell song ");
    source->Stop();
    source->PlayOneShot(bell, 0.2f);
    Frame();
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(Listen(0.2f), "o...");
}

TEST_F(SoundTest, ManyEqualSoundsAreOnlySlightlyLouderThanOne) {
    source->volume = 0.1f;
    auto loudness = [&](int times) {
        for (int i = 0; i < times; i++) source->PlayOneShot(source->clip);
        Frame();
        double level = Level(Frame());
        Run(1);
        return level;
    };
    EXPECT_LT(loudness(20), 1.7 * loudness(1));
}

}  // namespace
