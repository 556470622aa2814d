#include "game/allies/roster/AlliesCollection.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/library/Utility.h"
#include "game/economy/rewards/Worth.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(AlliesCollection);

/// An old save without a collection begins with the allies that the player owns. Kinds of a later version stay in all lists, for it.
void AlliesCollection::Load(const std::vector<SavedAlly>& whoIsThere) {
    auto& save = *TheRoster().alliesSave;
    highestTiers = save.Get<std::shared_ptr<Tiers>>("HighTiers");
    if (!highestTiers) highestTiers = std::make_shared<Tiers>();
    for (auto& ally : whoIsThere) (*highestTiers)[ally->IndexAlly] = std::max((*highestTiers)[ally->IndexAlly], ally->Tier);
    save.Set("HighTiers", highestTiers);
    toBeClaimed = save.Get("ToBeClaimed", std::vector<int>());
    raritiesTier = save.Get("RaritiesTier", std::vector<int>());
    raritiesTier.resize(5, 1);
    KV_AlertManager::OnAsk().Register(this, [this](const Mark& mark) { mark("Allies/Collection", CountWaiting()); });
}

bool AlliesCollection::Reach(int kind, int tier) {
    int& highest = (*highestTiers)[kind];
    if (tier <= highest) return false;
    highest = tier;
    toBeClaimed.push_back(kind);
    TheRoster().alliesSave->Set("ToBeClaimed", toBeClaimed);
    return true;
}

// ---- the kinds

std::vector<int> AlliesCollection::AlliesUnlocked() const {
    std::vector<int> kinds;
    for (auto& [kind, tier] : highestTiers->entries)
        if (TheRoster().Knows(kind)) kinds.push_back(kind);
    return kinds;
}

std::optional<int> AlliesCollection::GetHigherAllyTier(const Ref<AllyData>& kind) const {
    const int* tier = highestTiers->Find(TheRoster().GetIndexAlly(kind));
    return tier ? std::optional(*tier) : std::nullopt;
}

int AlliesCollection::GetAmountAllies(int tier) const {
    return int(std::ranges::count_if(highestTiers->entries, [&](auto& entry) { return TheRoster().Knows(entry.first) && entry.second >= tier; }));
}

bool AlliesCollection::IsClaimedReward(int kind) const { return !Contains(toBeClaimed, kind); }

void AlliesCollection::CollectAllyReward(int kind, Vector3 position) {
    auto pending = std::ranges::find(toBeClaimed, kind);
    if (pending == toBeClaimed.end()) return;
    toBeClaimed.erase(pending);
    TheRoster().alliesSave->Set("ToBeClaimed", toBeClaimed);
    const Ref<AllyData>& data = TheRoster().allies[kind];
    defaultRewardForAlly.CollectReward(int(std::min(Worth::Today(defaultRewardForAlly), 5.0)), position);
    std::string what = fmt::format("{}_{}", Utility::ToSnakeCase(data->Name), GetTierRarity(data->Rarity));
    GameBoxHelper::SendInfoEarn(defaultRewardForAlly, "ally_collection", what, "reward");
    OnCollectAllyReward.Raise(data);
}

// ---- the rarities

/// A kind that the player never had counts as one of tier 1.
int AlliesCollection::GetRarityTier(AllyRarity rarity) const {
    int lowest = std::numeric_limits<int>::max();
    for (int kind : TheRoster().GetIndexsAlliesByRarity(rarity)) {
        const int* tier = highestTiers->Find(kind);
        lowest = std::min(lowest, tier ? *tier : 1);
    }
    return lowest == std::numeric_limits<int>::max() ? 1 : lowest;
}

int AlliesCollection::GetRarityCurrentProgress(AllyRarity rarity) const {
    int target = std::max(GetRarityTier(rarity), GetTierRarity(rarity));
    return int(std::ranges::count_if(TheRoster().GetIndexsAlliesByRarity(rarity), [&](int kind) {
        const int* tier = highestTiers->Find(kind);
        return tier && *tier >= target;
    }));
}

/// Whether all its kinds have reached the next tier. This is asked often, so it ends with the first kind that hasn't.
bool AlliesCollection::CanCollectRarity(AllyRarity rarity) const {
    auto& kinds = TheRoster().allies;
    bool hasKinds = false;
    for (std::size_t kind = 0; kind < kinds.size(); ++kind) {
        if (kinds[kind]->Rarity != rarity) continue;
        const int* tier = highestTiers->Find(int(kind));
        if (!tier || *tier < GetTierRarity(rarity)) return false;
        hasKinds = true;
    }
    return hasKinds;
}

void AlliesCollection::CollectRarityReward(AllyRarity rarity, Vector3 position) {
    if (!CanCollectRarity(rarity)) return;
    int level = ++raritiesTier[std::size_t(rarity)];
    TheRoster().alliesSave->Set("RaritiesTier", raritiesTier);
    defaultRewardForRariry.CollectReward(3, position);
    std::string what = fmt::format("{}_{}", Utility::ToSnakeCase(std::string(EnumName(rarity))), level);
    GameBoxHelper::SendInfoEarn(defaultRewardForRariry, "ally_collection_rarity", what, "reward");
    OnUpgradeTierRarity.Raise(rarity);
}

int AlliesCollection::CountWaiting() const {
    auto kinds = std::ranges::count_if(toBeClaimed, [](int kind) { return TheRoster().Knows(kind); });
    return int(kinds + std::ranges::count_if(EnumNames<AllyRarity>(), [this](auto& one) { return CanCollectRarity(AllyRarity(one.second)); }));
}
