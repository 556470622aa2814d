// How much a perk hurts and heals: its percentages grow with the hero's attack, and with all the health that he has.
#pragma once
#include "game/core/numbers/SharedLargeValue.h"
#include "game/perks/types.h"

class HeroSkills;
class PerkSO;

class PerkValuesHelperSO : public ConfigAsset {
public:
    float perkMultiplier = 5;
    Usual<HeroSkills> skills{"HeroSkills"};

    LargeValue GetDamage(float percent, bool countsTwice = false) const;  // of a hit, in battle and on its card
    LargeValue GetDamage(const PerkSO&) const;
    LargeValue GetHeal(const PerkSO&) const;
    LargeValue GetDamageOtherValue(const PerkSO&, PerkOtherValueType, float otherValue) const;

    FIELDS(PerkValuesHelperSO, ConfigAsset, perkMultiplier, skills)
};
