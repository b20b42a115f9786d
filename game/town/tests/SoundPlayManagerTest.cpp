#include <gtest/gtest.h>

#include "sound/Start.h"
#include "town/SoundPlayManager.h"
#include "world/World.h"

using namespace police;
using namespace police::town;

namespace {

TEST(SoundPlayManager, OtherSoundsAreSofterWhileTheGuideSpeaks) {
    StartSound();
    Ref<SoundPlayManager> player = Object::Create("sounds")->Add<SoundPlayManager>();
    auto line = std::make_shared<AudioClip>(1, 48000, std::vector<float>(48000));
    line->name = "00042";
    player->AudioClips = std::make_shared<AudioClipsConfigData>();
    player->AudioClips->GuideSoundAudioClips = {line};
    Ref<AudioSource> ball = Object::Create("ball")->Add<AudioSource>();
    auto gainAfter = [&](int tenths) {
        while (tenths--) world.Frame(0.1f);
        return ball->Gain();
    };
    SoundPlayManager::PlayGuideSound(GuideSoundEnum::快来唤醒EFG吧);
    EXPECT_FLOAT_EQ(gainAfter(5), 0.25f);
    EXPECT_EQ(gainAfter(9), 1);
    world.Close();
}

}  // namespace
