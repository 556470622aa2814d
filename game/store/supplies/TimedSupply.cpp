/*
 * Lets the player collect cards whenever a saved wait is over. Collect counts the collection,
 * restarts the wait and draws weapons or perks by supplyType, then raises OnCollect. The wait also
 * dates the daily count, so the two belong together.
 */
#include "game/store/supplies/TimedSupply.h"
#include "engine/services/Analytics.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/core/RunBoard.h"
#include "game/core/library/Utility.h"
#include "game/core/registry/AssetsBox.h"
#include "game/economy/EconomyBoard.h"
#include "game/economy/rewards/Worth.h"
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"

REGISTER(TimedSupply);

Period TimedSupply::GetWait() const { return {*TheStore().storeSave, saveKey, TimedSupplyTimer.GetTimeSpan()}; }
// The saved amount isn't cleared at midnight; it just reads as 0 once the wait began on another
// date.
int TimedSupply::AmountCollected() const { return GetWait().IsSameDate() ? TheStore().storeSave->Get(GetAmountKey(), 0) : 0; }
bool TimedSupply::CanCollect() const { return GetWait().IsOver(); }
TimeSpan TimedSupply::TimeLeft() const { return std::max(TimeSpan(), GetWait().GetLeft()); }

void TimedSupply::Collect() {
    if (!CanCollect()) return;
    // Must come before Begin, which moves the date to today. After 3 collections yesterday this
    // saves 1; the other way round it would save 4.
    TheStore().storeSave->Set(GetAmountKey(), AmountCollected() + 1, false);
    GetWait().Begin();
    if (supplyType == SupplyType::Weapon) CollectWeapons();
    else CollectPerks();
    OnCollect.Raise();
}

void TimedSupply::CollectWeapons() {
    std::vector<WeaponSet> weapons = SupplyDropConfiguration->DrawWeapons(Worth::Cards(CardsDropped));
    Rarity highest = EquipmentsManager::AddCards(weapons);
    OnOpenTimedSupply.Raise(weapons);
    TheEconomy().showSupply->Raise({weapons});
    Statics<DesignEvents>().Design("weapons:supply:timed:" + Utility::ToSnakeCase(EnumName(highest)), TheRun().Level());
}

void TimedSupply::CollectPerks() {
    std::vector<Ref<PerkSO>> perks;
    const int amount = Worth::Cards(CardsDropped);
    for (int i = 0; i < amount; ++i) {
        auto rarity = SupplyDropConfiguration->GetDropChance().Drop(SupplyDropConfiguration->GetImproveDrop());
        // A rarity without a perk to give is skipped, so fewer than amount cards may come.
        if (auto perk = ThePerks().GetRandomPerkByRarity(rarity)) perks.push_back(perk);
    }
    // A perk drawn twice is in the list twice, and so gets two cards.
    for (auto& perk : perks) {
        perk->AddCards(1);
        AssetsBox::i()->earnTracker->Track("perk", perk->name, "1", "1", "home_shop", "timed_supply", "reward");
    }
    ThePerks().ShowPerkDrop.Raise(perks);
}
