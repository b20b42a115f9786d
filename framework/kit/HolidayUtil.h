#pragma once

#include <functional>

#include "base/Date.h"
#include "base/Type.h"

namespace quillo {

using namespace engine;

enum class ChineseHoliday {
    无 = 0, 元旦 = 1, 清明节 = 2, 劳动节 = 3, 儿童节 = 4, 端午节 = 5, 暑假 = 6, 中秋节 = 7, 国庆节 = 8, 寒假_春节 = 9, 周末 = 99
};

// Tells whether a day is free in China: a festival, school holidays or a weekend.
struct HolidayUtil {
    struct HolidayRules;
    static ChineseHoliday GetHoliday(const Date& dt);    // a festival or school holiday takes precedence over a weekend
    static bool IsInHoliday(const Date& dt) { return GetHoliday(dt) != ChineseHoliday::无; }
    // Calls `matchResult` once with the results of both functions above. Returns true if the day is free.
    static bool ComplexMatch(const Date& dt, const std::function<void(bool isHoliday, ChineseHoliday holiday)>& matchResult);
};

}  // namespace quillo
