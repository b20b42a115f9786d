#include "account/ParentVerification.h"
#include "account/PluginGameCenter.h"
#include "account/PluginGameCenterExt.h"
#include "base/Text.h"
#include "bridge/tests/PhoneTest.h"
#include "core/VelmoCfg.h"
#include "data/Json.h"
#include "facade/OMNI.h"
#include "shell/NativePluginEventHandler.h"
#include "ui/Button.h"
#include "web/Escape.h"
#include "web/tests/WebServer.h"

using namespace quillo;
using testing::AllOf;
using testing::AnyOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace rooms {
void bridge(engine::TypeList&);
void account(engine::TypeList&);
}  // namespace rooms

namespace {

// Calls go through the call facade, as from other modules.
class AccountTest : public PhoneTest {
protected:
    AccountTest() {
        if (!Find(MessageObject)) {
            rooms::bridge(types);
            rooms::account(types);
            Object::Create(MessageObject)->Add<NativePluginEventHandler>();
            PluginGameCenterExtInitializer().Initialize();
        }
        Configure("");
        listener = engineLog.Listen([this](const LogLine& line) { log += line.text + "\n"; });
        plugin.onCall = [this](const std::string& call) { log += call + "\n"; };
    }
    ~AccountTest() override {
        engineLog.StopListening(listener);
        plugin.onCall = nullptr;
    }
    static void Configure(const std::string& server) {
        VelmoCfg::Reload("[app]\naccount_center_gameid=police\naccount_server=" + server);
    }
    static void LogIn(const Data& account) {
        phone.answers["account/getUserInfo"] = account;
        plugin.Send(MessageObject, "PARENT_CENTER_USER_CHANGE_CALLBACK", "changed");
        world.Frame(0.02f);
    }
    std::string log;    // with the requests to the phone
    int listener;
};

TEST_F(AccountTest, EveryOperationIsFound) {
    std::vector<std::string> missing;
    OMNI::VisitAll([&](const OmniApi::Target& target) {
        for (const char* module : {"GameCenterOmniApi", "ParentCenterDataOmniApi", "GlobalOmniApi"})
            if (!target.method && target.key.find(module) != std::string::npos) missing.push_back(target.key);
    });
    EXPECT_THAT(missing, IsEmpty());
}

// The stand-in asks a sum. On this test's date the second answer is right.
TEST_F(AccountTest, OpensOneParentalGateAtATime) {
    std::vector<std::string> heard;
    auto show = [&](const std::string& who) {
        OMNI::GameCenter::VerifyShow(ParentCenterVerifyType::KidVerify, [&heard, who] { heard.push_back(who + " passes"); },
                                     [&heard, who] { heard.push_back(who + " is turned away"); });
    };
    auto answer = [&](size_t button) {
        FindAll<Button>().at(button)->click.Raise();
        for (int i = 0; i < 3; i++) world.Frame(0.02f);
        return std::exchange(heard, {});
    };
    show("child");
    EXPECT_TRUE(OMNI::GameCenter::VerifyIsShown());
    show("cat");
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("cat is turned away"));
    EXPECT_THAT(answer(0), ElementsAre("child is turned away"));
    EXPECT_FALSE(OMNI::GameCenter::VerifyIsShown());

    OMNI::GameCenter::VerifyShow([&] { show("father"); }, nullptr);
    EXPECT_THAT(answer(1), IsEmpty()) << "the next question is there";
    EXPECT_THAT(answer(1), ElementsAre("father passes"));

    OMNI::GameCenter::VerifyShow([&] { show("mother"); }, nullptr);
    plugin.Send(MessageObject, "VERIFY_CALLBACK", "1");    // a second answer to the same question
    EXPECT_THAT(answer(1), IsEmpty());
    EXPECT_THAT(answer(1), ElementsAre("mother passes"));
}

struct Mute {    // stands for a plug-in that cannot ask
    static void Describe(Type<Mute>&) {}
};

TEST_F(AccountTest, NobodyPassesWhenThePhoneCannotAsk) {
    plugin.Provide("com.quillo.qlmodule.system.jni.PlatformSystem", std::make_shared<Mute>());
    int refused = 0;
    for (int i = 0; i < 2; i++) OMNI::GameCenter::VerifyShow(nullptr, [&] { refused++; });
    EXPECT_EQ(refused, 2);
    EXPECT_FALSE(OMNI::GameCenter::VerifyIsShown());
}

TEST_F(AccountTest, ReportsTheLoginAtOnceAndNeverLogsIt) {
    std::vector<std::string> heard;
    phone.answers["account/isLogin"] = true;
    PluginGameCenter::setUserCallback([&](const std::string& message) {
        heard.push_back(message + (PluginGameCenterExt::IsLogedIn() ? " in" : " out"));
    });
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("1 out"));
    struct Case {
        const char* said;
        bool isIn;
    };
    for (const Case& c : {Case{R"({"ident": "secret"})", true}, Case{"null", false}, Case{R"("{\"ident\": \"secret\"}")", true},
                          Case{"7", false}, Case{R"("\"{\\\"ident\\\": \\\"secret\\\"}\"")", true}, Case{"true", false},
                          Case{R"({"ident": null, "name": "secret"})", false}, Case{R"({"ident": "secret\nEvil: 1"})", false},
                          Case{R"("{\"ident\": \"secret")", false}, Case{R"(["secret"])", false}}) {
        LogIn(ParseJson(c.said));
        EXPECT_THAT(std::exchange(heard, {}), ElementsAre(c.isIn ? "changed in" : "changed out")) << c.said;
    }
    PluginGameCenter::ShowUserInfo();
    EXPECT_THAT(log, AllOf(HasSubstr("business/showParentCenter"), Not(HasSubstr("secret"))));
    PluginGameCenter::setUserCallback([](const std::string&) {});
}

struct Medals {
    int stars = 0;
    std::string name;
    static void Describe(Type<Medals>& type) {
        type.Field("stars", &Medals::stars);
        type.Field("name", &Medals::name);
    }
};

// Await waits for all answers and returns what the callbacks were told.
class CloudTest : public AccountTest {
protected:
    std::string Await() {
        FinishWorkers(true);
        world.Frame(0.02f);
        return std::exchange(heard, "");
    }
    std::string heard;
    std::function<void()> saved = [this] { heard += "saved "; };
    std::function<void(std::string)> failed = [this](const std::string& why) { heard += "failed: " + why; };
};

// The server saves one text for each account.
TEST_F(CloudTest, FetchesWhatWasSaved) {
    std::map<std::string, std::string> accounts;
    WebServer server([&](const WebServer::Caller& caller) {
        std::map<std::string, std::string> form;
        for (const std::string& field : Split(caller.asked.substr(caller.asked.find("\r\n\r\n") + 4), '&'))
            form[field.substr(0, field.find('='))] = PlusUnescaped(field.substr(field.find('=') + 1));
        std::string& kept = accounts[form["ident"] + " " + form["platform_id"]];
        if (caller.asked.starts_with("POST /sysgamedata ")) kept = form["game_data"];
        caller.Send(WebServer::Page(WriteJson(Data::Map{{"status", 1}, {"data", Data::List{Data::Map{{"game_data", kept}}}}})));
    });
    Configure(server.url);
    LogIn(Data::Map{{"ident", "secret & more"}});
    OMNI::GameCenter::UploadGameData(Medals{3, "塔维"}, saved, failed);
    EXPECT_EQ(Await(), "saved ");
    OMNI::GameCenter::FetchGameData<Medals>([&](const Medals& back) { heard = back.name + std::to_string(back.stars); }, failed);
    EXPECT_EQ(Await(), "塔维3");
    const int faults = engineLog.Faults();
    OMNI::GameCenter::FetchGameData<Medals>(nullptr, failed);    // no callback for the data
    EXPECT_EQ(Await(), "");
    EXPECT_EQ(engineLog.Faults(), faults);
    std::vector<uint8_t> bytes{0, 255, '&'}, back;
    OMNI::GameCenter::UploadGameDataBinary(bytes, saved, failed);
    EXPECT_EQ(Await(), "saved ");
    OMNI::GameCenter::FetchGameDataBinary([&](const std::vector<uint8_t>& data) { back = data; }, failed);
    EXPECT_EQ(Await(), "");
    EXPECT_EQ(back, bytes);
    server.Finish();
    EXPECT_THAT(accounts, ElementsAre(testing::Key("secret & more police")));
    EXPECT_THAT(log, Not(AnyOf(HasSubstr("secret"), HasSubstr("塔维"))));
}

TEST_F(CloudTest, CallsBackOnceForEachRequest) {
    struct Case {
        const char *answer, *heard;
    };
    LogIn(Data::Map{{"ident", "secret"}});
    for (const Case& c : {Case{R"({"status": 1, "data": [{"game_data": "{\"stars\": 3}"}]})", "3 3 "},
                          Case{R"({"status": 1, "data": [{"game_data": ""}]})", "0 0 "},
                          Case{R"({"status": 1, "data": [{"game_data": "{\"sta"}]})", "0 0 "},
                          Case{R"({"status": 1, "data": []})", "0 0 "}, Case{R"({"status": 1, "data": {"game_data": "3"}})", "0 0 "},
                          Case{R"({"status": 0, "info": "full "})", "failed: full failed: full "}}) {
        WebServer server({WebServer::Page(c.answer), WebServer::Page(c.answer)});
        Configure(server.url);
        for (int i = 0; i < 2; i++)
            OMNI::GameCenter::FetchGameData<Medals>([&](Medals back) { heard += std::to_string(back.stars) + " "; }, failed);
        EXPECT_EQ(Await(), c.heard) << c.answer;
        EXPECT_EQ(Await(), "");
    }
}

TEST_F(CloudTest, SavesNothingWithoutLogin) {
    WebServer server({WebServer::Page("{}")});
    Configure(server.url);
    LogIn({});
    OMNI::GameCenter::UploadGameData(3, saved, failed);
    OMNI::GameCenter::FetchGameDataBinary([&](const auto&) { heard = "fetched"; }, failed);
    EXPECT_EQ(Await(), "");
    phone.answers["account/getUserInfo"] = Data::Map{{"ident", "secret"}};
    VelmoCfg::Reload("[app]\naccount_server=" + server.url);
    OMNI::GameCenter::UploadGameData(3, saved, failed);
    EXPECT_EQ(Await(), "");
    EXPECT_THAT(log, HasSubstr("account_center_gameid未设置"));
    server.Finish();
    EXPECT_THAT(server.requests, IsEmpty());
}

TEST_F(AccountTest, OtherModulesLearnTheChildsAge) {
    EXPECT_EQ(OMNI::ParentCenterData::BabyAge(), -1);
    EXPECT_EQ(OMNI::ParentCenterData::BabyAgeForAnalytics(), "未设置");
    OMNI::Global::KeyChainSet("PCData_Birthday", "20190301");
    OMNI::Global::KeyChainSet("nickname", "小明");
    EXPECT_EQ(OMNI::ParentCenterData::BabyAge(), 7);
    EXPECT_EQ(OMNI::ParentCenterData::BabyAgeForAnalytics(), "6+岁");
    EXPECT_EQ(OMNI::ParentCenterData::Name(), "小明");
    OMNI::Global::KeyChainDel("nickname");
    EXPECT_EQ(OMNI::ParentCenterData::Name(), "");
}

}  // namespace
