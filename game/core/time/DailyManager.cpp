/*
 * Compares the trusted time with the saved mark, at creation and then at each check. Once 24 hours
 * have passed, Check() sets isWaiting and schedules BeginDay(), which moves the mark.
 */
#include "game/core/time/DailyManager.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "game/core/time/DailyTime.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(DailyManager);

bool DailyManager::HasDayPassed() const { return InternetTimeHelper::TimeNow() - dailyTime >= TimeSpan::FromDays(1); }

void DailyManager::OnCreate() {
    dailyTime = DailyTime::ReadMark(*playerConfigs, {});
    Check();
}

void DailyManager::Check() {
    isWaiting = HasDayPassed();
    if (isWaiting) After(this, 8, Clock::Real, [this] { BeginDay(); });
}

void DailyManager::OnFrame() {
    // While isWaiting is set no check runs, so one new day schedules a single BeginDay().
    if (isWaiting || !check.IsDue()) return;
    Check();
    if (isWaiting) DailyTime::OnNewDay().Raise();
}

void DailyManager::BeginDay() {
    isWaiting = false;
    // Counts from now, not from the old mark plus 24 hours: three days away give one new day.
    dailyTime = InternetTimeHelper::TimeNow();
    DailyTime::WriteMark(*playerConfigs, dailyTime);
}
