// A duration, {"hours": 1, "minutes": 30}. The game's features use KV_Time instead.
#pragma once
#include "engine/data/Fields.h"
#include "engine/time/DateTime.h"

struct KV_TimeDuration {
    int hours = 0, minutes = 0, seconds = 0;

    KV_TimeDuration() = default;
    KV_TimeDuration(int hours, int minutes, int seconds) : hours(hours), minutes(minutes), seconds(seconds) { Redistribute(); }
    void Redistribute();  // 90 minutes are 1 hour and 30 minutes

    TimeSpan GetTimeSpan() const { return {TotalSeconds() * TimeSpan::perSecond}; }
    std::int64_t TotalSeconds() const { return seconds + 60 * (minutes + std::int64_t{60} * hours); }
    float TotalMinutes() const { return float(TotalSeconds()) / 60; }
    float TotalHours() const { return float(TotalSeconds()) / 3600; }
    std::string ToString() const;  // "1h 0m 5s"

    bool operator==(const KV_TimeDuration&) const = default;
    FIELDS(KV_TimeDuration, NoBase, hours, minutes, seconds)
};
