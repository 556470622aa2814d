#include "game/core/time/Period.h"
#include "game/core/time/DailyTime.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/save/KV_SaveGroup.h"

Period::Period(KV_SaveGroup& save, std::string key, Day day)
    : Period(save, std::move(key), TimeSpan::FromHours(day == Day::PaidFor ? 20 : 24)) {
    isShared = day == Day::Shared;
}

static constexpr const char* inDoubt = "InDoubt";  // part of stored keys

/// If the saved start lies more than a period ahead, the device's clock was far ahead when the period began, or is far behind today. Until
/// the clock is set right or the next period begins, this one counts from a start that is only one period ahead. That is saved, too, since
/// it would else move on with each call.
DateTime Period::GetStart() const {
    if (saved == Saved::End) return TimeHelper::GetEndOfWait(save.Get(key, ""), length) - length;
    const DateTime latest = InternetTimeHelper::TimeNow() + length, start = TimeHelper::GetTimeFromString(save.Get(key, ""));
    if (start <= latest) return start;
    bool isKnown = false;
    const DateTime assumed = TimeHelper::GetTimeFromString(save.Get(key + inDoubt, ""), &isKnown);
    if (isKnown && assumed <= latest) return assumed;
    save.Set(key + inDoubt, TimeHelper::TimeFormatted(latest));
    return latest;
}

bool Period::HasBegun() const { return !save.Get(key, "").empty(); }

TimeSpan Period::GetLeft() const {
    TimeSpan own = GetEnd() - InternetTimeHelper::TimeNow();
    return isShared ? std::max(own, DailyTime::TimeToNewDay()) : own;
}

void Period::Begin() { Begin(InternetTimeHelper::TimeNow()); }
void Period::Begin(DateTime start) {
    save.DeleteKey(key + inDoubt);
    save.Set(key, TimeHelper::TimeFormatted(saved == Saved::End ? start + length : start));
}

bool Period::IsSameDate() const {
    auto dateOf = [](DateTime time) { return time.ticks / TimeSpan::FromDays(1).ticks; };
    return dateOf(GetStart()) == dateOf(InternetTimeHelper::TimeNow());
}
