#include "engine/object/Contains.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesCollection.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/AllyDamageCalculation.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/state/RestartLater.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/alerts/KV_AlertManager.h"

// ---- who has something to show

void AlliesManager::CallPlayer(const Mark& mark) {
    for (std::size_t i = 0; i < alliesStorage.size(); ++i)
        if (alliesStorage[i]->IsNews) mark(fmt::format("Allies/Bench/Ally{}", i), 1);
}

void AlliesManager::SeeBench() {
    if (std::ranges::none_of(alliesStorage, &AllySave::IsNews)) return;
    for (auto& ally : alliesStorage) ally->IsNews = false;
    SaveBench();
}

// ---- merging

bool AlliesManager::AreAlike(const SavedAlly& one, const SavedAlly& other) const {
    return one != other && one->IndexAlly == other->IndexAlly && one->Tier == other->Tier;
}

bool AlliesManager::Merge(SavedAlly used, SavedAlly kept) {
    if (!Has(used) || !Has(kept) || !AreAlike(used, kept)) return false;
    if (used->InSlot() || kept->InSlot()) RestartLevelLater();
    std::erase(alliesStorage, used);
    std::erase(alliesSlot, used);
    ++kept->Tier;
    kept->IsNews = collection->Reach(kept->IndexAlly, kept->Tier) && !kept->InSlot();
    alliesSave->Set("Merges", AmountMerges() + 1);
    SaveAllies();
    kept->ChangedTier.Raise();
    OnMerge.Raise(kept);
    KV_AudioHelper::Play(SFX_MergeAllies);
    return true;
}

std::vector<AlliesManager::MergeData> AlliesManager::GetMergeableAllies() const {
    std::vector<MergeData> pairs;
    for (SavedAllies left = GetAll(); !left.empty();) {
        SavedAlly first = left.front();
        left.erase(left.begin());
        auto partner = std::ranges::find_if(left, [&](auto& other) { return AreAlike(first, other); });
        if (partner == left.end()) continue;
        pairs.push_back({first, *partner});
        left.erase(partner);
    }
    return pairs;
}

AlliesManager::MergeData AlliesManager::GetFirstMergeableAlly(const SavedAlly& ally) const {
    if (!Has(ally)) return {};
    for (auto& other : GetAll())
        if (AreAlike(ally, other)) return {ally, other};
    return {};
}

SavedAlly AlliesManager::DoMergeData(const MergeData& pair) {
    if (!pair) return nullptr;
    bool keepsSecond = pair.Ally2->InSlot(), areBothPlaced = keepsSecond && pair.Ally1->InSlot();
    auto [kept, used] = keepsSecond ? std::pair(pair.Ally2, pair.Ally1) : std::pair(pair.Ally1, pair.Ally2);
    if (!Merge(used, kept)) return nullptr;
    if (areBothPlaced) UpdateAlliesOnMerge.Raise(used, kept);
    else if (kept->InSlot()) UpdateAllyOnMerge.Raise(kept);
    return kept;
}

int AlliesManager::MergeAllies() {
    int merged = 0;
    for (auto& pair : GetMergeableAllies()) merged += DoMergeData(pair) != nullptr;
    return merged;
}

// ---- sent away

void AlliesManager::DiscardAlly(const SavedAlly& ally) {
    if (Contains(alliesToDiscard, ally)) return;
    alliesToDiscard.push_back(ally);
    OnChangeAlliesToDiscard.Raise();
}

void AlliesManager::CancelDiscardAlly(const SavedAlly& ally) {
    if (std::erase(alliesToDiscard, ally)) OnChangeAlliesToDiscard.Raise();
}

void AlliesManager::ConfirmDiscard() {
    std::erase_if(alliesStorage, [this](auto& ally) { return Contains(alliesToDiscard, ally); });
    SaveBench();
    ResetDiscard();
    OnDiscardAllies.Raise();
}

// ---- the bench's order

double AlliesManager::GetAllyDPS(const AllySave& ally) const { return double(allyDamageCalculation->GetAllyDPS(ally)); }

void AlliesManager::SortAlliesStorage() {
    bool byDPS = currentSort != SortType::ByDPS;
    byDPS ? SortByDPS() : SortByType();
    currentSort = byDPS ? SortType::ByDPS : SortType::ByType;
    alliesSave->Set("CurrentSort", currentSort);
    SaveBench();
    OnSort.Raise();
}

void AlliesManager::SortByDPS() {
    std::ranges::stable_sort(alliesStorage, std::less(), [this](const SavedAlly& ally) {
        auto& kind = GetAllyData(*ally);
        return std::tuple(-GetAllyDPS(*ally), -int(kind->Rarity), -ally->Tier, kind->Type);
    });
}

/// Puts allies of a kind side by side: the rarest kinds first, and of equal rarity those with the highest tier.
void AlliesManager::SortByType() {
    std::map<int, int> best;
    for (auto& ally : alliesStorage) best[ally->IndexAlly] = std::max(best[ally->IndexAlly], ally->Tier);
    std::ranges::stable_sort(alliesStorage, std::less(), [&](const SavedAlly& ally) {
        auto& kind = GetAllyData(*ally);
        return std::tuple(-int(kind->Rarity), -best[ally->IndexAlly], kind->Name, -ally->Tier);
    });
}
