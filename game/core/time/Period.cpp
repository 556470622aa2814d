#include "game/core/time/Period.h"
#include "game/core/time/DailyTime.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/save/KV_SaveGroup.h"

Period::Period(KV_SaveGroup& save, std::string key, Day day)
    : Period(save, std::move(key), TimeSpan::FromHours(day == Day::PaidFor ? 20 : 24)) {
    isShared = day == Day::Shared;
}

/// Whoever had his clock far ahead by mistake waits for one period more: what the group keeps is put right, else it would move on with
/// each question.
DateTime Period::GetStart() const {
    if (saved == Saved::End) return TimeHelper::GetEndOfWait(save.Get(key, ""), length) - length;
    DateTime kept = TimeHelper::GetTimeFromString(save.Get(key, "")), start = std::min(kept, InternetTimeHelper::TimeNow() + length);
    if (start < kept) save.Set(key, TimeHelper::TimeFormatted(start));
    return start;
}

bool Period::HasBegun() const { return !save.Get(key, "").empty(); }

TimeSpan Period::GetLeft() const {
    TimeSpan own = GetEnd() - InternetTimeHelper::TimeNow();
    return isShared ? std::max(own, DailyTime::TimeToNewDay()) : own;
}

void Period::Begin() { Begin(InternetTimeHelper::TimeNow()); }
void Period::Begin(DateTime start) { save.Set(key, TimeHelper::TimeFormatted(saved == Saved::End ? start + length : start)); }

bool Period::IsSameDate() const {
    auto dateOf = [](DateTime time) { return time.ticks / TimeSpan::FromDays(1).ticks; };
    return dateOf(GetStart()) == dateOf(InternetTimeHelper::TimeNow());
}
