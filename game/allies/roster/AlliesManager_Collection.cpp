#include "engine/object/Contains.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/library/Utility.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/alerts/KV_AlertManager.h"

bool AlliesManager::IsClaimedReward(int kind) const { return !Contains(toBeClaimed, kind); }

std::vector<int> AlliesManager::GetIndexsAlliesByRarity(AllyRarity rarity) const {
    std::vector<int> kinds;
    for (std::size_t i = 0; i < allies.size(); ++i)
        if (allies[i]->Rarity == rarity) kinds.push_back(int(i));
    return kinds;
}

void AlliesManager::CollectAllyReward(int kind, Vector3 position) {
    auto pending = std::ranges::find(toBeClaimed, kind);
    if (pending == toBeClaimed.end()) return;
    toBeClaimed.erase(pending);
    alliesSave->Set("ToBeClaimed", toBeClaimed);
    const Ref<AllyData>& data = allies[std::size_t(kind)];
    defaultRewardForAlly.CollectReward(int(std::min(defaultRewardForAlly.Amount, 5.0)), position);
    GameBoxHelper::SendInfoEarn(defaultRewardForAlly, "ally_collection", fmt::format("{}_{}", Utility::ToSnakeCase(data->Name), GetTierRarity(data->Rarity)), "reward");
    OnCollectAllyReward.Raise(data);
    CheckAlliesCollectionAlert();
}

/// A kind that he never had counts as one of the first tier.
int AlliesManager::GetRarityTier(AllyRarity rarity) const {
    int lowest = std::numeric_limits<int>::max();
    for (int kind : GetIndexsAlliesByRarity(rarity)) {
        const int* tier = highestTiers->Find(kind);
        lowest = std::min(lowest, tier ? *tier : 1);
    }
    return lowest == std::numeric_limits<int>::max() ? 1 : lowest;
}

int AlliesManager::GetRarityCurrentProgress(AllyRarity rarity) const {
    int target = std::max(GetRarityTier(rarity), GetTierRarity(rarity));
    return int(std::ranges::count_if(GetIndexsAlliesByRarity(rarity), [&](int kind) {
        const int* tier = highestTiers->Find(kind);
        return tier && *tier >= target;
    }));
}

bool AlliesManager::CanCollectRarity(AllyRarity rarity) const {
    int tier = GetRarityTier(rarity);
    if (tier < GetTierRarity(rarity)) return false;
    return tier > 1 || GetRarityCurrentProgress(rarity) >= int(GetIndexsAlliesByRarity(rarity).size());
}

void AlliesManager::CollectRarityReward(AllyRarity rarity, Vector3 position) {
    if (!CanCollectRarity(rarity)) return;
    int level = ++raritiesTier[std::size_t(rarity)];
    alliesSave->Set("RaritiesTier", raritiesTier);
    defaultRewardForRariry.CollectReward(3, position);
    GameBoxHelper::SendInfoEarn(defaultRewardForRariry, "ally_collection_rarity", fmt::format("{}_{}", Utility::ToSnakeCase(std::string(EnumName(rarity))), level), "reward");
    OnUpgradeTierRarity.Raise(rarity);
    CheckAlliesCollectionAlert();
}

void AlliesManager::CheckAlliesCollectionAlert() {
    bool isWaiting = !toBeClaimed.empty();
    for (auto& [name, rarity] : EnumNames<AllyRarity>()) isWaiting |= CanCollectRarity(AllyRarity(rarity));
    if (isWaiting) KV_AlertManager::AddAlert("Allies/Collection");
    else KV_AlertManager::RemoveAlert("Allies/Collection");
}
