// Something that a subscription brings, from one of its tiers on. Everybody may ask for it:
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
    std::vector<Reward> resources;                      // of each day
    KV_Dictionary<Rarity, float> improveGachaSupply;    // points that are added to the chances of supplies and crates
    KV_Dictionary<AllyRarity, float> improveGachaAlly;  // ... and of recruits
    float iAPImprove = 0;                               // 0.25: a quarter more in purchases

    VIPSubscriptionType SubscriptionType() const { return subscriptionType; }
    ::VIPRewardType VIPRewardType() const { return vIPRewardType; }
    const std::vector<Reward>& Resources() const { return resources; }
    const KV_Dictionary<Rarity, float>& ImproveGachaSupply() const { return improveGachaSupply; }
    const KV_Dictionary<AllyRarity, float>& ImproveGachaAlly() const { return improveGachaAlly; }
    float IAPImprove() const { return 1 + iAPImprove; }

    FIELDS(VIPReward, ConfigAsset, subscriptionType, vIPRewardType, resources, improveGachaSupply, improveGachaAlly, iAPImprove)
};

/// What the player's subscription brings him of that kind; none without one.
Ref<VIPReward> Subscribed(VIPRewardType);
inline bool IsVipRewardActive(VIPRewardType type) { return Subscribed(type) != nullptr; }
