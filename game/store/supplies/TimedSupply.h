// A free supply of cards that can be collected again after a while.
#pragma once
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/library/KV_Time.h"
#include "game/core/time/Period.h"
#include "game/hero/supplies/SupplyDropData.h"

class KV_SaveGroup;
class SupplyDropConfiguration;

class TimedSupply : public ConfigAsset {
public:
    enum class SupplyType { Weapon, Perk };

    std::string saveKey;
    SupplyType supplyType = SupplyType::Weapon;
    int CardsDropped = 20;
    KV_Time TimedSupplyTimer;
    Needed<::SupplyDropConfiguration> SupplyDropConfiguration;  // the rank and bonuses that decide which cards are drawn

    KV_ObserverEvent<std::vector<WeaponSet>> OnOpenTimedSupply;
    Event<> OnCollect;

    DateTime GetEnd() const { return GetWait().GetEnd(); }
    bool CanCollect() const;
    TimeSpan TimeLeft() const;
    int AmountCollected() const;  // today, in UTC
    void Collect();

    FIELDS(TimedSupply, ConfigAsset, saveKey, supplyType, CardsDropped, TimedSupplyTimer, SupplyDropConfiguration)

private:
    Period GetWait() const;
    void CollectWeapons();
    void CollectPerks();
    std::string GetAmountKey() const { return saveKey + "_AMOUNT"; }
};
NAMES(TimedSupply::SupplyType, Weapon, Perk)
