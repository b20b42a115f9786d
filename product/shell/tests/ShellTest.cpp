#include "bridge/QuibAndroid.h"
#include "bridge/tests/PhoneTest.h"
#include "shell/Ads.h"
#include "shell/Analytics.h"
#include "shell/BackKey.h"
#include "shell/NativeEntry.h"
#include "shell/NativePluginEventHandler.h"
#include "shell/PList.h"
#include "shell/QLCrashReport.h"
#include "shell/QLInitScene.h"
#include "sound/AudioSource.h"
#include "ui/Input.h"

using namespace quillo;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;

namespace {

using ShellTest = PhoneTest;

TEST_F(ShellTest, SettingsOutliveADamagedFile) {
    QLProductAppSettingsPersistantProvider provider;
    auto read = [&] {
        BinaryDataStorage settings;
        settings.Load(provider);
        return settings.GetInt("stars", -1);
    };
    EXPECT_EQ(read(), -1);
    BinaryDataStorage settings;
    for (int stars : {1, 2}) {
        settings.SetValue("stars", Any(stars));
        EXPECT_TRUE(settings.Save(provider));
        EXPECT_EQ(read(), stars);
    }
    QuibAndroid::WriteToFilesDir(".appsettings", {1, 2, 3});
    EXPECT_EQ(read(), 1);    // the copy before the last change
}

TEST_F(ShellTest, TheFirstAdvertisementAfterTheTitleIsLeftOut) {
    Ref<ShowInsertAD> ads = ShowInsertAD::Instance();
    ads->isWelcomeEntry = true;
    ads->BeginShowInsertAD();
    EXPECT_THAT(plugin.calls, Not(Contains("showNative")));
    ads->BeginShowInsertAD();
    EXPECT_THAT(plugin.calls, Contains("showNative"));
}

TEST_F(ShellTest, AfterAPauseEverythingIsAsItWas) {
    Ref<Object> object = Object::Create("sound");
    Ref<AudioSource> quiet = object->Add<AudioSource>();
    quiet->volume = 0.3f;
    Ref<NativePluginEventHandler> messages = Object::Create("messages")->Add<NativePluginEventHandler>();
    for (float scale : {1.0f, 0.0f}) {    // 0: behind a dialog of the game's own
        clocks.scale = scale;
        messages->pause();
        messages->pause();
        EXPECT_EQ(quiet->volume, 0);
        EXPECT_EQ(clocks.scale, 0);
        messages->resume();
        EXPECT_EQ(quiet->volume, 0.3f);
        EXPECT_EQ(clocks.scale, scale);
    }
    messages->resume();
    EXPECT_EQ(clocks.scale, 1);
    object->Destroy();
    messages->object->Destroy();
}

TEST_F(ShellTest, PassesOnEachFaultOnceASecond) {
    Ref<Object> reporter = Object::Create("reporter");
    reporter->Add<QLCrashReportScript>();
    for (int i = 0; i < 2; i++) engineLog.Exception(InvalidOperationException("oops"));
    auto reports = [] { return std::ranges::count(plugin.calls, "analysis/caughtu3dError"); };
    for (int expected : {1, 2, 2}) {
        for (int i = 0; i < 10; i++) world.Frame(0.1f);
        world.Frame(0.02f);
        EXPECT_EQ(reports(), expected);
    }
    reporter->Destroy();
    world.Frame(0.02f);
}

class Back : public QuibEscapeModuleBase {
public:
    std::vector<std::string> heard;

protected:
    void OnEscapeClick() override { heard.push_back("module"); }
};

TEST_F(ShellTest, TheNewestHandlerOfTheBackKeyGoesFirstAndMayEndIt) {
    Ref<Back> back = Object::Create("back")->Add<Back>();
    back->IsActive = true;
    Thing first, second;
    auto gone = std::make_unique<Thing>();
    auto press = [&] {
        input.Key("escape", true);
        world.Frame(0.02f);
        input.Key("escape", false);
        world.Frame(0.02f);
        return std::exchange(back->heard, {});
    };
    back->AddExtraEscape(&first, [&] { back->heard.push_back("first"); });
    back->AddExtraEscape(gone.get(), [&] { back->heard.push_back("gone"); });
    gone = nullptr;
    EXPECT_THAT(press(), ElementsAre("first", "module"));
    back->AddExtraEscapeWithInterupt(&second, [&] {
        back->heard.push_back("second");
        back->RemoveExtraEscape(&second);
        return true;
    });
    EXPECT_THAT(press(), ElementsAre("second"));
    EXPECT_THAT(press(), ElementsAre("first", "module"));
    back->object->Destroy();
}

TEST(NativeEntryTest, ReadsSizes) {
    for (auto [text, kilobytes] : {std::pair("1.5 GB", "1572864"), {"512 MB", "524288"}, {"2 TB", "2147483648"}, {"12 KB", "0"}, {"none", ""}})
        EXPECT_EQ(NativeEntry::GetSpaceInKb(text), kilobytes) << text;
}

TEST(PListTest, ReadsWhatItWrites) {
    PList list;
    list.Load(R"(<?xml version="1.0"?><!DOCTYPE plist SYSTEM "x"><plist version="1.0"><dict>
        <key>a</key><string>1 &lt; 2 &amp; 3</string><key>n</key><dict><key>i</key><integer>-4</integer></dict>
        <key>l</key><array><true/><real>1.5</real></array></dict></plist>)");
    PList again;
    again.Load(list.ToString());
    EXPECT_EQ(again.GetValue<std::string>("a"), "1 < 2 & 3");
    EXPECT_EQ(again.GetValue<int>("n/i"), -4);
    EXPECT_EQ(std::get<float>(again.GetValue<PList::Array>("l").at(1)), 1.5f);
    for (const char* broken : {"", "<plist/>", "<plist><dict><key>a</key></dict></plist>",
                               "<plist><dict><key>a</key><data>x</data></dict></plist>"})
        EXPECT_ANY_THROW(again.Load(broken)) << broken;
}

}  // namespace
