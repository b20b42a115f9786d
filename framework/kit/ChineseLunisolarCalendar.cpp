#include "kit/ChineseLunisolarCalendar.h"

#include <algorithm>
#include <array>
#include <bit>
#include <iterator>

#include "base/Text.h"

namespace quillo {
namespace {

// The lunar years. Bits 13 to 16: the month that a leap month follows, 0 for none. Bits 12 to 0: the months in their order,
// 1 for 30 days, 0 for 29. In 2097 the seventh month begins seconds after midnight; some calendars have it a day earlier.
constexpr int FirstYear = 1888;
constexpr int _lunar_month_days[] = {
    0x01694, 0x016AA,                                                                            // 1888
    0x04AD5, 0x00AB6, 0x0C4B7, 0x004AE, 0x00A56, 0x0B52A, 0x01D2A, 0x00D54, 0x075AA, 0x0156A,    // 1890
    0x1096D, 0x0095C, 0x014AE, 0x0AA4D, 0x01A4C, 0x01B2A, 0x08D55, 0x00AD4, 0x0135A, 0x0495D,    // 1900
    0x0095C, 0x0D49B, 0x0149A, 0x01A4A, 0x0BAA5, 0x016A8, 0x01AD4, 0x052DA, 0x012B6, 0x0E937,    // 1910
    0x0092E, 0x01496, 0x0B64B, 0x00D4A, 0x00DA8, 0x095B5, 0x0056C, 0x012AE, 0x0492F, 0x0092E,    // 1920
    0x0CC96, 0x01A94, 0x01D4A, 0x0ADA9, 0x00B5A, 0x0056C, 0x0726E, 0x0125C, 0x0F92D, 0x0192A,    // 1930
    0x01A94, 0x0DB4A, 0x016AA, 0x00AD4, 0x0955B, 0x004BA, 0x0125A, 0x0592B, 0x0152A, 0x0F695,    // 1940
    0x00D94, 0x016AA, 0x0AAB5, 0x009B4, 0x014B6, 0x06A57, 0x00A56, 0x1152A, 0x01D2A, 0x00D54,    // 1950
    0x0D5AA, 0x0156A, 0x0096C, 0x094AE, 0x014AE, 0x00A4C, 0x07D26, 0x01B2A, 0x0EB55, 0x00AD4,    // 1960
    0x012DA, 0x0A95D, 0x0095A, 0x0149A, 0x09A4D, 0x01A4A, 0x11AA5, 0x016A8, 0x016D4, 0x0D2DA,    // 1970
    0x012B6, 0x00936, 0x09497, 0x01496, 0x1564B, 0x00D4A, 0x00DA8, 0x0D5B4, 0x0156C, 0x012AE,    // 1980
    0x0A92F, 0x0092E, 0x00C96, 0x06D4A, 0x01D4A, 0x10D65, 0x00B58, 0x0156C, 0x0B26D, 0x0125C,    // 1990
    0x0192C, 0x09A95, 0x01A94, 0x01B4A, 0x04B55, 0x00AD4, 0x0F55B, 0x004BA, 0x0125A, 0x0B92B,    // 2000
    0x0152A, 0x01694, 0x096AA, 0x015AA, 0x12AB5, 0x00974, 0x014B6, 0x0CA57, 0x00A56, 0x01526,    // 2010
    0x08E95, 0x00D54, 0x015AA, 0x049B5, 0x0096C, 0x0D4AE, 0x0149C, 0x01A4C, 0x0BD26, 0x01AA6,    // 2020
    0x00B54, 0x06D6A, 0x012DA, 0x1695D, 0x0095A, 0x0149A, 0x0DA4B, 0x01A4A, 0x01AA4, 0x0BB54,    // 2030
    0x016B4, 0x00ADA, 0x0495B, 0x00936, 0x0F497, 0x01496, 0x0154A, 0x0B6A5, 0x00DA4, 0x015B4,    // 2040
    0x06AB6, 0x0126E, 0x1092F, 0x0092E, 0x00C96, 0x0CD4A, 0x01D4A, 0x00D64, 0x0956C, 0x0155C,    // 2050
    0x0125C, 0x0792E, 0x0192C, 0x0FA95, 0x01A94, 0x01B4A, 0x0AB55, 0x00AD4, 0x014DA, 0x08A5D,    // 2060
    0x00A5A, 0x1152B, 0x0152A, 0x01694, 0x0D6AA, 0x015AA, 0x00AB4, 0x094BA, 0x014B6, 0x00A56,    // 2070
    0x07527, 0x00D26, 0x0EE53, 0x00D54, 0x015AA, 0x0A9B5, 0x0096C, 0x014AE, 0x08A4E, 0x01A2C,    // 2080
    0x11D26, 0x01AA4, 0x01B54, 0x0CD6A, 0x00ADA, 0x0095C, 0x0949D, 0x0149A, 0x01A2A, 0x05B25,    // 2090
    0x01AA4, 0x0FB52, 0x016B4, 0x00ABA, 0x0A95B, 0x00936, 0x01496, 0x09A4B, 0x0154A, 0x136A5,    // 2100
    0x00DA4, 0x015AC                                                                             // 2110
};

constexpr int LeapMonth(int entry) { return ChineseLunisolarCalendar::GetBitInt(entry, 4, 13); }
constexpr int MonthDays(int entry, int month) { return 29 + ChineseLunisolarCalendar::GetBitInt(entry, 1, 13 - month); }

// The days on which the lunar years begin.
constexpr auto _solar_1_1 = [] {
    std::array<int64_t, std::size(_lunar_month_days)> days{};
    days[0] = ChineseLunisolarCalendar::SolarToInt(FirstYear, 2, 12);
    for (size_t i = 1; i < days.size(); i++) {
        int last = _lunar_month_days[i - 1];
        days[i] = days[i - 1] + 29 * (LeapMonth(last) ? 13 : 12) + std::popcount(last & 0x1FFFu);
    }
    return days;
}();

constexpr int GanZhiStartYear = 1864, AnimalStartYear = 1888;    // 甲子, and a year of the rat

struct SolarTerm {
    const char* name;
    int minutes;    // after the first one, in the year 1900
};
constexpr SolarTerm sTermInfo[] = {
    {"小寒", 0},      {"大寒", 21208},  {"立春", 42467},  {"雨水", 63836},  {"惊蛰", 85337},  {"春分", 107014},
    {"清明", 128867}, {"谷雨", 150921}, {"立夏", 173149}, {"小满", 195551}, {"芒种", 218072}, {"夏至", 240693},
    {"小暑", 263343}, {"大暑", 285989}, {"立秋", 308563}, {"处暑", 331033}, {"白露", 353350}, {"秋分", 375494},
    {"寒露", 397447}, {"霜降", 419210}, {"立冬", 440795}, {"小雪", 462224}, {"大雪", 483532}, {"冬至", 504758}};
constexpr double MinutesOfAYear = 525948.76;

// Returns one of the characters; the index wraps around.
std::string Sign(std::string_view signs, int64_t index) {
    return std::string(UnitPart(signs, size_t(index) % Units(signs), 1));
}

std::string GanZhi(int64_t gan, int64_t zhi) {
    return Sign("甲乙丙丁戊己庚辛壬癸", gan) + Sign("子丑寅卯辰巳午未申酉戌亥", zhi);
}

}  // namespace

ChineseLunisolarCalendar::ChineseLunisolarCalendar(Date dt) : _datetime(dt) {
    Date::Parts at = dt.InParts();
    int64_t day = SolarToInt(at.year, at.month, at.day);
    auto next = std::ranges::upper_bound(_solar_1_1, day);
    if (next == _solar_1_1.begin() || at.year >= FirstYear + int(_solar_1_1.size()))
        throw ChineseLunisolarCalendarException("no lunar date is known for a day of " + std::to_string(at.year));
    size_t index = size_t(next - _solar_1_1.begin()) - 1;
    int entry = _lunar_month_days[index], leap = LeapMonth(entry);

    _lYear = FirstYear + int(index);
    _lMonth = 1;
    _lDay = int(day - _solar_1_1[index]) + 1;
    for (; _lDay > MonthDays(entry, _lMonth); _lMonth++) _lDay -= MonthDays(entry, _lMonth);
    _lIsLeapYear = leap != 0;
    _lIsLeapMonth = leap && _lMonth == leap + 1;
    if (leap && _lMonth > leap) _lMonth--;
}

// --- In words ---

std::string ChineseLunisolarCalendar::DateInChinese() const {
    return "农历" + YearInChinese() + (_lIsLeapMonth ? "闰" : "") + MonthInChinese() + DayInChinese();
}

std::string ChineseLunisolarCalendar::YearInChinese() const {
    std::string text;
    for (char digit : std::to_string(_lYear)) text += Sign("零一二三四五六七八九", digit - '0');
    return text + "年";
}

std::string ChineseLunisolarCalendar::MonthInChinese() const {
    constexpr const char* names[] = {"正月", "二月", "三月", "四月", "五月", "六月", "七月", "八月", "九月", "十月", "十一月", "腊月"};
    return names[_lMonth - 1];
}

std::string ChineseLunisolarCalendar::DayInChinese() const {
    if (_lDay % 10 == 0) return Sign("初二三", _lDay / 10 - 1) + "十";
    return Sign("初十廿", _lDay / 10) + Sign("日一二三四五六七八九", _lDay % 10);
}

// --- Stems, branches and animals ---

int64_t ChineseLunisolarCalendar::GanZhiDay() const {
    return (_datetime.ticks - Date::Of(1883, 7, 19).ticks) / Date::Day;    // that was a 甲子
}

std::string ChineseLunisolarCalendar::GanZhiYearString() const {
    return GanZhi(_lYear - GanZhiStartYear, _lYear - GanZhiStartYear) + "年";
}

std::string ChineseLunisolarCalendar::GanZhiMonthString() const {
    return GanZhi(2 * (_lYear - GanZhiStartYear) + 1 + _lMonth, 1 + _lMonth) + "月";
}

std::string ChineseLunisolarCalendar::GanZhiDayString() const { return GanZhi(GanZhiDay(), GanZhiDay()) + "日"; }

std::string ChineseLunisolarCalendar::HourInChinese() const {
    Date::Parts at = _datetime.InParts();
    int doubleHour = (at.hour + (at.minute != 0)) / 2 % 12;    // the first one from 23:01 to 1:00
    return GanZhi(2 * GanZhiDay() + doubleHour, doubleHour);
}

int ChineseLunisolarCalendar::Animal() const { return (_datetime.InParts().year - AnimalStartYear) % 12 + 1; }
std::string ChineseLunisolarCalendar::AnimalString() const { return Sign("鼠牛虎兔龙蛇马羊猴鸡狗猪", Animal() - 1); }

std::string ChineseLunisolarCalendar::ChineseTwentyFourDay() const {
    Date first = Date::Of(1900, 1, 6, 2, 5);
    for (const SolarTerm& term : sTermInfo) {
        double minutes = MinutesOfAYear * (_datetime.InParts().year - 1900) + term.minutes;
        int64_t begins = first.ticks + int64_t(minutes * 60 * Date::Second);
        if (begins / Date::Day == _datetime.ticks / Date::Day) return term.name;
    }
    return "";
}

}  // namespace quillo
