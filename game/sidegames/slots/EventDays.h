// The weekdays on which an event runs. Days that follow one another are one event, named by its first day.
#pragma once
#include "engine/time/DateTime.h"
#include "game/sidegames/types.h"
#include <span>

namespace EventDays {

using Days = std::span<const DaysOfWeekFlags>;

DateTime GetDate(DateTime);  // its midnight
bool IsActive(Days, DateTime);
DateTime GetStart(Days, DateTime now);  // of the event that runs now
DateTime GetEnd(Days, DateTime now);    // its last second; now, if it never ends
TimeSpan GetTimeUntilNext(Days, DateTime now);
int ToYmd(DateTime);  // 20261223

}  // namespace EventDays
