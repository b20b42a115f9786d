#include <gtest/gtest.h>

#include "core/VelmoCfg.h"
#include "sound/Start.h"
#include "soundtrack/SoundManager.h"

using namespace police;

namespace {

TEST(SoundManager, SceneSoundsAreSofterWhileAVoiceSpeaks) {
    StartSound();
    SoundManager::Instance();
    auto play = [](const char* channel, float seconds) {
        auto clip = std::make_shared<AudioClip>(1, 48000, std::vector<float>(size_t(48000 * seconds)));
        clip->name = "a sound";
        return AudioMaster::Get(VelmoCfgKeys::CodeName().value_or("") + channel)->Play(clip, {});
    };
    AudioRecord music = play(".sfx", 9);
    auto presenceAfterASecond = [&] {
        for (int i = 0; i < 10; i++) world.Frame(0.1f);
        return music->Source()->presence;
    };
    EXPECT_EQ(presenceAfterASecond(), 1);
    play(".voice", 1.5f);
    EXPECT_FLOAT_EQ(presenceAfterASecond(), 0.25f);
    EXPECT_EQ(presenceAfterASecond(), 1);
}

TEST(SoundTables, KnowTheirClips) {
    engineLog.printing = false;
    EXPECT_EQ(SceneSound::Val("01001塔维敬礼"), "am://police/SceneSound/01001塔维敬礼");
    EXPECT_EQ(Voice::Val("13001_2"), "am://police/Voice/13001_2");
    EXPECT_EQ(BGM::Val("BGM01_欢迎界面"), "am://police/BGM/bgm01_欢迎界面");
    int errors = 0;
    int listening = engineLog.Listen([&](const LogLine&) { errors++; });
    for (auto val : {SceneSound::Val, Voice::Val, BGM::Val}) EXPECT_EQ(val("none"), "");
    engineLog.StopListening(listening);
    EXPECT_EQ(errors, 3);
}

}  // namespace
