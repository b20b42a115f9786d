/*
 * Finds the holiday of a date by looking it up in a table of day ranges, in both the lunar and the
 * solar calendar. Only if no range matches does the weekday decide, and ComplexMatch passes the
 * same result to a callback.
 */
#include "kit/HolidayUtil.h"

#include "kit/ChineseLunisolarCalendar.h"

namespace quillo {

using enum ChineseHoliday;
enum Calendar { Lunar, Solar };

// Free days of a month in the lunar or solar calendar. The first match counts.
struct HolidayUtil::HolidayRules {
    Calendar calendar;
    int month, from, to;
    ChineseHoliday holiday;
};
// The lunar rows come first, so the 15th day of the eighth lunar month is 中秋节 even if it falls on
// 1 October. A range can't cross the end of a month, which is why 暑假 takes four rows.
static constexpr HolidayUtil::HolidayRules rules[] = {
    {Lunar, 12, 16, 30, 寒假_春节},
    {Lunar, 1, 1, 15, 寒假_春节},
    {Lunar, 5, 5, 7, 端午节},
    {Lunar, 8, 15, 17, 中秋节},
    {Solar, 1, 1, 3, 元旦},
    {Solar, 4, 5, 7, 清明节},
    {Solar, 5, 1, 3, 劳动节},
    {Solar, 6, 1, 3, 儿童节},
    {Solar, 6, 29, 30, 暑假},
    {Solar, 7, 1, 31, 暑假},
    {Solar, 8, 1, 31, 暑假},
    {Solar, 9, 1, 1, 暑假},
    {Solar, 10, 1, 7, 国庆节}};

ChineseHoliday HolidayUtil::GetHoliday(const Date& dt) {
    ChineseLunisolarCalendar lunar(dt);
    Date::Parts solar = dt.InParts();
    for (const HolidayRules& rule : rules) {
        int month = rule.calendar == Lunar ? lunar.Month() : solar.month;
        int day = rule.calendar == Lunar ? lunar.Day() : solar.day;
        if (month == rule.month && day >= rule.from && day <= rule.to) return rule.holiday;
    }
    // Weekday 0 is Sunday and 6 is Saturday.
    return solar.weekday == 0 || solar.weekday == 6 ? 周末 : 无;
}

bool HolidayUtil::ComplexMatch(const Date& dt, const std::function<void(bool, ChineseHoliday)>& matchResult) {
    ChineseHoliday holiday = GetHoliday(dt);
    matchResult(holiday != 无, holiday);
    return holiday != 无;
}

}  // namespace quillo
