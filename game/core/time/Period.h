// A period of time after which the next can begin: a day of missions, a season, the wait for a free supply. Its start is saved
// under a key of a KV_SaveGroup. A Period keeps nothing else, so make one wherever you need it:
//   Period day(*save, "LastDailyCollected", Day::Own);
//   if (day.IsOver()) day.Begin();
// Setting the clock ahead and back again doesn't begin a period twice, nor does a clock that was far behind for a while end it early. For a
// start that is saved in a record of its own, use TimeHelper::RemainingTime.
#pragma once
#include "engine/time/DateTime.h"
#include <string>

class KV_SaveGroup;

/// What a feature means by a day. If none has begun yet, it counts as over.
enum class Day {
    Own,     // 24 hours since it began
    Shared,  // the same, but it also lasts until the shared day of DailyTime.h is over
    PaidFor  // 20 hours, so that a player who comes each evening, a little earlier or later, misses nothing that he has paid for
};

class Period {
public:
    enum class Saved { Start, End };  // what is saved under the key
    Period(KV_SaveGroup& save, std::string key, TimeSpan length, Saved saved = Saved::Start)
        : save(save), key(std::move(key)), length(length), saved(saved) {}
    Period(KV_SaveGroup& save, std::string key, Day);

    bool HasBegun() const;      // a start was ever saved
    DateTime GetStart() const;  // the year 2001 if it has never begun
    DateTime GetEnd() const { return GetStart() + length; }
    bool IsOver() const { return GetLeft() <= TimeSpan(); }
    TimeSpan GetLeft() const;   // below zero when the period is over
    void Begin();
    void Begin(DateTime);
    void EndAt(DateTime end) { Begin(end - length); }

    /// Whether today is the calendar day, in UTC, on which the period began.
    bool IsSameDate() const;

private:
    KV_SaveGroup& save;
    std::string key;
    TimeSpan length;
    Saved saved = Saved::Start;
    bool isShared = false;
};
