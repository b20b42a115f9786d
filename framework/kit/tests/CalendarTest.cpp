/*
 * Checks lunar names, double hours, solar terms and holidays against fixed dates. Many cases lie
 * just inside or just outside a limit, so that a shift by one day or minute shows up.
 */
#include <gmock/gmock.h>

#include "kit/ChineseLunisolarCalendar.h"
#include "kit/HolidayUtil.h"

using namespace quillo;

namespace {

using Day = ChineseLunisolarCalendar;

TEST(CalendarTest, DaysHaveTheirLunarNames) {
    struct Case { Date date; const char *lunar, *ganZhi, *animal; };
    // The animal goes by the year of the Western date, the year names by the lunar one: 9 February
    // 2024 is still in 癸卯 but already has 龙.
    for (const Case& c : {Case{Date::Of(1888, 2, 12), "农历一八八八年正月初一", "戊子年甲寅月癸丑日", "鼠"},
                          Case{Date::Of(2000, 1, 1), "农历一九九九年十一月廿五", "己卯年丙子月戊午日", "龙"},
                          Case{Date::Of(2020, 5, 23), "农历二零二零年闰四月初一", "庚子年辛巳月丙寅日", "鼠"},
                          Case{Date::Of(2023, 3, 22, 23, 59), "农历二零二三年闰二月初一", "癸卯年乙卯月己卯日", "兔"},
                          Case{Date::Of(2024, 2, 9), "农历二零二三年腊月三十", "癸卯年乙丑月癸卯日", "龙"},
                          Case{Date::Of(2024, 2, 10), "农历二零二四年正月初一", "甲辰年丙寅月甲辰日", "龙"},
                          Case{Date::Of(2033, 12, 22), "农历二零三三年闰十一月初一", "癸丑年甲子月丁未日", "牛"},
                          Case{Date::Of(2111, 2, 8), "农历二一一一年正月初一", "辛未年庚寅月戊寅日", "羊"},
                          Case{Date::Of(2111, 12, 31), "农历二一一一年腊月初一", "辛未年辛丑月甲辰日", "羊"}}) {
        Day day(c.date);
        EXPECT_EQ(day.DateInChinese(), c.lunar);
        EXPECT_EQ(day.GanZhiDateString(), c.ganZhi) << c.lunar;
        EXPECT_EQ(day.AnimalString(), c.animal) << c.lunar;
    }
    // The supported range ends at the first and last dates of the table, both included; the days
    // next to it throw.
    EXPECT_THROW(Day(Date::Of(1888, 2, 11)), ChineseLunisolarCalendarException);
    EXPECT_THROW(Day(Date::Of(2112, 1, 1)), ChineseLunisolarCalendarException);
}

TEST(CalendarTest, DoubleHoursBeginAfterTheOddHour) {
    struct Case { int hour, minute; const char* name; };
    // A double hour includes its closing hour but not its opening one: 1:00 still belongs to 甲子,
    // 1:01 to 乙丑. At 23:01 the name is the same as at 0:30 of that date.
    for (const Case& c : {Case{23, 0, "乙亥"}, Case{23, 1, "甲子"}, Case{0, 30, "甲子"}, Case{1, 0, "甲子"}, Case{1, 1, "乙丑"},
                          Case{12, 0, "庚午"}})
        EXPECT_EQ(Day(Date::Of(2024, 2, 10, c.hour, c.minute)).HourInChinese(), c.name) << c.hour << ":" << c.minute;
}

TEST(CalendarTest, EachYearHasItsSolarTerms) {
    std::string terms;
    // The day number runs past January into the later months, up to the 366 days of 2024. Days
    // without a term add nothing, so a missing or repeated term would change the text.
    for (int day = 1; day <= 366; day++) terms += Day(Date::Of(2024, 1, day)).ChineseTwentyFourDay();
    EXPECT_EQ(terms, "小寒大寒立春雨水惊蛰春分清明谷雨立夏小满芒种夏至小暑大暑立秋处暑白露秋分寒露霜降立冬小雪大雪冬至");
    EXPECT_EQ(Day(Date::Of(2024, 2, 4)).ChineseTwentyFourDay(), "立春");
}

TEST(CalendarTest, FirstMatchingRuleDecidesTheHoliday) {
    struct Case { int year, month, day; ChineseHoliday holiday; };
    using enum ChineseHoliday;
    // Some dates match two rules: 1 October 2020 goes to 中秋节 before 国庆节, and Saturday 24 February
    // 2024 to 寒假_春节 before 周末. The winter break runs from 15 days before the lunar new year, here
    // 10 February 2024, to 14 days after it.
    for (const Case& c : {Case{2020, 10, 1, 中秋节}, Case{2020, 10, 4, 国庆节}, Case{2024, 1, 25, 无}, Case{2024, 1, 26, 寒假_春节},
                          Case{2024, 2, 24, 寒假_春节}, Case{2024, 2, 25, 周末}, Case{2024, 2, 26, 无}, Case{2025, 1, 1, 元旦},
                          Case{2028, 6, 27, 端午节}, Case{2024, 6, 28, 无}, Case{2024, 6, 29, 暑假}, Case{2024, 9, 1, 暑假},
                          Case{2024, 9, 2, 无}, Case{2048, 2, 29, 周末}}) {
        Date date = Date::Of(c.year, c.month, c.day);
        EXPECT_EQ(HolidayUtil::GetHoliday(date), c.holiday) << c.year << "-" << c.month << "-" << c.day;
        HolidayUtil::ComplexMatch(date, [&](bool isHoliday, ChineseHoliday) { EXPECT_EQ(isHoliday, c.holiday != 无); });
    }
}

}  // namespace
