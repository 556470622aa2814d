#include "game/allies/roster/AllyDamageCalculation.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/level/speed/InputConfiguration.h"

REGISTER(AllyDamageCalculation);

LargeValue AllyDamageCalculation::GetAllyBaseDamage(const AllySave& ally) const {
    auto& kind = TheRoster().GetAllyData(ally);
    float factor = kind->AllyAttack * std::pow(float(ally.Tier), TheRoster().GetTierIncrement(kind->Rarity) - 1);
    return TheHero().heroDamage->View() * factor;
}

LargeValue AllyDamageCalculation::GetAllyDamageOnHit(const AllySave& ally) const {
    auto& ofType = TheRoster().GetAllyData(ally)->Type == AllyType::Melee ? PS_ALL_MEL_ATK_IMP : PS_ALL_RAN_ATK_IMP;
    float training = (PS_ALL_ATK_IMP ? PS_ALL_ATK_IMP->GetMultiplierPercentX() : 1) * (ofType ? ofType->GetMultiplierPercentX() : 1);
    return GetAllyBaseDamage(ally) * training / TheRoster().damageDampener;
}

/// A melee ally's reach is the DistanceView of its weapon: the weapon's Range is how far from the hero the ally looks for enemies.
WeaponStrength AllyDamageCalculation::GetStrength(const AllySave& ally) const {
    const AllyData& kind = *TheRoster().GetAllyData(ally);
    const WeaponData& weapon = *kind.Weapon;
    float wait = WeaponData::Shorten(weapon.GetWait(), PS_ALL_ATS_INR->GetPercentX());
    return {.damage = GetAllyDamageOnHit(ally) / float(weapon.Pellets()), .hits = weapon.CountHits(), .seconds = inputConfiguration->AsCounted(wait),
            .reach = kind.Type == AllyType::Melee ? weapon.GetAttack().DistanceView : weapon.GetAttack().GetReach(weapon.AttackConfiguration.Range)};
}
