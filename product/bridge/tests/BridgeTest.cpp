/*
 * Tests the bridge on a simulated phone: the types of call arguments, bad answers, the privacy of
 * the child's profile, file paths and the choice of language. The tests steer the code through
 * shared objects such as `phone`, `plugin` and Parrot::word, so each case must set its input
 * before it makes the call. Most expectations print that input, to show which row of a table
 * failed.
 */
#include "bridge/OpenProtocol.h"
#include "bridge/ParentCenterData.h"
#include "bridge/QuibAndroid.h"
#include "bridge/QuibLocalizer.h"
#include "bridge/tests/PhoneTest.h"

using namespace quillo;

namespace {

using BridgeTest = PhoneTest;

// A call whose argument types fit no method of the plug-in throws.
TEST_F(BridgeTest, EveryCallFitsAMethodOfThePlugin) {
    using Q = QuibAndroid;
    using E = QuibAndroidExpand;
    int answered = 0;
    // Shared by DirectShare and OpenShareWithImagePath below, so two answers are expected in the
    // end.
    auto listener = [&](int, int, const std::string&) { answered++; };
    // The results don't matter in these lines. A wrong argument type throws, and the exception
    // fails the test.
    Q::ShowToast("a"), Q::ShowClosingAdvertisement(), Q::ShowVerify(1, "b"), Q::ShowRest(), Q::ShowParentCenter();
    Q::ShowUpdateBabyInfoDialog(), Q::ShowAppStore("id12"), Q::HideAdView(), Q::ShowOlderAgeNative();
    Q::ShowInsertScreenNative(), Q::RequestAdList(1), Q::HandleLocalData(1), Q::RequestParentCenterAd();
    Q::GetAdvertisementData(1), Q::GetDefaultData(1), Q::WriteShowTime("a", "b", "1"), Q::GetShowTime("a");
    Q::PlayVideoList("a", "b"), Q::AddQuilloWebView(), Q::IsOpenLocalBox(), Q::OpenLocalBox(), Q::GetBoxChannelData();
    Q::JoinQQGroup(), Q::DLApk("a", "b", "c", true), Q::GetApkDlProgress("a", "b"), Q::ExistsApk("a");
    Q::CheckDownloadMarket(), Q::GiveMePraise("a"), Q::IsUpdate(), Q::LaunchQuilloUpdate(), Q::HuaWeiSignIn();
    Q::HuaWeiSignOut(), Q::ShareToSocialPlatform(1, "a", "b", "c", "d"), Q::GetDeviceModel(), Q::GetAndroidID();
    Q::GetScreenSizeOfDevice(), Q::GetAge4Umeng(), Q::GetAppAge(), Q::GetSDAvailableSize(), Q::GetSDCardPath();
    Q::DirectShare("a", "b", "c", "d", 24, listener);
    Q::OpenShareWithImagePath({22}, "a", "b", "c", "d", listener);
    E::IsAppInstalled("a"), E::LaunchApp("a"), E::UnInstallApp("a"), E::LaunchMarket("a"), E::LaunchSamsungMarket("a");
    E::MakeText("a", 2), E::HasRecordPermissionAuthorization();
    // The three calls below catch exceptions themselves, so a wrong argument type would show only
    // as a higher number of faults. Counting starts here to leave out errors logged earlier.
    int faults = engineLog.Faults();
    Q::ShowAdView(2), Q::PlayVideoMovie("a"), Q::PlayBoxVideo("a");    // these log a failure
    // The plug-in must not answer during the call itself. Both answers arrive with the next frame.
    EXPECT_EQ(answered, 0);
    world.Frame(0.02f);
    EXPECT_EQ(answered, 2);
    EXPECT_EQ(engineLog.Faults(), faults);
    // If the text of the total size couldn't be parsed, the fallback to the free space would make
    // both numbers equal and fail this line.
    EXPECT_GT(Q::GetSDTotalSizeInMB(), Q::GetSDCardAvailableSizeInMB());
    EXPECT_FALSE(Q::IsExistInSDCard("nothing"));
    // This ending is added only if the plug-in was found and both permission checks passed.
    EXPECT_TRUE(Q::GetSDCardQuilloPath().ends_with("/com.vordex.quillo/"));
}

// Replaces the phone's plug-in and gives the answers that a test sets.
struct Parrot {
    // Static, so that a test can change the answer without holding the object that it gave to the
    // plug-in.
    inline static std::string word;
    std::string openProtocol(std::string) { return word; }
    std::string getAppAge() { return word; }
    std::string getSDTotalSize() { return word; }
    // The word "fails" makes the call throw, as an error inside the plug-in would.
    std::string getStringForKey(std::string) { return word == "fails" ? throw IOException("") : word; }
    static void Describe(Type<Parrot>& type) {
        type.Method<&Parrot::openProtocol>("openProtocol");
        type.Method<&Parrot::getAppAge>("getAppAge");
        type.Method<&Parrot::getSDTotalSize>("getSDTotalSize");
        type.Method<&Parrot::getStringForKey>("getStringForKey");
    }
};

TEST_F(BridgeTest, SurvivesBadAnswersOfThePhone) {
    // Uses the name that platformSystemClass looks up, so from here on the calls of QuibAndroid
    // reach Parrot.
    plugin.Provide("com.quillo.qlmodule.system.jni.PlatformSystem", std::make_shared<Parrot>());
    // Data is JSON inside JSON, so a text carries its own escaped quotes. Field names in lower
    // case are accepted too, and an empty Data with Status 1 is a success. Broken inner JSON fails
    // in spite of Status 1, and a failure leaves `data` empty.
    struct {
        const char* reply;
        bool success;
        const char* data;
    } replies[] = {{R"({"Status":1,"Message":"","Data":"\"小明\""})", true, "小明"},
                   {R"({"status":1,"data":"true"})", true, "true"},
                   {R"({"Status":1,"Data":""})", true, ""},
                   {R"({"Status":0,"Data":"\"x\""})", false, ""},
                   {R"({"Status":1,"Data":"{\"half"})", false, ""},
                   {R"([1])", false, ""},
                   {"no JSON", false, ""},
                   {"", false, ""}};
    for (const auto& [reply, success, expected] : replies) {
        Parrot::word = reply;
        Data data;
        EXPECT_EQ(OpenProtocol::Invoke("base/getKeyChain", {}, data), success) << reply;
        EXPECT_EQ(ToText(data), expected) << reply;
    }
    // Without inner quotes Data is a JSON number, yet GetKeyChain must return its digits as a
    // text, the form that Birthday() checks.
    Parrot::word = R"({"Status":1,"Data":"20190301"})";
    EXPECT_EQ(QuibAndroid::GetKeyChain("PCData_Birthday"), "20190301");
    // "banner" knows just on and off, while welcome_re_state keeps further values. An exception
    // must give the same result as an empty answer.
    struct {
        const char *answer, *banner, *recommendation;
    } switches[] = {{"0", "0", "0"}, {"", "1", "2"}, {"5", "1", "5"}, {"fails", "1", "2"}};
    for (const auto& [answer, banner, recommendation] : switches) {
        Parrot::word = answer;
        EXPECT_EQ(QuibAndroid::GetStringForKey("banner"), banner) << answer;
        EXPECT_EQ(QuibAndroid::GetStringForKey("welcome_re_state"), recommendation) << answer;
    }
    for (auto [answer, age] : {std::pair("4", 4), {"abc", 0}, {"4294967299", 0}}) {
        Parrot::word = answer;
        EXPECT_EQ(QuibAndroid::GetAppAge(), age) << answer;
    }
    // The last two sizes are refused, so the free space is asked for instead. Parrot answers that
    // request with the same word, which isn't JSON, and the result is -1.
    for (auto [answer, megabytes] : {std::pair("29.12 GB", 29818), {"2 TB", 2048000}, {"nan GB", -1}, {"9e99 GB", -1}}) {
        Parrot::word = answer;
        EXPECT_EQ(QuibAndroid::GetSDTotalSizeInMB(), megabytes) << answer;
    }
}

TEST_F(BridgeTest, SavesTheChildsProfileAndNeverLogsIt) {
    std::vector<std::string> lines;
    int listener = engineLog.Listen([&](const LogLine& line) { lines.push_back(line.text); });
    // Nothing is stored yet, so Birthday() gives today's date, which means "not set".
    EXPECT_EQ(ParentCenterData::BabyAge(), -1);
    // The phone's clock stands at December 24, 2026, so 20261224 counts as not set. 20100101 gives
    // 203 months or 16 years, limited to 10. 20270101 lies one month ahead and gives 0. The last
    // four texts aren't dates: one is too short, one has letters, and two have a month that
    // doesn't exist.
    for (auto [birthday, age] : {std::pair("20201201", 6), {"20210101", 5}, {"20100101", 10}, {"20270101", 0}, {"20261224", -1},
                                 {"2020120", -1}, {"2020ab01", -1}, {"20201301", -1}, {"00000000", -1}}) {
        ParentCenterData::SetBirthday(birthday);
        EXPECT_EQ(ParentCenterData::BabyAge(), age) << birthday;
    }
    ParentCenterData::SetBabyName("小明");
    ProvidePlatformSystem();    // the next start
    // The name must come from the phone's storage, not from the plug-in object that was just
    // replaced.
    EXPECT_EQ(ParentCenterData::BabyName(), "小明");
    // The listener refers to the local `lines`, so it must be removed before the test ends.
    engineLog.StopListening(listener);
    // The recorded plug-in calls are held to the same rule as the log.
    lines.insert(lines.end(), plugin.calls.begin(), plugin.calls.end());
    for (const std::string& line : lines) {
        EXPECT_EQ(line.find("小明"), std::string::npos);
        // The year alone is enough to find 20201201 as well as the malformed birthdays, which must
        // not be logged either.
        EXPECT_EQ(line.find("2020"), std::string::npos);
    }
}

TEST_F(BridgeTest, FilesStayWithinTheirFolder) {
    using Bytes = std::vector<uint8_t>;
    QuibAndroid::CallStatic("writeToFilesDir", ".appsettings", Bytes{1, 2});
    EXPECT_EQ(QuibAndroid::CallStatic<Bytes>("readFromFilesDir", ".appsettings"), (Bytes{1, 2}));
    // Three ways out of the folder: straight up, up after a detour through a subfolder, and an
    // absolute path. Each must throw instead of returning bytes.
    for (const char* path : {"../preferences", "a/../../preferences", "/etc/passwd"})
        EXPECT_THROW(QuibAndroid::CallStatic<Bytes>("readFromFilesDir", path), NativeException) << path;
}

TEST_F(BridgeTest, UsesThePhonesLanguageIfSupported) {
    struct Case {
        const char *channel, *phone, *app;
    };
    // Each case needs a new QuibLocalizer, since the object keeps its supported languages after
    // the first use and could answer for the previous channel. The second case covers the change
    // from "id" to "in".
    for (const Case& c : {Case{"A005", "fr", "fr"}, Case{"A005", "id", "in"}, Case{"A018", "fr", "zh"}, Case{"a024", "ar", "ar"}}) {
        phone.metaData.Set("UMENG_CHANNEL", c.channel);
        phone.language = c.phone;
        EXPECT_EQ(QuibLocalizer().GetLanguageString(), c.app) << c.channel << c.phone;
    }
    phone.language = "zh";
    phone.metaData.Set("UMENG_CHANNEL", "nowhere");
    // An unknown channel must throw and not pass for a known one, because the feature switches
    // depend on it.
    EXPECT_THROW(BasicEntryInternalExt::Channel(), ArgumentException);
}

}  // namespace
