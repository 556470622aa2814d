// Upgrades of several perks at once: of all, of those that the player picked, or of as many as his materials pay for.
#include "engine/object/Contains.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"

static double GetMaterials() { return GameBoxHelper::GetCurrency(Currency::Material)->Value(); }

PerksManagerSO::Perks PerksManagerSO::GetUpgradablePerks() const {
    Perks found;
    std::ranges::copy_if(perks, std::back_inserter(found), [](auto& perk) { return perk && perk->CanUpgradeByCards(); });
    return found;
}

PerksManagerSO::Perks PerksManagerSO::GetDefaultSelectionForUpgradeAll() const {
    Perks found = GetUpgradablePerks();
    std::erase_if(found, [](auto& perk) { return !perk->CanUpgradeWithMaterials(); });
    return found;
}

bool PerksManagerSO::CanUpgradeAny() const { return !GetDefaultSelectionForUpgradeAll().empty(); }

double PerksManagerSO::GetTotalUpgradeCost(const Perks& chosen) const {
    double sum = 0;
    for (auto& perk : chosen) sum += perk ? perk->MaterialsToUpgrade() : 0;
    return sum;
}

bool PerksManagerSO::CanUpgradeAll(const Perks& chosen) const {
    bool areReady = std::ranges::all_of(chosen, [](auto& perk) { return perk && perk->CanUpgradeByCards(); });
    double cost = GetTotalUpgradeCost(chosen);
    return areReady && cost > 0 && cost <= GetMaterials();
}

bool PerksManagerSO::AreAllMaxed() {
    Initialize();
    return std::ranges::all_of(dicPerks.entries, [](auto& known) { return known.second->Maxed(); });
}

void PerksManagerSO::UpgradeAll(const Perks& chosen) {
    if (!CanUpgradeAll(chosen)) return;
    Perks upgraded = chosen;  // a copy: the caller's list may change during the upgrades
    for (auto& perk : upgraded) perk->Upgrade();
    OnUpgradeAll.Raise(upgraded);
}

PerksManagerSO::Perks PerksManagerSO::GetAutoSelectedPerks() const {
    Perks ready = GetUpgradablePerks(), chosen;
    std::ranges::stable_sort(ready, [](auto& a, auto& b) { return a->rarity != b->rarity ? a->rarity > b->rarity : a->Level() < b->Level(); });
    double budget = GetMaterials();
    for (auto& perk : ready) {
        double cost = perk->MaterialsToUpgrade();
        if (cost <= 0 || cost > budget) continue;
        budget -= cost;
        chosen.push_back(perk);
    }
    return chosen;
}

bool PerksManagerSO::CanAutoSelectMore(const Perks& selected) const {
    double left = GetMaterials() - GetTotalUpgradeCost(selected);
    return std::ranges::any_of(GetUpgradablePerks(), [&](auto& perk) {
        double cost = perk->MaterialsToUpgrade();
        return !Contains(selected, perk) && cost > 0 && cost <= left;
    });
}

void PerksManagerSO::StartUpgrade() {
    if (Perks ready = GetUpgradablePerks(); !ready.empty()) StartUpgradePerks.Raise(ready);
}

void PerksManagerSO::StartUpgrade(Ref<PerkSO> perk) {
    if (perk && perk->CanUpgradeByCards()) StartUpgradePerks.Raise({perk});
}
