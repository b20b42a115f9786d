/*
 * Tests the calls that go from other modules through OMNI::Native to the phone, and the search for
 * updates, against a simulated phone and plug-in. Each test sets answers in `phone`, makes calls,
 * then compares the results with what `plugin.calls` recorded. That record is cleared wherever
 * only the later calls matter.
 */
#include "bridge/tests/PhoneTest.h"
#include "facade/OMNI.h"
#include "shell/AppUpdatePlugin.h"
#include "shell/OmniApi.h"

using namespace quillo;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

class NativeServicesTest : public PhoneTest {
protected:
    using Native = OMNI::Native;
    using Texts = std::map<std::string, std::string>;
    // The type must be registered before the first test, because the calls from other modules look
    // for their target by name.
    static void SetUpTestSuite() {
        types.Module("game");
        types.Add<NativeOmniApi>();
    }
    NativeServicesTest() {
        listener = engineLog.Listen([this](const LogLine& line) { lines.push_back(line.text); });
    }
    ~NativeServicesTest() override {
        // The listener holds `this`, so it must go before the test object does, or later log lines
        // would be written to a dead object.
        engineLog.StopListening(listener);
        // FindsUpdates turns the editor on. Resetting it here keeps that from reaching the next
        // test.
        phone.inEditor = false;
    }
    std::vector<std::string> lines;
    int listener;
};

TEST_F(NativeServicesTest, OtherModulesReachThePhone) {
    // A target without a method means that a name called from another module found no partner in
    // NativeOmniApi. The key tells which one.
    OMNI::VisitAll([](const OmniApi::Target& target) {
        if (target.key.find("NativeOmniApi") != std::string::npos) EXPECT_TRUE(target.method) << target.key;
    });
    // Being listed makes the app installed; the number is its version code, read back below.
    phone.apps["com.quillo.cakes"] = 2;
    EXPECT_TRUE(Native::IsInstalled("com.quillo.cakes"));
    EXPECT_FALSE(Native::IsInstalled("com.quillo.other"));
    EXPECT_EQ(Native::OpenProtocolForData("apk/getApkVersionCode", Texts{{"appKey", "com.quillo.cakes"}}).AsInt(), 2);
    EXPECT_TRUE(Native::OpenProtocolForSuccess("base/setKeyChain", Texts{{"key", "a"}, {"value", "b"}}));
    EXPECT_FALSE(Native::OpenProtocolForSuccess("base/unknown", Any()));
    EXPECT_GT(Native::GetTotoalDiskSpaceInMB(), Native::GetFreeDiskSpaceInMB());
    EXPECT_TRUE(Native::HasSDCardPermission());
    EXPECT_EQ(Native::GetQuilloFolderPath(), Native::GetSDCardPath() + "/com.vordex.quillo/");
    // The phone answers with a map here, and the caller must receive it as JSON text.
    phone.answers["base/getStringForKey"] = Data::Map{{"level", 7}};
    EXPECT_EQ(Native::GetBasicConfig("play"), R"({"level":7})");
    plugin.calls.clear();
    Native::ShowToast("hello"), Native::JoinQQGroup(), Native::OpenSettings(), Native::PlayMv(), Native::ShowAppStore("key");
    for (const char* call : {"showToast hello", "joinQQGroup", "startActivity android.settings.SETTINGS", "apk/openMarketOrTip key"})
        EXPECT_THAT(plugin.calls, Contains(call));
    EXPECT_THAT(plugin.calls, Contains(testing::StartsWith("playVideoList")));
}

TEST_F(NativeServicesTest, UnreadableAnswerMeansNotInstalled) {
    // None of these is a plain yes or no: an empty map, a map with two entries, and no value. Each
    // must give false and leave a fault in the log.
    for (Data answer : {Data(Data::Map{}), Data(Data::Map{{"a", true}, {"b", "yes"}}), Data()}) {
        phone.answers["apk/isAppInstalled"] = answer;
        lines.clear();
        EXPECT_FALSE(NativeOmniApi::IsInstalled("a"));
        EXPECT_THAT(lines, SizeIs(3)) << "the request, the answer, the fault";
    }
}

TEST_F(NativeServicesTest, PathsCannotLeaveTheirFolder) {
    const std::vector<uint8_t> bytes{1, 2, 3};
    Native::WriteFileToAppDir("games/a", bytes);
    EXPECT_TRUE(Native::IsFileExistsInAppDir("games/a"));
    EXPECT_EQ(Native::ReadFileFromAppDir("games/a"), bytes);
    // Forgets the permitted calls above, so the empty record at the end speaks for the refused
    // paths alone.
    plugin.calls.clear();
    // "a/../../preferences" goes down one folder and up two, so it ends outside although it starts
    // inside. The empty path names no file.
    for (const char* path : {"../preferences", "a/../../preferences", "/etc/passwd", ""}) {
        Native::WriteFileToAppDir(path, bytes);
        EXPECT_FALSE(Native::IsFileExistsInAppDir(path)) << path;
        EXPECT_THAT(Native::ReadFileFromAppDir(path), IsEmpty()) << path;
        EXPECT_THAT(Native::ReadFromAssets(path), IsEmpty()) << path;
    }
    EXPECT_THAT(plugin.calls, IsEmpty()) << "the phone is not even asked";
}

TEST_F(NativeServicesTest, FindsUpdates) {
    std::vector<std::string> answers;
    // The quotes make an empty address visible as a pair of quotes in a failure message.
    auto take = [&](const std::string& url) { answers.push_back("\"" + url + "\""); };
    AppUpdatePlugin::SelfUpdate(true);
    AppUpdatePlugin::GetUpdateInfo("com.quillo.police", 3, take);
    // The answer must not come during the call itself; it arrives with the next frame.
    EXPECT_THAT(answers, IsEmpty());
    world.Frame(0.02f);
    EXPECT_THAT(answers, ElementsAre("\"\""));
    EXPECT_THAT(plugin.calls, ElementsAre("selfUpdate true", testing::StartsWith("getUpdateInfo com.quillo.police 3")));

    plugin.calls.clear();
    phone.metaData.Set("UMENG_CHANNEL", "A004");
    phone.language = "en";
    AppUpdatePlugin::SelfUpdate(true);
    AppUpdatePlugin::GetUpdateInfo("com.quillo.police", 3, take);
    phone.inEditor = true;
    AppUpdatePlugin::GetUpdateInfo("com.quillo.police", 3, take);
    phone.language = "zh";
    world.Frame(0.02f);
    // The two requests since the last check add just one answer between them, an empty one, and
    // neither reaches the plug-in.
    EXPECT_THAT(answers, ElementsAre("\"\"", "\"\""));
    EXPECT_THAT(plugin.calls, IsEmpty());
}

}  // namespace
