#include "game/hero/battle/PlayerController.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/RunBoard.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/hero/battle/Companions.h"
#include "game/hero/battle/Hero.h"
#include "game/hero/battle/HeroAtCrate.h"
#include "game/hero/battle/HeroAttack.h"
#include "game/hero/battle/HeroChoice.h"
#include "game/hero/battle/HeroHealth.h"
#include "game/hero/battle/HeroRun.h"
#include "game/hero/skills/HeroSkills.h"
#include "game/hero/skills/SkillHeals.h"
#include "game/hero/skills/SkillHits.h"
#include "game/level/BattleBoard.h"
#include "game/level/GameSpeed.h"

REGISTER(Companions);
REGISTER(PlayerController);

const Ref<Hero>& PlayerController::GetHero() const { return choice->Figure(); }

bool PlayerController::CanPlay() const {
    return currentState != PlayerState::Dead && TheRun().IsPlaying() && !TheBattle().inTutorial->GetValue() && !TheBattle().alliesSection->GetValue();
}

void PlayerController::OnCreate() {
    skills->ps_KillXTimesToHeal->SetPlayerController(this);
    skills->ps_ObtainStunChance->SetPlayerController(this);
    skills->ps_WhenBelowXIncreaseAttackSpeed->SetPlayerController(this);
    TheBattle().protagonist->SetValue(&GetObject());
}

void PlayerController::OnFirstFrame() {
    choice->onSwitch.Register(this, &PlayerController::OnNewFigure);
    TheRun().afterLoadingLevel->Register(this, &PlayerController::OnLevelLoaded);
    TheBattle().onEndSlot->Register(this, &PlayerController::OnSlotEnd);
    TheRun().onLevelWin->Register(this, &PlayerController::OnWon);
    TheBattle().challengeWin->Register(this, &PlayerController::OnWon);
    TheBattle().completeChallenge->Register(this, &PlayerController::OnStopped);
    TheRun().onLevelLose->Register(this, &PlayerController::OnLevelLose);
    TheBattle().challengeLose->Register(this, &PlayerController::OnChallengeLose);
    TheBattle().inTutorial->onChange.Register(this, &PlayerController::OnTutorial);
    TheBattle().alliesSection->onChange.Register(this, &PlayerController::SetAlliesSection);
    TheBattle().changeCamera->Register(this, [this](GameCameras camera) { if (camera == GameCameras::Win) PoseForVictory(); });
}

// ---- every frame

void PlayerController::OnFrame() {
    health->HoldBar();
    if (!CanPlay()) return;
    attack->ApplyWeapon();
    GetHero()->WeaponUpdate();
    health->UpdatePassiveSkills();
    if (attack->ChooseTarget() && !run->AttackingAndRunning()) alliesController->StartAttack(attack->Target());
    CheckState();
    if (currentState == PlayerState::Attacking) attack->Strike();
}

/// Whether the nearest enemy is one whom he has passed, and who now comes after him.
bool PlayerController::IsFollowed() const {
    constexpr float hearing = 20;
    Vector3 here = GetObject().GetPosition();
    Ref<EnemyTarget> nearest = FindNearestEnemy(here, hearing);
    return nearest && nearest->GetObject().GetPosition().z < here.z;
}

void PlayerController::CheckState() {
    if (currentState == PlayerState::Crate) return;
    bool hasTarget = bool(attack->Target());
    secondsWithoutTarget = hasTarget ? 0 : secondsWithoutTarget + BattleDelta();
    if (hasTarget && currentState != PlayerState::Attacking) {
        if (TheBattle().bossSpawned->GetValue()) TheBattle().levelProgress->SetValue(1);
        canBackRun = false;
        GetHero()->ShowWeapon();  // he may have been called away from a crate
        ChangeState(PlayerState::Attacking);
    } else if (!hasTarget && currentState == PlayerState::Running) {
        if (IsFollowed()) ChangeState(PlayerState::Attacking);
    } else if (!hasTarget && MayRunOn() && !GetHero()->InAttack() && !IsFollowed()) {
        ResumeRunning();
    }
}

/// In a wave he waits, since enemies come to him. He runs on to those who may stay away: a vault, a giant, which has a long way, and
/// whomever his helpers hold up.
bool PlayerController::MayRunOn() const {
    bool mayStayAway = TheBattle().bossSpawned->GetValue() || !TheBattle().allyUnits->View().empty();
    return canBackRun || TheBattle().finalChallenge->GetValue() || (secondsWithoutTarget > 0.6f && mayStayAway);
}

void PlayerController::ResumeRunning() {
    FaceAhead();
    GetHero()->ShowWeapon();
    ChangeState(PlayerState::Running);
}

// ---- what he does

void PlayerController::ChangeState(PlayerState state) {
    const bool wasAtCrate = std::exchange(currentState, state) == PlayerState::Crate;
    if (state == PlayerState::Crate) health->HideBar();  // so near to the camera it would hide what he finds
    else if (wasAtCrate) health->ShowBar();
    TheBattle().playerAttacking->SetValue(state == PlayerState::Attacking);
    onChangeState.Raise(state);
    TellAllies();
    if (auto* animator = GetHero()->GetAnimator()) animator->SetBool("Running", state == PlayerState::Running);
    BeginState();
}

void PlayerController::BeginState() {
    Animator* animator = GetHero()->GetAnimator();
    switch (currentState) {
        case PlayerState::Idle:
            if (animator) animator->SetTrigger("Idle");
            if (!TheBattle().alliesSection->GetValue()) RequestCamera(GameCameras::Playing);
            break;
        case PlayerState::Running: RequestCamera(GameCameras::Playing); break;
        case PlayerState::Attacking: RequestCamera(GameCameras::Fighting); break;
        case PlayerState::Dead:
            TheBattle().changeCamera->Raise(GameCameras::Dead);
            GetHero()->Die();
            break;
        case PlayerState::Crate:
            RequestCamera(GameCameras::Playing);
            atCrate->Open();
            break;
        case PlayerState::Escaping:
            GetHero()->HideWeapon();
            if (animator) {
                animator->SetController(escapeController);
                animator->SetBool("Running", true);
            }
            break;
    }
}

void PlayerController::TellAllies() {
    switch (currentState) {
        case PlayerState::Idle: case PlayerState::Crate: return alliesController->StopAllies();
        case PlayerState::Running: return alliesController->BackRun();
        case PlayerState::Attacking: return alliesController->StartAttack(attack->Target());
        case PlayerState::Dead: case PlayerState::Escaping: return alliesController->SetEscapeAllies();
    }
}

void PlayerController::RequestCamera(GameCameras camera) {
    if (!TheBattle().bossSpawned->GetValue() && !TheBattle().finalChallenge->GetValue()) TheBattle().changeCamera->Raise(camera);
}

void PlayerController::Die() {
    if (!CanPlay()) return;
    KV_AudioHelper::Play(TheHero().equippedHero->GetValue()->SFX_Death);
    GetHero()->StopAttack();
    ChangeState(PlayerState::Dead);
    health->HideBar();
    TheBattle().onPlayerDie->Raise();
}

void PlayerController::LeaveCrate() {
    attack->Stop();
    OnSlotEnd();
    ResumeRunning();
}

// ---- what happens around him

void PlayerController::OnLevelLoaded() {
    run->Reset();
    FaceAhead();
    GetHero()->ResetState();
    GetHero()->ShowWeapon();
    attack->Forget();
    canBackRun = true;
    ChangeState(PlayerState::Idle);
    GetObject().SetPosition(Vector3(0));
    health->Reset();
    alliesController->ResetAllies();
}

void PlayerController::OnSlotEnd() {
    canBackRun = true;
    health->HealPercent(*skills->PS_HRD_DEF_HEA);
}

void PlayerController::OnWon() {
    attack->Stop();  // else a flame burns on beside the award
    ChangeState(PlayerState::Idle);
    FaceAhead();
    health->HideBar();
}

void PlayerController::PoseForVictory() {
    alliesController->PoseWithHero();
    if (Animator* animator = GetHero()->GetAnimator(); animator && run->IsInBank()) animator->SetTrigger("Cheer");
    if (glory) glory->Play();
}

/// If the hero is still alive, his time was up: on the road he stops, and soon runs on.
void PlayerController::OnLevelLose() {
    if (currentState == PlayerState::Dead) return;
    GetHero()->StopAttack();
    alliesController->StopAllies();
}

/// In a challenge he runs away instead.
void PlayerController::OnChallengeLose() {
    if (currentState == PlayerState::Dead) return;
    GetHero()->StopAttack();
    ChangeState(PlayerState::Escaping);
    health->HideBar();
}

void PlayerController::OnTutorial(bool isHeld) {
    if (isHeld && currentState != PlayerState::Dead) ChangeState(PlayerState::Idle);
}

/// While the player looks after his allies, the hero turns to him.
void PlayerController::SetAlliesSection(bool isOpen) {
    if (auto* animator = GetHero()->GetAnimator()) animator->SetUnscaled(isOpen);
    GetHero()->SetHeadLookAtCamera(isOpen);
    GetHero()->ResetHitEffect();
    if (currentState != PlayerState::Dead) ChangeState(PlayerState::Idle);
    alliesController->SetAllieSection(isOpen);
    isOpen ? FaceBack() : FaceAhead();
}

void PlayerController::OnNewFigure() {
    attack->HoldWeapon();
    if (currentState != PlayerState::Dead) BeginAnew();
    health->KeepHealthFraction();
}
