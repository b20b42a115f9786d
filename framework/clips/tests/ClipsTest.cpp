/*
 * Tests how the audio loaders turn a key and a language into a clip, for current bundles, legacy
 * manifests, plain folders and scene tables. The fixture ships bundles of generated tones through
 * TonePackage and collects the engine's log lines, which some tests compare. Clips are told apart
 * only by their length, so each case lists the length it expects, with 0 for no clip. The loaders
 * work on global objects such as the installed manifest manager and the phone's metadata, so tests
 * put back or remove what they set there.
 */
#include <gmock/gmock.h>

#include "clips/AudioManifest.h"
#include "clips/LegacyLoaders.h"
#include "clips/PreConfigAudioLoader.h"
#include "clips/tests/TonePackage.h"

using namespace quillo;
using testing::ElementsAre;

namespace {

class ClipsTest : public testing::Test {
protected:
    ClipsTest() {
        engineLog.printing = false;
        listener = engineLog.Listen([this](const LogLine& line) { told.push_back(line.text); });
    }
    // The listener writes to `told` and must go first: the members are destroyed after this body,
    // and the package's destructor still runs a frame of the engine.
    ~ClipsTest() override { engineLog.StopListening(listener); }

    // Each clip in a test has its own length, which identifies it; 0: no clip.
    static double Length(const std::shared_ptr<AudioClip>& clip) { return clip ? clip->Length() : 0; }

    TonePackage package;
    std::vector<std::string> told;
    int listener;
};

TEST_F(ClipsTest, KeysHaveCodeNameBundleAndFile) {
    struct Case { const char *key, *code, *bundle, *file; };
    std::string code, bundle, file;
    for (const Case& c :
         {Case{"am://police/Voice/ring", "police", "Voice", "ring"}, Case{"am://Voice/ring", "", "Voice", "ring"},
          Case{"am://police/Voice/sub/ring", "police", "Voice", "sub/ring"}, Case{"am://a//b", "", "a", "/b"}}) {
        EXPECT_TRUE(AMProtocolUtil::TryResolveProtocol(c.key, code, bundle, file)) << c.key;
        EXPECT_EQ(code, c.code);
        EXPECT_EQ(bundle, c.bundle);
        EXPECT_EQ(file, c.file);
    }
    // One part alone cannot name both a bundle and a file.
    EXPECT_FALSE(AMProtocolUtil::TryResolveProtocol("am://a", code, bundle, file));
}

TEST_F(ClipsTest, MissingLanguageFallsBackToTheNextBest) {
    QuibAssetBundleAudioLoader loader("police");
    // Nothing is shipped or opened yet, so the load must fail softly, with a log line and no clip.
    EXPECT_EQ(Length(loader.Load("am://Voice/ring", "zh")), 0);    // before there is a manifest
    EXPECT_THAT(told.at(0), testing::StartsWith("读取AudioManifest失败"));
    package.Ship("audio_master/police/$voice/zh", {{"ring", "500 .1"}, {"hum", "500 .2"}});
    package.Ship("audio_master/police/$voice/zht", {{"ring", "500 .3"}});
    package.Ship("audio_master/police/$voice/en", {{"ring", "500 .4"}, {"song", "500 .5"}});
    package.Ship("audio_master/police/voice", {{"ring", "500 .6"}});    // comes too late
    package.Ship("audio_master/plain", {{"ring", "500 .7"}});
    package.Ship("audio_master/a/b/c", {{"ring", "500 .8"}});           // not an audio bundle's name
    package.Open();

    struct Case { const char *key, *lang; double length; };
    // Capitals in key and language make no difference. "zht" has no "hum" and falls back to "zh",
    // hence .2, but "en" does not fall back to "zh", and "zht" does not reach the "song" of "en".
    // The bundle "plain" has no product in its name, and a loader for "police" does not find it.
    for (const Case& c :
         {Case{"am://police/Voice/Ring", "ZH", .1}, Case{"am://Voice/ring", "zht", .3}, Case{"am://Voice/hum", "zht", .2},
          Case{"am://Voice/hum", "en", 0}, Case{"am://Voice/song", "zht", 0}, Case{"am://Voice/sub/ring", "zh", 0},
          Case{"am://plain/ring", "zh", 0}})
        EXPECT_FLOAT_EQ(float(Length(loader.Load(c.key, c.lang))), float(c.length)) << c.key << " " << c.lang;
    QuibAssetBundleAudioLoader ofNoProduct;
    EXPECT_FLOAT_EQ(float(Length(ofNoProduct.Load("am://plain/ring", "zh"))), .7f);
    // With this channel "zht" may also fall back to "en", so the "song" that gave 0 above now
    // gives .5.
    phone.metaData.Set("UMENG_CHANNEL", "A005");    // abroad
    EXPECT_FLOAT_EQ(float(Length(loader.Load("am://Voice/song", "zht"))), .5f);
    // `phone` is global, so the channel set above would otherwise stay in force after this test.
    phone.metaData.Set("UMENG_CHANNEL", "A018");
    EXPECT_THROW(loader.Load("sfx/ding", "zh"), ArgumentException);
    // The languages of "voice" share one entry and "plain" is the other; the name with too many
    // parts adds none.
    EXPECT_EQ(AudioManifestManagerV2::Ins().Mainfest->ManifestDataList.size(), 2);
}

TEST_F(ClipsTest, LoadsClipsThroughLegacyManifests) {
    package.Ship("voice/zh", {{"ring", "500 .1"}, {"hum", "500 .2"}});
    package.Ship("voice/zht", {{"ring", "500 .3"}});
    // This test never calls package.Open(): the bundles are found through this list alone. The
    // "_1" in its paths is the version that Ship() gives each bundle.
    std::string list = package.folder + "/more/audio.bin";
    FileHelper::WriteTextToFile(
        list, R"({"prefix": "police", "dataList": [{"name": "voice", "isLocalizedData": true, "subDataList": [
        {"key": "zh", "assetBundleUrl": "../../streaming/app/AssetBundle/Android/voice/zh_1"},
        {"key": "zht", "assetBundleUrl": "../../streaming/app/AssetBundle/Android/voice/zht_1"},
        {"key": "en", "assetBundleUrl": "nowhere"}]}]})");
    AudioManifestManagerOld::installed = std::make_shared<AudioManifestManagerOld>();    // there is no default one
    AudioManifestManagerOld::installed->LoadManifest(list);
    QuibAssetBundleAudioLoaderOld loader("police");
    IAudioLocalizedKey::installed = nullptr;

    struct Case { const char *key, *lang; double length; };
    // "cook" differs from the manifest's prefix, and "fr" is not in its list, so neither gives a
    // clip.
    for (const Case& c :
         {Case{"am://police/Voice/Ring", "zh", .1}, Case{"am://Voice/ring", "zht", .3}, Case{"am://Voice/hum", "zh", .2},
          Case{"am://cook/Voice/ring", "zh", 0}, Case{"am://Voice/ring", "fr", 0}})
        EXPECT_FLOAT_EQ(float(Length(loader.Load(c.key, c.lang))), float(c.length)) << c.key << " " << c.lang;
    // "en" is listed, but its file does not exist: the result is null and the log names the path.
    EXPECT_FALSE(loader.Load("am://Voice/ring", "en"));
    EXPECT_THAT(told, testing::Contains("没有对应的AssetBundle被找到: nowhere"));

    // With the file gone, "zht" can only still give .3 if its bundle stayed open. The .1 below
    // comes from "zh" and so proves that Unload() closed it.
    std::filesystem::remove(package.folder + "/streaming/app/AssetBundle/Android/voice/zht_1");
    told.clear();
    loader.Unload("VOICE");
    // One line for each language opened above, "zh" and "zht".
    EXPECT_THAT(told, ElementsAre("已卸载AssetBundle:voice", "已卸载AssetBundle:voice"));
    EXPECT_FLOAT_EQ(float(Length(loader.Load("am://Voice/ring", "zht"))), .1f);    // it would have to be opened again

    // An empty file, JSON that breaks off, and valid JSON without a "dataList" must all be
    // refused.
    for (const char* broken : {"", "{\"dataList\": [", "{\"prefix\": \"police\"}"}) {
        FileHelper::WriteTextToFile(list, broken);
        DefaultAudioManifestLoader reader;
        EXPECT_FALSE(AudioManifestManagerOld::LoadFromLocalPath(list, reader)) << broken;
    }
    AudioManifestManagerOld::installed = nullptr;
}

TEST_F(ClipsTest, LoadsClipsFromFoldersAndTables) {
    package.Ship("sfx", {{"a/b", "500 .1"}, {"en/b", "500 .2"}});
    package.Open();
    // The first part of the key, "x", is not used for the path. Backslashes and a trailing slash
    // in the folder are accepted, and ".wav" is passed over because only a ".tone" file exists.
    EXPECT_FLOAT_EQ(float(Length(CustomAudioLoader("assets\\sfx", false, {".wav", ".tone"}).Load("am://x/a/b", "en"))), .1f);
    EXPECT_FLOAT_EQ(float(Length(CustomAudioLoader("assets/sfx/", true, {".tone"}).Load("am://x/b", "en"))), .2f);
    EXPECT_THROW(CustomAudioLoader("sfx", false, {}).Load("am://x", "en"), ArgumentException);

    PreConfigAudioLoader loader;
    EXPECT_FALSE(loader.Load("ding", "en"));    // there are no tables
    // At 10 frames a second, 10, 20 and 30 frames make clips of 1, 2 and 3 seconds.
    auto clip = [](int frames) { return std::make_shared<AudioClip>(1, 10, std::vector<float>(size_t(frames))); };
    auto bells = std::make_shared<AudioDataset>(), words = std::make_shared<AudioDataset>();
    bells->id = "bells";
    bells->dataset = {{"", {{"ding", clip(10)}}}};
    words->id = "words";
    words->isLocalizedDataset = true;
    words->dataset = {{"en", {{"hello", clip(20)}}}, {"zh", {{"hello", clip(30)}}}};
    auto tables = Object::Create("tables")->Add<AudioMasterConfigLoader>();
    tables->datasets = {bells};
    EXPECT_EQ(Length(loader.Load("ding", "en")), 1);
    tables->datasets = {bells, words};
    EXPECT_EQ(Length(loader.Load("ding", "en")), 0);    // ambiguous: there are two tables
    EXPECT_EQ(Length(loader.Load("bells/ding", "en")), 1);
    EXPECT_EQ(Length(loader.Load("words/hello", "en")), 2);
    // The table has no "zht" list and LoadAudio() compares languages exactly, so the step to "zh"
    // is made by Load().
    EXPECT_EQ(Length(loader.Load("words/hello", "zht")), 3);
    tables->object->Destroy();
}

}  // namespace
