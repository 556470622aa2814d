// The day that all daily features share: it begins at the mark that DailyManager moves, and lasts 24 hours.
#pragma once
#include "engine/shared/Event.h"
#include "engine/time/DateTime.h"

class KV_SaveGroup;

namespace DailyTime {

DateTime LastDay();  // the mark; the first one who asks sets it
DateTime NewDay();
TimeSpan TimeToNewDay();  // below zero until the mark has moved
/// Whether a day had passed when the game started.
bool IsDayPassed();
/// Whether a day has passed since the mark, and since the feature's own day began.
bool IsDayPassed(DateTime day);
/// One begins while he plays. At a start nobody is told: IsDayPassed says so.
Event<>& OnNewDay();

/// The mark as a group keeps it, or the other time if there is none.
DateTime ReadMark(KV_SaveGroup&, DateTime otherwise);
void WriteMark(KV_SaveGroup&, DateTime);

}  // namespace DailyTime
