#include <gmock/gmock.h>

#include <cmath>

#include "sound/Mixer.h"
#include "sound/Start.h"
#include "world/World.h"

using namespace engine;

namespace {

class SoundTest : public testing::Test {
protected:
    SoundTest() {
        static bool started = (StartSound(), mixer.Open());
        EXPECT_TRUE(started);
        source = Object::Create("radio")->Add<AudioSource>();
        source->clip = Tone(1);
    }
    ~SoundTest() override { world.Close(); }
    static std::shared_ptr<AudioClip> Tone(float seconds) {
        std::vector<float> samples(size_t(seconds * 48000));
        for (size_t i = 0; i < samples.size(); i++) samples[i] = 0.5f * std::sin(float(i) * 0.05f);
        return std::make_shared<AudioClip>(1, 48000, samples);
    }
    // Runs the world and gives how loud it was in each tenth of a second.
    std::string Listen(float seconds) {
        std::string levels;
        for (float t = 0; t < seconds - 0.01f; t += 0.1f) {
            std::vector<float> mix = mixer.Render(4800);
            world.Frame(0.1f);
            double sum = 0;
            for (float s : mix) sum += s * s;
            double level = std::sqrt(sum / double(mix.size()));
            levels += level < 0.01 ? '.' : level < 0.12 ? 'o' : '#';
        }
        return levels;
    }
    Ref<AudioSource> source;
};

TEST_F(SoundTest, PlaysItsLengthAndReadsZeroAfterwards) {
    source->Play();
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(Listen(1.3f), "##########...");
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(source->Time(), 0);
}

TEST_F(SoundTest, PauseHaltsAStartDelay) {
    source->PlayDelayed(0.3f);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_EQ(Listen(0.2f), "..");
    source->Pause();
    EXPECT_EQ(Listen(0.5f), ".....");
    EXPECT_TRUE(source->IsPaused());    // not ended, though it stands at 0
    source->UnPause();
    EXPECT_EQ(Listen(1.3f), ".##########..");
}

TEST_F(SoundTest, GoesOnFromWhereItWasSet) {
    source->SetTime(0.7);
    source->Play();
    EXPECT_EQ(Listen(0.5f), "###..");
    source->loop = true;
    source->volume = 0.2f;
    source->Play();
    EXPECT_EQ(Listen(1.5f), "ooooooooooooooo");
    EXPECT_NEAR(source->Time(), 0.5, 0.01);
    source->mute = true;
    world.Frame(0);
    mixer.Render(1024);    // fades within a moment, without a click
    EXPECT_EQ(Listen(0.3f), "...");
}

}  // namespace
