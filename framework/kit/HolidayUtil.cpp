#include "kit/HolidayUtil.h"

#include "kit/ChineseLunisolarCalendar.h"

namespace quillo {
namespace {

using enum ChineseHoliday;

// Days of one month, by the lunar or by the common calendar. The first match counts.
struct HolidayRules {
    enum Calendar { Lunar, Solar } calendar;
    int month, from, to;
    ChineseHoliday holiday;
};
constexpr HolidayRules rules[] = {
    {HolidayRules::Lunar, 12, 16, 30, 寒假_春节},
    {HolidayRules::Lunar, 1, 1, 15, 寒假_春节},
    {HolidayRules::Lunar, 5, 5, 7, 端午节},
    {HolidayRules::Lunar, 8, 15, 17, 中秋节},
    {HolidayRules::Solar, 1, 1, 3, 元旦},
    {HolidayRules::Solar, 4, 5, 7, 清明节},
    {HolidayRules::Solar, 5, 1, 3, 劳动节},
    {HolidayRules::Solar, 6, 1, 3, 儿童节},
    {HolidayRules::Solar, 6, 29, 30, 暑假},
    {HolidayRules::Solar, 7, 1, 31, 暑假},
    {HolidayRules::Solar, 8, 1, 31, 暑假},
    {HolidayRules::Solar, 9, 1, 1, 暑假},
    {HolidayRules::Solar, 10, 1, 7, 国庆节}};

}  // namespace

void Describe(EnumType<ChineseHoliday>& type) {
    const std::pair<const char*, ChineseHoliday> names[] = {
        {"无", 无}, {"元旦", 元旦}, {"清明节", 清明节}, {"劳动节", 劳动节}, {"儿童节", 儿童节}, {"端午节", 端午节},
        {"暑假", 暑假}, {"中秋节", 中秋节}, {"国庆节", 国庆节}, {"寒假_春节", 寒假_春节}, {"周末", 周末}};
    for (auto [name, holiday] : names) type.Value(name, holiday);
}

ChineseHoliday HolidayUtil::GetHoliday(const Date& dt) {
    ChineseLunisolarCalendar lunar(dt);
    Date::Parts solar = dt.InParts();
    for (const HolidayRules& rule : rules) {
        bool isLunar = rule.calendar == HolidayRules::Lunar;
        int month = isLunar ? lunar.Month() : solar.month, day = isLunar ? lunar.Day() : solar.day;
        if (month == rule.month && day >= rule.from && day <= rule.to) return rule.holiday;
    }
    return solar.weekday == 0 || solar.weekday == 6 ? 周末 : 无;
}

bool HolidayUtil::ComplexMatch(const Date& dt, const std::function<void(bool, ChineseHoliday)>& matchResult) {
    ChineseHoliday holiday = GetHoliday(dt);
    matchResult(holiday != 无, holiday);
    return holiday != 无;
}

}  // namespace quillo
