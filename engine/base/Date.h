#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// A moment as a calendar and a clock show it: in ticks of 100 ns since the start of the year 1, and whose clock it was.
struct Date {
    enum Kind { Unspecified, Utc, Local };
    static constexpr int64_t Second = 10'000'000;
    static constexpr int64_t Day = 86400 * Second;

    int64_t ticks = 0;
    Kind kind = Unspecified;

    // Days and hours beyond their month and day run on into the next.
    static Date Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Kind kind = Unspecified);
    struct Parts { int year, month, day, hour, minute, second, weekday; };    // Sunday is 0
    Parts InParts() const;

    // Seconds or milliseconds since 1970; a date of no kind counts as local.
    static Date FromUnix(int64_t seconds) { return FromUnixMilliseconds(seconds * 1000); }
    static Date FromUnixMilliseconds(int64_t milliseconds);    // in UTC
    int64_t Unix() const;
    static Date Now();    // on this machine's own clock; the game follows that of engine::clocks

    // With the zone's offset at that very date. A date of no kind is taken for one of the other clock.
    Date ToLocal() const;
    Date ToUtc() const;

    // As servers write it, "Sun, 06 Nov 1994 08:49:37 GMT" (RFC 1123).
    std::string ToHttp() const;
    static bool ReadHttp(std::string_view text, Date& date);

    auto operator<=>(const Date& other) const { return ticks <=> other.ticks; }
    bool operator==(const Date& other) const { return ticks == other.ticks; }
};

}  // namespace engine
