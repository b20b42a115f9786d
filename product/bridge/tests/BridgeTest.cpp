#include "bridge/ParentCenterData.h"
#include "bridge/QuibAndroid.h"
#include "bridge/QuibLocalizer.h"
#include "bridge/tests/PhoneTest.h"

using namespace quillo;

namespace {

using BridgeTest = PhoneTest;

TEST_F(BridgeTest, KeepsTheChildsProfileAndTellsItToNoLog) {
    std::vector<std::string> lines;
    int listener = engineLog.Listen([&](const LogLine& line) { lines.push_back(line.text); });
    EXPECT_EQ(ParentCenterData::BabyAge(), -1);
    for (auto [birthday, age] : {std::pair("20201201", 6), {"20210101", 5}, {"20100101", 10}, {"20270101", 0}, {"20261224", -1}, {"2020120", -1}, {"2020ab01", -1}}) {
        ParentCenterData::SetBirthday(birthday);
        EXPECT_EQ(ParentCenterData::BabyAge(), age) << birthday;
    }
    ParentCenterData::SetBabyName("小明");
    ProvidePlatformSystem();    // the next start
    EXPECT_EQ(ParentCenterData::BabyName(), "小明");
    engineLog.StopListening(listener);
    lines.insert(lines.end(), plugin.calls.begin(), plugin.calls.end());
    for (const std::string& line : lines) {
        EXPECT_EQ(line.find("小明"), std::string::npos);
        EXPECT_EQ(line.find("2020"), std::string::npos);
    }
}

TEST_F(BridgeTest, FilesStayWithinTheirFolder) {
    using Bytes = std::vector<uint8_t>;
    QuibAndroid::CallStatic("writeToFilesDir", ".appsettings", Bytes{1, 2});
    EXPECT_EQ(QuibAndroid::CallStatic<Bytes>("readFromFilesDir", ".appsettings"), (Bytes{1, 2}));
    for (const char* path : {"../preferences", "a/../../preferences", "/etc/passwd"})
        EXPECT_THROW(QuibAndroid::CallStatic<Bytes>("readFromFilesDir", path), NativeException) << path;
}

TEST_F(BridgeTest, SpeaksThePhonesLanguageWhereThePackageDoes) {
    struct Case {
        const char *channel, *phone, *app;
    };
    for (const Case& c : {Case{"A005", "fr", "fr"}, Case{"A005", "id", "in"}, Case{"A018", "fr", "zh"}, Case{"a024", "ar", "ar"}}) {
        phone.metaData.Set("UMENG_CHANNEL", c.channel);
        phone.language = c.phone;
        EXPECT_EQ(QuibLocalizer().GetLanguageString(), c.app) << c.channel << c.phone;
    }
    phone.language = "zh";
    phone.metaData.Set("UMENG_CHANNEL", "nowhere");
    EXPECT_THROW(BasicEntryInternalExt::Channel(), ArgumentException);
}

}  // namespace
