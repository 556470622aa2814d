/*
 * Turns times into saved text and back, and replaces what can't be right with the year 2001. As
 * that is long past, a broken or impossible entry makes a wait count as over instead of blocking
 * it for years.
 */
#include "game/core/time/TimeHelper.h"
#include "game/core/time/InternetTimeHelper.h"
#include <algorithm>

std::string TimeHelper::TimeFormatted(DateTime time) {
    static const DateTime first = *DateTime::FromParts({1900, 4, 30}), last = *DateTime::FromParts({2077, 11, 16});
    return "(" + std::clamp(time, first, last).ToText() + ")";
}

DateTime TimeHelper::GetTimeFromString(std::string_view text, bool* successful) {
    // The length is checked first, so that "()" and shorter texts never reach substr.
    bool isInBrackets = text.size() > 2 && text.front() == '(' && text.back() == ')';
    auto time = isInBrackets ? DateTime::Parse(text.substr(1, text.size() - 2)) : std::nullopt;
    if (successful) *successful = time.has_value();
    return time.value_or(*DateTime::FromParts({2001}));
}

/// Returns the time, or the year 2001 if it lies further in the future than "longest".
static DateTime NoLaterThan(TimeSpan longest, DateTime time) {
    static const TimeSpan tolerance = TimeSpan::FromMinutes(10);  // two correct clocks may differ by that
    // With a "longest" of 24 hours and now Monday 12:00, an end on Tuesday at 12:05 is kept, while
    // 12:11 becomes 2001.
    return time > InternetTimeHelper::TimeNow() + longest + tolerance ? TimeHelper::GetTimeFromString("") : time;
}

// An empty span allows no future beyond the tolerance.
DateTime TimeHelper::GetPastTime(DateTime time) { return NoLaterThan({}, time); }
DateTime TimeHelper::GetPastTime(std::string_view text) { return GetPastTime(GetTimeFromString(text)); }
DateTime TimeHelper::GetEndOfWait(std::string_view text, TimeSpan longest) { return NoLaterThan(longest, GetTimeFromString(text)); }

TimeSpan TimeHelper::RemainingTime(DateTime start, TimeSpan duration, TimeSpan removeTime) {
    // Of 60 minutes, with 25 passed and 10 removed, 25 are left.
    return duration - (InternetTimeHelper::TimeNow() - start) - removeTime;
}

bool TimeHelper::TimePassed(DateTime later, DateTime earlier, double seconds) {
    return (later - earlier).TotalSeconds() >= seconds;
}
bool TimeHelper::TimePassed(DateTime later, DateTime earlier, float removedMinutes, double seconds) {
    // The removed minutes count as passed: 1.5 of them add 90 seconds.
    return (later - earlier).TotalSeconds() + double(removedMinutes * 60) >= seconds;
}
