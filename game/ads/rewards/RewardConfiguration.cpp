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
    double passed = (InternetTimeHelper::TimeNow() - StartDateTime()).TotalMinutes();
    bool isFromWrongClock = passed < -10;
    if (!Recharging || (passed <= minutes && !isFromWrongClock)) return false;
    *this = {.LongDateTime = LongDateTime};
    return true;
}
