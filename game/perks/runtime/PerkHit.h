// What a perk does to each enemy in its area, as data lists it: [{"does": "Damage"}, {"does": "Slow", "by": "OtherA"}].
#pragma once
#include "engine/data/Fields.h"

class LargeValue;
class PerkSO;
class PerkValuesHelperSO;

/// Which of a perk's numbers is meant.
enum class PerkNumber { None, Value, OtherA, OtherB, OtherC, OtherD, ValueTwice };  // the last: its damage counts, times the value once more
NAMES(PerkNumber, None, Value, OtherA, OtherB, OtherC, OtherD, ValueTwice)
float NumberOf(const PerkSO&, PerkNumber);
/// The damage as it grows with the hero. An amount goes before the perk's own number.
LargeValue DamageOf(const PerkValuesHelperSO&, const PerkSO&, PerkNumber, float amount = 0);

struct PerkHit {
    enum class Kind {
        Damage,
        Drain,      // damage, and no more than is left of them
        Scorch,     // damage, and more for whoever stands in oil
        Burn,       // until they die
        Slow,       // percent
        Oil,        // percent that fire hurts them more
        Stun,       // seconds; giants, too, once they have shown themselves
        Knockback   // metres
    };
    Kind does = Kind::Damage;
    PerkNumber by = PerkNumber::Value;
    float amount = 0;   // where the perk has no number for it
    float seconds = 0;  // true ones that a slow or oil stays with him; else as long as the perk works
    float every = 1;    // battle seconds between two burns
    FIELDS(PerkHit, NoBase, does, by, amount, seconds, every)
};
NAMES(PerkHit::Kind, Damage, Drain, Scorch, Burn, Slow, Oil, Stun, Knockback)
