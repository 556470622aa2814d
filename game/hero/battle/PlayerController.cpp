#include "game/core/Layers.h"
#include "game/hero/battle/PlayerController.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "game/allies/formation/AlliesController.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/economy/boosts/Speed2XBoost.h"
#include "game/economy/crates/Crate.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/hero/battle/DamageController.h"
#include "game/hero/battle/DodgeController.h"
#include "game/hero/battle/Hero.h"
#include "game/hero/skills/HeroSkills.h"
#include "game/hero/skills/SkillHeals.h"
#include "game/hero/skills/SkillHits.h"
#include "game/hero/skills/SkillMoney.h"
#include "game/hero/weapons/WeaponController.h"
#include "game/level/display/HealthBarsController.h"
#include "game/level/enemies/EnemyController.h"
#include "game/perks/runtime/ShieldRuntime.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(PlayerController);

bool PlayerController::CanPlay() const {
    return currentState != PlayerState::Dead && gameState->GetValue() == KV_GameState::Playing && !IsOn(inTutorial) && !IsOn(alliesSection);
}

bool PlayerController::TargetIsBoss() const { return target && target->IsBoss(); }

float PlayerController::WeaponMultiplier() const {
    auto weapon = hero ? hero->CurrentWeapon() : nullptr;
    return weapon ? weapon->WeaponMultiplier() : 1;
}

// ---- he comes into being

void PlayerController::OnCreate() {
    skills->ps_KillXTimesToHeal->SetPlayerController(this);
    skills->ps_ObtainStunChance->SetPlayerController(this);
    skills->ps_WhenBelowXIncreaseAttackSpeed->SetPlayerController(this);
    protagonist->SetValue(&GetObject());
    EquipHero(saveGroup->Get("Hero", 0));
}

/// Any number that names nobody means the first one.
void PlayerController::EquipHero(int index) {
    auto list = heros->GetValue();
    if (index < 0 || index >= int(list.size())) index = 0;
    warmedHeros.resize(list.size());
    if (hero) hero->Hide();
    auto& wanted = warmedHeros[std::size_t(index)];
    if (!wanted) wanted = list[std::size_t(index)]->Template->Instantiate(character.Get()).Get<::Hero>();
    hero = wanted;
    hero->Show();
    currentHero->SetValue(index);
    heroData->SetValue(list[std::size_t(index)], true);
    saveGroup->Set("Hero", index);
    if (!hasBegun) return;
    HoldWeapon();
    if (currentState != PlayerState::Dead) ChangeState(currentState);
    KeepHealthFraction();
}

void PlayerController::OnFirstFrame() {
    hasBegun = true;
    HoldWeapon();
    Recount();
    ListenToBattle();
    ListenToSkills();
    weaponData->onChange.Register(this, [this] { changedWeapon = true; });
    currentHero->onChange.Register(this, &PlayerController::EquipHero);
    damageController->Register(this, &PlayerController::HitDamage);
    healthBar = HealthBarsController::Give(GetObject(), HealthBarColor::Green, {0, 1.2f, 0});
}

void PlayerController::ListenToBattle() {
    auto listen = [this](auto& event, auto handler) { if (event) event->Register(this, handler); };
    listen(onLoadLevel, &PlayerController::OnLevelLoaded);
    listen(beforeUnloadLevel, &PlayerController::HideHealth);
    listen(onUpgradeHealth, &PlayerController::KeepHealthFraction);
    listen(endSlot, &PlayerController::OnSlotEnd);
    listen(onInputClick, &PlayerController::OnTap);
    listen(onLevelWin, &PlayerController::OnWon);
    listen(challengeWin, &PlayerController::OnWon);
    listen(completeChallenge, &PlayerController::OnStopped);
    listen(onChallengeLose, &PlayerController::OnEscape);
    listen(onEndCrate, &PlayerController::OnEndCrate);
    listen(gameCamerasEvent, [this](GameCameras camera) { if (camera == GameCameras::Win && alliesController) alliesController->PoseWithHero(); });
    for (auto* upgrade : {&onUpgradeDamage, &onUpgradeIncome})
        if (*upgrade) (*upgrade)->Register(this, [this] { if (fxUpgrade) fxUpgrade->Restart(); });
    if (inTutorial) inTutorial->onChange.Register(this, &PlayerController::OnTutorial);
    inputMode->onChange.Register(this, &PlayerController::UpdateFXWind);
    if (alliesSection) alliesSection->onChange.Register(this, &PlayerController::SetAlliesSection);
    gameSpeed->Register(this, [this](float battleSpeed) { if (hero->GetAnimator()) hero->GetAnimator()->SetSpeed(battleSpeed); });
}

void PlayerController::ListenToSkills() {
    for (auto* skill : {&skills->PS_HLT_IMP, &skills->PS_HLT_OBT_PER_ALL, &skills->PS_HLT_INR_PER_INC_UPG})
        (*skill)->Register(this, &PlayerController::KeepHealthFraction);
    auto heal = [this](const LargeValue& value) { Heal(value); };
    skills->ps_BellowXGainYHP->Register(this, heal);
    skills->ps_AfterXAttacksHeal->Register(this, heal);
    if (auto upgrades = UpgradeManager::Instance()) upgrades->OnUpgrade.Register(this, [this] { HealPercent(*skills->PS_UPG_PUR_HEA); });
}

// ---- his weapon

void PlayerController::ApplyWeapon() {
    Ref<WeaponData> weapon = weaponData->GetValue();
    if (!CanPlay() || !weapon) return;
    changedWeapon = false;
    hero->StopAttack();
    changingWeapon = true;
    changingWeaponDelay.Kill();
    changingWeaponDelay = After(this, 0.8f, Clock::Real, [this] { changingWeapon = false; });
    HoldWeapon();
    ChangeState(currentState);
    if (!IsOn(changedWeaponButton)) return;
    changedWeaponButton->SetValue(false);
    if (hero->GetAnimator()) hero->GetAnimator()->SetTrigger("Swap");
}

void PlayerController::HoldWeapon() {
    if (!weaponData->View()) return;
    if (heardWeapon) heardWeapon->OnAttack.Unregister(this, &PlayerController::OnWeaponAttack);
    hero->ChangeWeapon(weaponData->View()->Weapon);
    heardWeapon = hero->CurrentWeapon();
    if (heardWeapon) heardWeapon->OnAttack.Register(this, &PlayerController::OnWeaponAttack);
    skills->ps_AfterXAttacksHeal->ResetPassiveSkill();
    skills->ps_AttackXTimesEarnMoney->ResetPassiveSkill();
    skills->ps_KillXTimesToHeal->ResetCounter();
}

void PlayerController::OnWeaponAttack() {
    float multiplier = WeaponMultiplier();
    skills->ps_AfterXAttacksHeal->Attack(realHealth, TotalHealth(), multiplier);
    skills->ps_AttackXTimesEarnMoney->Attack(multiplier);
    skills->ps_EveryXAttacksOnBosses->Attack(target);
    skills->ps_ObtainSlowChance->Attack(multiplier);
}

// ---- every frame

void PlayerController::OnFrame() {
    if (IsOn(isBlendingCamera) && healthBar) healthBar->ForceUpdateBarPosition();
    if (!CanPlay()) return;
    if (changedWeapon) ApplyWeapon();
    hero->WeaponUpdate();
    UpdatePassiveSkills();
    ChooseTarget();
    CheckState();
    if (currentState == PlayerState::Attacking && !changingWeapon) AttackTarget();
}

/// A chain of blows goes on to the next enemy; any other attack ends with the one it was for.
void PlayerController::DropDeadTarget() {
    if (!target || !target->Died()) return;
    hero->StopAttack();
    target = nullptr;
}

void PlayerController::ChooseTarget() {
    Ref<WeaponData> weapon = weaponData->GetValue();
    if (!weapon) return;
    if (!weapon->MultipleAttack) DropDeadTarget();
    float range = weapon->AttackConfiguration.Range * (weapon->Type == WeaponType::Melee ? 1 : skills->PS_WEA_RAN_RGD_IMP->GetMultiplierPercentX());
    SetIfSet(reach, range);
    Ref<EnemyTarget> nearest = FindNearestEnemy(GetObject().GetPosition(), range, target);
    if (target && !nearest) hero->StopAttack();
    if (std::exchange(target, nearest) != nearest && nearest && alliesController && !IsOn(keepRunningAttack)) alliesController->StartAttack(nearest);
}

/// Enemies come to him, and he waits for the rest of a wave; a vault doesn't come, nor does whom his helpers hold up.
bool PlayerController::MayRunOn() const {
    return canBackRun || IsOn(finalChallenge) || (secondsWithoutTarget > 0.6f && !allyUnits->View().empty());
}

/// Somebody whom he has passed comes after him, and nobody is nearer.
bool PlayerController::IsFollowed() const {
    constexpr float hearing = 20;
    Vector3 here = GetObject().GetPosition();
    Ref<EnemyTarget> nearest = FindNearestEnemy(here, hearing);
    return nearest && nearest->GetObject().GetPosition().z < here.z;
}

void PlayerController::CheckState() {
    if (currentState == PlayerState::Crate) return;
    secondsWithoutTarget = target ? 0 : secondsWithoutTarget + BattleDelta(gameSpeed);
    if (target && currentState != PlayerState::Attacking) {
        if (IsOn(boosSpawned) && porcentageCompleted) porcentageCompleted->SetValue(1);
        canBackRun = false;
        ChangeState(PlayerState::Attacking);
    } else if (!target && currentState == PlayerState::Running) {
        if (IsFollowed()) ChangeState(PlayerState::Attacking);
    } else if (!target && MayRunOn() && !hero->InAttack() && !IsFollowed()) {
        ResumeRunning();
    }
}

void PlayerController::ResumeRunning() {
    FaceAhead();
    hero->ShowWeapon();
    ChangeState(PlayerState::Running);
}

void PlayerController::UpdateFXWind() {
    if (!fxWind) return;
    if (currentState == PlayerState::Running && inputMode->GetValue() == InputMode::Fast) fxWind->Play();
    else fxWind->Stop();
}

void PlayerController::FaceAhead() { character->SetLocalTurn(Quaternion(1, 0, 0, 0)); }

void PlayerController::RequestCamera(GameCameras camera) {
    if (!IsOn(boosSpawned) && !IsOn(finalChallenge)) RaiseIfSet(gameCamerasEvent, camera);
}

void PlayerController::ChangeState(PlayerState state) {
    lastState = std::exchange(currentState, state);
    attackingAndRunning = false;
    playerAttacking->SetValue(state == PlayerState::Attacking);
    footstepsPlaying.Stop();
    if (state == PlayerState::Running) footstepsPlaying = KV_AudioHelper::PlayLooped(SFX_Footsteps, true);
    if (effectsToDisableOnDeath) effectsToDisableOnDeath->SetActive(state != PlayerState::Dead);
    UpdateFXWind();
    TellAllies(state);
    if (hero->GetAnimator()) hero->GetAnimator()->SetBool("Running", state == PlayerState::Running);
    BeginState();
}

void PlayerController::BeginState() {
    Animator* animator = hero->GetAnimator();
    switch (currentState) {
        case PlayerState::Idle:
            if (animator) animator->SetTrigger("Idle");
            if (!IsOn(alliesSection)) RequestCamera(GameCameras::Playing);
            break;
        case PlayerState::Running: RequestCamera(GameCameras::Playing); break;
        case PlayerState::Attacking: RequestCamera(GameCameras::Fighting); break;
        case PlayerState::Dead:
            RaiseIfSet(gameCamerasEvent, GameCameras::Dead);
            hero->Die();
            SlowDownTime();
            break;
        case PlayerState::Crate:
            RequestCamera(GameCameras::Playing);
            hero->HideWeapon();
            if (animator) animator->SetController(baseCharacterController), animator->SetTrigger("Chest");
            KV_AudioHelper::Play(kickSound);
            RaiseIfSet(openChest);
            break;
        case PlayerState::Escaping:
            hero->HideWeapon();
            if (animator) animator->SetController(escapeController), animator->SetBool("Running", true);
            break;
    }
}

void PlayerController::TellAllies(PlayerState state) {
    if (!alliesController) return;
    switch (state) {
        case PlayerState::Idle: case PlayerState::Crate: return alliesController->StopAllies();
        case PlayerState::Running: return alliesController->BackRun();
        case PlayerState::Attacking: if (!IsOn(keepRunningAttack)) alliesController->StartAttack(target); return;
        case PlayerState::Dead: case PlayerState::Escaping: return alliesController->SetEscapeAllies();
    }
}

/// For a moment everything nearly stands still, then time comes back.
void PlayerController::SlowDownTime() {
    Ref<Object> moment = Get<DamageController>();  // a request of its own, beside that of the pause
    After(this, 0.1f, Clock::Real, [moment] { Time::SetScale(moment, 0.05f); });
    slowMotion = Tween::Count(this, 0.05f, 1.f, 2.5f, Clock::Real, [moment](float scale) { Time::SetScale(moment, scale); })
        .SetDelay(0.6f).SetEase(Ease::Linear).OnEnd(this, [moment] { Time::SetScale(moment, 1); });
}

// ---- moving, on physics steps

void PlayerController::OnStep() {
    if (CanPlay()) {
        if (IsOn(stuckGame)) return;
        if (currentState == PlayerState::Running) return Move();
        if (currentState != PlayerState::Attacking || !IsOn(keepRunningAttack)) return;
        attackingAndRunning = alliesController && !alliesController->AreAllAlliesAttacking();
        if (hero->GetAnimator()) hero->GetAnimator()->SetBool("Running", attackingAndRunning);
        if (!attackingAndRunning) return;
        alliesController->KeepRunningAttack();
        return Move();
    }
    if (currentState == PlayerState::Escaping) {
        character->SetLocalDegrees({0, 180, 0});
        return Move(-1);
    }
    if (!CanRunAfterWin()) return;
    contToBackRunEndLevel += Time::Delta();
    if (contToBackRunEndLevel <= 0.95f * timeToBackRunEndLevel) return;
    if (currentState != PlayerState::Running) ChangeState(PlayerState::Running);
    Move();
}

void PlayerController::Move(float direction) {
    float step = direction * speed->GetValue() * BattleDelta(gameSpeed);
    GetObject().SetPosition(GetObject().GetPosition() + GetObject().GetAhead() * step);
    if (direction > 0 && currentState != PlayerState::Crate) CheckCrate();
}

/// Into the bank nobody runs on.
bool PlayerController::CanRunAfterWin() const {
    if (gameState->GetValue() != KV_GameState::GameOver || currentState == PlayerState::Dead) return false;
    auto challenge = IsOn(challengeMode) && challengeConfiguration ? challengeConfiguration->GetValue() : nullptr;
    return !challenge || challenge->Type != ChallengeType::BankStorm;
}

void PlayerController::CheckCrate() {
    auto object = crateObject ? crateObject->GetValue() : nullptr;
    auto* crate = object ? object->Get<Crate>() : nullptr;
    if (crate && crate->Spawned() && !crate->Collected() && glm::distance(GetObject().GetPosition(), object->GetPosition()) <= 1.3f)
        ChangeState(PlayerState::Crate);
}

void PlayerController::OnEndCrate() {
    After(this, 0.5f, Clock::Real, [this] {
        if (currentState != PlayerState::Crate) return;  // he fell, or another level has begun
        target = nullptr;
        hero->StopAttack();
        OnSlotEnd();
        ResumeRunning();
    });
}

// ---- what happens around him

void PlayerController::OnLevelLoaded() {
    contToBackRunEndLevel = 0;
    slowMotion.Kill();
    FaceAhead();
    hero->ResetState();
    hero->ShowWeapon();
    target = nullptr;
    canBackRun = true;
    ChangeState(PlayerState::Idle);
    lastState = PlayerState::Idle;
    GetObject().SetPosition(Vector3(0));
    damages = 0;
    Recount();
    invulnerability.Kill();
    EndInvulnerability();
    PS_INS_INV_USED = false;
    skills->ps_BellowXGainYHP->ResetPassiveSkill();
    skills->ps_Regeneration->ResetCounter();
    if (alliesController) alliesController->StopAttack(), alliesController->ResetAllies();
    if (!healthBar) return;
    healthBar->ResetBar();
    healthBar->Show();
    healthBar->ForceUpdateBarPosition();
}

void PlayerController::OnSlotEnd() {
    canBackRun = true;
    HealPercent(*skills->PS_HRD_DEF_HEA);
}

void PlayerController::OnWon() {
    ChangeState(PlayerState::Idle);
    FaceAhead();
    HideHealth();
}

void PlayerController::OnEscape() {
    if (currentState == PlayerState::Dead) return;
    hero->StopAttack();
    ChangeState(PlayerState::Escaping);
    HideHealth();
}

void PlayerController::OnTutorial(bool isHeld) {
    if (isHeld && currentState != PlayerState::Dead) ChangeState(PlayerState::Idle);
    else if (!isHeld && inTutorial->GetPrevious() && lastState == PlayerState::Running) ResumeRunning();
}

/// While the player looks after his allies, the hero turns to him.
void PlayerController::SetAlliesSection(bool isOpen) {
    if (hero->GetAnimator()) hero->GetAnimator()->SetUnscaled(isOpen);
    hero->SetHeadLookAtCamera(isOpen);
    if (currentState != PlayerState::Dead) ChangeState(PlayerState::Idle);
    if (alliesController) alliesController->SetAllieSection(isOpen);
    character->SetLocalDegrees({0, isOpen ? 180.f : 0.f, 0});
}

void PlayerController::OnTap() {
    auto& effect = boostSpeed && boostSpeed->BoostOn() ? fxInputBoostFast : fxInputFast;
    if (!effect || currentState != PlayerState::Running || Time::SinceStart() < nextTimeCanUsedFxInput) return;
    effect->Restart();
    nextTimeCanUsedFxInput = Time::SinceStart() + effect->GetDuration();
}
