#include "game/perks/data/PerkValuesHelperSO.h"
#include "engine/data/Registry.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/skills/HeroSkills.h"
#include "game/perks/data/PerkSO.h"

REGISTER(PerkValuesHelperSO);

LargeValue PerkValuesHelperSO::GetDamage(float percent, bool countsTwice) const {
    LargeValue damage = TheHero().heroDamage->View() * perkMultiplier * (percent / 100);
    return countsTwice ? damage * (percent / 100) : damage;
}
LargeValue PerkValuesHelperSO::GetDamage(const PerkSO& perk) const { return GetDamage(perk.Value()); }
LargeValue PerkValuesHelperSO::GetHeal(const PerkSO& perk) const { return skills->CalcTotalHealth(TheHero().heroHealth->GetValue()) * (perk.Value() / 100); }

LargeValue PerkValuesHelperSO::GetDamageOtherValue(const PerkSO& perk, PerkOtherValueType type, float otherValue) const {
    bool isPercent = type == PerkOtherValueType::Percentage;  // else the perk's own value is the factor, not a percentage
    return TheHero().heroDamage->GetValue() * perkMultiplier * (isPercent ? otherValue / 100 : perk.Value());
}
