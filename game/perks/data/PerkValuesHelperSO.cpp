#include "game/perks/data/PerkValuesHelperSO.h"
#include "engine/data/Registry.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/skills/HeroSkills.h"
#include "game/perks/data/PerkSO.h"

REGISTER(PerkValuesHelperSO);

LargeValue PerkValuesHelperSO::GetDamage(const PerkSO& perk) const { return TheHero().heroDamage->GetValue() * perkMultiplier * (perk.Value() / 100); }
LargeValue PerkValuesHelperSO::GetHeal(const PerkSO& perk) const { return skills->CalcTotalHealth(TheHero().heroHealth->GetValue()) * (perk.Value() / 100); }

LargeValue PerkValuesHelperSO::GetDamageOtherValue(const PerkSO& perk, PerkOtherValueType type, float otherValue) const {
    bool isPercent = type == PerkOtherValueType::Percentage;  // else the perk's own value counts, whole
    return TheHero().heroDamage->GetValue() * perkMultiplier * (isPercent ? otherValue / 100 : perk.Value());
}
