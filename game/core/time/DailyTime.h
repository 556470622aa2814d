// The day that all daily features share. It lasts 24 hours from a saved point of time, the mark, which DailyManager moves.
#pragma once
#include "engine/shared/Event.h"
#include "engine/time/DateTime.h"

class KV_SaveGroup;

namespace DailyTime {

DateTime LastDay();  // the mark; set to the start of the game if there is none yet
DateTime NewDay();
TimeSpan TimeToNewDay();  // below zero when the day is over and the mark hasn't moved yet
/// Whether the day was over when the game started.
bool IsDayPassed();
/// Whether 24 hours have passed since the mark, and also since "day", when the feature's own day began.
bool IsDayPassed(DateTime day);
/// Raised when a new day begins while the game runs. At the start of the game, ask IsDayPassed() instead.
Event<>& OnNewDay();

/// The mark saved in that group, or "otherwise" if there is none.
DateTime ReadMark(KV_SaveGroup&, DateTime otherwise);
void WriteMark(KV_SaveGroup&, DateTime);

}  // namespace DailyTime
