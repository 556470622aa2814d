// The weekdays on which an event runs. Successive days are a single event, which is identified by its first day.
#pragma once
#include "engine/time/DateTime.h"
#include "game/sidegames/types.h"
#include <span>

namespace EventDays {

using Days = std::span<const DaysOfWeekFlags>;

DateTime GetDate(DateTime);  // midnight of that day
bool IsActive(Days, DateTime);
DateTime GetStart(Days, DateTime now);  // the first day of the event that runs now
DateTime GetEnd(Days, DateTime now);    // the event's last second; "now" if it runs on every day
TimeSpan GetTimeUntilNext(Days, DateTime now);
int ToYmd(DateTime);  // 20261223

}  // namespace EventDays
