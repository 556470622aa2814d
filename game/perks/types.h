// States and shapes of perks, and what is remembered of each.
#pragma once
#include "engine/data/Fields.h"

enum class PerkState { Ready, Cooldown, Active };
NAMES(PerkState, Ready, Cooldown, Active)

enum class PerkDurationType { Instant, Seconds };
NAMES(PerkDurationType, Instant, Seconds)

/// What a perk's value is to the player. Damage he reads as it is in battle, of one hit; of DamageTwice the percentage counts twice.
/// Of a Rush, which fades, he reads for how many seconds it makes his hero as fast as anything can.
enum class PerkValueUnit { Percent, Seconds, Damage, DamageTwice, Rush };
NAMES(PerkValueUnit, Percent, Seconds, Damage, DamageTwice, Rush)

/// The area that a perk hits.
enum class PerkColliderShape { NoAoE, Cylinder, RectangularCuboid, Cone };
NAMES(PerkColliderShape, NoAoE, Cylinder, RectangularCuboid, Cone)

enum class PerkOtherValueType { None, Percentage, Value };
NAMES(PerkOtherValueType, None, Percentage, Value)

/// The manager and the perk hold the same one: std::shared_ptr<PerkSave>.
struct PerkSave {
    int Level = 1;
    int AmountCard = 0;  // duplicates that are not yet spent
    bool Equipped = false;
    FIELDS(PerkSave, NoBase, Level, AmountCard, Equipped)
};
