#include "bridge/ParentCenterData.h"
#include "bridge/tests/PhoneTest.h"
#include "memory/DebugBuild.h"
#include "memory/LeagueTotal.h"

using namespace quillo;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

TEST_F(PhoneTest, EventsContainTheSavedAge) {
    plugin.Provide("com.quillo.qlmodule.system.jni.PlatformSystem", std::make_shared<PlatformSystem>());    // logs full calls
    std::string log;
    int listener = engineLog.Listen([&](const LogLine& line) { log += line.text + "\n"; });
    for (auto [birthday, age] : {std::pair("", "null周岁"), {"20230701", "3-4周岁"}, {"20200101", "6+周岁"}, {"20190101", "7-8周岁"}}) {
        ParentCenterData::SetBirthday(birthday);
        plugin.calls.clear();
        police::LeagueTotal::SendEventByNoLabel("zqmpl001");
        police::LeagueTotal::SendEvent("zqmpl004", "easy");
        std::erase_if(plugin.calls, [](const std::string& call) { return !call.starts_with("sendEvent"); });
        EXPECT_THAT(plugin.calls, ElementsAre("sendEventUMeng zqmpl001 " + std::string(age) + " false",
                                              "sendEventWithMap zqmpl004 " + std::string(age) + " easy false"));
    }
    engineLog.StopListening(listener);
    EXPECT_THAT(log, Not(HasSubstr("周岁")));
}

}  // namespace
