#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// A calendar date with a time of day, in ticks of 100 ns since the start of the year 1. `kind` says whether this is UTC, the
// local time of this machine's time zone, or unknown (Unspecified).
struct Date {
    enum Kind { Unspecified, Utc, Local };
    static constexpr int64_t Second = 10'000'000;
    static constexpr int64_t Day = 86400 * Second;

    int64_t ticks = 0;
    Kind kind = Unspecified;

    // Days and hours beyond the last one carry over: June 31 is July 1.
    static Date Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Kind kind = Unspecified);
    struct Parts { int year, month, day, hour, minute, second, weekday; };    // weekday: 0 is Sunday
    Parts InParts() const;

    // Convert from and to Unix time: seconds or milliseconds since 1970, UTC. The results of the From functions are Utc dates;
    // Unix() treats an Unspecified date as local time.
    static Date FromUnix(int64_t seconds) { return FromUnixMilliseconds(seconds * 1000); }
    static Date FromUnixMilliseconds(int64_t milliseconds);
    int64_t Unix() const;
    static Date Now();    // the machine's local time, even if a play (test script) has set another time for the game

    // Convert between UTC and local time, with summer time if it applies at that date. ToLocal treats an Unspecified date as
    // UTC, ToUtc as local time.
    Date ToLocal() const;
    Date ToUtc() const;

    // The format of HTTP headers, "Sun, 06 Nov 1994 08:49:37 GMT" (RFC 1123). ToHttp converts the date to UTC first.
    // ReadHttp returns false for any other text.
    std::string ToHttp() const;
    static bool ReadHttp(std::string_view text, Date& date);

    auto operator<=>(const Date& other) const { return ticks <=> other.ticks; }
    bool operator==(const Date& other) const { return ticks == other.ticks; }
};

}  // namespace engine
