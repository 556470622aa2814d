#include "game/ads/rewards/RewardConfiguration.h"
#include "game/core/time/InternetTimeHelper.h"

REGISTER(RewardConfiguration);

void RewardRecharge::StartRecharging() {
    Recharging = true;
    LongDateTime = InternetTimeHelper::TimeNow().ticks;
}

void RewardRecharge::Use(int limit) {
    if (++Useds >= limit && !Recharging) StartRecharging();
}

bool RewardRecharge::CheckRecharged(double minutes) {
    if (!Recharging || (InternetTimeHelper::TimeNow() - StartDateTime()).TotalMinutes() <= minutes) return false;
    *this = {.LongDateTime = LongDateTime};
    return true;
}
