#include "core/TimeUtil.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <ctime>
#include <thread>

#include "base/Error.h"
#include "base/Log.h"

using namespace quillo;

namespace {

TEST(TimeUtilTest, TimestampsUseTheDaylightSavingTimeOfTheirDate) {
    setenv("TZ", "Europe/Berlin", 1);    // summer time came after 1970
    tzset();
    Date noon = Date::Of(2024, 7, 1, 12);
    EXPECT_EQ(TimeUtil::ToTimeStamp(noon), 1719828000u);
    EXPECT_EQ(TimeUtil::FromTimeStamp(1719828000), noon);
    EXPECT_EQ(TimeUtil::TimeStampFromString(TimeUtil::TimeStampToString(noon)), noon);
    EXPECT_THROW(TimeUtil::TimeStampFromString("12a"), FormatException);
    EXPECT_THROW(TimeUtil::TimeStampFromString("4294967296"), OverflowException);
    unsetenv("TZ");
    tzset();
}

TEST(RealtimeStopwatchTest, PausesDoNotCount) {
    std::string told;
    int listener = engineLog.Listen([&](const LogLine& line) { told = line.text; });
    {
        RealtimeStopwatch watch("loading");
        watch.Pause();
        watch.Stop(false);
        EXPECT_THROW(watch.Resume(), InvalidOperationException);
        watch.Start();    // runs, though it was paused when it stopped
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        watch.Pause();
        watch.Pause();
        std::this_thread::sleep_for(std::chrono::milliseconds(300));
        watch.Resume();
    }
    engineLog.StopListening(listener);
    float seconds = 0;
    ASSERT_EQ(std::sscanf(told.c_str(), "loading\ntook: %f seconds.", &seconds), 1) << told;
    EXPECT_GE(seconds, 0.02f);
    EXPECT_LT(seconds, 0.3f);
}

}  // namespace
