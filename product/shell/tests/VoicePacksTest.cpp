/*
 * Tests how voice packs delivered by the store reach the application. The first test builds a
 * small audio package, moves its French bundle into a pretend store folder, and checks that the
 * copy is made and can be played. The second checks which language folder is chosen from the
 * store's list of paths.
 */
#include "base/Files.h"
#include "bridge/tests/PhoneTest.h"
#include "clips/tests/TonePackage.h"
#include "shell/VoicePacks.h"

using namespace quillo;

namespace {

// The store has delivered the French voices; the application only knows that they exist.
TEST(VoicePacksTest, CopiesACompletePackAndPlaysIt) {
    engineLog.printing = false;
    StartRooms();
    TonePackage package;
    ProvidePlatformSystem();
    package.Ship("audio_master/police/$voice/fr", {{"ring", "500 .3"}});
    package.Open();
    std::string pack = package.folder + "/store/fr", copy = Common::GetFileFullName("audio_master/police/$voice/fr_1");
    std::filesystem::create_directories(pack);
    // The package was opened before this move, so its index still names the bundle whose file is
    // now elsewhere.
    std::filesystem::rename(Common::GetInitialFileFullName("audio_master/police/$voice/fr_1"), pack + "/fr_1");
    // Just the last of the four entries may be copied: the first two lead out of their folders,
    // and the third names a file that is not there.
    WriteFile(pack + "/config.json", R"([{"name": "../secret", "dest": "police"}, {"name": "fr_1", "dest": "../../out"},
        {"name": "missing", "dest": "police"}, {"name": "fr_1", "dest": "police/$voice"}])");
    // Really exists, so that following "../secret" would succeed and be noticed below.
    WriteFile(package.folder + "/store/secret", "secret");

    auto ring = [] { return AssetBundleManager::Ins()->LoadAsset<AudioClip>("assets/audio_master/police/$voice/fr/ring.tone"); };
    GoogleVoiceDownload::GetVoiceAssetBundle();
    EXPECT_FALSE(std::filesystem::exists(copy));    // no pack yet
    // A name of 300 characters is longer than common file systems allow, and the other has a zero
    // byte inside, kept by giving the length 3.
    for (const std::string& unusable : {std::string(300, 'x'), std::string("a\0b", 3)}) {
        phone.answers["business/getSoundPath"] = unusable;
        EXPECT_NO_THROW(GoogleVoiceDownload::GetVoiceAssetBundle());
    }
    phone.answers["business/getSoundPath"] = pack + "/";
    std::filesystem::create_directories(std::filesystem::path(copy).parent_path());
    // Leaves an unfinished copy at the destination, which must be replaced and not taken for a
    // complete one.
    WriteFile(copy, "cut short");
    GoogleVoiceDownload::GetVoiceAssetBundle();
    ASSERT_TRUE(ring());
    EXPECT_FLOAT_EQ(float(ring()->Length()), .3f);
    // Nothing else may have been written to the phone's folder, which also covers the refused
    // entries.
    for (const auto& file : std::filesystem::recursive_directory_iterator(package.folder + "/phone"))
        EXPECT_TRUE(file.is_directory() || file.path() == copy || file.path().filename() == ".native") << file.path();
    // No fixture resets the phone here, so the answers would reach the next test.
    phone.answers.clear();
}

TEST(VoicePacksTest, UsesTheFirstLanguageFromTheStore) {
    GoogleBundleExtensionHelper helper;
    EXPECT_EQ(helper.GetFirstLangPath("audio_master/police/$voice/fr"), "");
    // The first entry has no language, so lang_en is the first match and lang_ko is not used. The
    // asked "fr" is replaced by am_bundle.
    phone.answers["file/assetsPathFiles"] = Data::List{"base/a", "x/gbundle#lang_en/audio_master/b", "x/gbundle#lang_ko"};
    EXPECT_TRUE(helper.GetFirstLangPath("audio_master/police/$voice/fr").ends_with("/gbundle#lang_en/audio_master/police/$voice/am_bundle"));
    // A path without folders gives nothing, even though a language was found.
    EXPECT_EQ(helper.GetFirstLangPath("fr"), "");
    phone.answers.clear();
}

}  // namespace
