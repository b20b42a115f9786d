#include <gmock/gmock.h>

#include <complex>

#include "audio/AudioSequence.h"
#include "audio/AudioTempo.h"
#include "audio/BGMPlayer.h"
#include "audio/MultiTrackAudio.h"
#include "base/Threads.h"
#include "clips/LegacyLoaders.h"
#include "clips/tests/TonePackage.h"
#include "core/VelmoCfg.h"
#include "sound/Mixer.h"
#include "sound/Start.h"

using namespace quillo;

namespace {

// Plays clips from the asset bundles of a package, and measures the mix.
class HeardTest : public testing::Test {
protected:
    HeardTest() {
        engineLog.printing = false;
        static bool started = (StartSound(), mixer.Open());
        EXPECT_TRUE(started);
        clocks.scale = 1;
        package.Ship("audio_master/police/voice", {{"ring", "500 1"}, {"hum", "500 0.6"}, {"bell", "1000 0.6"}});
        package.Ship("audio_master/police/bgm", {{"day", "500 1"}, {"night", "1000 1"}});
        package.Ship("audio_master/signals", {{"bell", "1000 0.6"}});
        package.Open();
        AudioMaster::DefaultAudioLoader = std::make_shared<QuibAssetBundleAudioLoader>();
        Frame();    // sounds of the previous test fade out
    }
    ~HeardTest() override { AudioMaster::Destroy("police.voice"); }

    static AudioChannel& Voice(AudioPlayMode mode = AudioPlayMode::IgnoreFromSameKey) {
        return AudioChannelHelper::CreateAssetBundleChannel("voice", mode, "police");
    }

    // Runs a frame of this length and returns its mix: left, right, left, ...
    static std::vector<float> Step(float seconds) {
        FinishWorkers();
        mixer.Update();
        std::vector<float> mix = mixer.Render(int(std::lround(seconds * 48000)));
        world.Frame(seconds);
        return mix;
    }
    // The levels of the two pitches in a tenth of a second; 1 is a full tone.
    struct Levels { double low, high; };
    static Levels Frame() {
        std::vector<float> mix = Step(0.1f);
        std::complex<double> low, high;
        for (size_t i = 0; i < 4800; i++) {
            double turn = 2 * Pi * 500 * double(i) / 48000;
            low += double(mix[2 * i]) * std::polar(1.0, turn);
            high += double(mix[2 * i]) * std::polar(1.0, 2 * turn);
        }
        return {std::abs(low) / 2400 / 0.4, std::abs(high) / 2400 / 0.4};
    }
    // A character for each tenth of a second: "r" low tone, "b" high tone, "2" both, "." silence.
    static std::string Listen(float seconds) {
        std::string heard;
        for (float t = 0; t < seconds - 0.01f; t += 0.1f) {
            auto [low, high] = Frame();
            heard += low > 0.5 && high > 0.5 ? '2' : low > 0.5 ? 'r' : high > 0.5 ? 'b' : '.';
        }
        return heard;
    }
    void Count(const AudioRecord& record) {
        record->OnComplete(&owner, [this, key = record->Key()] { completed += key.substr(key.rfind('/') + 1) + " "; });
    }

    TonePackage package;
    std::string completed;
    Thing owner;
};

TEST_F(HeardTest, NewVoiceReplacesTheCurrentOne) {
    AudioChannel& voice = Voice();
    Count(voice.Play("am://police/Voice/ring"));
    EXPECT_EQ(Listen(0.3f), "rrr");
    EXPECT_EQ(voice.Play("am://police/Voice/ring"), AudioData::Empty());
    EXPECT_EQ(Listen(0.2f), "rr");
    Count(voice.Play("am://police/Voice/Bell"));    // interrupts the ring
    EXPECT_EQ(Listen(1), "bbbbbb....");
    EXPECT_EQ(completed, "Bell ");
    Count(voice.Play("am://police/Voice/ring"));
    EXPECT_EQ(Listen(1.3f), "rrrrrrrrrr...");
    EXPECT_EQ(completed, "Bell ring ");
}

TEST_F(HeardTest, PlaysBundledSoundsWithoutACodeName) {
    AudioChannel& signals = AudioChannelHelper::CreateAssetBundleChannel("signals");
    signals.Play("am://Signals/bell");
    EXPECT_EQ(Listen(0.8f), "bbbbbb..");
    AudioMaster::Destroy(&signals);
}

// The pause panel pauses every playing source, also a voice that is still delayed.
TEST_F(HeardTest, VoicePausedDuringItsDelayIsHeardOnce) {
    AudioPlayOptions options;
    options.Key = "am://police/Voice/bell";
    options.Delay = 0.3f;
    AudioRecord bell = Voice().Play(options);
    Count(bell);
    EXPECT_EQ(Listen(0.1f), ".");
    bell->Source()->Pause();
    EXPECT_EQ(Listen(0.5f), ".....");
    EXPECT_EQ(completed, "");
    bell->Source()->UnPause();
    EXPECT_EQ(Listen(1.2f), "..bbbbbb....");
    EXPECT_EQ(completed, "bell ");
}

TEST_F(HeardTest, MusicLoopsAndCrossFades) {
    auto music = BGMPlayer::Ins();
    music->Play("am://police/BGM/day", 0);
    EXPECT_EQ(Listen(2.5f), std::string(25, 'r'));    // longer than the clip
    Count(AudioMaster::GetAudioData("am://police/BGM/day"));
    music->Play("am://police/BGM/night");
    for (double passed = 0; passed < 0.95; passed += 0.1) {
        auto [day, night] = Frame();
        EXPECT_NEAR(day, 1 - passed, 0.1);
        EXPECT_NEAR(night, passed, 0.1);
    }
    EXPECT_EQ(Listen(0.5f), "bbbbb");
    EXPECT_THAT(completed, testing::StartsWith("day "));    // a kept record completes repeatedly
    music->object->Destroy();
}

// Tries all ways in which a voice can end.
TEST_F(HeardTest, VoiceLowersMusicUntilItEnds) {
    AudioChannel& voice = Voice();
    auto music = BGMPlayer::Ins();
    auto relationship = std::make_shared<AudioRelationship>();
    relationship->Key = "am://police/Voice/ring";
    relationship->RelatedKeys = {"am://police/BGM/night"};
    relationship->CrossChannel = true;
    relationship->Handler = std::make_shared<AudioRelationHanderDucking>();
    AudioMaster::AddRelationship(relationship);
    music->Play("am://police/BGM/night", 0);
    auto level = [&](float seconds) {
        Listen(seconds);
        return Frame().high;
    };
    EXPECT_NEAR(level(0.2f), 1, 0.05);

    std::function<void()> ends[] = {[] {}, [&] { voice.Play("am://police/Voice/hum"); }, [&] { voice.Purge(); },
                                    [&] { voice.CurrentAudio()->Source()->object->Destroy(); },    // as at the end of a scene
                                    [&] { voice.Play("am://police/Voice/hum"), voice.Play("am://police/Voice/ring"); }};
    for (size_t i = 0; i < std::size(ends); i++) {
        voice.Play("am://police/Voice/ring");
        EXPECT_NEAR(level(0.2f), 0.7, 0.15) << i;
        EXPECT_NEAR(level(0.5f), 0.4, 0.05) << i;
        ends[i]();
        level(1.8f);
        EXPECT_NEAR(level(0), 1, 0.05) << i;
    }
    AudioMaster::RemoveRelationship("am://police/Voice/ring");
    EXPECT_TRUE(AudioMaster::Relationships().empty());
    music->object->Destroy();
}

TEST_F(HeardTest, ASequenceHasNoGap) {
    std::vector<std::string> keys;
    for (const char* name : {"hum", "bell", "missing", "hum"}) keys.push_back("am://police/Voice/" + std::string(name));
    Ref<AudioSequence> sequence = Voice().PlaySequence(keys);
    std::vector<float> heard;
    for (int frame = 0; frame < 150; frame++) {
        std::vector<float> mix = Step(1 / 60.0f);
        for (size_t i = 0; i < mix.size(); i += 2) heard.push_back(mix[i]);
    }
    size_t first = 0, last = 0, gap = 0;
    for (size_t i = 0; i < heard.size(); i++) {
        if (std::abs(heard[i]) < 0.02f) continue;
        if (last) gap = std::max(gap, i - last);
        else first = i;
        last = i;
    }
    EXPECT_LT(double(gap) / 48000, 0.01);
    EXPECT_NEAR(double(last - first) / 48000, 1.8, 0.15);
    EXPECT_FALSE(sequence);    // destroyed after its last sound
}

TEST_F(HeardTest, ASequenceDisposedWhileItLoadsLeavesNoSoundObjects) {
    const size_t before = FindAll<AudioSource>(true).size();
    Ref<AudioSequence> sequence = Voice().PlaySequence({"am://police/Voice/hum", "am://police/Voice/bell"});
    world.Frame(0.1f);
    sequence->Dispose();
    world.Frame(0.1f);
    EXPECT_EQ(FindAll<AudioSource>(true).size(), before);
}

TEST_F(HeardTest, TempoRaisesEventsOnTheBeat) {
    AudioPlayOptions options{.Key = "am://police/Voice/ring", .Loop = true, .PlayMode = AudioPlayMode::Multiple};
    std::string beats;
    float now = 0;
    auto beat = [&](int number) { beats += fmt::format("{}@{:.1f} ", number, now); };
    Ref<AudioTempo> tempo = Voice().PlayWithTempo(options, 120, &owner, beat, 4, TriggerMode::EveryBeat);
    while (now < 2.3f) now += 0.02f, Step(0.02f);
    EXPECT_EQ(beats, "0@0.1 1@0.6 0@1.1 1@1.6 0@2.1 ");    // the sound repeats after a second
    tempo->GoTo(1, TriggerMode::EveryBeat);
    beats.clear();
    for (now = 0; now < 0.2f;) now += 0.02f, Step(0.02f);
    EXPECT_EQ(beats, "1@0.1 ");
    tempo->Stop(true);
    Step(0.1f), Step(0.1f);
    EXPECT_FALSE(tempo);

    tempo = AudioMaster::Get("police.voice")->PlayWithTempo(options, 570, nullptr, beat, 4, TriggerMode::EveryBeat);
    tempo->GoTo(3, TriggerMode::EveryBeat);    // rounding makes three beats slightly too short
    beats.clear();
    for (now = 0; now < 0.1f;) now += 0.02f, Step(0.02f);
    EXPECT_EQ(beats, "3@0.1 ");
    tempo->Dispose();

    Ref<AudioTempo> mute = Object::Create("no sound")->Add<AudioTempo>();
    mute->SetData(nullptr, 120);
    Step(0.1f);
    EXPECT_FALSE(mute);
}

// Loads clips of one second that begin with a click. The key is the sample rate.
struct Clicks : IAudioLoader {
    using IAudioLoader::Load;
    std::shared_ptr<AudioClip> Load(const std::string& key, const std::string&) override { return Load(key); }
    std::shared_ptr<AudioClip> Load(const std::string& key) override {
        std::vector<float> samples(size_t(std::stoi(key)));
        std::fill_n(samples.begin(), 100, 0.5f);
        return std::make_shared<AudioClip>(1, int(samples.size()), samples);
    }
};

TEST_F(HeardTest, TracksStayInStepForFiveMinutes) {
    std::vector<std::string> rates = {"48000", "44100", "22050"};
    Ref<MultiTrackAudio> tracks = AudioMaster::Create("police.voice", std::make_shared<Clicks>())
                                      .StartMultiTrack(rates, {.initTrackIndex = 1, .fadeDuration = 0.5f});
    auto run = [](int seconds) {    // returns the time of the click in the last second
        int click = -1;
        for (int frame = 0; frame < seconds * 10; frame++) {
            std::vector<float> mix = Step(0.1f);
            for (int i = 0; i < 4800; i++)
                if (std::abs(mix[size_t(2 * i)]) > 0.1f) {
                    click = frame % 10 * 4800 + i;
                    break;
                }
        }
        return click / 48000.0;
    };
    auto expectTogether = [&](const char* after) {
        double clicks[3];
        for (int i = 0; i < 3; i++) {
            tracks->SwitchTrack(i);
            clicks[i] = run(2);
        }
        EXPECT_GE(clicks[0], 0) << after;
        EXPECT_NEAR(std::remainder(clicks[1] - clicks[0], 1), 0, 0.01) << after;
        EXPECT_NEAR(std::remainder(clicks[2] - clicks[0], 1), 0, 0.01) << after;
    };
    tracks->Stop(true);    // before they are loaded
    EXPECT_LT(run(2), 0);
    tracks->Play();
    run(300);
    expectTogether("five minutes");
    struct Case { const char* name; std::function<void()> halt, goOn; };
    for (const Case& c : {Case{"a jump", [&] { tracks->Pause(true); }, [&] { tracks->SyncTracks(); }},
                          Case{"a pause", [&] { tracks->Pause(); }, [&] { tracks->UnPause(); }},
                          Case{"a sudden pause", [&] { tracks->Pause(true); }, [&] { tracks->UnPause(); }},
                          Case{"an end", [&] { tracks->Stop(); }, [&] { tracks->Play(); }},
                          Case{"a sudden end", [&] { tracks->Stop(true); }, [&] { tracks->Play(0.3f); }},
                          Case{"a new beginning", [&] { tracks->Pause(); }, [&] { tracks->Restart(); }}}) {
        c.halt();
        run(1);
        EXPECT_LT(run(1), 0) << c.name;    // silent
        c.goOn();
        expectTogether(c.name);
    }
}

TEST_F(HeardTest, OldLoaderPlaysTheSameSounds) {
    FileHelper::WriteTextToFile(phone.AssetsFolder() + "/app/audio/audiomanifest.bin", R"({"prefix": "police", "dataList": [
        {"name": "voice", "subDataList": [{"assetBundleUrl": "../../AssetBundle/Android/audio_master/police/voice_1"}]}]})");
    VelmoCfg::Reload("[app]\ndisable_audio_master_v2=true");
    AudioMasterInitializer().Initialize();
    AudioChannel& voice = Voice();
    EXPECT_TRUE(std::dynamic_pointer_cast<QuibAssetBundleAudioLoaderOld>(voice.AudioLoader()));
    voice.Play("am://police/Voice/Bell");
    EXPECT_EQ(Listen(0.8f), "bbbbbb..");
    AudioMaster::LoadAudio("am://Voice/ring")->Unload();    // with the default loader
    EXPECT_THROW(AudioMasterInitializer().Initialize(), InvalidOperationException);
    AudioManifestManagerOld::installed = nullptr;
    VelmoCfg::Reload();
}

}  // namespace
