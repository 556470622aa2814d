#include "game/allies/roster/AllyDamageCalculation.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/hero/weapons/WeaponData.h"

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

static float GetInterval(const AttackConfiguration& attack) { return attack.DamageOverTime ? attack.TickInterval : attack.AttackCooldown; }

float AllyDamageCalculation::GetSpeed(const AllySave& ally) const {
    const WeaponData& weapon = *TheRoster().GetAllyData(ally)->Weapon;
    if (!weapon.MultipleAttack || weapon.AttackConfigurations.empty()) return GetInterval(weapon.GetAttack());
    float sum = 0;
    for (auto& attack : weapon.AttackConfigurations) sum += GetInterval(attack);
    return sum / float(weapon.AttackConfigurations.size());
}
