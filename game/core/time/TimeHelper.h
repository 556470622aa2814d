// Instants as the game stores them, "(2026-12-18T09:30:05)", and questions about spans of them. All are UTC.
#pragma once
#include "engine/time/DateTime.h"

namespace TimeHelper {

/// Kept between 1900 and 2077.
std::string TimeFormatted(DateTime);
/// What isn't such a text lies long in the past: the beginning of 2001.
DateTime GetTimeFromString(std::string_view text, bool* successful = nullptr);
/// When something has happened. What is still to come was written by a wrong clock, and lies long in the past, too.
DateTime GetPastTime(std::string_view text);
DateTime GetPastTime(DateTime);
/// When a wait ends. One that would last longer than it can was begun by a wrong clock, and is over.
DateTime GetEndOfWait(std::string_view text, TimeSpan longest);

/// The time that is left, below zero once it is over. What was removed, by skips, counts as passed.
TimeSpan RemainingTime(DateTime start, TimeSpan duration, TimeSpan removeTime = {});
/// Whether so many seconds lie between an earlier moment and a later one.
bool TimePassed(DateTime later, DateTime earlier, double seconds);
bool TimePassed(DateTime later, DateTime earlier, float removedMinutes, double seconds);

/// The mark of the daily features (DailyTime.h), or when the game started if there is none yet.
DateTime GetDailyDay();
bool IsNewDay();

}  // namespace TimeHelper
