#include "game/sidegames/slots/EventDays.h"
#include "engine/object/Contains.h"

static const TimeSpan day = TimeSpan::FromDays(1);
static constexpr int week = 7;

DateTime EventDays::GetDate(DateTime now) { return {now.ticks - now.ticks % day.ticks}; }

/// Ticks count from a Monday, the first day of year 1.
bool EventDays::IsActive(Days days, DateTime now) { return Contains(days, DaysOfWeekFlags(1 << ((now.ticks / day.ticks + 1) % week))); }

DateTime EventDays::GetStart(Days days, DateTime now) {
    DateTime start = GetDate(now);
    for (int i = 0; i < week && IsActive(days, start - day); ++i) start = start - day;
    return start;
}

DateTime EventDays::GetEnd(Days days, DateTime now) {
    DateTime end = GetDate(now) + day;
    for (int i = 0; i < week && IsActive(days, end); ++i) end = end + day;
    return IsActive(days, end) ? now : end - TimeSpan::FromSeconds(1);
}

TimeSpan EventDays::GetTimeUntilNext(Days days, DateTime now) {
    DateTime next = GetDate(now) + day;
    for (int i = 0; i < week && !IsActive(days, next); ++i) next = next + day;
    return next - now;
}

int EventDays::ToYmd(DateTime now) {
    auto parts = now.GetParts();
    return parts.year * 10000 + parts.month * 100 + parts.day;
}
