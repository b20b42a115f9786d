#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// A calendar date with a time of day, in ticks of 100 ns since the start of the year 1, and its time zone.
struct Date {
    enum Kind { Unspecified, Utc, Local };
    static constexpr int64_t Second = 10'000'000;
    static constexpr int64_t Day = 86400 * Second;

    int64_t ticks = 0;
    Kind kind = Unspecified;

    // Days and hours beyond the last one carry over: June 31 is July 1.
    static Date Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Kind kind = Unspecified);
    struct Parts { int year, month, day, hour, minute, second, weekday; };    // Sunday is 0
    Parts InParts() const;

    // Unix time: since 1970 in UTC. Unix() takes an Unspecified date as local time.
    static Date FromUnix(int64_t seconds) { return FromUnixMilliseconds(seconds * 1000); }
    static Date FromUnixMilliseconds(int64_t milliseconds);
    int64_t Unix() const;
    static Date Now();    // local time of this machine; the game's date is in engine::clocks

    // Convert with the time zone's offset at that date. An Unspecified date counts as UTC in ToLocal, and as local in ToUtc.
    Date ToLocal() const;
    Date ToUtc() const;

    // The format of HTTP headers, "Sun, 06 Nov 1994 08:49:37 GMT" (RFC 1123). ReadHttp returns false for any other text.
    std::string ToHttp() const;
    static bool ReadHttp(std::string_view text, Date& date);

    auto operator<=>(const Date& other) const { return ticks <=> other.ticks; }
    bool operator==(const Date& other) const { return ticks == other.ticks; }
};

}  // namespace engine
