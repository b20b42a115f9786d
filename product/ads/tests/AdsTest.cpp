/*
 * Tests the advertiser's title and loading screens, the reward video and the functions published
 * by name. Deliver writes files into a temporary advertiser's folder and makes the simulated phone
 * report it; the tests then build a small scene, advance the frames and look at the components.
 * The reward video is driven by messages sent as if from the phone.
 */
#include "ads/AdScreens.h"
#include "ads/PluginRewardVideo.h"
#include "base/Files.h"
#include "bridge/tests/PhoneTest.h"
#include "facade/OMNI.h"
#include "kit/AudioClipExtension.h"
#include "shell/NativePluginEventHandler.h"

using namespace quillo;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace rooms {
// Defined in ads/types.cpp; declared here because no header included for it does so.
void ads(engine::TypeList&);
}

namespace {

class AdsTest : public PhoneTest {
protected:
    // Runs once before the first test, so the components are registered before a scene uses them.
    static void SetUpTestSuite() { rooms::ads(types); }
    // What the plug-in has brought: a sound of a second and pictures, each as wide as the number in its name.
    void Deliver(const std::vector<std::string>& files) {
        // Removes the previous case's files, which would otherwise still be found.
        std::filesystem::remove_all(folder + "/ad");
        for (const std::string& file : files) {
            std::string path = folder + "/ad" + file;
            std::filesystem::create_directories(std::filesystem::path(path).parent_path());
            // The fifth character from the end is the digit before ".png": "id4_3.png" gives 3.
            // The title picture has no digit and gets 40.
            int width = file.ends_with("title.png") ? 40 : file[file.size() - 5] - '0';
            if (file.ends_with(".png")) WritePng(path, width, 10, std::vector<uint32_t>(size_t(width) * 10, 0xFF0000FF));
            else WriteFile(path, AudioClipExtension::EncodeToWAV(AudioClip(1, 1000, std::vector<float>(1000, 0.5f))));
        }
        // No files means no advertiser: an empty list instead of a record with the folder.
        phone.answers["getADData"] = files.empty() ? "[]" : R"([{"folderPath": ")" + folder + R"(/ad"}])";
    }
    static void Wait(int frames) {
        for (int i = 0; i < frames; i++) world.Frame(0.1f);
    }
    static Ref<Object> Part(const char* name, Object* parent = nullptr) {
        Ref<Object> made = Object::Create(name, parent);
        made->Add<Rect>()->size = {100, 50};
        return made;
    }
};

// WelcomeConfig looks for a component by this type name, so the class must keep it.
class TitleImageStart : public Component {};

TEST_F(AdsTest, AdvertiserReplacesTheTitlePicture) {
    // Longer than the 255 characters that common file systems allow in a name, so the lookup can
    // fail with an error and not just find nothing. The loaders must still give null.
    const std::string unreadable(300, 'x');
    EXPECT_FALSE(ConfigUtility::LoadAdImage(unreadable) || ConfigUtility::LoadAdAudio(unreadable));
    EXPECT_TRUE(ConfigUtility::GetAllFiles(unreadable).empty());
    const std::string Title = "/P029R001/title.png", Sound = "/P029R002/id2.mp3";
    // Stands for the game's other sounds; its gain shows whether they are muted.
    Ref<AudioSource> music = Object::Create("music")->Add<AudioSource>();
    music->volume = 0.7f;
    struct Case {
        std::vector<std::string> files;
        bool picture, sound;
    };
    // The order matters because _isPlaied lasts for the whole run. The first case has no
    // advertiser and leaves it alone, the second uses up the one automatic sound, so the last
    // expects none although it has a sound file.
    for (const Case& c : {Case{{}, false, false}, Case{{Sound}, false, true}, Case{{Title}, true, false}, Case{{Title, Sound}, true, false}}) {
        Deliver(c.files);
        Ref<Object> title = Part("title");
        // Kept inactive until all components are added: OnCreated searches for TitleImageStart,
        // which is added after WelcomeConfig.
        title->SetActive(false);
        Ref<Image> own = title->Add<Image>();
        own->raycastTarget = false;
        Ref<WelcomeConfig> config = title->Add<WelcomeConfig>();
        Ref<TitleImageStart> chooser = title->Add<TitleImageStart>();
        title->SetActive(true);
        // Leaves time for ShowTitle, which waits a frame before it shows the picture.
        Wait(3);
        EXPECT_EQ(own->Enabled(), !c.picture);
        EXPECT_EQ(chooser->Enabled(), !c.picture);
        Ref<RawImage> shown = title->Get<RawImage>();
        ASSERT_EQ(bool(shown), c.picture);
        if (shown) EXPECT_EQ(title->Get<Rect>()->size, Vec2(100, 25)) << "in its own proportions";

        EXPECT_EQ(music->Gain(), c.sound ? 0 : 0.7f) << "by itself it sounds only once a run";
        // Ten frames of 0.1 seconds outlast the sound of one second, so the muting must be over.
        Wait(10);
        EXPECT_EQ(music->Gain(), 0.7f);
        // The second touch comes while the sound plays and must not add another source.
        for (int touch = 0; touch < 2; touch++) config->OnPointerDown({});
        auto sounds = title->GetAll<AudioSource>();
        // Relies on the sound being last in each list of files.
        ASSERT_EQ(sounds.size(), c.files.empty() || c.files.back() != Sound ? 0u : 1u);
        for (Ref<AudioSource> sound : sounds) EXPECT_TRUE(sound->IsPlaying() && sound->Gain() == 1 && music->Gain() == 0);
        // Destroying the title must end the sound and lift the muting, or the music would stay
        // silent.
        title->Destroy();    // in the middle of it
        Wait(1);
        EXPECT_EQ(music->Gain(), 0.7f);
    }
    music->object->Destroy();
}

TEST_F(AdsTest, AdvertiserReplacesTheLoadingScreen) {
    const std::string Background = "/P029R003/id3.png", Frames = "/P029R004/id4_";
    struct Case {
        std::vector<std::string> files;
        const char* seen;    // the widths of the pictures, one every fifth of a second; "-": the game's own sign
    };
    // Eight looks 0.1 seconds apart see each picture about twice: 1, 1, 2, 2, 3, 3, 1, 1 becomes
    // "1231". A single picture is loaded again and again, which shows as "1".
    for (const Case& c : {Case{{}, "-"}, Case{{Background}, "-"}, Case{{Frames + "1.png"}, "1"},
                          Case{{Background, Frames + "1.png", Frames + "2.png", Frames + "3.png"}, "1231"}}) {
        Deliver(c.files);
        Ref<Object> screen = Object::Create("loading");
        // OnCreated uses the three references, so they must be set before the screen becomes
        // active.
        screen->SetActive(false);
        Ref<LoadingConfig> config = screen->Add<LoadingConfig>();
        config->LoadingImage = Part("sign", screen.Get());
        config->BackgroundImage = Part("background", screen.Get())->Add<RawImage>();
        config->AdLoadingImage = Part("row", screen.Get())->Add<RawImage>();
        screen->SetActive(true);
        std::string seen;
        for (int i = 0; i < 8; i++) {
            auto picture = config->AdLoadingImage->texture;
            char now = picture ? char('0' + picture->Width()) : '-';
            EXPECT_EQ(config->LoadingImage->IsActive(), !picture);
            // Notes a width only when it changes.
            if (seen.empty() || seen.back() != now) seen += now;
            Wait(1);
        }
        EXPECT_EQ(seen, c.seen);
        EXPECT_EQ(bool(config->BackgroundImage->texture), !c.files.empty() && c.files.front() == Background);
        screen->Destroy();
        Wait(1);
    }
}

TEST_F(AdsTest, RewardVideoReportsItsResultOnce) {
    // The object's name is the address that plugin.Send uses below.
    Ref<Object> messages = Object::Create("NativePluginEventHandler");
    messages->Add<NativePluginEventHandler>();
    std::vector<std::string> heard;
    auto show = [&] {
        PluginRewardVideo::ShowVideoAD("", [&](bool earned) { heard.push_back(earned ? "earned" : "not earned"); },
                                       [&] { heard.push_back("closed"); });
    };
    show();
    Wait(2);    // the phone has no videos: it says so at once
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("not earned", "closed"));
    // With an answer set, the phone no longer reports a result by itself, and the test sends the
    // messages.
    phone.answers["business/showInspireVideo"] = "";
    show();
    // The first "1" uses up the reward callback, so the second "1" and the "0" must have no
    // effect.
    for (const char* earned : {"1", "1", "0"}) plugin.Send("NativePluginEventHandler", "REWARD_INCENTIVE_VIDEO_BACK", earned);
    for (const char* closed : {"any", "callback"}) plugin.Send("NativePluginEventHandler", "REWARD_CALLBACK_CLOSE_NAME", closed);
    Wait(1);
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("earned", "closed"));

    // Covers the kinds of answer a phone may give: a number 1 counts as true, while the text "1x"
    // and a missing answer count as false.
    for (auto [answer, loaded] : {std::pair<Data, bool>(true, true), {"1x", false}, {1, true}, {Data(), false}}) {
        phone.answers["business/isPlayInspireVideo"] = answer;
        EXPECT_EQ(PluginRewardVideo::IsVideoADLoaded(""), loaded);
    }
    phone.inEditor = true;
    EXPECT_FALSE(PluginRewardVideo::IsEnabled());
    // Returns before storing the callbacks, so the message below finds none to call.
    show();
    phone.inEditor = false;
    PluginRewardVideo::NativeCallback("1");
    EXPECT_THAT(heard, IsEmpty());
    messages->Destroy();
    Wait(1);
}

TEST_F(AdsTest, OtherModulesReachThemByName) {
    OMNI::VisitAll([](const OmniApi::Target& target) {
        // Each target that OMNI declares for AdsOmniApi must have found a registered method; a
        // misspelt name would show up here.
        EXPECT_TRUE(target.key.find(".AdsOmniApi|") == std::string::npos || target.method) << target.key;
    });
    using Ads = OMNI::Ads;
    Ads::BannerADShow();
    EXPECT_TRUE(Ads::BannerADIsShown());
    Ads::BannerADHide();
    EXPECT_FALSE(Ads::BannerADIsShown());
    phone.answers["business/isInspireOpen"] = true;
    EXPECT_TRUE(Ads::RewardVideoEnabled());
    EXPECT_FALSE(Ads::RewardVideoLoaded("scene"));
    int closed = 0;
    // Calls both registered forms of RewardVideoShow, with three parameters and with five.
    for (bool validates : {true, false}) {
        if (validates) Ads::RewardVideoShow("scene", [](bool) {}, [&] { closed++; });
        else Ads::RewardVideoShow("scene", [](bool) {}, [&] { closed++; }, false, false);
        PluginRewardVideo::NativeCallback("callback");
    }
    EXPECT_EQ(closed, 2);
    Ads::RewardVideoReportAllow("scene"), Ads::RewardVideoReportReject("scene"), Ads::InsertVideoShow(), Ads::InsertADShow();
    // Other requests are recorded too, so only the presence of these is checked.
    EXPECT_THAT(plugin.calls, testing::IsSupersetOf({"business/allowInspireVideo", "business/rejectedInspireVideo", "showNative"}));
}

}  // namespace
