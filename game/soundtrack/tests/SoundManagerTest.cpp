/*
 * Checks how far a sound is lowered under a voice, what Val returns for known and unknown names,
 * and whether names and built clips match. The first test drives the clock by hand with
 * world.Frame and reads the gain of one long sound between short voices. The last one reads the
 * built content through a relative path, so it depends on the working directory and on a finished
 * build.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "base/Text.h"
#include "core/VelmoCfg.h"
#include "sound/Start.h"
#include "soundtrack/SoundManager.h"

using namespace police;

namespace {

TEST(SoundManager, SceneSoundsAreSofterWhileAVoiceSpeaks) {
    StartSound();
    Sounds();
    auto play = [](const char* channel, float seconds) {
        auto clip = std::make_shared<AudioClip>(1, 48000, std::vector<float>(size_t(48000 * seconds)));
        clip->name = "a sound";
        return AudioMaster::Get(VelmoCfgKeys::CodeName().value_or("") + channel)->Play(clip, {});
    };
    AudioRecord music = play(".sfx", 9);
    auto gainAfterASecond = [&] {
        for (int i = 0; i < 10; i++) world.Frame(0.1f);
        return music->Source()->Gain();
    };
    EXPECT_EQ(gainAfterASecond(), 1);
    play(".voice", 1.5f);
    // The voice lasts 1.5 seconds. After one second it still speaks; after two it is over, so the
    // next line expects full gain again.
    EXPECT_FLOAT_EQ(gainAfterASecond(), 0.25f);
    EXPECT_EQ(gainAfterASecond(), 1);

    // Both clips are named "a sound", so the voice triggers this rule as well, and the gain
    // becomes 0.25 * 0.4 = 0.1.
    AudioMaster::AddRelationship(std::make_shared<AudioRelationship>(AudioRelationship{
        .Key = "a sound", .RelatedKeys = {"a sound"}, .TargetChannels = {music->Channel()->ID},
        .Handler = std::make_shared<AudioRelationHanderDucking>()}));
    play(".voice", 1.5f);
    EXPECT_FLOAT_EQ(gainAfterASecond(), 0.25f * 0.4f) << "each of the two makes it softer";
    AudioMaster::RemoveRelationship("a sound");
}

TEST(SoundTables, ValReturnsTheClipKeyOrLogsAnError) {
    engineLog.printing = false;
    EXPECT_EQ(SceneSound::Val("01001塔维敬礼"), "am://police/SceneSound/01001塔维敬礼");
    EXPECT_EQ(Voice::Val("13001_2"), "am://police/Voice/13001_2");
    EXPECT_EQ(BGM::Val("BGM01_欢迎界面"), "am://police/BGM/bgm01_欢迎界面");
    // Listening starts after the successful lookups, so the count is one error per table.
    int errors = 0;
    int listening = engineLog.Listen([&](const LogLine&) { errors++; });
    for (auto val : {SceneSound::Val, Voice::Val, BGM::Val}) EXPECT_EQ(val("none"), "");
    engineLog.StopListening(listening);
    EXPECT_EQ(errors, 3);
}

// Checks the content as it was last built.
TEST(SoundTables, EachKeyHasAClipAndEachClipAKey) {
    for (auto [kind, keys] : {std::pair("scenesound", &SceneSound::keys), {"voice", &Voice::keys}, {"bgm", &BGM::keys}}) {
        std::set<std::string> clips, asked;
        for (const auto& file : std::filesystem::directory_iterator(std::string("build/data/bundles/audio_master/police/") + kind))
            clips.insert(file.path().stem());
        for (const std::string& key : *keys) {
            // File names are expected in lower case: the key "BGM01_欢迎界面" needs the clip
            // "bgm01_欢迎界面".
            asked.insert(Lower(key));
            EXPECT_TRUE(clips.contains(Lower(key)))
                << key << " has no clip: add one to the content of its room, in bundles/audio_master/police/" << kind;
        }
        for (const std::string& clip : clips)
            EXPECT_TRUE(asked.contains(clip)) << "the " << kind << " " << clip << " has no key: add it to SoundTables.cpp";
    }
}

}  // namespace
