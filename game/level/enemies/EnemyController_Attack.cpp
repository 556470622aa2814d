#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "game/level/enemies/EnemyController.h"

void EnemyController::Attack(float battleSeconds) {
    SceneObject& self = GetObject();
    if (target) self.SetTurn(TurnTowards((target->GetPosition() - self.GetPosition()) * Vector3(1, 0, 1)));
    contCooldown += battleSeconds;
    if (attacking) return Attacking(battleSeconds);
    if (contCooldown >= Stats().AttackCooldown * ailments->Slowness()) StartAttack();
}

/// Those who crowd behind the few that reach their target lend them weight: a quarter for each that waits per attacker,
/// and never more than twice the damage.
static float WeightOfCrowd(float waitingPerAttacker) { return std::min(2.f, 1 + 0.25f * (waitingPerAttacker - 1)); }

LargeValue EnemyController::AttackDamage() const {
    return realStatDamage * (1 + attackMultiplier) * WeightOfCrowd(std::max(1.f, TheBattle().crowdRatio->GetValue()));
}

void EnemyController::StartAttack() {
    contCooldown = contAttacking = 0;
    delayAttacking = attackDelay * ailments->Slowness();
    attackingDamage = AttackDamage();
    if (animator) {
        if (differentsAttacks) {
            attackNumber = attackNumber + 1 >= amountDifferentsAttacks ? 0 : attackNumber + 1;
            animator->SetInteger("AttackNumber", attackNumber);
        }
        animator->SetFloat("SpeedAttack", ailments->Pace());
        animator->SetTrigger("Attack");
    }
    KV_AudioHelper::Play(attackSFX);
    if (attackEffects) attackEffects->Restart();
    attacking = true;
}

void EnemyController::Attacking(float battleSeconds) {
    contAttacking += battleSeconds;
    if (contAttacking <= delayAttacking) return;
    Hit(attackingDamage);
    attacking = false;
}

void EnemyController::Hit(const LargeValue& damage) {
    if (targetDamageController) targetDamageController->HitDamage(DamageInfo(DamageOrigin::Zombie, damage, false));
}
