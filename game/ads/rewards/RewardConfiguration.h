// How many rewarded videos a day a player may watch for each purpose (RewardRequest), and the saved count of those that he watched.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/time/DateTime.h"
#include "game/ads/types.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/core/library/KV_Dictionary.h"

struct LimitRVsData {
    bool LimitedAmountRV = true;
    KV_SharedIntReference AmountOfUsesPerDay;  // after so many it recharges
    FIELDS(LimitRVsData, NoBase, LimitedAmountRV, AmountOfUsesPerDay)
};

class RewardConfiguration : public ConfigAsset {
public:
    ::UserType UserType{};  // the kind of player to whom this applies
    Usual<SharedFloat> RVRechargeMinutes;
    bool LimitAmountRV = true;  // off: nothing is limited
    KV_Dictionary<RewardRequest, LimitRVsData> LimitedAmountOfUsesPerDay;  // what it leaves out has no limit

    TimeSpan RechargingTime() const { return TimeSpan::FromMinutes(std::trunc(double(RVRechargeMinutes->GetValue()))); }

    FIELDS(RewardConfiguration, ConfigAsset, UserType, RVRechargeMinutes, LimitAmountRV, LimitedAmountOfUsesPerDay)
};

/// The saved count of videos that were watched for one purpose.
struct RewardRecharge {
    int Useds = 0;                  // since the last recharge
    std::int64_t LongDateTime = 0;  // ticks of the trusted clock: when recharging began
    bool Recharging = false;

    void StartRecharging();
    void Use(int limit);
    TimeSpan GetLeft(TimeSpan length) const;
    bool CheckRecharged(TimeSpan length);  // true once, when the time is over

    bool operator==(const RewardRecharge&) const = default;
    FIELDS(RewardRecharge, NoBase, Useds, LongDateTime, Recharging)
};
