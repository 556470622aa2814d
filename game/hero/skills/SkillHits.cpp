/*
 * Turns the numbers of passive skills into chance draws, damage factors and lengths of slows,
 * stuns and throws. Two classes keep something between attacks. EveryXAttacksOnBosses counts
 * attacks until IsMultiplierAttack() uses them up, and ObtainSlowChance keeps the draw of the last
 * Attack() until the next one or ResetValues().
 */
#include "game/hero/skills/SkillHits.h"
#include "engine/data/Registry.h"
#include "game/allies/AlliesBoard.h"
#include "game/core/library/Utility.h"
#include "game/hero/battle/HeroAttack.h"
#include "game/hero/battle/HeroHealth.h"
#include "game/hero/battle/PlayerController.h"
#include "game/level/enemies/EnemyTarget.h"

REGISTER(CriticalHit);
REGISTER(Dodge);
REGISTER(EveryXAttacksOnBosses);
REGISTER(Knockback);
REGISTER(ObtainSlowChance);
REGISTER(ObtainStunChance);
REGISTER(WhenBelowXIncreaseAttackSpeed);

/// PS_CRC_OBT counts with its whole X. The others only add a hundredth of theirs: content writes 100 for one percent. Those for
/// allies add half a point at most.
float CriticalHit::GetChance(float shareOfHealth) const {
    if (!Active()) return 0;
    float chance = PS_CRC_OBT->X() + PS_CRC_INR->GetPercentX();
    if (PS_BLW_CRC_INC->GetPercentX() > shareOfHealth) chance += PS_BLW_CRC_INC->GetPercentY();
    // With X at 10 each ally adds 0.1 point, and from five allies on the sum stays at 0.5.
    return chance + std::min(PS_CRC_INR_PER_ALL->GetPercentX() * float(TheAllies().amountAlliesObtained->GetValue()), 0.5f);
}

bool CriticalHit::DoCriticalHit(const LargeValue& health, const LargeValue& total) const {
    return Active() && Utility::Chance(GetChance(float(health / total)));
}

LargeValue CriticalHit::GetCriticalHitDamage(const LargeValue& damage) const {
    // With BaseValue 25 and a skill X of 50, 100 damage becomes 100 * (1 + 0.25 + 0.5) = 175.
    return damage * (1 + BaseValue / 100 + PS_CRC_DMG_INR->GetPercentX());
}

bool Dodge::Dodged(const LargeValue& health, const LargeValue& total) const {
    if (!Active()) return false;
    float chance = PS_DGC_OBT->X();  // percent; the other skill adds hundredths of one, as in CriticalHit::GetChance()
    if (float(health / total) < PS_BLW_DGC_INR->GetPercentX()) chance += PS_BLW_DGC_INR->GetPercentY();
    return Utility::Chance(chance);
}

void EveryXAttacksOnBosses::Attack(const Ref<EnemyTarget>& target) {
    if (Active() && target && target->IsBoss()) ++counter;
}
bool EveryXAttacksOnBosses::IsMultiplierAttack(const Ref<EnemyTarget>& target) {
    // Attack() must have counted this attack before. With X at 3 the third one passes and sets the
    // count back, so asking again about the same attack gives false.
    if (!Active() || !target || !target->IsBoss() || counter < int(PS_BSS_ATK_TIM_DMG_MUL->X())) return false;
    counter = 0;
    return true;
}

float Knockback::GetKnockbackDistance(float weaponMultiplier) const {
    // An active skill throws at least Minimum, however weak the weapon.
    return Active() ? std::clamp(Constant * PS_WEA_MEL_KNB_OBT->GetPercentX() * weaponMultiplier, Minimum, Maximum) : 0;
}

void ObtainSlowChance::Attack(float weaponMultiplier) {
    getSlow = Active() && Utility::Chance(PS_SLW_OBT->X());
    // Without luck the old duration stays, so GetSlow() has to be asked before SlowDuration().
    if (getSlow) slowDuration = std::clamp(Constant * PS_SLW_OBT->GetPercentY() * weaponMultiplier, Minimum, Maximum);
}

bool ObtainStunChance::GetStun(float& duration) const {
    // The duration is left untouched when this returns false.
    if (!Active() || !playerController || !Utility::Chance(PS_STC_OBT->X())) return false;
    duration = std::clamp(Constant * PS_STC_OBT->GetPercentY() * playerController->attack->WeaponMultiplier(), Min, Max);
    return true;
}

bool WhenBelowXIncreaseAttackSpeed::AttackSpeedUp() const {
    return PS_BLW_ATS_INR->Active() && playerController && playerController->health->PercentHealth() < PS_BLW_ATS_INR->GetPercentX();
}
