// A duration as designers write it: {"Hour": 1, "Minutes": 30}. It keeps what was written: 90 minutes stay 90, where the spare
// KV_TimeDuration turns them into an hour and a half.
#pragma once
#include "engine/data/Fields.h"
#include "engine/time/DateTime.h"

struct KV_Time {
    int Hour = 0, Minutes = 0, Seconds = 0;

    KV_Time() = default;
    KV_Time(int hour, int minutes, int seconds) : Hour(hour), Minutes(minutes), Seconds(seconds) {}
    /// Takes the hours, minutes and seconds of the span. Whole days are dropped.
    explicit KV_Time(TimeSpan span) : KV_Time(span.Hours(), span.Minutes(), span.Seconds()) {}

    float GetTotalMinutes() const { return float(Hour * 60 + Minutes) + float(Seconds) / 60; }
    float GetTotalHours() const { return float(Minutes) / 60 + float(Hour) + float(Seconds) / 3600; }
    float GetTotalSeconds() const { return float(Hour * 3600 + Minutes * 60 + Seconds); }
    TimeSpan GetTimeSpan() const { return TimeSpan{(Hour * std::int64_t(3600) + Minutes * std::int64_t(60) + Seconds) * TimeSpan::perSecond}; }

    bool operator==(const KV_Time&) const = default;
    static constexpr Limit limits[] = {{"Hour", {1}}, {"Minutes", {1}}, {"Seconds", {1}}};
    FIELDS(KV_Time, NoBase, Hour, Minutes, Seconds)
};
