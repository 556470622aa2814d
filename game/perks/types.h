// Enumerations about perks (state, unit, area), and what is saved of each perk.
#pragma once
#include "engine/data/Fields.h"

enum class PerkState { Ready, Cooldown, Active };
NAMES(PerkState, Ready, Cooldown, Active)

enum class PerkDurationType { Instant, Seconds };
NAMES(PerkDurationType, Instant, Seconds)

/// How screens show a perk's value. Damage is shown as what one hit does in battle; DamageTwice multiplies by the percentage twice.
/// A Rush fades, and is shown as the seconds during which the hero attacks as fast as the game allows.
enum class PerkValueUnit { Percent, Seconds, Damage, DamageTwice, Rush };
NAMES(PerkValueUnit, Percent, Seconds, Damage, DamageTwice, Rush)

/// The area that a perk hits.
enum class PerkColliderShape { NoAoE, Cylinder, RectangularCuboid, Cone };
NAMES(PerkColliderShape, NoAoE, Cylinder, RectangularCuboid, Cone)

enum class PerkOtherValueType { None, Percentage, Value };
NAMES(PerkOtherValueType, None, Percentage, Value)

/// What the player owns of a perk. PerksManagerSO and the PerkSO share one instance, as a std::shared_ptr.
struct PerkSave {
    int Level = 1;
    int AmountCard = 0;  // duplicates that are not yet spent
    bool Equipped = false;
    FIELDS(PerkSave, NoBase, Level, AmountCard, Equipped)
};
