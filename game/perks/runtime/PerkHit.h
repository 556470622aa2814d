// What a perk does to each enemy in its area, as data lists it: [{"does": "Damage"}, {"does": "Slow", "by": "OtherA"}].
#pragma once
#include "engine/data/Fields.h"

class LargeValue;
class PerkSO;
class PerkValuesHelperSO;

/// Which of a perk's numbers is meant.
enum class PerkNumber { None, Value, OtherA, OtherB, OtherC, OtherD, ValueTwice };  // ValueTwice: the damage by Value, times Value once more
NAMES(PerkNumber, None, Value, OtherA, OtherB, OtherC, OtherD, ValueTwice)
float NumberOf(const PerkSO&, PerkNumber);
/// The damage for one of the perk's numbers, which grows with the hero's attack. An amount above 0 replaces the perk's own number.
LargeValue DamageOf(const PerkValuesHelperSO&, const PerkSO&, PerkNumber, float amount = 0);

struct PerkHit {
    enum class Kind {
        Damage,
        Drain,      // damage, at most the health that the enemy has left
        Scorch,     // damage, and more to enemies in oil
        Burn,       // damage again and again, until the enemy dies
        Slow,       // percent
        Oil,        // percent by which fire hurts the enemy more
        Stun,       // seconds; works on giants once their entrance is over, unless allowBossStun is false
        Knockback   // metres
    };
    Kind does = Kind::Damage;
    PerkNumber by = PerkNumber::Value;
    float amount = 0;   // above 0 it replaces the perk's number
    float seconds = 0;  // real seconds that Slow or Oil lasts; 0: as long as the perk works
    float every = 1;    // battle seconds between two hits of a Burn
    bool allowBossStun = true;
    FIELDS(PerkHit, NoBase, does, by, amount, seconds, every, allowBossStun)
};
NAMES(PerkHit::Kind, Damage, Drain, Scorch, Burn, Slow, Oil, Stun, Knockback)
