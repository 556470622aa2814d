// The collection of allies: the kinds that the player ever had, the highest tier of each, and the rewards for that. Each kind pays for
// each new tier, and a whole rarity for each tier that all its kinds have reached. The AlliesManager reports what the player gets.
#pragma once
#include "game/allies/types.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/economy/Reward.h"

class AlliesManager;
class AllyData;

class AlliesCollection : public ConfigAsset {
public:
    Reward defaultRewardForAlly, defaultRewardForRariry;

    KV_ObserverEvent<AllyRarity> OnUpgradeTierRarity;
    KV_ObserverEvent<Ref<AllyData>> OnCollectAllyReward;

    void Load(const std::vector<SavedAlly>& whoIsThere);
    bool Reach(int kind, int tier);           // true if the player never had this kind at such a tier
    std::vector<int> AlliesUnlocked() const;  // kinds that the player ever had
    std::optional<int> GetHigherAllyTier(const Ref<AllyData>& kind) const;  // highest tier that it ever reached, if any
    int GetAmountAllies(int tier) const;      // kinds that ever reached it

    bool IsClaimedReward(int kind) const;
    void CollectAllyReward(int kind, Vector3 position = {});
    int GetTierRarity(AllyRarity rarity) const { return raritiesTier[std::size_t(rarity)]; }  // the tier whose reward comes next
    int GetRarityTier(AllyRarity) const;  // the tier that all its kinds have reached
    int GetRarityCurrentProgress(AllyRarity) const;
    bool CanCollectRarity(AllyRarity) const;
    void CollectRarityReward(AllyRarity, Vector3 position = {});

    FIELDS(AlliesCollection, ConfigAsset, defaultRewardForAlly, defaultRewardForRariry)

private:
    int CountWaiting() const;  // rewards that can be collected

    using Tiers = OrderedMap<int, int>;
    std::shared_ptr<Tiers> highestTiers = std::make_shared<Tiers>();  // by kind; the save group holds this same map, and so its changes
    std::vector<int> toBeClaimed;  // kinds, once for each new highest tier
    std::vector<int> raritiesTier = std::vector<int>(5, 1);
};
