#include <gmock/gmock.h>
#include <unistd.h>

#include <cmath>
#include <complex>
#include <filesystem>

#include "assets/AssetBundleManager.h"
#include "assets/FileHelper.h"
#include "audio/AudioChannel.h"
#include "audio/BGMPlayer.h"
#include "base/Text.h"
#include "base/Threads.h"
#include "device/Phone.h"
#include "sound/Mixer.h"
#include "sound/Start.h"

using namespace quillo;
namespace fs = std::filesystem;

namespace {

// Clips out of the bundles of an application package, heard in the mix. Each is a pure tone, so that it can be told from
// the others; its file says pitch and seconds.
class HeardTest : public testing::Test {
protected:
    HeardTest() : folder((fs::temp_directory_path() / ("heard-" + std::to_string(::getpid()))).string()) {
        engineLog.printing = false;
        static bool started = (StartSound(), resources.ReadsBytes<AudioClip>(".tone", Tone), mixer.Open());
        EXPECT_TRUE(started);
        clocks.scale = 1;
        resources.folder = folder;
        phone.SetFolder(folder + "/phone");
        ResourcesManifest manifest;
        Ship(manifest, "voice", {{"ring", "500 1"}, {"bell", "1000 0.6"}});
        Ship(manifest, "bgm", {{"day", "500 1"}, {"night", "1000 1"}});
        manifest.Save(Common::GetInitialFileFullName(Common::RESOURCES_MANIFEST_FILE_NAME));
        manager = Object::Create("[AssetBundleManager]")->Add<AssetBundleManager>();
        manager->LaunchSync();
        AudioMaster::DefaultAudioLoader = std::make_shared<QuibAssetBundleAudioLoader>();
    }
    ~HeardTest() override {
        AudioMaster::Destroy("police.voice");
        manager->object->Destroy();
        Frame();
        fs::remove_all(folder);
    }

    static std::shared_ptr<AudioClip> Tone(std::string bytes) {
        std::vector<std::string> said = Split(bytes, ' ');
        std::vector<float> samples(size_t(std::stod(said[1]) * 48000));
        for (size_t i = 0; i < samples.size(); i++)
            samples[i] = 0.4f * float(std::sin(2 * Pi * std::stod(said[0]) * double(i) / 48000));
        return std::make_shared<AudioClip>(1, 48000, samples);
    }
    static void Ship(ResourcesManifest& manifest, const std::string& name, std::vector<std::pair<std::string, std::string>> tones) {
        std::string bundle = "audio_master/police/" + name;
        auto& record = manifest.Data.AssetBundles[bundle];
        record = {.AssetBundleName = bundle, .VersionCode = 1, .IsNative = true, .IsPermanent = true};
        for (auto& [tone, said] : tones) record.Assets.push_back(tone = "assets/police/" + name + "/" + tone + ".tone");
        FileHelper::WriteBytesToFile(Common::GetInitialFileFullName(record.AssetBundleNameWithVersion()), BundleArchive::Pack(tones));
    }

    // A frame of a tenth of a second; how loud the two pitches were in it, as shares of a whole tone.
    struct Levels { double low, high; };
    static Levels Frame() {
        FinishWorkers();
        mixer.Update();
        std::vector<float> mix = mixer.Render(4800);
        world.Frame(0.1f);
        std::complex<double> low, high;
        for (size_t i = 0; i < 4800; i++) {
            double turn = 2 * Pi * 500 * double(i) / 48000;
            low += double(mix[2 * i]) * std::polar(1.0, turn);
            high += double(mix[2 * i]) * std::polar(1.0, 2 * turn);
        }
        return {std::abs(low) / 2400 / 0.4, std::abs(high) / 2400 / 0.4};
    }
    // A letter for each tenth of a second: which of the two tones is heard.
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

    std::string folder, completed;
    Ref<AssetBundleManager> manager;
    Thing owner;
};

TEST_F(HeardTest, OneVoiceSpeaksAtATime) {
    AudioChannel& voice = AudioChannelHelper::CreateAssetBundleChannel("voice", AudioPlayMode::IgnoreFromSameKey, "police");
    Count(voice.Play("am://police/Voice/ring"));
    EXPECT_EQ(Listen(0.3f), "rrr");
    EXPECT_EQ(voice.Play("am://police/Voice/ring"), AudioData::Empty());
    EXPECT_EQ(Listen(0.2f), "rr");
    Count(voice.Play("am://police/Voice/Bell"));    // takes the word
    EXPECT_EQ(Listen(1), "bbbbbb....");
    EXPECT_EQ(completed, "Bell ");
    Count(voice.Play("am://police/Voice/ring"));
    EXPECT_EQ(Listen(1.3f), "rrrrrrrrrr...");
    EXPECT_EQ(completed, "Bell ring ");
}

// The pause panel halts every source that plays; a voice that waits for its moment is one.
TEST_F(HeardTest, VoicePausedBeforeItsFirstWordIsHeardOnce) {
    AudioPlayOptions options;
    options.Key = "am://police/Voice/bell";
    options.Delay = 0.3f;
    AudioRecord bell =
        AudioChannelHelper::CreateAssetBundleChannel("voice", AudioPlayMode::IgnoreFromSameKey, "police").Play(options);
    Count(bell);
    EXPECT_EQ(Listen(0.1f), ".");
    bell->Source()->Pause();
    EXPECT_EQ(Listen(0.5f), ".....");
    EXPECT_EQ(completed, "");
    bell->Source()->UnPause();
    EXPECT_EQ(Listen(1.2f), "..bbbbbb....");
    EXPECT_EQ(completed, "bell ");
}

TEST_F(HeardTest, MusicGoesRoundAndOverIntoTheNext) {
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
    EXPECT_THAT(completed, testing::StartsWith("day "));    // a kept record goes on saying so
    music->object->Destroy();
}

}  // namespace
