// Reads and writes points of time as the game saves them, "(2026-12-18T09:30:05)", and computes spans between them. All are UTC.
#pragma once
#include "engine/time/DateTime.h"

namespace TimeHelper {

/// The text that is saved for a time. The time is limited to the years 1900 to 2077.
std::string TimeFormatted(DateTime);
/// Reads such a text. For any other text it returns the beginning of 2001, long in the past.
DateTime GetTimeFromString(std::string_view text, bool* successful = nullptr);
/// For the time of something that has happened. If it lies in the future, a wrong clock wrote it, and it becomes 2001 as well.
DateTime GetPastTime(std::string_view text);
DateTime GetPastTime(DateTime);
/// For the end of a wait. If that is more than "longest" from now, a wrong clock wrote it, and the wait counts as over.
DateTime GetEndOfWait(std::string_view text, TimeSpan longest);

/// The time left, below zero when it is over. "removeTime", such as from skips that the player bought, counts as passed.
TimeSpan RemainingTime(DateTime start, TimeSpan duration, TimeSpan removeTime = {});
/// Whether at least that many seconds lie between the two times.
bool TimePassed(DateTime later, DateTime earlier, double seconds);
bool TimePassed(DateTime later, DateTime earlier, float removedMinutes, double seconds);

/// The start of the day that all daily features share (DailyTime.h), or the start of the game if there is none yet.
DateTime GetDailyDay();
bool IsNewDay();

}  // namespace TimeHelper
