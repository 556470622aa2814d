#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/hero/battle/Hero.h"
#include "game/hero/battle/PlayerController.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/display/UIHealthBar.h"

float PlayerController::PercentHealth() const {
    LargeValue total = TotalHealth();
    return total > 0 ? std::clamp(float(realHealth / total), 0.f, 1.f) : 0;
}

void PlayerController::ShowHealth() { if (healthBar) healthBar->SetBarValue(PercentHealth()); }

/// The weapon takes the damage of the call with which it begins an attack, and ignores the others.
void PlayerController::AttackTarget() {
    Ref<WeaponData> weapon = weaponData->GetValue();
    if (!target || !weapon) return;
    LargeValue damage = TotalDamage() * WeaponManager::GetPlayerWeaponDamage(weapon->Weapon, hero->IndexMultipleAttack());
    if (boostDamage && boostDamage->Active()) damage *= 1 + boostDamage->CurrentValue() / 100;
    hero->Attack(*character, target, damage, false);
}

void PlayerController::HitDamage(const DamageInfo& hit) {
    if (!CanPlay() || realHealth <= 0) return;
    LargeValue damage = hit.Damage();
    if (boostReductionDamage && boostReductionDamage->Active()) damage -= hit.Damage() * (boostReductionDamage->CurrentValue() / 100);
    if (Ref<WeaponData> weapon = weaponData->GetValue(); weapon && weapon->Block) damage -= hit.Damage() * weapon->BlockReduction;
    if (damage < 0) damage = 0;
    KV_AudioHelper::Play(heroData->GetValue()->SFX_Hit);
    RaiseIfSet(shakeCameraEvent, ShakeCameraType::Light);
    hero->HitEffect();

    damages += damage;
    realHealth = TotalHealth() - damages;
    if (realHealth <= 0) {
        realHealth = 0;
        Die();
    }
    ShowHealth();
}

void PlayerController::Heal(const LargeValue& value, bool playSound, bool applyBonus) {
    if (!CanPlay() || realHealth <= 0) return;
    damages -= applyBonus ? value * (1 + externalHealingReceivedBonusPercent / 100) : value;
    if (damages < 0) damages = 0;
    realHealth = TotalHealth() - damages;
    ShowHealth();
    if (playSound) KV_AudioHelper::Play(SFX_AnyHeal);
}

/// More health in all: he stays as hurt as he was.
void PlayerController::KeepHealthFraction() {
    if (!CanPlay()) return;
    LargeValue total = TotalHealth();
    float fraction = lastTotalHealth > 0 ? std::clamp(float(realHealth / lastTotalHealth), 0.f, 1.f) : 1;
    damages = total - total * fraction;
    realHealth = total - damages;
    lastTotalHealth = total;
    ShowHealth();
    if (fxUpgrade) fxUpgrade->Restart();
}

void PlayerController::Die() {
    if (!CanPlay()) return;
    KV_AudioHelper::Play(heroData->GetValue()->SFX_Death);
    hero->StopAttack();
    ChangeState(PlayerState::Dead);
    if (healthBar) healthBar->Hide();
    RaiseIfSet(onPlayerDie);
}

LargeValue PlayerController::GetTotalDPSAttack() const {
    Ref<WeaponData> weapon = weaponData->GetValue();
    if (!weapon) return 0;
    const AttackConfiguration& attack = weapon->GetAttack();
    bool inTicks = attack.DamageOverTime;
    LargeValue damage = TotalDamage() * (inTicks ? attack.DamageMultiplierPerTick : attack.DamageMultiplier);
    if (boostDamage && boostDamage->Active()) damage *= 1 + boostDamage->CurrentValue() / 100;
    if (weapon->Type == WeaponType::Shotgun) damage *= weapon->AmountBullet;
    return damage / std::max(inTicks ? attack.TickInterval : attack.AttackCooldown, 0.01f);
}
