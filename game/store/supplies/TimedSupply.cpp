#include "game/store/supplies/TimedSupply.h"
#include "engine/services/Analytics.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/core/library/Utility.h"
#include "game/core/registry/AssetsBox.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/economy/EconomyBoard.h"
#include "game/economy/rewards/Worth.h"
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(TimedSupply);

static std::int64_t DayOf(DateTime time) { return time.ticks / TimeSpan::FromDays(1).ticks; }

int TimedSupply::AmountCollected() const {
    DateTime last = TimeHelper::GetPastTime(storeSave->Get(saveKey, ""));
    return DayOf(last) == DayOf(InternetTimeHelper::TimeNow()) ? storeSave->Get(GetAmountKey(), 0) : 0;
}

DateTime TimedSupply::GetEnd() const {
    TimeSpan wait = TimedSupplyTimer.GetTimeSpan();
    return TimeHelper::KeepStartOfPeriod(*storeSave, saveKey, wait) + wait;
}
bool TimedSupply::CanCollect() const { return InternetTimeHelper::TimeNow() > GetEnd(); }
TimeSpan TimedSupply::TimeLeft() const { return CanCollect() ? TimeSpan() : GetEnd() - InternetTimeHelper::TimeNow(); }

void TimedSupply::Collect() {
    if (!CanCollect()) return;
    storeSave->Set(GetAmountKey(), AmountCollected() + 1, false);
    storeSave->Set(saveKey, InternetTimeHelper::TimeNowString());
    if (supplyType == SupplyType::Weapon) CollectWeapons();
    else CollectPerks();
    OnCollect.Raise();
}

void TimedSupply::CollectWeapons() {
    std::vector<WeaponSet> weapons = SupplyDropConfiguration->DrawWeapons(Worth::Cards(CardsDropped));
    Rarity highest = EquipmentsManager::AddCards(weapons);
    OnOpenTimedSupply.Raise(weapons);
    TheEconomy().showSupply->Raise({weapons});
    Statics<DesignEvents>().Design("weapons:supply:timed:" + Utility::ToSnakeCase(EnumName(highest)), AssetsBox::Level());
}

void TimedSupply::CollectPerks() {
    std::vector<Ref<PerkSO>> perks;
    const int amount = Worth::Cards(CardsDropped);
    for (int i = 0; i < amount; ++i)
        if (auto perk = ThePerks().GetRandomPerkByRarity(SupplyDropConfiguration->GetDropChance().Drop(SupplyDropConfiguration->GetImproveDrop()))) perks.push_back(perk);
    for (auto& perk : perks) {
        perk->AddCards(1);
        AssetsBox::i()->earnTracker->Track("perk", perk->name, "1", "1", "home_shop", "timed_supply", "reward");
    }
    ThePerks().ShowPerkDrop.Raise(perks);
}
