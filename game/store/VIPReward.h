// One benefit of a subscription, from one of its tiers on. Any feature can ask for it:
//   if (IsVipRewardActive(VIPRewardType::FreeSpeed)) ...
//   TheStore().subscribed->onChange.Register(this, &UISpeedBoost::Refresh);
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/economy/Reward.h"
#include "game/store/types.h"

enum class AllyRarity;

class VIPReward : public ConfigAsset {
public:
    VIPSubscriptionType subscriptionType = VIPSubscriptionType::Silver;
    ::VIPRewardType vIPRewardType{};
    std::vector<Reward> resources;                      // paid each day
    KV_Dictionary<Rarity, float> improveGachaSupply;    // points added to the chances of supplies and crates
    KV_Dictionary<AllyRarity, float> improveGachaAlly;  // the same for recruits
    float iAPImprove = 0;                               // 0.25: purchases for real money bring a quarter more

    VIPSubscriptionType SubscriptionType() const { return subscriptionType; }
    ::VIPRewardType VIPRewardType() const { return vIPRewardType; }
    const std::vector<Reward>& Resources() const { return resources; }
    const KV_Dictionary<Rarity, float>& ImproveGachaSupply() const { return improveGachaSupply; }
    const KV_Dictionary<AllyRarity, float>& ImproveGachaAlly() const { return improveGachaAlly; }
    float IAPImprove() const { return 1 + iAPImprove; }

    FIELDS(VIPReward, ConfigAsset, subscriptionType, vIPRewardType, resources, improveGachaSupply, improveGachaAlly, iAPImprove)
};

/// The player's benefit of this kind from the current subscription; none without one.
Ref<VIPReward> Subscribed(VIPRewardType);
inline bool IsVipRewardActive(VIPRewardType type) { return Subscribed(type) != nullptr; }
