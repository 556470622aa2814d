// Turns a perk's percentages into damage, which grows with the hero's attack, and into healing, which grows with his total health.
#pragma once
#include "game/core/numbers/SharedLargeValue.h"
#include "game/perks/types.h"

class HeroSkills;
class PerkSO;

class PerkValuesHelperSO : public ConfigAsset {
public:
    float perkMultiplier = 5;
    Usual<HeroSkills> skills{"HeroSkills"};

    LargeValue GetDamage(float percent, bool countsTwice = false) const;  // of one hit, in battle and on the perk's card
    LargeValue GetDamage(const PerkSO&) const;
    LargeValue GetHeal(const PerkSO&) const;
    LargeValue GetDamageOtherValue(const PerkSO&, PerkOtherValueType, float otherValue) const;

    FIELDS(PerkValuesHelperSO, ConfigAsset, perkMultiplier, skills)
};
