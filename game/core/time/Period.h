// A stretch of time that another one follows: a day of missions, a season, the wait for a free supply. When it began stands under a key
// of a group. Whoever wants to know makes one and asks; what the group keeps is all that it knows:
//   Period day(*save, "LastDailyCollected", Day::Own);
//   if (day.IsOver()) day.Begin();
// A clock that was set ahead and back again begins none twice. Who keeps the moment in a record of his own asks
// TimeHelper::RemainingTime.
#pragma once
#include "engine/time/DateTime.h"
#include <string>

class KV_SaveGroup;

/// What a feature means by its day. All are over long ago for who never had one.
enum class Day {
    Own,     // 24 hours since it began
    Shared,  // the same, but it also waits for the mark that the daily features share: DailyTime.h
    PaidFor  // 20 hours: who comes each evening, a little earlier or later, misses nothing that he has paid for
};

class Period {
public:
    enum class Saved { Start, End };  // what stands under the key
    Period(KV_SaveGroup& save, std::string key, TimeSpan length, Saved saved = Saved::Start)
        : save(save), key(std::move(key)), length(length), saved(saved) {}
    Period(KV_SaveGroup& save, std::string key, Day);

    bool HasBegun() const;      // ever
    DateTime GetStart() const;  // long ago if it hasn't
    DateTime GetEnd() const { return GetStart() + length; }
    bool IsOver() const { return GetLeft() <= TimeSpan(); }
    TimeSpan GetLeft() const;   // below zero once it is over
    void Begin();
    void Begin(DateTime);

    /// Whether it is still the day of the calendar, in UTC, on which it began.
    bool IsSameDate() const;

private:
    KV_SaveGroup& save;
    std::string key;
    TimeSpan length;
    Saved saved = Saved::Start;
    bool isShared = false;
};
