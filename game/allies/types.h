// Kinds of allies, and what is remembered of those that the player owns.
#pragma once
#include "engine/shared/Event.h"
#include "engine/data/Fields.h"
#include <memory>

enum class Rarity;

enum class AllyType { Melee, Ranged };
NAMES(AllyType, Melee, Ranged)

enum class AllyRarity { Common, Uncommon, Rare, Epic, Legendary };
NAMES(AllyRarity, Common, Uncommon, Rare, Epic, Legendary)

/// The same one among weapons and perks: chances and pictures are shared.
constexpr Rarity AsRarity(AllyRarity rarity) { return Rarity(int(rarity)); }

/// One owned ally.
struct AllySave {
    int IndexAlly = 0;   // of its kind in the roster's catalogue
    int Tier = 1;        // of a fresh recruit; one more with each merge
    int SlotIndex = -1;  // in the formation; -1 on the bench
    bool IsNews = false; // the first of his kind who is so strong, and the player hasn't looked yet
    Event<> ChangedTier;

    bool InSlot() const { return SlotIndex >= 0; }
    FIELDS(AllySave, NoBase, IndexAlly, Tier, SlotIndex, IsNews)
};
/// Bench, formation and screens hold the very same one: who it is counts, not what it is like.
using SavedAlly = std::shared_ptr<AllySave>;

/// Which of their four dresses allies wear, and their weapons too.
constexpr int LookOfTier(int tier) { return tier >= 7 ? 3 : tier >= 4 ? 2 : tier >= 2 ? 1 : 0; }

/// How far a slot of the formation is paid for.
struct SlotSave {
    bool Unlocked = false;
    int ADSCount = 0;  // videos watched, or coupons given in their place
    FIELDS(SlotSave, NoBase, Unlocked, ADSCount)
};
