#include <gmock/gmock.h>

#include "audio/BGMPlayer.h"
#include "audio/Subtitles.h"
#include "core/QLFileUtil.h"
#include "core/VelmoCfg.h"
#include "sound/Start.h"
#include "world/Start.h"

using namespace quillo;

namespace {

struct Tones : IAudioLoader {
    std::shared_ptr<AudioClip> Load(const std::string& key, const std::string&) override { return Load(key); }
    std::shared_ptr<AudioClip> Load(const std::string& key) override {
        if (key == "missing") return nullptr;
        return std::make_shared<AudioClip>(1, 1000, std::vector<float>(key == "short" ? 40 : 1000, 0.5f));
    }
};

class AudioTest : public testing::Test {
protected:
    AudioTest() {
        static bool started = (StartWorld(), StartSound(), true);
        (void)started;
        engineLog.printing = false;
        clocks.scale = 1;
        AudioMaster::DefaultAudioLoader = std::make_shared<Tones>();
    }
    ~AudioTest() override {
        AudioMaster::Destroy("voice");
        world.Frame(0.1f);    // completes the destruction
    }
    AudioChannel& Channel(AudioPlayMode mode) { return AudioMaster::Create("voice", nullptr, mode); }
    void Run(float seconds) { for (float t = 0; t < seconds - 0.01f; t += 0.1f) world.Frame(0.1f); }
    Thing owner;
    int completed = 0;
};

TEST_F(AudioTest, CompletesOnceAndDisposesOfItself) {
    AudioChannel& voice = Channel(AudioPlayMode::IgnoreFromSameKey);
    AudioRecord a = voice.Play("a");
    a->OnComplete(&owner, [&] { completed++; });
    EXPECT_EQ(voice.Play("a"), AudioData::Empty());    // it plays
    Run(0.5f);
    EXPECT_EQ(completed, 0);
    Run(1);
    EXPECT_EQ(completed, 1);
    EXPECT_TRUE(a->Disposed());
    EXPECT_TRUE(voice.Play("a")->IsPlaying());
}

TEST_F(AudioTest, ReplacedSoundEndsWithoutCompletion) {
    AudioChannel& voice = Channel(AudioPlayMode::IgnoreFromSameKey);
    voice.DisposeAudio(nullptr);    // nothing to end
    AudioRecord a = voice.Play("a");
    a->OnComplete(&owner, [&] { completed++; });
    AudioRecord b = voice.Play("b");
    Run(0.3f);
    EXPECT_TRUE(a->Disposed());
    EXPECT_TRUE(b->IsPlaying());
    EXPECT_EQ(completed, 0);
    EXPECT_EQ(voice.Play("missing"), AudioData::Empty());
}

TEST_F(AudioTest, PauseDuringTheDelayKeepsDelayAndFade) {
    AudioChannel& voice = Channel(AudioPlayMode::Multiple);
    AudioPlayOptions options;
    options.Key = "a";
    options.PlayMode = AudioPlayMode::Multiple;
    options.Delay = 0.5f;
    options.FadeOptions = AudioFadeOptions(0.5f);
    AudioRecord a = voice.Play(options);
    a->OnComplete(&owner, [&] { completed++; });
    Run(0.2f);
    voice.Pause();
    AudioRecord late = voice.Play("b", AudioPlayMode::Multiple);
    Run(0.1f);
    EXPECT_FALSE(late->IsPlaying()) << "it was started during the pause";
    late->Stop();
    Run(2);
    EXPECT_EQ(completed, 0);
    EXPECT_FALSE(a->Disposed());
    voice.UnPause();
    Run(0.3f);
    EXPECT_LT(a->Volume(), 0.3f) << "it fades in only once it is heard";
    Run(0.7f);
    EXPECT_EQ(completed, 0);
    Run(0.6f);
    EXPECT_EQ(completed, 1);
}

TEST_F(AudioTest, SoundIsBackAtFullVolumeAfterAPause) {
    AudioChannel& sfx = Channel(AudioPlayMode::Multiple);
    AudioRecord a = sfx.Play(AudioPlayOptions{.Key = "a", .Loop = true, .PlayMode = AudioPlayMode::Multiple,
                                              .FadeOptions = AudioFadeOptions(0, 0.5f)});
    for (float pause : {0.2f, 1.0f}) {    // in the middle of the fade, and after it
        sfx.Pause();
        Run(0.1f);
        sfx.Pause();
        Run(pause);
        sfx.UnPause();
        Run(1);
        EXPECT_TRUE(a->IsPlaying()) << pause;
        EXPECT_FLOAT_EQ(a->Volume(), 1) << pause;
    }
    a->Stop();
    Run(0.1f);
    sfx.Pause();
    sfx.UnPause();
    Run(0.6f);
    EXPECT_TRUE(a->Disposed()) << "a stopped sound does not come back";
}

TEST_F(AudioTest, ShortSoundWithLongFadesIsAudibleEachTime) {
    AudioRecord a = Channel(AudioPlayMode::Multiple).Play(AudioPlayOptions{.Key = "a", .FadeOptions = AudioFadeOptions(0.5f, 2)});
    a->SetAutoDispose(false);
    a->OnComplete(&owner, [&] { completed++; });
    for (int time = 0; time < 2; time++) {
        Run(0.2f);
        EXPECT_GT(a->Volume(), 0.8f) << time;
        Run(1);
        EXPECT_GT(std::exchange(completed, 0), 0) << time;
        a->Stop(true, false)->Play();
    }
}

TEST_F(AudioTest, VeryShortSoundCompletes) {
    AudioRecord s = Channel(AudioPlayMode::Multiple).Play("short");
    s->OnComplete(&owner, [&] { completed++; });
    EXPECT_FALSE(s->Disposed());
    Run(0.3f);
    EXPECT_EQ(completed, 1);
}

TEST_F(AudioTest, MusicCrossFades) {
    auto music = BGMPlayer::Ins();
    music->Play("one");    // the first music of a run starts at once
    AudioRecord one = AudioMaster::GetAudioData("one");
    EXPECT_FLOAT_EQ(one->Volume(), 1);
    music->Play("two");
    AudioRecord two = AudioMaster::GetAudioData("two");
    EXPECT_FLOAT_EQ(two->Volume(), 0);
    Run(0.5f);
    EXPECT_NEAR(one->Volume(), 0.5f, 0.01f);
    EXPECT_NEAR(two->Volume(), 0.5f, 0.01f);
    music->Stop(1);
    Run(0.1f);
    EXPECT_NEAR(two->Volume(), 0.45f, 0.01f);    // each from its own volume
    Run(1.2f);
    EXPECT_FALSE(two->IsPlaying());
    music->Play(0);
    EXPECT_TRUE(two->IsPlaying());
    EXPECT_FLOAT_EQ(two->Volume(), 1);
    music->object->Destroy();    // the next test needs another loader
}

TEST_F(AudioTest, MusicFadesFromItsCurrentVolume) {
    auto music = BGMPlayer::Ins();
    music->Play("one", 0);
    music->Play("two");
    Run(0.5f);
    music->Play("one");    // while "two" is still fading in
    AudioRecord one = AudioMaster::GetAudioData("one");
    EXPECT_NEAR(one->Volume(), 0.5f, 0.01f);
    one->Source()->Pause();    // as a dialog does
    music->Stop();
    music->Play();
    Run(0.5f);
    EXPECT_FALSE(one->IsPlaying());
    EXPECT_NEAR(one->Volume(), 0.5f, 0.01f);
    music->object->Destroy();
}

TEST_F(AudioTest, MaxNumAllowedLimitsSoundsOfOneKey) {
    AudioChannel& sfx = Channel(AudioPlayMode::Multiple);
    AudioRecord oldest = sfx.Play("a");
    for (const char* key : {"a", "b", "a"}) sfx.Play(key);
    AudioPlayOptions options{.Key = "a", .PlayMode = AudioPlayMode::Multiple, .MaxNumAllowed = 2};
    EXPECT_TRUE(sfx.Play(options)->IsPlaying());
    EXPECT_TRUE(oldest->Disposed());
    EXPECT_EQ(sfx.AudioDataList().size(), 3);
    options.MaxNumPlayStrategy = AudioMaxNumPlayStrategy::PreventNewest;
    EXPECT_EQ(sfx.Play(options), AudioData::Empty());
}

TEST_F(AudioTest, GivenClipUsesItsNameAsKey) {
    AudioChannel& voice = Channel(AudioPlayMode::IgnoreFromSameKey);
    auto ring = Tones().Load("ring");
    ring->name = "ring";
    AudioPlayOptions options{.Key = "no matter", .PlayMode = AudioPlayMode::IgnoreFromSameKey};
    EXPECT_EQ(voice.Play(ring, options)->Key(), "ring");
    EXPECT_EQ(voice.Play(ring, options), AudioData::Empty());
}

TEST_F(AudioTest, PreloadedClipPlaysOnItsOwnSoundObject) {
    AudioChannel& voice = Channel(AudioPlayMode::IgnoreFromSameKey);
    AudioPreWarm a = AudioMaster::LoadAudio("a");
    Ref<AudioSource> prepared = a->Source;
    AudioRecord playing = voice.Play(a);
    EXPECT_EQ(playing->Source(), prepared);
    EXPECT_FLOAT_EQ(playing->Length(), 1);
    EXPECT_EQ(voice.Play(a), AudioData::Empty());    // it plays
    Run(1.5f);
    EXPECT_TRUE(voice.Play(a)->IsPlaying());         // on a new sound object
    EXPECT_EQ(voice.Play(AudioMaster::LoadAudio("missing")), AudioData::Empty());
}

// A slow loader: its clips arrive when the test calls Arrive.
struct SlowTones : Tones {
    using Tones::Load;
    bool IsAsyncLoader() const override { return true; }
    void Load(const std::string& key, Loaded onComplete) override {
        waiting.push_back([=, this] { onComplete(Load(key)); });
    }
    void Arrive() { for (auto& come : std::exchange(waiting, {})) come(); }
    std::vector<std::function<void()>> waiting;
};

TEST_F(AudioTest, SlowlyLoadedClipPlaysOnceItArrives) {
    auto slow = std::make_shared<SlowTones>();
    AudioChannel& voice = AudioMaster::Create("voice", slow, AudioPlayMode::Multiple);
    std::string told;
    auto tell = [&](const AudioRecord& record) {
        told += record->IsPlaying() ? "plays " : record->IsEmpty() ? "none " : "waits ";
    };
    AudioRecord a = voice.Play("a"), ended = voice.Play("b"), missing = voice.Play("missing");
    voice.Play("c", &owner, tell);
    voice.Play("missing", &owner, tell);
    auto gone = std::make_unique<Thing>();
    voice.Play("d", gone.get(), tell);
    gone.reset();
    AudioPreWarm ahead = AudioMaster::LoadAudio("e", slow);
    ended->DisposeAudio();
    EXPECT_FALSE(a->WaitUntilLoad().Over());
    EXPECT_TRUE(ended->WaitUntilLoad().Over());    // it was disposed of, so the wait is over
    EXPECT_FALSE(WaitForAudioPreWarmDataLoaded(ahead).Over());
    slow->Arrive();
    EXPECT_TRUE(a->WaitUntilLoad().Over());
    EXPECT_TRUE(missing->WaitForComplete().Over());
    EXPECT_EQ(told, "plays none ");
    EXPECT_EQ(voice.AudioDataList().size(), 3);    // a, c, d
    EXPECT_TRUE(voice.Play(ahead)->IsPlaying());

    voice.Play("late");
    AudioMaster::Destroy("voice");
    slow->Arrive();    // the channel no longer exists
}

TEST_F(AudioTest, OnlyHigherPriorityInterrupts) {
    AudioChannel& voice = Channel(AudioPlayMode::IgnoreFromSameKey);
    AudioRecord a = voice.Play("a", 2);
    EXPECT_EQ(voice.Play("b", 2), AudioData::Empty());
    EXPECT_TRUE(voice.Play("b", 1)->MarkAsCrossSceneAudio()->Pause(true)->IsLoaded());
    EXPECT_TRUE(a->Disposed());
    EXPECT_THROW(AudioMaster::Create("voice"), ArgumentException);
}

TEST_F(AudioTest, FinishedSoundChangesOthersInTheTargetChannels) {
    AudioChannel &voice = Channel(AudioPlayMode::Multiple), &sfx = AudioMaster::Create("sfx", nullptr, AudioPlayMode::Multiple);
    auto quieter = std::make_shared<AudioRelationHandlerChangeVolume>();
    quieter->mode = AudioRelationHandlerChangeVolume::ChangeMode::ChangeWhileFinished;
    quieter->targetVolume = 0.2f;
    AudioMaster::AddRelationship(std::make_shared<AudioRelationship>(AudioRelationship{
        .Key = "a", .RelatedKeys = {"missing", "b"}, .SourceChannels = {"voice"}, .TargetChannels = {"sfx"}, .Handler = quieter}));
    AudioRecord here = voice.Play("b", true), there = sfx.Play("b", true);
    sfx.Play("a");
    Run(1.5f);
    EXPECT_FLOAT_EQ(there->Volume(), 1);    // "sfx" is not a source channel
    voice.Play("a");
    Run(0.5f);
    EXPECT_FLOAT_EQ(there->Volume(), 1);
    Run(1);
    EXPECT_FLOAT_EQ(there->Volume(), 0.2f);
    EXPECT_FLOAT_EQ(here->Volume(), 1);
    AudioMaster::RemoveRelationship("a");
    AudioMaster::Destroy("sfx");
}

TEST_F(AudioTest, SoundsPlayWithoutSubtitles) {
    const std::string folder = testing::TempDir() + "subtitles";
    resources.folder = folder;
    VelmoCfg::Reload("[app]\nam_display_subtitles=true");
    std::vector<std::string> told;
    int listener = engineLog.Listen([&](const LogLine& line) {
        if (line.type == LogType::Error) told.push_back(line.text);
    });
    AudioChannel& voice = Channel(AudioPlayMode::Multiple);
    EXPECT_TRUE(voice.Play("Voice/Hello")->IsPlaying());    // without table and template
    EXPECT_THAT(told, testing::Contains("Key:hello不在对应的文档里面请检查"));
    Find<Subtitles>()->object->Destroy();
    world.Frame(0.1f);

    told.clear();
    QLFileUtil::WriteAllText(folder + "/resources/audiomaster-subtitles.txt", "A\tone\na\ttwo\nno text\n\n");
    EXPECT_TRUE(voice.Play("a")->IsPlaying());
    EXPECT_THAT(told, testing::ElementsAre("audiomaster-subtitles 文档存在相同的Key:a", "there is no template SubtitlesCanvas"));
    engineLog.StopListening(listener);
    QLFileUtil::DeleteDirectory(folder, true);
    VelmoCfg::Reload();
}

}  // namespace
