/*
 * Drives the statistics on a simulated phone and compares the calls that reach the plug-in, as
 * text and in order, with the expected ones. Set brings channel, language, network and
 * configuration into a known state before the code under test runs. On iOS the lines of the
 * engine's log are compared instead, and labels are checked by their return values. The last test
 * goes through OMNI, which finds the operations by name and so needs the registration in
 * SetUpTestSuite. Recorded calls pile up until a test clears or takes them, so a check covers
 * everything since then.
 */
#include "bridge/tests/PhoneTest.h"
#include "core/VelmoCfg.h"
#include "facade/OMNI.h"
#include "statistics/UmengEventStorage.h"
#include "statistics/UmengStringHelper.h"

using namespace quillo;
using testing::ElementsAre;
using testing::IsEmpty;

namespace rooms {
// Defined in types.cpp of this module. The signature is repeated by hand, so change both together,
// or linking fails.
void statistics(engine::TypeList&);
}

namespace {

using S = UmengEventStorage;
using H = UmengStringHelper;
using enum Phone::Network;

class StatisticsTest : public PhoneTest {
protected:
    static void SetUpTestSuite() { rooms::statistics(types); }
    StatisticsTest() {
        plugin.Provide("com.quillo.qlmodule.system.jni.PlatformSystem", std::make_shared<PlatformSystem>());    // notes calls with all arguments
        Set("A018", "zh");
    }
    // The configuration is shared by the whole process. Without this reset, is_for_kids or
    // is_family_category from one test would still apply in the next.
    ~StatisticsTest() override { Set("A005", "zh"); }
    // Sets the complete state, not just the arguments given: a call that omits `configuration` or
    // `network` returns to an empty configuration and Wi-Fi.
    void Set(const char* channel, const char* language, const char* configuration = "", Phone::Network network = Local,
             Phone::Player player = Phone::Player::Android) {
        phone.metaData.Set("UMENG_CHANNEL", channel);
        phone.language = language;
        phone.network = network;
        phone.player = player;
        // The text replaces the previous configuration. The label test depends on it: its second
        // row sets is_for_kids=true, and the third expects 无网络, not 儿童榜.
        VelmoCfg::Reload(std::string("[app]\n") + configuration);
    }
};

// One row for each condition. A005 is abroad and opens stores, A024 is only abroad, A016 only opens
// stores, A018 does neither.
TEST_F(StatisticsTest, EachFeatureReportsItsEvents) {
    // `ad` is a bought advertisement for one age. `own` is the package's own picture: it has no
    // ID, so its reports name the appKey instead.
    QuibAdvertismentData ad, own;
    ad.adType = "selfad", ad.adID = "7", ad.appKey = "game", ad.mediaType = "3", ad.mediaAge = "4";
    own.adType = "default", own.appKey = "own";
    // The copies differ from `ad` in one field each: an empty age, a file that is already
    // downloaded, or the media type for all ages.
    QuibAdvertismentData ageless = ad, ready = ad, all = ad;
    ageless.mediaAge = "", ready.localApkPath = "/a.apk", all.mediaType = "2";

    // `told` is the full list of expected calls in order; an empty list means that nothing may be
    // reported under these conditions.
    struct Case {
        const char *channel, *language;
        std::function<void()> tell;
        std::vector<std::string> told;
        Phone::Network network = Local;
    };
    // A recorded call is the method's name and its arguments, joined by spaces. In the second row
    // the store opens pages and the phone uses mobile data, so the first value is 跳转渠道_数据网络, and
    // the missing Wi-Fi replaces the given reason 写. The logo's events for packages abroad carry
    // the language group, then language and ID: Portuguese with `ad` gives 俄语_韩语_阿语_葡语 and 葡萄牙语_7.
    // Order counts: Console_LeftExposureUmeng sends the reports of the functions it calls before
    // its own.
    const Case cases[] = {
        {"A018", "zh", [] { S::CopyRightEvent("写"); }, {"sendEventWithMap 1EA67A5C5EF170FCD61A836A33586831 非跳转渠道_WIFI 写 false"}},
        {"A016", "zh", [] { S::CopyRightEvent("写"); }, {"sendEventWithMap 1EA67A5C5EF170FCD61A836A33586831 跳转渠道_数据网络 无wifi false"}, Carrier},
        {"A005", "en", [] { S::CopyRightEvent(""); },
         {"sendEventWithMap a82e387f2bc044278ae68a3550d7d01a 无网络 英语 false", "sendEventUMeng EE221054D67B28E4E81F29FAD8256927 无wifi false"}, None},
        {"A018", "zh", [] { S::CopyRightAppearReason_International("WIFI", "关闭自媒体"); },
         {"sendEventUMeng EE221054D67B28E4E81F29FAD8256927 关闭自媒体开关 false"}},
        {"A018", "zh", [] { S::RailoCarVerifyPassEvent(); }, {"sendEventUMeng 27e9d8ec9cf5439c99ccfcef51bac872 数据网络 false"}, Carrier},
        {"A016", "zh", [] { S::RailoCarClickTimesEvent(); },
         {"recordEvent 01C1F9B0-04AE-CD0F-417B-60312BE46E44", "sendEventUMeng 29dac04dc1d045e3b9ef0d138a315225 WIFI false",
          "sendEventUMeng 5F6B598083B675E2ACC80CE96D034A6C WIFI false"}},
        {"A024", "fr", [] { S::RailoCarClickTimesEvent(); },
         {"recordEvent 01C1F9B0-04AE-CD0F-417B-60312BE46E44", "sendEventWithMap 88F8231411FE59877250434F6C0481F4 WIFI 法语 false"}},
        {"A005", "en", [] { S::RailoCarButtonExposureEvent(); },
         {"sendEventWithMap 4BDCE4D75920F81BEFAF3A923AEF98BF 数据网络 英语 false",
          "sendEventUMeng 3EC1FFBBDB75628D520A4A1CD533BE88 数据网络 false"}, Carrier},
        {"A018", "zh", [] { S::RailoCarButtonExposureEvent(); }, {"sendEventUMeng e0abaadd964d439b92ddafe4c4094c66 WIFI false"}},

        {"A018", "zh", [&] { S::LeftLogoClickEventUmeng(ad); }, {"sendEventWithMap FC59E2F6B9E124734C06347ECA32F87E 3-4岁 7 false"}},
        {"A016", "zh", [&] { S::LeftLogoClickEventUmeng(own); },
         {"sendEventWithMap FE7F915E43C14DA25E7ACCE567BFAF71 默认图 own false", "sendEventWithMap FC59E2F6B9E124734C06347ECA32F87E 默认图 own false"}},
        {"A018", "zh", [&] { S::LeftLogoClickEventUmeng(ageless); },
         {"sendEventWithMap FC59E2F6B9E124734C06347ECA32F87E 年龄参数为: 7 false"}},
        {"A005", "en", [&] { S::LeftLogoClickEventUmeng(ad); }, {}},
        {"A005", "pt", [&] { S::LeftLogoClickEventUmeng_International(ad); },
         {"sendEventWithMap 9ED2CFEF2AED6B6D61E34A6DF0CF08BF 俄语_韩语_阿语_葡语 葡萄牙语_7 false"}},
        {"A005", "es", [&] { S::LeftLogoClickEventUmeng_International(own); },
         {"sendEventWithMap C6D823F34BCB4FE716708286DE33BF71 西语_越南语_印度语_印尼语 西班牙语_own false"}},
        {"A018", "zh", [&] { S::LeftLogoExposureInternational(ad); }, {}},
        {"A018", "zh", [&] { S::LeftLogoExposureDomestic(ageless); }, {"sendEventWithMap 17F77EC9B8EDFFAD3BE7D799720434F8 默认图 game false"}},
        {"A018", "zh", [&] { S::LeftLogoExposureDomestic(ready); }, {}},
        {"A005", "zh", [&] { S::Console_LeftExposureUmeng(own); },
         {"sendEventWithMap 4918CE277CC059B392A1A03458AF180F 泰语_简体 简体_own false", "sendEventWithMap 17F77EC9B8EDFFAD3BE7D799720434F8 默认图 own false",
          "sendEventWithMap 86CC48DC7E10C39C01A5630FD417A9D5 默认图 own false"}},
        {"A005", "en", [&] { S::Console_LeftExposureUmeng(all); },
         {"sendEventWithMap 7595403C3E63A62837EE1B814DF3FB87 繁体_英语_日语_法语 英语_7 false",
          "sendEventWithMap 86CC48DC7E10C39C01A5630FD417A9D5 通龄 7 false"}},
        {"A018", "zh", [&] { S::Console_Left_UninstallApk_Exposure(ready, "安装"); },
         {"sendEventWithMap 9E7F27AA000DFCA27D886F652232293D 安装 game false"}},
        {"A018", "zh", [&] { S::Console_Left_UninstallApk_Exposure(ad, "安装"); }, {}},

        {"A016", "zh", [] { S::ScoutHatExposure("a"); }, {"sendEventUMeng BBBF8B7580EC9B4C847C7E472AE31AEE a false"}},
        {"A018", "zh", [] { S::ScoutHatExposure("a"); }, {"sendEventUMeng 50862297798EFD69BAD235C707AF06E2 a false"}},
        {"A016", "zh", [] { S::NextLearnTarget_Click("a"); }, {"sendEventWithMap 9967f9794aed42a58dd669f9d0f5b84b 跳转渠道 a false"}},
        {"A018", "zh", [] { S::NextLearnTarget_Click("a"); }, {"sendEventWithMap 9967f9794aed42a58dd669f9d0f5b84b 无网络 a false"}, None},
        {"A018", "zh", [] { S::NextLearnTarget_Install_Btn_Click("a"); }, {"sendEventUMeng d074a74982354711ba80b70c7b1e1487 a false"}},
        {"A018", "zh", [] { S::SendUM4LearnSystemRecomend("on"); }, {"sendEventWithMap 5512C49E64752F0BC98DB17C014EB623 非跳转渠道_WIFI on false"}},
        {"A024", "ko", [] { S::StartUpPic_Exposure("a"); },
         {"sendEventWithMap D041FBF295C4A4453B782039B67B63E7 俄语_韩语_阿语_葡语 韩语_a false"}},
        {"A018", "zh", [] { S::StartUpPic_Exposure("a"); }, {"sendEventWithMap 488cada247f640ce814cf72f51e115ff 默认图 a false"}}};
    for (const Case& c : cases) {
        Set(c.channel, c.language, "", c.network);
        // Drops the calls of the previous row and of Set, so that `told` is compared with this
        // row's calls alone.
        plugin.calls.clear();
        c.tell();
        // Reading stored strings also goes through the plug-in. These calls aren't reports, so
        // they are removed before the comparison.
        std::erase_if(plugin.calls, [](const std::string& call) { return call.starts_with("getStringForKey"); });
        // The pointer difference is the row's index, counted from 0; the channel alone wouldn't
        // identify a row, as many share one.
        EXPECT_EQ(plugin.calls, c.told) << &c - cases << " " << c.channel;
    }
}

// iOS has no plug-in: the log names the events.
TEST_F(StatisticsTest, IOSReportsOtherEvents) {
    // Collects every line logged while `tell` runs, so an additional log line in the tested
    // function also makes the comparison fail. The listener refers to the local `events` and must
    // be stopped before the function returns.
    auto told = [](const std::function<void()>& tell) {
        std::vector<std::string> events;
        int listener = engineLog.Listen([&](const LogLine& line) { events.push_back(line.text); });
        tell();
        engineLog.StopListening(listener);
        return events;
    };
    Set("A016", "zh", "is_for_kids=true", Local, Phone::Player::IOS);
    EXPECT_THAT(told([] { S::ScoutHatClick("a"); }), ElementsAre("5414b4434eec4014909d6b0dbc268e31"));
    // The first ID is the one that Android sends for channel A018 in the table above; the second
    // is expected in addition.
    EXPECT_THAT(told([] { S::RailoCarButtonExposureEvent(); }),
                ElementsAre("e0abaadd964d439b92ddafe4c4094c66", "207874D9ECA2561CE510F8AFB82A7ABD"));
    // The same package on Android: being made for children isn't enough for a report. The calls
    // haven't been cleared in this test, so the check also shows that the iOS events above didn't
    // reach the plug-in.
    Set("A016", "zh", "is_for_kids=true");
    S::SelfChannel_KidsVersion_Click("左下角", "", "game");
    EXPECT_THAT(plugin.calls, IsEmpty());
}

TEST_F(StatisticsTest, LabelsFollowStoreChartNetworkAndAge) {
    // `ageless` keeps its age unset, unlike the one in the first test, whose age is set to an
    // empty text. Only so does the label come from the second argument "2".
    QuibAdvertismentData ad, ageless;
    ad.mediaAge = "6";
    struct Case {
        const char *channel, *configuration;
        Phone::Network network;
        std::vector<std::string> labels;    // of the four below
    };
    // The rows show which case wins. In the first, the store hides age and network in two labels,
    // but the third function ignores both and gives 5+岁, and the fourth ignores the store. In the
    // second, the children's chart wins over the missing network. In the last, nothing else
    // applies and the ages decide: code "6" gives 5+岁, code "2" gives 1-2岁.
    for (const Case& c : {Case{"A016", "", Carrier, {"跳转渠道", "跳转渠道", "5+岁", "数据网络"}},
                          Case{"A018", "is_for_kids=true", None, {"儿童榜", "儿童榜", "儿童榜", "儿童榜"}},
                          Case{"A018", "", None, {"无网络", "无网络", "5+岁", "无网络"}},
                          Case{"A018", "", Local, {"5+岁", "1-2岁", "5+岁", "WIFI"}}}) {
        Set(c.channel, "zh", c.configuration, c.network);
        // The labels of the row stand in the place of the tested value, so in a failure message
        // the results of the functions appear as the expected ones.
        EXPECT_THAT(c.labels, ElementsAre(H::GetTurnDataKidsInternetAge(&ad), H::GetByString_TurnDataKidsInternetAge(&ageless, "2"),
                                          H::Get_Left_kidsDeafultYearsAD(&ad), H::GetDataKidsOffWifi()));
    }
    // This and the checks below rely on the state left by the last row: no store page, no
    // children's chart, and Wi-Fi.
    EXPECT_EQ(H::GetTurnDataKidsInternetAge(nullptr), "默认图");
    // The advertisement's own age "6" wins over the "2" passed in.
    EXPECT_EQ(H::GetByString_TurnDataKidsInternetAge(&ad, "2"), "5+岁");
    EXPECT_EQ(H::GetByString_TurnDataKidsInternetAge(nullptr, ""), "默认图");
    // The child's age may appear in the returned label, but not in the log. The listener runs for
    // this one call, because other lines may contain a 9 for other reasons.
    int listener = engineLog.Listen([](const LogLine& line) { EXPECT_EQ(line.text.find('9'), std::string::npos) << line.text; });
    EXPECT_EQ(H::GetByString_TurnDataKidsInternetAge(nullptr, "9"), "年龄参数为:9");
    engineLog.StopListening(listener);
    EXPECT_EQ(H::Get_Left_kidsDeafultYearsAD(&ageless), "默认图");
    // Type "1" is decided before the flag is looked at; an empty type with the flag off gives
    // "-1".
    EXPECT_EQ(H::GetAgeDeafultPicStartUp("1", "", true) + H::GetAgeDeafultPicStartUp("", "", false), "独立开屏-1");

    EXPECT_EQ(H::GetAdAgeString("8"), "年龄参数为:8");
    // "10" checks that two digits aren't taken for a number from 0 to 7, and "11" that an unknown
    // age gives an empty label.
    for (auto [age, years] : {std::pair("3", "3周岁"), {"10", "8+周岁"}, {" ", "未设置"}, {"11", ""}}) EXPECT_EQ(H::GetYearsOld(age), years);
    // OpenType(6) is just past the end of its table and adds nothing, so four calls give three
    // labels.
    EXPECT_EQ(H::OpenType(5) + H::OpenType(6) + H::GetOpenTypeString(0) + H::GetAdTypeByID(4), "H5不操作左下角");
    EXPECT_EQ(H::GetActiveType("com.quillo.police") + H::GetActiveType("other"), "打开下载");
    Set("A005", "en", "is_family_category=true");
    EXPECT_EQ(H::AOO5orNormal(), "非家庭专区");
}

// Every operation is found by name and reports what it should.
TEST_F(StatisticsTest, OtherModulesReachThemByName) {
    OMNI::VisitAll([](const OmniApi::Target& target) {
        // If the text isn't found, `find` returns npos, and adding 1 wraps it to 0, which is
        // false. A match at position 0 gives 1, which is true.
        bool ours = target.key.find(".UmengOmniApi|") + 1 || target.key.find(".ZephraOmniApi|") + 1;
        // Targets of other modules pass unchecked, since this suite registers the types of the
        // statistics only.
        EXPECT_TRUE(!ours || target.method) << target.key;
    });
    using U = OMNI::Umeng;
    using Z = OMNI::Zephra;
    const omni::TextMap two{{"a", "b"}, {"c", "d"}};
    // The plug-in gets the arguments of Pay in another order: 6, 2, 60 arrive as 6, 60, 2.
    U::Pay(6, 2, 60), U::Buy("cap", 1, 2.5f), U::Use("cap", 1, 2), U::StartLevel("1"), U::FinishLevel("1"), U::FailLevel("1");
    U::SetUserLevel(3), U::Bonus(1, 2), U::Bonus("cap", 1, 2, 3), U::PageBegin("page"), U::PageEnd("page");
    // The exchange takes the calls and leaves an empty list, so the next group starts afresh.
    EXPECT_THAT(std::exchange(plugin.calls, {}),
                ElementsAre("ugPay 6 60 2", "ugBuy cap 1 2.5", "ugUse cap 1 2", "ugStartLevel 1", "ugFinishLevel 1", "ugFailLevel 1",
                            "ugSetPlayerLevel 3", "ugBonus 1 2", "ugBonus cap 1 2 3", "beginPage page", "endPage page"));
    // A map without a number is sent as one call per entry, so `two` gives two calls. With the
    // number 3 the whole map goes out in a single call.
    U::Event("e"), U::Event("e", "label"), U::Event("e", two), U::Event("e", "a", "b"), U::Event("e", two, 3), U::EventWithDict("e", two);
    EXPECT_THAT(std::exchange(plugin.calls, {}),
                ElementsAre("sendEventUMeng e", "sendEventUMeng e label false", "sendEventWithMap e a b false", "sendEventWithMap e c d false",
                            "sendEventWithMap e a b false", "sendEventUMeng e {a: b, c: d} 3", "sendEventWithMap e a b false",
                            "sendEventWithMap e c d false"));
    const std::string e = "E1671797C52E15F763380B45E841EC32";    // "e", hashed
    // The last argument `true` hashes the event's name, while labels, keys and values stay
    // readable. The "false" at the end of some recorded calls is a separate argument and doesn't
    // change with it.
    U::Event("e", true), U::Event("e", "label", true), U::Event("e", two, true), U::Event("e", "a", "b", true), U::Event("e", two, 3, true);
    EXPECT_THAT(std::exchange(plugin.calls, {}),
                ElementsAre("sendEventUMeng " + e, "sendEventUMeng " + e + " label false", "sendEventWithMap " + e + " a b false",
                            "sendEventWithMap " + e + " c d false", "sendEventWithMap " + e + " a b false",
                            "sendEventUMeng " + e + " {a: b, c: d} 3"));
    // Omitted labels and values arrive as null, so the plug-in gets three arguments from each
    // form.
    U::EventBegin("e"), U::EventBegin("e", true), U::EventBegin("e", "a"), U::EventBegin("e", "a", true), U::EventBegin("e", "a", "b");
    U::EventBgin("e", "a", "b", true), U::EventEnd("e"), U::EventEnd("e", "a"), U::EventEnd("e", "a", "b"), U::EventEnd("e", "a", "b", true);
    U::EventDuration("e", 5), U::EventDuration("e", "a", 5, true);
    EXPECT_THAT(std::exchange(plugin.calls, {}),
                ElementsAre("onEventBegin e null null", "onEventBegin " + e + " null null", "onEventBegin e a null",
                            "onEventBegin " + e + " a null", "onEventBegin e a b", "onEventBegin " + e + " a b", "onEventEnd e null null",
                            "onEventEnd e a null", "onEventEnd e a b", "onEventEnd " + e + " a b", "sendDurationUMeng e null 5",
                            "sendDurationUMeng " + e + " a 5"));
    // TrackMap joins key and value into a JSON object, so the plug-in gets one text such as
    // {"k":"v"} instead of two arguments.
    Z::Event("a"), Z::Event("a", "b", "c", "d"), Z::EventBegin("a"), Z::EventBegin("a", "b", "c"), Z::EventEnd("a"), Z::Track("a", "b");
    Z::TrackMap("a", "k", "v"), Z::TrackMap("a", "b", "k", "v"), Z::ActivateView("map"), Z::ActivateView("map", "door");
    EXPECT_THAT(std::exchange(plugin.calls, {}),
                ElementsAre("recordEvent a", "recordEvent a b c d", "startEvent a", "startEvent a b c", "endEvent a", "startTrack a b",
                            R"(startTrackMap a {"k":"v"})", R"(startTrackMap a b {"k":"v"})", "viewActivating map",
                            "viewActivating map door"));
}

}  // namespace
