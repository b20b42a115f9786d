/*
 * Checks when SelfAD makes an offer, which one it picks, and how refusals, failed installations
 * and holidays change that. The fixture puts mocks into the static SelfADServiceProvider; tests of
 * storage and of the server replace them by the real services. Launch imitates a program start by
 * building a new SelfAD over the same data service. What must outlast a launch is therefore seen
 * in service->data, and what must not is gone with the old object.
 */
#include "bridge/ParentCenterData.h"
#include "bridge/tests/PhoneTest.h"
#include "core/AppSettings.h"
#include "core/VelmoCfg.h"
#include "facade/OMNI.h"
#include "promotion/OmniApi.h"
#include "promotion/SelfAD.h"
#include "promotion/SelfADAppInfo.h"
#include "promotion/SelfADDataService.h"
#include "promotion/SelfADMocks.h"
#include "promotion/SelfADUtil.h"
#include "promotion/SelfADWatchDog.h"
#include "web/tests/WebServer.h"

using namespace quillo;
using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;

namespace {

// A package for home with the host app beside it.
class SelfADTest : public PhoneTest {
protected:
    // Prepares a state in which an offer is due: the average of 600 and 620 is 610 seconds, the
    // child has played 700, and the app is installed and up to date. Tests change single values
    // from here.
    SelfADTest() {
        phone.metaData.Set("UMENG_CHANNEL", "A018");
        Configure("");
        SelfADServiceProvider::WatchDog = Ref<MockSelfADWatchDog>(&watchDog);
        SelfADServiceProvider::AppInfo = appInfo;
        SelfADServiceProvider::DataService = service;
        watchDog.currentTime = Date::Of(2026, 5, 13);    // an ordinary Wednesday
        watchDog.upTime = 700;
        appInfo->appInstalled = appInfo->appUpToDate = true;
        service->data.averagePlayTimes = {600, 620};
        for (auto [type, game, icon] : {std::tuple("1", "", "update"), {"2", "", "app"}, {"3", "a", "game a"}, {"3", "b", "game b"}, {"4", "", "install"}}) {
            SelfADServerData& record = service->serverData.emplace_back();
            record.type = type, record.child_code = game, record.logo = icon;
            // The largest uint32_t as endtime keeps the records from expiring, whatever date a
            // test sets.
            record.version = "9.9", record.endtime = 0xFFFFFFFF;
        }
        // These names match child_code in the two records of type 3.
        service->dict[""].availableModules = {{"a"}, {"b"}};
    }
    void Configure(const std::string& keys) {
        VelmoCfg::Reload("[app]\npavilo=true\n" + keys);
    }
    // The next start of the game, and what it offers: "nothing", or the recommendation's icon.
    void Launch() {
        promotion = std::make_unique<SelfAD>();
        promotion->CheckResetTimeData();
    }
    std::string Offer() {
        auto offered = promotion->ShowSelfAD();
        return offered ? offered->icon : "nothing";
    }
    // Imitates a child who leaves for the store or another app and returns.
    void GoAndComeBack() {
        watchDog.Pause(true);
        watchDog.Pause(false);
    }

    MockSelfADWatchDog watchDog;
    std::shared_ptr<MockSelfADAppInfo> appInfo = std::make_shared<MockSelfADAppInfo>();
    std::shared_ptr<MockSelfADDataService> service = std::make_shared<MockSelfADDataService>();
    std::unique_ptr<SelfAD> promotion;
};

TEST_F(SelfADTest, OffersAfterTheUsualPlayTime) {
    struct Case {
        std::vector<float> before;
        float now;
        bool offers;
    };
    // The average of 600 and 620 is 610, so 610 seconds are enough and 605 are not. A time of 2000
    // is too long to count, and a single time gives no average. The last case has an average of
    // 610 as well, but 1801 seconds of play are above the limit of 1800.
    for (const Case& c : {Case{{600, 620}, 610, true}, Case{{600, 620}, 605, false}, Case{{600, 2000}, 1800, false},
                          Case{{600}, 700, false}, Case{{100, 600, 620}, 1801, false}}) {
        service->data.averagePlayTimes = c.before;
        watchDog.upTime = c.now;
        Launch();
        EXPECT_EQ(Offer(), c.offers ? "game a" : "nothing") << c.now;
        // Keeps what this case has saved out of the next one.
        service->data = {};
    }
    for (const char* language : {"en", "zh"}) {
        phone.language = language;
        Launch();
        EXPECT_EQ(promotion->IsAvailable(), phone.language == "zh");
    }
    // The language is still "zh" here, so only the channel can turn the promotion off.
    phone.metaData.Set("UMENG_CHANNEL", "A005");
    EXPECT_FALSE(promotion->IsAvailable());
}

TEST_F(SelfADTest, GamesTakeTurnsWithTheAppAsAWhole) {
    Launch();
    std::vector<std::string> offers;
    // All five offers come from one launch: the two games, then the app as a whole, then the round
    // starts again.
    for (int i = 0; i < 5; i++) offers.push_back(Offer());
    EXPECT_THAT(offers, ElementsAre("game a", "game b", "app", "game a", "game b"));
    // Neither 5 nor -1 is a place in the list of two games. The round must then start at the first
    // game and store index 0.
    for (int16_t lost : {int16_t(5), int16_t(-1)}) {
        service->data.lastJumpModuleIndex = lost;
        Launch();
        EXPECT_EQ(Offer(), "game a");
        EXPECT_EQ(service->data.lastJumpModuleIndex, 0);
    }
    // An app that is too old cannot be told which game to open, so the whole app is offered
    // although it is a game's turn.
    appInfo->isTooOld = true;
    EXPECT_EQ(Offer(), "app");
    // isTooOld is still true, which shows that the update goes before the other offers.
    appInfo->appUpToDate = false;
    EXPECT_EQ(Offer(), "update");
}

TEST_F(SelfADTest, PausesOffersAfterFailedInstallations) {
    appInfo->appInstalled = false;
    std::vector<std::string> offers;
    for (int launch = 0; launch < 6; launch++) {
        // Set again for each launch, so that the average is 610 whatever the launches before have
        // recorded.
        service->data.averagePlayTimes = {600, 620};
        Launch();
        offers.push_back(Offer());
        if (launch > 2) continue;
        promotion->AcceptAD();
        // appInstalled is still false on the return, so the accepted installation counts as
        // failed.
        GoAndComeBack();
        EXPECT_EQ(Offer(), "nothing");    // once a launch
    }
    // The failures in launches 0 and 1 are followed by two launches without an offer, 2 and 3.
    // Launch 4 offers again.
    EXPECT_THAT(offers, ElementsAre("install", "install", "nothing", "nothing", "install", "install"));
    EXPECT_THAT(plugin.calls, testing::Contains("apk/openOtherMarket"));

    // Starts at the counter's upper end: one more failure must leave it at 255 and not let it
    // start over at 0.
    service->data.installFailTimes = 255;
    service->data.averagePlayTimes = {600, 620};
    Launch();
    Offer(), promotion->AcceptAD(), GoAndComeBack();
    EXPECT_EQ(service->data.installFailTimes, 255);
    EXPECT_TRUE(service->data.installChannelDisabled);
}

TEST_F(SelfADTest, OnlyTheSecondRefusalEndsALaunch) {
    Launch();
    // The first pass refuses once and still gets an offer; the second refusal stops them.
    for (bool offersStill : {true, false}) {
        Offer();
        promotion->RejectAD();
        EXPECT_EQ(Offer() != "nothing", offersStill);
    }
    // Refusals are counted per launch. If the count were kept, this refusal would be the third and
    // no offer would follow.
    Launch();
    Offer();
    promotion->RejectAD();
    EXPECT_NE(Offer(), "nothing");
}

TEST_F(SelfADTest, ResetsPlayTimesAfterSimilarLaunchesAndAroundHolidays) {
    struct Case {
        std::vector<float> times;
        Date day;
        int holiday;
        bool forgets;
    };
    const Date weekday = Date::Of(2026, 5, 13), festival = Date::Of(2026, 10, 1);
    const std::vector<float> alike{600, 700, 650, 720}, different{600, 790, 650, 720};
    // The times in alike differ by 120 seconds at most, those in different by 190, just over the
    // limit of 180. The other cases enter a holiday, stay in it and leave it; 8 is the index
    // stored for October 1.
    for (const Case& c : {Case{alike, weekday, 0, true}, Case{different, weekday, 0, false}, Case{different, festival, -1, true},
                          Case{different, festival, 8, false}, Case{different, weekday, 8, true}}) {
        SelfADData data{.averagePlayTimes = c.times, .holidayIndex = c.holiday};
        watchDog.currentTime = c.day;
        SelfADReset::Calculate(data);
        EXPECT_EQ(data.averagePlayTimes.empty(), c.forgets);
        // Similar times are cleared before Calculate looks at the holiday, so the index is checked
        // for the other cases only.
        if (c.times == different) EXPECT_EQ(data.holidayIndex, c.day == festival ? 8 : 0);
    }

    // Eight times fill the list, so adding 700 pushes out the 1. Times this short fail
    // CheckPlayTimeCondition, so they are not cleared for being similar.
    service->data.averagePlayTimes = {1, 2, 3, 4, 5, 6, 7, 8};
    // The second pass stores 0, which means that no time was recorded, and must leave the list as
    // it is.
    for (int stored : {700, 0}) {
        AppSettings::Current().SetValue(SelfAD::PLAY_TIME_KEY, Any(stored));
        Launch();
        EXPECT_THAT(service->data.averagePlayTimes, ElementsAre(2, 3, 4, 5, 6, 7, 8, 700));
    }
    watchDog.Quit();
    // The loop left 0 under this key, so the 700 can only come from the upTime recorded on
    // quitting.
    EXPECT_EQ(AppSettings::Current().GetInt(SelfAD::PLAY_TIME_KEY), 700);
}

TEST_F(SelfADTest, AppsShareTheirListsOfGames) {
    SelfADServiceProvider::DataService = std::make_shared<SelfADDataService>();
    appInfo->selfAppKey = "com.quillo.police";
    SelfAD promotion;
    // The second "a" must not be listed twice, and the stored list is in order of names, not of
    // calls.
    for (const char* game : {"x", "a", "a"}) promotion.AddModule(game);
    EXPECT_EQ(KeyChainPrefs::GetKeyChain("pavilo_selfad_3d_police"), R"({"availableModules":[{"name":"a"},{"name":"x"}]})");
    promotion.RemoveModule("a");
    // A key without a dot is used whole, because npos + 1 is 0. Hence "police" finds what
    // "com.quillo.police" has saved.
    auto config = SelfADServiceProvider::DataService->LoadConfig("police");
    ASSERT_TRUE(config);
    EXPECT_EQ(config->availableModules.size(), 1u);

    // An empty object, a list, text that breaks off and a value of the wrong type must all lead to
    // new data, not to an exception.
    for (const char* broken : {"{}", "[1]", "{\"holidayIndex\":", "{\"averagePlayTimes\": 7}"}) {
        AppSettings::Current().SetValue(SelfADDataService::APP_SETTINGS_KEY, Any(std::string(broken)));
        SelfADData data = SelfADServiceProvider::DataService->LoadData();
        EXPECT_EQ(data.holidayIndex, -1) << broken;
        EXPECT_THAT(data.averagePlayTimes, IsEmpty()) << broken;
    }
}

TEST_F(SelfADTest, VersionsAreComparedWithWhatIsInstalled) {
    uint32_t now = uint32_t(watchDog.currentTime.Unix());
    auto notice = [](const char* version, uint32_t from, uint32_t to) {
        SelfADServerData record{.starttime = from, .type = "1", .endtime = to, .version = version};
        return record;
    };
    SelfADAppInfo info;
    struct Case {
        int installed;
        std::vector<SelfADServerData> notices;
        const char* minimum;
        bool upToDate, tooOld;
    };
    // Version 200 is behind 2.0.1, which is valid up to this second; 2.1.0 ended a second ago.
    // Version 201 equals 2.0.1 and is up to date, but is below the minimum 2.0.2. The unreadable
    // version "new" is no update, and a minimum equal to the installed version is enough. An
    // installed version of 0 counts as too old even without a minimum.
    for (const Case& c : {Case{200, {notice("2.0.1", 0, now), notice("2.1.0", 0, now - 1)}, "", false, false},
                          Case{201, {notice("1.9.9", now, now), notice("2.0.1", 0, now)}, "2.0.2", true, true},
                          Case{201, {notice("new", 0, now)}, "2.0.1", true, false},
                          Case{0, {notice("2.0.1", 0, now)}, "", true, true}, Case{1, {}, "", true, false}}) {
        phone.answers["apk/getApkVersionCode"] = c.installed;
        Configure(std::string("pavilo_selfad_min_version_and=") + c.minimum);
        EXPECT_EQ(info.IsAppUpToDate("host", c.notices), c.upToDate) << c.installed;
        EXPECT_EQ(info.IsAppVersionTooOld("host"), c.tooOld) << c.installed;
    }
}

// From the start of the program on, as other modules reach it.
TEST_F(SelfADTest, TheServerIsAskedUpToFourTimesAndAnswersOnce) {
    // The first three replies are failures of different kinds, and each leads to another request.
    // The fourth succeeds although its list holds a 5 and its record an unknown field.
    WebServer server({WebServer::Page("{}"), "", WebServer::Page(R"({"status": 0})"),
                      WebServer::Page(R"({"status": 1, "data": [5, {"type": "4", "logo": "host.png", "more": {}}]})")});
    Configure("pavilo_selfad_target_and=com.quillo.host\napp_server=" + server.url);
    // Replaces the fixture's mocks by the real services, so time now passes only through frames.
    SelfADInitializer().Initialize();
    auto playTo = [&](float seconds) {
        while (SelfADServiceProvider::WatchDog->UpTime() < seconds) {
            // Lets a reply arrive before game time moves on.
            FinishWorkers(true);
            world.Frame(0.3f);
        }
    };
    auto dog = Find<SelfADWatchDog>();
    // The pauses grow by a minute each: requests follow at about 0, 60, 180 and 360 seconds. The
    // checks keep a few seconds' distance because time moves in steps.
    for (auto [seconds, requests] : {std::pair(1, 1), {59, 1}, {62, 2}, {179, 2}, {183, 3}, {359, 3}, {365, 4}}) {
        playTo(float(seconds));
        EXPECT_EQ(server.requests.size(), size_t(requests)) << seconds;
    }
    server.Finish();
    // Platform 2 is Android with a channel other than A005; the fixture sets A018.
    EXPECT_THAT(server.requests, testing::Each(EndsWith(R"({"app_key":"com.quillo.host","platform":2})")));

    phone.answers["pavilo/getLaunchAppParams"] = R"({"fromAppKey":"host","subPackageName":"police"})";
    types.Module("game");
    types.Add<SelfADOmniApi>();
    EXPECT_EQ(OMNI::SelfAD::GetLaunchData().subPackageName, "police");
    EXPECT_TRUE(OMNI::SelfAD::ShowSelfAD().IsDefault());    // too early
    dog->object->Destroy();
    world.Frame(0.1f);
}

}  // namespace
