#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/allies/formation/AlliesController.h"
#include "game/hero/battle/DodgeController.h"
#include "game/hero/battle/Hero.h"
#include "game/hero/battle/PlayerController.h"
#include "game/hero/knacks/KnackData.h"
#include "game/hero/skills/HeroSkills.h"
#include "game/hero/skills/SkillHeals.h"
#include "game/hero/skills/SkillHits.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/display/UIHealthBar.h"
#include "game/perks/runtime/ShieldRuntime.h"

LargeValue PlayerController::TotalHealth() const { return skills->CalcTotalHealth(protagonistHealth->GetValue()); }
LargeValue PlayerController::TotalDamage() const { return skills->CalcTotalDamage(protagonistDamage->GetValue()); }

float PlayerController::PercentHealth() const {
    LargeValue total = TotalHealth();
    return total > 0 ? std::clamp(float(realHealth / total), 0.f, 1.f) : 0;
}

void PlayerController::ShowHealth() { if (healthBar) healthBar->SetBarValue(PercentHealth()); }
void PlayerController::HideHealth() { if (healthBar) healthBar->Hide(); }

/// The total may have changed since the last time.
void PlayerController::Recount() {
    lastTotalHealth = TotalHealth();
    damages = std::max(LargeValue(0), damages);
    realHealth = std::max(LargeValue(0), lastTotalHealth - damages);
}

// ---- what he does to others

/// By his weapon and all that lasts; without chance.
LargeValue PlayerController::GetWeaponDamage() const {
    const WeaponData& weapon = *weaponData->View();
    LargeValue damage = TotalDamage() * WeaponManager::GetPlayerWeaponDamage(weapon.Weapon, hero->IndexMultipleAttack());
    if (weapon.Type == WeaponType::Melee) damage *= skills->PS_WEA_MEL_ATK_IMP->GetMultiplierPercentX();
    if (boostDamage && boostDamage->Active()) damage *= 1 + boostDamage->CurrentValue() / 100;
    return damage;
}

/// The weapon takes the damage of the call with which it begins an attack: only then lots are drawn and counters used up.
void PlayerController::AttackTarget() {
    if (!target || !weaponData->View()) return;
    if (!hero->WillStrike()) return hero->Attack(*character, target, 0, false);
    LargeValue damage = GetWeaponDamage();
    bool isCritical = skills->ps_CriticalChance->DoCriticalHit(realHealth, TotalHealth());
    if (isCritical) damage = skills->ps_CriticalChance->GetCriticalHitDamage(damage);
    if (TargetIsBoss()) damage *= skills->PS_BSS_DMG_INR->GetMultiplierPercentX();
    if (skills->ps_EveryXAttacksOnBosses->IsMultiplierAttack(target)) damage = skills->ps_EveryXAttacksOnBosses->GetDamageValue(damage);
    hero->Attack(*character, target, damage, isCritical);
}

LargeValue PlayerController::GetTotalDPSAttack() const {
    Ref<WeaponData> weapon = weaponData->GetValue();
    if (!weapon) return 0;
    static const std::vector<Ref<KnackData>> none;
    auto& knacks = heroData->View() ? heroData->View()->Knacks : none;
    LargeValue damage = WeaponManager::GetPlayerNormalDPS(weapon->Weapon, IsOn(feverActive), GetWeaponDamage(), knacks);
    if (weapon->Type == WeaponType::Shotgun) damage *= weapon->AmountBullet;
    return alliesController ? damage + alliesController->GetAlliesNormalDPS() : damage;
}

// ---- what others do to him

bool PlayerController::Dodges() const {
    return skills->ps_Dodge->Dodged(realHealth, TotalHealth()) || (dodgeController && dodgeController->Dodged());
}

/// Some take a share of the hit as it came, others of what is left of it.
LargeValue PlayerController::ReduceDamage(const LargeValue& hit) const {
    LargeValue damage = hit;
    if (PercentHealth() < skills->PS_BLW_DMG_RED_OBT->GetPercentX()) {
        damage *= skills->PS_BLW_DMG_RED_OBT->GetMultiplierDecreasePercentY();
        KV_AudioHelper::Play(SFX_Shield);
    }
    if (boostReductionDamage && boostReductionDamage->Active()) damage -= hit * (boostReductionDamage->CurrentValue() / 100);
    if (IsOn(feverActive))
        if (auto* knack = FindKnack(heroData->View()->Knacks, KnackType::DamageReduction)) damage *= knack->Percent;
    if (auto& weapon = weaponData->View(); weapon && weapon->Block) damage -= hit * weapon->BlockReduction;
    return std::max(LargeValue(0), damage);
}

void PlayerController::HitDamage(const DamageInfo& hit) {
    if (!CanPlay() || realHealth <= 0 || invulnerable || (shieldRuntime && shieldRuntime->ShieldActive())) return;
    if (Dodges()) return void(KV_AudioHelper::Play(SFX_Dodge));
    damages += ReduceDamage(hit.Damage());
    KV_AudioHelper::Play(heroData->View()->SFX_Hit);
    RaiseIfSet(shakeCameraEvent, ShakeCameraType::Light);
    hero->HitEffect();
    Recount();
    if (realHealth <= 0) {
        if (skills->PS_INS_INV->Active() && !PS_INS_INV_USED) Revive();
        else Die();
    }
    ShowHealth();
}

/// Once a level he stands up again, and nothing hurts him for a while.
void PlayerController::Revive() {
    PS_INS_INV_USED = invulnerable = true;
    damages = TotalHealth() - skills->PS_INS_INV->X();
    Recount();
    if (fxShield) fxShield->SetActive(true);
    invulnerability.Kill();
    invulnerability = After(this, skills->PS_INS_INV->Y(), Clock::Real, [this] { EndInvulnerability(); });
    KV_AudioHelper::Play(SFX_Invulnerability);
}

void PlayerController::EndInvulnerability() {
    if (fxShield) fxShield->SetActive(false);
    invulnerable = false;
}

// ---- healing

void PlayerController::Heal(const LargeValue& value, bool playSound, bool applyBonus) {
    if (!CanPlay() || realHealth <= 0) return;
    damages -= applyBonus ? value * (1 + externalHealingReceivedBonusPercent / 100) : value;
    Recount();
    ShowHealth();
    if (playSound) KV_AudioHelper::Play(SFX_AnyHeal);
}

void PlayerController::UpdatePassiveSkills() {
    Regeneration& regeneration = *skills->ps_Regeneration;
    if (regeneration.On() && damages > 0 && regeneration.CanRegenerate()) Heal(regeneration.GetRegenerateValue(realHealth, TotalHealth()), false);
    if (skills->ps_BellowXGainYHP->Active()) skills->ps_BellowXGainYHP->CheckPassiveSkill(TotalHealth(), realHealth);
}

void PlayerController::HealPercent(const PassiveSkillValues& skill) {
    if (skill.Active()) Heal(skills->healIncrease->Apply(TotalHealth() * skill.GetPercentX(), PercentHealth()));
}

/// More health in all: he stays as hurt as he was.
void PlayerController::KeepHealthFraction() {
    if (!CanPlay()) return;
    float fraction = lastTotalHealth > 0 ? std::clamp(float(realHealth / lastTotalHealth), 0.f, 1.f) : 1;
    damages = TotalHealth() * (1 - fraction);
    Recount();
    ShowHealth();
    if (fxUpgrade) fxUpgrade->Restart();
}

void PlayerController::Die() {
    if (!CanPlay()) return;
    KV_AudioHelper::Play(heroData->GetValue()->SFX_Death);
    hero->StopAttack();
    ChangeState(PlayerState::Dead);
    HideHealth();
    RaiseIfSet(onPlayerDie);
}
