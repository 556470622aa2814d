/*
 * Counts the videos of one purpose and starts a wait at its limit, after which CheckRecharged
 * clears the count.
 */
#include "game/ads/rewards/RewardConfiguration.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"

REGISTER(RewardConfiguration);

void RewardRecharge::StartRecharging() {
    Recharging = true;
    LongDateTime = InternetTimeHelper::TimeNow().ticks;
}

void RewardRecharge::Use(int limit) {
    // With a limit of 3 the third use starts the wait. A fourth during it is counted, but doesn't
    // move the start.
    if (++Useds >= limit && !Recharging) StartRecharging();
}

TimeSpan RewardRecharge::GetLeft(TimeSpan length) const {
    return TimeHelper::RemainingTime(TimeHelper::GetPastTime(DateTime{LongDateTime}), length);
}

// Exactly zero left still counts as waiting. The reset keeps the old start time.
bool RewardRecharge::CheckRecharged(TimeSpan length) {
    if (!Recharging || GetLeft(length) >= TimeSpan()) return false;
    *this = {.LongDateTime = LongDateTime};
    return true;
}
