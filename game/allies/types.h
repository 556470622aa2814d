// Kinds of allies, and what is remembered of those that the player owns.
#pragma once
#include "engine/shared/Event.h"
#include "engine/data/Fields.h"

enum class AllyType { Melee, Ranged };
NAMES(AllyType, Melee, Ranged)

enum class AllyRarity { Common, Uncommon, Rare, Epic, Legendary };
NAMES(AllyRarity, Common, Uncommon, Rare, Epic, Legendary)

/// One owned ally. Bench, formation and screens hold the same one: std::shared_ptr<AllySave>.
struct AllySave {
    int IndexAlly = 0;  // of its kind in the roster's catalogue
    int Tier = 0;       // 1 for a fresh recruit, one more with each merge
    int SlotIndex = 0;  // in the formation; -1 on the bench
    Event<> ChangedTier;

    bool InSlot() const { return SlotIndex >= 0; }
    FIELDS(AllySave, NoBase, IndexAlly, Tier, SlotIndex)
};

/// How far a slot of the formation is paid for.
struct SlotSave {
    bool Unlocked = false;
    int ADSCount = 0;  // videos watched, or coupons given in their place
    FIELDS(SlotSave, NoBase, Unlocked, ADSCount)
};
