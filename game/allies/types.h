// Enumerations about allies, and the saved records of those that the player owns.
#pragma once
#include "engine/shared/Event.h"
#include "engine/data/Fields.h"
#include <memory>

enum class Rarity;

enum class AllyType { Melee, Ranged };
NAMES(AllyType, Melee, Ranged)

enum class AllyRarity { Common, Uncommon, Rare, Epic, Legendary };
NAMES(AllyRarity, Common, Uncommon, Rare, Epic, Legendary)

/// The same rarity among weapons and perks: allies share its drop chances and pictures.
constexpr Rarity AsRarity(AllyRarity rarity) { return Rarity(int(rarity)); }

/// An ally that the player owns.
struct AllySave {
    int IndexAlly = 0;   // of its kind in AlliesManager::allies
    int Tier = 1;        // 1 for a fresh recruit; each merge adds one
    int SlotIndex = -1;  // in the formation; -1 on the bench
    bool IsNews = false; // the first of its kind to reach this tier, and the player hasn't looked at it yet
    Event<> ChangedTier;

    bool InSlot() const { return SlotIndex >= 0; }
    FIELDS(AllySave, NoBase, IndexAlly, Tier, SlotIndex, IsNews)
};
/// Bench, formation and screens share one object for each ally. Compare the pointers: equal allies are still different ones.
using SavedAlly = std::shared_ptr<AllySave>;

/// Which of its four looks an ally has at a tier; its outfit and its weapon change with it.
constexpr int LookOfTier(int tier) { return tier >= 7 ? 3 : tier >= 4 ? 2 : tier >= 2 ? 1 : 0; }

/// Whether a slot of the formation is open, and how far it is paid for.
struct SlotSave {
    bool Unlocked = false;
    int ADSCount = 0;  // videos watched, or coupons given in their place
    FIELDS(SlotSave, NoBase, Unlocked, ADSCount)
};
