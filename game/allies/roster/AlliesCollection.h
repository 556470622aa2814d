// The kinds of allies that the player ever had, how far each has come, and what that pays: each kind for each new tier, and a whole
// rarity for each tier that all its kinds have reached. AlliesManager tells it who comes and rises.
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
    bool Reach(int kind, int tier);           // true if he never had one so strong
    std::vector<int> AlliesUnlocked() const;  // kinds that he ever had
    std::optional<int> GetHigherAllyTier(const Ref<AllyData>& kind) const;  // that it ever reached; none
    int GetAmountAllies(int tier) const;      // kinds that ever reached it

    bool IsClaimedReward(int kind) const;
    void CollectAllyReward(int kind, Vector3 position = {});
    int GetTierRarity(AllyRarity rarity) const { return raritiesTier[std::size_t(rarity)]; }  // the level to be claimed next
    int GetRarityTier(AllyRarity) const;  // that all its kinds have reached
    int GetRarityCurrentProgress(AllyRarity) const;
    bool CanCollectRarity(AllyRarity) const;
    void CollectRarityReward(AllyRarity, Vector3 position = {});

    FIELDS(AlliesCollection, ConfigAsset, defaultRewardForAlly, defaultRewardForRariry)

private:
    int CountWaiting() const;  // rewards that he can collect

    using Tiers = OrderedMap<int, int>;
    std::shared_ptr<Tiers> highestTiers = std::make_shared<Tiers>();  // ever, by kind; the save holds the very same map
    std::vector<int> toBeClaimed;  // kinds, once for each new highest tier
    std::vector<int> raritiesTier = std::vector<int>(5, 1);
};
