#include "base/Date.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <iterator>

namespace engine {
namespace {

constexpr int64_t DaysTo1970 = 719162;
constexpr const char* Weekdays[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
constexpr const char* Months[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};

int64_t SecondsSince1970(int64_t ticks) {
    int64_t since = ticks - DaysTo1970 * Date::Day;
    return since / Date::Second - (since % Date::Second < 0);
}

}  // namespace

Date Date::Of(int year, int month, int day, int hour, int minute, int second, Kind kind) {
    namespace chrono = std::chrono;
    chrono::sys_days first = chrono::year(year) / month / 1;
    int64_t days = first.time_since_epoch().count() + DaysTo1970 + day - 1;
    return {days * Day + (hour * 3600LL + minute * 60LL + second) * Second, kind};
}

Date::Parts Date::InParts() const {
    namespace chrono = std::chrono;
    chrono::sys_days day(chrono::days(ticks / Day - DaysTo1970));
    chrono::year_month_day date(day);
    int second = int(ticks % Day / Second);
    return {int(date.year()), int(unsigned(date.month())), int(unsigned(date.day())), second / 3600, second / 60 % 60,
            second % 60, int(chrono::weekday(day).c_encoding())};
}

Date Date::FromUnixMilliseconds(int64_t milliseconds) { return {DaysTo1970 * Day + milliseconds * (Second / 1000), Utc}; }
int64_t Date::Unix() const { return SecondsSince1970(ToUtc().ticks); }

Date Date::Now() {
    using namespace std::chrono;
    return FromUnixMilliseconds(duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count()).ToLocal();
}

Date Date::ToLocal() const {
    if (kind == Local) return *this;
    time_t moment = SecondsSince1970(ticks);
    tm local{};
    localtime_r(&moment, &local);
    return {ticks + local.tm_gmtoff * Second, Local};
}

Date Date::ToUtc() const {
    if (kind == Utc) return *this;
    Parts parts = InParts();
    tm local{};
    local.tm_year = parts.year - 1900, local.tm_mon = parts.month - 1, local.tm_mday = parts.day;
    local.tm_hour = parts.hour, local.tm_min = parts.minute, local.tm_sec = parts.second;
    local.tm_isdst = -1;
    mktime(&local);
    return {ticks - local.tm_gmtoff * Second, Utc};
}

std::string Date::ToHttp() const {
    Parts at = ToUtc().InParts();
    return fmt::format("{}, {:02} {} {:04} {:02}:{:02}:{:02} GMT", Weekdays[at.weekday], at.day, Months[at.month - 1], at.year,
                       at.hour, at.minute, at.second);
}

bool Date::ReadHttp(std::string_view text, Date& date) {
    int day, year, hour, minute, second;
    char name[4]{};
    if (std::sscanf(std::string(text).c_str(), "%*3[A-Za-z], %2d %3[A-Za-z] %4d %2d:%2d:%2d", &day, name, &year, &hour, &minute,
                    &second) < 6) return false;
    auto month = std::find(std::begin(Months), std::end(Months), std::string_view(name));
    if (month == std::end(Months) || year < 1) return false;
    Date given = Of(year, int(month - Months) + 1, day, hour, minute, second, Utc);
    if (given.ToHttp().substr(5) != text.substr(5)) return false;    // no such date, or more text after it
    date = given;
    return true;
}

}  // namespace engine
