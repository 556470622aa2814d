// Instants and durations in ticks of 100 ns. An instant is UTC and counts from the first day of year 1.
#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

struct TimeSpan {
    static constexpr std::int64_t perSecond = 10'000'000;
    std::int64_t ticks = 0;

    static TimeSpan FromSeconds(double);
    static TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
    static TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
    static TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

    double TotalSeconds() const { return double(ticks) / perSecond; }
    double TotalMinutes() const { return TotalSeconds() / 60; }
    double TotalHours() const { return TotalSeconds() / 3600; }
    double TotalDays() const { return TotalSeconds() / 86400; }
    // The parts of "2 days 03:04:05"; all have the sign of the whole.
    int Days() const { return int(ticks / perSecond / 86400); }
    int Hours() const { return int(ticks / perSecond / 3600 % 24); }
    int Minutes() const { return int(ticks / perSecond / 60 % 60); }
    int Seconds() const { return int(ticks / perSecond % 60); }

    auto operator<=>(const TimeSpan&) const = default;
    TimeSpan operator+(TimeSpan other) const { return {ticks + other.ticks}; }
    TimeSpan operator-(TimeSpan other) const { return {ticks - other.ticks}; }
    TimeSpan operator-() const { return {-ticks}; }
};

struct DateTime {
    std::int64_t ticks = 0;

    struct Parts {
        int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
        bool operator==(const Parts&) const = default;
    };
    static std::optional<DateTime> FromParts(const Parts&);  // none for the 31st of February
    static DateTime FromUnixSeconds(double);
    Parts GetParts() const;

    /// Reads "2026-12-23T04:20:56"; any other format gives nothing.
    static std::optional<DateTime> Parse(std::string_view);
    std::string ToText() const;
    DateTime ToLocal() const;  // in the player's time zone; only to show it, or to read its parts

    auto operator<=>(const DateTime&) const = default;
    DateTime operator+(TimeSpan span) const { return {ticks + span.ticks}; }
    DateTime operator-(TimeSpan span) const { return {ticks - span.ticks}; }
    TimeSpan operator-(DateTime other) const { return {ticks - other.ticks}; }
};
