#include "game/core/time/Period.h"
#include "game/core/time/DailyTime.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/save/KV_SaveGroup.h"

Period::Period(KV_SaveGroup& save, std::string key, Day day)
    : Period(save, std::move(key), TimeSpan::FromHours(day == Day::PaidFor ? 20 : 24)) {
    isShared = day == Day::Shared;
}

/// If the device's clock was far ahead by mistake when the period began, the saved start lies in the future. It is then moved to
/// one period from now, and saved, since it would else move on with each call.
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
