#include "game/hero/battle/HeroRun.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "game/core/RunBoard.h"
#include "game/hero/battle/Companions.h"
#include "game/hero/battle/Hero.h"
#include "game/hero/battle/HeroAtCrate.h"
#include "game/hero/battle/HeroAttack.h"
#include "game/hero/battle/PlayerController.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/EnemyTarget.h"
#include "game/level/run/ChallengeLevel.h"
#include "game/level/GameSpeed.h"

REGISTER(HeroRun);

void HeroRun::OnCreate() { player->onChangeState.Register(this, [this] { attackingAndRunning = false; }); }

void HeroRun::Reset() {
    auto challenge = ChallengeLevel::Current();  // kept in isInBank, since the challenge is over before he has run to its end
    isInBank = challenge && challenge->Type == ChallengeType::BankStorm;
    contToBackRunEndLevel = 0;
}

void HeroRun::OnStep() { player->CanPlay() ? RunInBattle() : RunAfterBattle(); }

/// On some roads he runs on while he fights, until each of his allies fights, too.
void HeroRun::RunInBattle() {
    if (TheBattle().stuckGame->GetValue()) return;
    if (player->CurrentState() == PlayerState::Running) return Move();
    if (player->CurrentState() != PlayerState::Attacking || !TheBattle().keepRunningAttack->GetValue()) return;
    bool wasRunning = std::exchange(attackingAndRunning, !alliesController->AreAllAlliesAttacking());
    if (attackingAndRunning != wasRunning) {
        if (Animator* animator = player->GetHero()->GetAnimator()) animator->SetBool("Running", attackingAndRunning);
        attackingAndRunning ? alliesController->BackRun() : alliesController->StartAttack(player->attack->Target());
    }
    if (attackingAndRunning) Move();
}

void HeroRun::RunAfterBattle() {
    if (player->CurrentState() == PlayerState::Escaping) {
        player->FaceBack();
        return Move(-1);
    }
    if (!CanRunAfterWin()) return;
    contToBackRunEndLevel += Time::Delta();
    const bool runs = contToBackRunEndLevel > 0.95f * timeToBackRunEndLevel && !IsAnybodyBefore();
    if (runs && player->CurrentState() != PlayerState::Running) player->ChangeState(PlayerState::Running);
    if (Animator* animator = player->GetHero()->GetAnimator()) animator->SetBool("Running", runs);
    if (runs) Move();
}

/// When a level was lost because its time was up, he must not run through the enemies that he hasn't beaten.
bool HeroRun::IsAnybodyBefore() const {
    constexpr float near = 2.5f;
    return bool(FindNearestEnemy(GetObject().GetPosition() + GetObject().GetAhead() * near, near));
}

/// In a bank he stays where he is, and cheers.
bool HeroRun::CanRunAfterWin() const {
    return TheRun().HasLevelEnded() && player->CurrentState() != PlayerState::Dead && !isInBank;
}

void HeroRun::Move(float direction) {
    float step = direction * TheBattle().heroRunSpeed->GetValue() * BattleDelta();
    GetObject().SetPosition(GetObject().GetPosition() + GetObject().GetAhead() * step);
    if (direction > 0 && player->atCrate->IsThere()) player->ChangeState(PlayerState::Crate);
}
