#include "engine/figure/Animator.h"
#include "engine/system/Random.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/display/HealthBarsController.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "game/level/earnings/EnemyBounty.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/enemies/looks/GiantFall.h"

static constexpr float fallsBack = 0.9f;  // metres away from its opponent, so that the body doesn't lie over his feet

void EnemyController::OnHitDamage(const DamageInfo& hit) {
    if (!IsFighting() || !GetObject().IsActive()) return;
    if (hit.Origin() == DamageOrigin::Protagonist) {
        TheBattle().onHitByHero->Raise(this);
        KV_AudioHelper::Play(SFX_HitByHero);
    }
    if (animator && !blow.IsUnderWay() && !IsGreat()) animator->SetTrigger("Hit");  // a flinch would hide the blow
    look.Flash(IsGreat());
    KV_AudioHelper::Play(SFX_Hit);
    damages += hit.Damage();
    realHealth = std::max(LargeValue(0), realStatHealth - damages);
    if (healthBar) healthBar->Show();
    if (realHealth <= 0) Die(hit.Origin());
    if (healthBar) healthBar->SetBarValue(HealthPercent());
    OnHit.Raise();
}

// ---- the end

/// The bosses of levels 5, 15, 25 ... run away, and the level is won all the same.
bool EnemyController::FleesInsteadOfDying() const {
    int level = TheRun().Level();
    bool isChallenge = TheBattle().challengeMode->GetValue();
    return IsBoss() && !isChallenge && level % 5 == 0 && level % 10 != 0;
}

/// The death of an enemy near the hero is always heard, however many die farther off.
static bool IsNear(const SceneObject& enemy) {
    constexpr float near = 6;
    auto hero = TheBattle().protagonist->GetValue();
    return hero && glm::distance(hero->GetPosition(), enemy.GetPosition()) < near;
}

void EnemyController::Flee() {
    EnterState(EnemyState::Escaping);
    KV_AudioHelper::Play(attackSFX);  // sounds like a curse
    if (animator) animator->SetTrigger("JumpToRun");
}

void EnemyController::Fall() {
    const auto* fall = Get<GiantFall>();
    fall ? look.FadeAway(fall->dissolvesAfter, fall->dissolveSeconds) : look.FadeAway();
    IsBoss() || IsNear(GetObject()) ? KV_AudioHelper::Play(deathSFX) : KV_AudioHelper::PlayBeside(deathSFX);
    EnterState(EnemyState::Dead);
    if (!animator) return;
    animator->SetInteger("DieRandom", Random::Range(0, 2));
    animator->SetBool("Died", true);
}

void EnemyController::Die(DamageOrigin killer) {
    emerging = presenting = false;
    blow.Cancel();
    if (emergingTween) emergingTween->Kill();
    if (ailments->IsStunned()) ailments->DisableStun();
    FleesInsteadOfDying() ? Flee() : Fall();
    cheer.Stop(*this);
    if (!IsBoss()) ailments->ThrowBack(fallsBack);
    bounty->Pay(realStatAward, killer, IsBoss());
    if (body) body->SetEnabled(false);
    if (healthBar) healthBar->FadeOut(this, &EnemyController::RemoveHealthBar);

    RaiseIfSet(onDie);
    OnDie.Raise();
    if (killer == DamageOrigin::Protagonist) TheBattle().onKilledByHero->Raise();
}

/// After a victory the enemies that a giant has called fall, too: nobody may stand in the way of the picture.
void EnemyController::OnVictory() {
    if (IsBeaten()) return;
    look.FadeAway();
    if (body) body->SetEnabled(false);
    if (animator) animator->SetBool("Died", true);
    if (healthBar) healthBar->Hide();
}

bool EnemyController::BearOnBar(const Ref<Sprite>& sign) { return healthBar && healthBar->Bear(sign); }
void EnemyController::RemoveHealthBar() { HealthBarsController::TakeBack(healthBar, GetObject()); }

void EnemyController::ReleaseEnemy() {
    RemoveHealthBar();
    GetObject().SetActive(false);
}
