#pragma once

#include <string>

#include "base/Date.h"
#include "base/Error.h"

namespace quillo {

using namespace engine;

struct ChineseLunisolarCalendarException : IndexOutOfRangeException {
    using IndexOutOfRangeException::IndexOutOfRangeException;
};

// A festival that is on the same day of every lunar year.
struct LunarHoliday {
    int Month, Day;
    const char* Name;
};

// Converts a date to the traditional Chinese calendar: the lunar date, and the stem-branch names (干支) of year, month, day
// and hour. Supports dates from the lunar new year of 1888 to the end of 2111, and throws for others.
class ChineseLunisolarCalendar {
public:
    static constexpr LunarHoliday _lHolidayInfo[] = {
        {1, 1, "春节"}, {1, 15, "元宵节"}, {5, 5, "端午节"}, {7, 7, "七夕情人节"}, {7, 15, "中元节 盂兰盆节"},
        {8, 15, "中秋节"}, {9, 9, "重阳节"}, {12, 8, "腊八节"}, {12, 23, "北方小年(扫房)"}, {12, 24, "南方小年(掸尘)"}};

    explicit ChineseLunisolarCalendar(Date dt);

    Date OriginDateTime() const { return _datetime; }
    int Year() const { return _lYear; }                      // the solar year in which the lunar year begins
    int Month() const { return _lMonth; }                    // a leap month has the number of the month before it
    int Day() const { return _lDay; }
    bool IsLeapMonth() const { return _lIsLeapMonth; }
    bool IsChineseLeapYear() const { return _lIsLeapYear; }  // the lunar year has a leap month

    std::string DateInChinese() const;                       // 农历二零二零年闰四月初一
    std::string YearInChinese() const;                       // 二零二零年
    std::string MonthInChinese() const;                      // 四月
    std::string DayInChinese() const;                        // 初一

    std::string GanZhiDateString() const { return GanZhiYearString() + GanZhiMonthString() + GanZhiDayString(); }
    std::string GanZhiYearString() const;                    // 甲辰年
    std::string GanZhiMonthString() const;                   // 丙寅月
    std::string GanZhiDayString() const;                     // 甲辰日
    std::string HourInChinese() const;                       // 甲子: one of the day's twelve double hours

    // The year's zodiac animal, from 1 (rat) to 12 (pig). It changes on 1 January, not at the lunar new year.
    int Animal() const;
    std::string AnimalString() const;

    std::string ChineseTwentyFourDay() const;                // the solar term that begins on this day, "" for none

    // Returns `length` bits of `data`. The lowest of them is bit `shift`.
    static constexpr int GetBitInt(int data, int length, int shift) {
        return int(uint32_t(data) & ((1u << (length & 31)) - 1) << (shift & 31)) >> (shift & 31);
    }
    // Days since 1 March of the year 0.
    static constexpr int64_t SolarToInt(int64_t y, int64_t m, int64_t d) {
        m = (m + 9) % 12;
        y -= m / 10;
        return 365 * y + y / 4 - y / 100 + y / 400 + (306 * m + 5) / 10 + d - 1;
    }

private:
    int64_t GanZhiDay() const;

    Date _datetime;
    int _lYear, _lMonth, _lDay;
    bool _lIsLeapYear, _lIsLeapMonth;
};

}  // namespace quillo
