#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/system/Random.h"
#include "engine/view/camera/Camera.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/hero/skills/PassiveSkillValues.h"
#include "game/level/display/HealthBarsController.h"
#include "game/level/enemies/EnemyController.h"

void EnemyController::OnHitDamage(const DamageInfo& hit) {
    if (gameState->GetValue() != KV_GameState::Playing || Died() || currentState == EnemyState::Escaping || presenting) return;
    if (!GetObject().IsActive()) return;
    if (animator) animator->SetTrigger("Hit");
    look.Flash();
    damages += hit.Damage();
    realHealth = realStatHealth - damages;
    if (healthBar) healthBar->Show();
    if (realHealth <= 0) {
        realHealth = 0;
        Die(hit.Origin());
    }
    if (healthBar) healthBar->SetBarValue(HealthPercent());
    OnHit.Raise();
}

// ---- the end

/// The bosses of levels 5, 15, 25 ... run away, and the level is won all the same.
bool EnemyController::FleesInsteadOfDying() const {
    int level = levelNumber ? levelNumber->GetValue() : 0;
    bool isChallenge = challengeMode && challengeMode->GetValue();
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
    Pay(killer);
    if (body) body->SetEnabled(false);
    if (healthBar) healthBar->FadeOut(this, &EnemyController::RemoveHealthBar);

    RaiseIfSet(onDie);
    OnDie.Raise();
    if (killer == DamageOrigin::Protagonist) RaiseIfSet(onKilledByProtagonist);
}

void EnemyController::Pay(DamageOrigin killer) {
    LargeValue award = realStatAward;
    if (killer == DamageOrigin::Ally && PS_ALL_KLL_MON_BON) award *= PS_ALL_KLL_MON_BON->GetMultiplierPercentX();
    if (IsBoss()) {
        if (PS_BSS_MON_OBT && PS_BSS_MON_OBT->Active()) ShowPay(award * PS_BSS_MON_OBT->X(), 5);
        return;
    }
    ShowPay(award, 3);
    if (challengeMode && challengeMode->GetValue()) return;
    if (dollarEffects) dollarEffects->Restart();
    if (dollarIncomeEffects && boostIncome && boostIncome->Active()) dollarIncomeEffects->Restart();
}

void EnemyController::ShowPay(const LargeValue& award, int parts) {
    Camera* camera = Camera::GetMain();
    Vector3 onScreen = camera ? camera->ToScreen(GetObject().GetPosition()) * Vector3(1, 1, 0) : Vector3(0);
    EarnConfig part{onScreen, award / parts, !(challengeMode && challengeMode->GetValue())};
    for (int i = 0; i < parts; ++i) RaiseIfSet(onEarn, part);
}

void EnemyController::RemoveHealthBar() {
    if (healthBar && HealthBarsController::HasInstance()) HealthBarsController::Instance()->RemoveBar(GetObject());
    healthBar = nullptr;
}

void EnemyController::ReleaseEnemy() {
    RemoveHealthBar();
    GetObject().SetActive(false);
}

// ---- stunned, slowed, thrown back, set alight

void EnemyController::ActiveStun() {
    if (Died()) return;
    stuned = true;
    attacking = inLeap = false;
    if (knockTween) knockTween->Kill();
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
    if (!animator) return;
    animator->SetSpeed(gameSpeed->GetValue());
    animator->SetBool("Blocked", false);
}

void EnemyController::ApplyMovementSlowPercent(float fraction, float seconds) {
    fraction = std::clamp(fraction, 0.f, 1.f);
    if (slowTween) slowTween->Kill();
    slowed = true;
    slowedDecreaseValue = 1 - fraction;
    slowedIncreaseValue = 1 + fraction;
    slowTween = After(this, seconds, Clock::Real, [this] { EndSlow(); });
    KV_AudioHelper::Play(SFX_Slow);
}
void EnemyController::DisableSlow() {
    if (slowTween) slowTween->Kill();
    EndSlow();
}
void EnemyController::EndSlow() {
    slowed = false;
    slowedDecreaseValue = slowedIncreaseValue = 1;
}

void EnemyController::Knockback(float distance) {
    if (IsBoss() || Died()) return;
    if (knockTween) knockTween->Kill();
    Vector3 to = GetObject().GetPosition() - GetObject().GetAhead() * distance;
    to.x = std::clamp(to.x, -3.5f, 3.5f);
    knockTween = Tween::Move(GetObject(), to, 0.1f, Clock::Scaled).SetEase(Ease::InQuad);
    KV_AudioHelper::Play(SFX_Knockback);
}

void EnemyController::ApplyBurnVulnerabilityFactor(float bonus, float seconds) {
    burnVulnMultiplier = std::max(burnVulnMultiplier, 1 + std::max(0.f, bonus));
    if (burnVulnTween) burnVulnTween->Kill();
    burnVulnTween = After(this, std::max(seconds, 0.01f), Clock::Real, [this] { burnVulnMultiplier = 1; });
}
