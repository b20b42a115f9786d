#include "base/Date.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <ctime>

using namespace engine;

namespace {

class DateTest : public testing::Test {
protected:
    DateTest() { Zone("CET-1CEST,M3.5.0,M10.5.0/3"); }    // an hour ahead, two in summer
    ~DateTest() override { unsetenv("TZ"), tzset(); }
    static void Zone(const char* name) { setenv("TZ", name, 1), tzset(); }
};

TEST_F(DateTest, CountsTicksSinceTheYearOne) {
    EXPECT_EQ(Date::Of(1, 1, 1).ticks, 0);
    EXPECT_EQ(Date::FromUnix(0).ticks, 621355968000000000);
    EXPECT_EQ(Date::Of(9999, 12, 31, 23, 59, 59).ticks, 3155378975990000000);
    for (int64_t ticks = 0; ticks < Date::Of(2300, 1, 1).ticks; ticks += 97 * Date::Day + 12345 * Date::Second) {
        Date::Parts p = Date{ticks}.InParts();
        ASSERT_EQ(Date::Of(p.year, p.month, p.day, p.hour, p.minute, p.second).ticks, ticks);
    }
    EXPECT_EQ(Date::Of(2024, 2, 30).InParts().month, 3);
}

TEST_F(DateTest, UsesTheZoneOffsetOfTheDate) {
    Date winter = Date::FromUnix(1705314600), summer = Date::FromUnix(1721039400);    // 10:30 UTC each
    EXPECT_EQ(winter.ToLocal().InParts().hour, 11);
    EXPECT_EQ(summer.ToLocal().InParts().hour, 12);
    EXPECT_EQ(summer.ToLocal().ToUtc(), summer);
    EXPECT_EQ(Date::Of(2024, 7, 15, 12, 30).Unix(), 1721039400);
    EXPECT_EQ(Date::Of(1960, 1, 1, 1).Unix(), -315619200);
}

TEST_F(DateTest, ReadsAndWritesHttpDates) {
    const char* text = "Sun, 06 Nov 1994 08:49:37 GMT";
    Date date;
    ASSERT_TRUE(Date::ReadHttp(text, date));
    EXPECT_EQ(date.Unix(), 784111777);
    EXPECT_EQ(date.ToLocal().ToHttp(), text);
    for (const char* wrong : {"", "Sun", "Sun, 31 Jun 1994 08:49:37 GMT", "Sun, 06 Nov 1994 08:49:37 GMT and more",
                              "Sun, 06 Foo 1994 08:49:37 GMT", "Sun, 06 Nov 1994 8:49:37 GMT", "1994-11-06"})
        EXPECT_FALSE(Date::ReadHttp(wrong, date)) << wrong;
    EXPECT_EQ(date.Unix(), 784111777);
}

}  // namespace
