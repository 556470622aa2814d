#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/system/Random.h"
#include "engine/view/camera/Camera.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/RunBoard.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/hero/skills/PassiveSkillValues.h"
#include "game/hero/skills/SkillHits.h"
#include "game/level/BattleBoard.h"
#include "game/level/display/HealthBarsController.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/speed/GameSpeed.h"

static constexpr float knockSeconds = 0.1f;
static constexpr float fallsBack = 0.9f;  // away from whom it fought: it doesn't lie over his feet

void EnemyController::OnHitDamage(const DamageInfo& hit) {
    if (!TheRun().IsPlaying() || Died() || currentState == EnemyState::Escaping || presenting) return;
    if (!GetObject().IsActive()) return;
    if (hit.Origin() == DamageOrigin::Protagonist) CheckHeroSkills();
    if (animator) animator->SetTrigger("Hit");
    look.Flash();
    KV_AudioHelper::Play(SFX_Hit);
    damages += hit.Damage();
    realHealth = std::max(LargeValue(0), realStatHealth - damages);
    lastHitBy = hit.Origin();
    if (healthBar) healthBar->Show();
    if (secondsToFall <= 0) {
        if (realHealth <= 0) Die(lastHitBy);
        if (healthBar) healthBar->SetBarValue(HealthPercent());
    }
    OnHit.Raise();
}

/// Its bar shows what is left of it, and not how much too strong its enemies are.
void EnemyController::Bleed(float battleSeconds) {
    if (!TheRun().IsPlaying() || Died() || currentState == EnemyState::Escaping || presenting) return;
    bool hasFallen = fall.Advance(HealthPercent(), battleSeconds, secondsToFall);
    if (healthBar) healthBar->SetValues(fall.Left(), fall.Left());
    if (hasFallen) Die(lastHitBy);
}

/// His attack may have drawn a slow for the first whom it meets.
void EnemyController::CheckHeroSkills() {
    if (ps_ObtainSlowChance && ps_ObtainSlowChance->GetSlow()) {
        ApplyMovementSlowPercent(ps_ObtainSlowChance->SlowPercentValue(), ps_ObtainSlowChance->SlowDuration());
        ps_ObtainSlowChance->ResetValues();
    }
    float seconds = 0;
    if (!IsBoss() && ps_ObtainStunChance && ps_ObtainStunChance->GetStun(seconds)) StunFor(seconds);
}

// ---- the end

/// The bosses of levels 5, 15, 25 ... run away, and the level is won all the same.
bool EnemyController::FleesInsteadOfDying() const {
    int level = TheRun().currentLevel->GetValue();
    bool isChallenge = TheBattle().challengeMode->GetValue();
    return IsBoss() && !isChallenge && level % 5 == 0 && level % 10 != 0;
}

void EnemyController::Die(DamageOrigin killer) {
    emerging = presenting = attacking = false;
    if (emergingTween) emergingTween->Kill();
    if (stuned) DisableStun();
    if (FleesInsteadOfDying()) {
        EnterState(EnemyState::Escaping);
        if (animator) animator->SetTrigger("JumpToRun");
    } else {
        look.FadeAway();
        KV_AudioHelper::Play(deathSFX);
        EnterState(EnemyState::Dead);
        if (animator) animator->SetInteger("DieRandom", Random::Range(0, 2)), animator->SetBool("Died", true);
    }
    StopSpurring();
    if (!IsBoss()) ThrowBack(fallsBack);
    Pay(killer);
    if (body) body->SetEnabled(false);
    if (healthBar) healthBar->FadeOut(this, &EnemyController::RemoveHealthBar);

    RaiseIfSet(onDie);
    OnDie.Raise();
    if (killer == DamageOrigin::Protagonist) TheBattle().onKilledByHero->Raise();
}

void EnemyController::Pay(DamageOrigin killer) {
    LargeValue award = realStatAward;
    if (killer == DamageOrigin::Ally && PS_ALL_KLL_MON_BON) award *= PS_ALL_KLL_MON_BON->GetMultiplierPercentX();
    if (IsBoss()) {
        if (PS_BSS_MON_OBT && PS_BSS_MON_OBT->Active()) ShowPay(award * PS_BSS_MON_OBT->X(), 5);
        return;
    }
    ShowPay(award, 3);
    if (TheBattle().challengeMode->GetValue()) return;
    if (dollarEffects) dollarEffects->Restart();
    if (dollarIncomeEffects && boostIncome && boostIncome->Active()) dollarIncomeEffects->Restart();
}

void EnemyController::ShowPay(const LargeValue& award, int parts) {
    constexpr Vector3 overHead{0, 2, 0};  // at its feet the money would lie over the hero's face
    Camera* camera = Camera::GetMain();
    Vector3 onScreen = camera ? camera->ToScreen(GetObject().GetPosition() + overHead) * Vector3(1, 1, 0) : Vector3(0);
    EarnConfig part{onScreen, award / parts, !TheBattle().challengeMode->GetValue()};
    for (int i = 0; i < parts; ++i) TheBattle().onEarn->Raise(part);
}

void EnemyController::RemoveHealthBar() { HealthBarsController::TakeBack(healthBar, GetObject()); }

void EnemyController::ReleaseEnemy() {
    RemoveHealthBar();
    GetObject().SetActive(false);
}

// ---- stunned, slowed, thrown back, set alight

void EnemyController::ActiveStun() {
    if (Died()) return;
    stuned = true;
    attacking = inLeap = false;
    knockLeft = 0;
    if (animator) {
        animator->ResetTrigger("Attack");
        animator->ResetTrigger("Hit");
        animator->SetBool("Running", false);
        animator->SetBool("Blocked", true);
        animator->SetSpeed(0);
    }
    KV_AudioHelper::Play(SFX_Stun);
}

void EnemyController::DisableStun() {
    stuned = false;
    stunLeft = 0;
    if (stunEffects) stunEffects->Stop();
    if (!animator) return;
    animator->SetSpeed(TheBattle().battleSpeed->GetValue());
    animator->SetBool("Blocked", false);
}

void EnemyController::StunFor(float seconds) {
    stunLeft = std::max(stunLeft, seconds);
    if (!stuned) ActiveStun();
    if (stunEffects && seconds > 0.5f) stunEffects->Play();  // less is a jolt
}

void EnemyController::ApplyMovementSlowPercent(float fraction, float seconds) {
    fraction = std::clamp(fraction, 0.f, 1.f);
    slowed = true;
    slowedDecreaseValue = 1 - fraction;
    slowedIncreaseValue = 1 + fraction;
    slowLeft = std::max(seconds, 0.01f);
    UpdateCurrentSpeed();
    KV_AudioHelper::Play(SFX_Slow);
}
void EnemyController::DisableSlow() {
    slowed = false;
    slowedDecreaseValue = slowedIncreaseValue = 1;
    slowLeft = 0;
    UpdateCurrentSpeed();
}

void EnemyController::Knockback(float distance) {
    if (IsBoss() || Died()) return;
    ThrowBack(distance);
    KV_AudioHelper::Play(SFX_Knockback);
}

void EnemyController::ThrowBack(float distance) {
    knockFrom = GetObject().GetPosition();
    knockTo = knockFrom - GetObject().GetAhead() * distance;
    knockTo.x = std::clamp(knockTo.x, -3.5f, 3.5f);
    knockLeft = knockSeconds;
}

void EnemyController::ApplyBurnVulnerabilityFactor(float bonus, float seconds) {
    burnVulnMultiplier = std::max(burnVulnMultiplier, 1 + std::max(0.f, bonus));
    burnVulnLeft = std::max(seconds, 0.01f);
}

/// Counted down here and not by tweens: hits come in by the hundred.
void EnemyController::UpdateEffects(float battleSeconds) {
    if (slowLeft > 0 && (slowLeft -= battleSeconds) <= 0) DisableSlow();
    if (burnVulnLeft > 0 && (burnVulnLeft -= battleSeconds) <= 0) burnVulnMultiplier = 1;
    if (stunLeft > 0 && (stunLeft -= battleSeconds) <= 0) DisableStun();
    if (knockLeft <= 0) return;
    knockLeft = std::max(0.f, knockLeft - Time::Delta());
    float way = 1 - knockLeft / knockSeconds;
    GetObject().SetPosition(glm::mix(knockFrom, knockTo, way * way));
}
