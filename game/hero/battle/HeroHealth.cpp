#include "game/hero/battle/HeroHealth.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/RunBoard.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/hero/KnackData.h"
#include "game/hero/battle/DodgeController.h"
#include "game/hero/battle/Hero.h"
#include "game/hero/battle/PlayerController.h"
#include "game/hero/skills/HeroSkills.h"
#include "game/hero/skills/SkillHeals.h"
#include "game/hero/skills/SkillHits.h"
#include "game/hero/weapons/WeaponData.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/level/display/HealthBarsController.h"
#include "game/hero/battle/ShieldRuntime.h"

REGISTER(HeroHealth);

void HeroHealth::OnFirstFrame() {
    Recount();
    TheRun().beforeUnloadingLevel->Register(this, &HeroHealth::HideBar);
    onUpgradeHealth->Register(this, &HeroHealth::KeepHealthFraction);
    for (auto* skill : {&skills->PS_HLT_IMP, &skills->PS_HLT_OBT_PER_ALL, &skills->PS_HLT_INR_PER_INC_UPG})
        (*skill)->Register(this, &HeroHealth::KeepHealthFraction);
    auto heal = [this](const LargeValue& value) { Heal(value); };
    skills->ps_BelowXGainYHP->Register(this, heal);
    skills->ps_AfterXAttacksHeal->Register(this, heal);
    if (auto upgrades = UpgradeManager::Instance()) upgrades->OnUpgrade.Register(this, [this] { HealPercent(*skills->PS_UPG_PUR_HEA); });
    damageController->Register(this, &HeroHealth::HitDamage);
    healthBar = HealthBarsController::Give(GetObject(), HealthBarColor::Green, {0, -0.95f, -0.85f}, 0.6f);
}

void HeroHealth::Reset() {
    damages = 0;
    Recount();
    invulnerability.Kill();
    EndInvulnerability();
    PS_INS_INV_USED = false;
    skills->ps_Regeneration->ResetCounter();
    ShowHealth();
    if (!healthBar) return;
    healthBar->ResetBar();
    healthBar->Show();
    healthBar->ForceUpdateBarPosition();
}

// ---- how much he has

LargeValue HeroHealth::TotalHealth() const { return skills->CalcTotalHealth(TheHero().heroHealth->GetValue()); }

float HeroHealth::PercentHealth() const {
    LargeValue total = TotalHealth();
    return total > 0 ? std::clamp(float(realHealth / total), 0.f, 1.f) : 0;
}

/// Works out how much health is left. The total may have changed since the last time.
void HeroHealth::Recount() {
    lastTotalHealth = TotalHealth();
    damages = std::max(LargeValue(0), damages);
    realHealth = std::max(LargeValue(0), lastTotalHealth - damages);
}

/// When the total has changed, he keeps the same share of it.
void HeroHealth::KeepHealthFraction() {
    if (!player->CanPlay()) return;
    float fraction = lastTotalHealth > 0 ? std::clamp(float(realHealth / lastTotalHealth), 0.f, 1.f) : 1;
    damages = TotalHealth() * (1 - fraction);
    Recount();
    onNewTotal.Raise();
}

void HeroHealth::ShowHealth() {
    TheBattle().heroHealthShare->SetValue(PercentHealth());
    if (healthBar) healthBar->SetBarValue(PercentHealth());
}
void HeroHealth::HideBar() { if (healthBar) healthBar->Hide(); }
void HeroHealth::ShowBar() { if (healthBar) healthBar->Show(); }

/// Keeps the bar at his feet while one camera takes over from another.
void HeroHealth::HoldBar() { if (TheBattle().blendingCamera->GetValue() && healthBar) healthBar->ForceUpdateBarPosition(); }

// ---- what others do to him

void HeroHealth::HitDamage(const DamageInfo& hit) {
    if (!player->CanPlay() || realHealth <= 0 || invulnerable || shieldRuntime->ShieldActive()) return;
    if (Dodges()) {
        KV_AudioHelper::Play(SFX_Dodge);
        return;
    }
    damages += ReduceDamage(hit.Damage());
    KV_AudioHelper::Play(TheHero().equippedHero->View()->SFX_Hit);
    TheBattle().shakeCamera->Raise(ShakeCameraType::Light);
    player->GetHero()->HitEffect();
    Recount();
    if (realHealth <= 0 && skills->PS_INS_INV->Active() && !PS_INS_INV_USED) Revive();
    ShowHealth();
    if (realHealth <= 0) player->Die();  // last, so that every listener finds him without health
}

bool HeroHealth::Dodges() const { return skills->ps_Dodge->Dodged(realHealth, TotalHealth()) || dodgeController->Dodged(); }

/// How much of a hit is left. Some reductions take a share of the whole hit, others of what the ones before them have left.
LargeValue HeroHealth::ReduceDamage(const LargeValue& hit) const {
    LargeValue damage = hit;
    if (PercentHealth() < skills->PS_BLW_DMG_RED_OBT->GetPercentX()) {
        damage *= skills->PS_BLW_DMG_RED_OBT->GetMultiplierDecreasePercentY();
        KV_AudioHelper::Play(SFX_Shield);
    }
    if (damageReductionBoost->Active()) damage -= hit * (damageReductionBoost->CurrentValue() / 100);
    if (TheBattle().feverActive->GetValue())
        if (auto* knack = FindKnack(TheHero().equippedHero->View()->Knacks, KnackType::DamageReduction)) damage *= knack->Percent;
    if (auto& weapon = TheHero().equippedWeapon->View(); weapon && weapon->Block) damage -= hit * weapon->BlockReduction;
    return std::max(LargeValue(0), damage);
}

/// Once in a level he survives a deadly hit, and can't be hurt for a while.
void HeroHealth::Revive() {
    PS_INS_INV_USED = invulnerable = true;
    damages = TotalHealth() * (1 - skills->PS_INS_INV->GetPercentX());
    Recount();
    fxShield->SetActive(true);
    invulnerability.Kill();
    invulnerability = After(this, skills->PS_INS_INV->Y(), Clock::Real, [this] { EndInvulnerability(); });
    KV_AudioHelper::Play(SFX_Invulnerability);
}

void HeroHealth::EndInvulnerability() {
    fxShield->SetActive(false);
    invulnerable = false;
}

// ---- what heals him

void HeroHealth::Heal(const LargeValue& value, bool playSound, bool applyBonus) {
    if (!player->CanPlay() || realHealth <= 0) return;
    damages -= applyBonus ? value * (1 + externalHealingReceivedBonusPercent / 100) : value;
    Recount();
    ShowHealth();
    if (!playSound) return;
    KV_AudioHelper::Play(SFX_AnyHeal);
    if (fxHeal) fxHeal->Play();
}

void HeroHealth::HealPercent(const PassiveSkillValues& skill) {
    if (skill.Active()) Heal(skills->healIncrease->Apply(TotalHealth() * skill.GetPercentX(), PercentHealth()));
}

void HeroHealth::UpdatePassiveSkills() {
    Regeneration& regeneration = *skills->ps_Regeneration;
    if (damages > 0 && regeneration.CanRegenerate()) Heal(regeneration.GetRegenerateValue(realHealth, TotalHealth()), false);
    skills->ps_BelowXGainYHP->CheckPassiveSkill(TotalHealth(), realHealth);
}
