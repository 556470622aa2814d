#include "game/hero/battle/PlayerController.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/physics/Physics.h"
#include "game/hero/battle/DamageController.h"
#include "game/hero/battle/Hero.h"
#include "game/level/display/HealthBarsController.h"
#include "game/level/enemies/EnemyController.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(PlayerController);

static bool IsOn(const Ref<SharedBool>& variable) { return variable && variable->GetValue(); }

bool PlayerController::CanPlay() const {
    return currentState != PlayerState::Dead && gameState->GetValue() == KV_GameState::Playing && !IsOn(inTutorial) && !IsOn(alliesSection);
}

bool PlayerController::TargetIsBoss() const {
    auto* enemy = dynamic_cast<EnemyController*>(target.Get());
    return enemy && enemy->IsBoss();
}

// ---- he comes into being

void PlayerController::OnCreate() {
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
    changedWeapon = true;
}

void PlayerController::OnFirstFrame() {
    lastTotalHealth = realHealth = TotalHealth();
    auto listen = [this](auto& event, auto handler) { if (event) event->Register(this, handler); };
    listen(onLoadLevel, &PlayerController::OnLevelLoaded);
    listen(onUpgradeHealth, &PlayerController::KeepHealthFraction);
    listen(endSlot, &PlayerController::OnSlotEnd);
    listen(onInputClick, &PlayerController::OnTap);
    listen(onLevelWin, &PlayerController::OnWon);
    listen(challengeWin, &PlayerController::OnWon);
    listen(completeChallenge, &PlayerController::OnStopped);
    listen(onChallengeLose, &PlayerController::OnEscape);
    for (auto* upgrade : {&onUpgradeDamage, &onUpgradeIncome})
        if (*upgrade) (*upgrade)->Register(this, [this] { if (fxUpgrade) fxUpgrade->Restart(); });
    if (inTutorial) inTutorial->onChange.Register(this, &PlayerController::OnTutorial);
    weaponData->onChange.Register(this, [this] { changedWeapon = true; });
    currentHero->onChange.Register(this, &PlayerController::EquipHero);
    gameSpeed->Register(this, [this](float battleSpeed) { if (hero->GetAnimator()) hero->GetAnimator()->SetSpeed(battleSpeed); });
    damageController->Register(this, &PlayerController::HitDamage);
    if (auto bars = HealthBarsController::Instance()) healthBar = bars->AddBar(GetObject(), HealthBarColor::Green, {0, 1.2f, 0});
}

// ---- his weapon

void PlayerController::ApplyWeapon() {
    Ref<WeaponData> weapon = weaponData->GetValue();
    if (!CanPlay() || !weapon) return;
    changedWeapon = false;
    hero->StopAttack();
    changingWeapon = true;
    if (changingWeaponDelay) changingWeaponDelay->Kill();
    changingWeaponDelay = After(this, 0.8f, Clock::Real, [this] { changingWeapon = false; });
    hero->ChangeWeapon(weapon->Weapon);
    if (hero->GetAnimator()) hero->GetAnimator()->SetTrigger("Swap");
    ChangeState(currentState);
}

// ---- every frame

void PlayerController::OnFrame() {
    if (!CanPlay()) return;
    if (changedWeapon) ApplyWeapon();
    hero->WeaponUpdate();
    ChooseTarget();
    CheckState();
    if (currentState == PlayerState::Attacking && !changingWeapon) AttackTarget();
}

/// The nearest living enemy in reach. Of two as near, the later one is the one behind: it wins.
void PlayerController::ChooseTarget() {
    Ref<WeaponData> weapon = weaponData->GetValue();
    if (!weapon) return;
    std::array<Ref<Collider>, 128> near;
    Vector3 here = GetObject().GetPosition();
    int count = Physics::OverlapSphere(here, weapon->AttackConfiguration.Range, near, LayerMask::Of(9));
    Ref<EnemyTarget> nearest;
    float least = std::numeric_limits<float>::max();
    for (int i = 0; i < count; ++i) {
        auto* enemy = near[std::size_t(i)]->Get<EnemyTarget>();
        if (!enemy || enemy->Died() || enemy->CurrentState() == EnemyState::Escaping) continue;
        float distance = glm::distance(here, enemy->GetObject().GetPosition());
        if (distance > least || (distance == least && nearest == target)) continue;
        least = distance, nearest = enemy;
    }
    if (target && !nearest) hero->StopAttack();
    target = nearest;
}

void PlayerController::CheckState() {
    if (currentState == PlayerState::Crate) return;
    if (target && currentState != PlayerState::Attacking) {
        if (IsOn(boosSpawned) && porcentageCompleted) porcentageCompleted->SetValue(1);
        canBackRun = false;
        ChangeState(PlayerState::Attacking);
    } else if (!target && canBackRun && !hero->InAttack() && currentState != PlayerState::Running) {
        ResumeRunning();
    }
}

void PlayerController::ResumeRunning() {
    FaceAhead();
    ChangeState(PlayerState::Running);
    if (fxWind && inputMode->GetValue() == InputMode::Fast) fxWind->Play();
}

void PlayerController::FaceAhead() { character->SetLocalTurn(Quaternion(1, 0, 0, 0)); }

void PlayerController::RequestCamera(GameCameras camera) {
    if (!IsOn(boosSpawned) && !IsOn(finalChallenge)) RaiseIfSet(gameCamerasEvent, camera);
}

void PlayerController::ChangeState(PlayerState state) {
    lastState = std::exchange(currentState, state);
    attackingAndRunning = false;
    playerAttacking->SetValue(state == PlayerState::Attacking);
    if (fxWind && state != PlayerState::Running) fxWind->Stop();
    Animator* animator = hero->GetAnimator();
    if (animator) animator->SetBool("Running", state == PlayerState::Running);
    switch (state) {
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
        case PlayerState::Crate: case PlayerState::Escaping: hero->HideWeapon(); break;
    }
}

/// For a moment everything nearly stands still, then time comes back.
void PlayerController::SlowDownTime() {
    Ref<Object> moment = Get<DamageController>();  // a request of its own, beside that of the pause
    After(this, 0.1f, Clock::Real, [moment] { Time::SetScale(moment, 0.05f); });
    Tween::Count(this, 0.05f, 1.f, 2.5f, Clock::Real, [moment](float scale) { Time::SetScale(moment, scale); })
        .SetDelay(0.6f).SetEase(Ease::Linear).OnEnd(this, [moment] { Time::SetScale(moment, 1); });
}

// ---- moving, on physics steps

void PlayerController::OnStep() {
    if (CanPlay()) {
        if (IsOn(stuckGame)) return;
        if (currentState == PlayerState::Running) return Move();
        if (currentState != PlayerState::Attacking || !IsOn(keepRunningAttack)) return;
        attackingAndRunning = true;
        if (hero->GetAnimator()) hero->GetAnimator()->SetBool("Running", true);
        return Move();
    }
    if (currentState == PlayerState::Escaping) {
        character->SetLocalDegrees({0, 180, 0});
        return Move(-1);
    }
    if (gameState->GetValue() != KV_GameState::GameOver || currentState == PlayerState::Dead) return;
    contToBackRunEndLevel += Time::Delta();
    if (contToBackRunEndLevel <= 0.95f * timeToBackRunEndLevel) return;
    if (currentState != PlayerState::Running) ChangeState(PlayerState::Running);
    Move();
}

void PlayerController::Move(float direction) {
    float step = direction * speed->GetValue() * BattleDelta(gameSpeed);
    GetObject().SetPosition(GetObject().GetPosition() + GetObject().GetAhead() * step);
}

// ---- what happens around him

void PlayerController::OnLevelLoaded() {
    contToBackRunEndLevel = 0;
    FaceAhead();
    hero->ResetState();
    hero->ShowWeapon();
    target = nullptr;
    canBackRun = true;
    ChangeState(PlayerState::Idle);
    lastState = PlayerState::Idle;
    GetObject().SetPosition(Vector3(0));
    damages = 0;
    lastTotalHealth = realHealth = TotalHealth();
    if (!healthBar) return;
    healthBar->ResetBar();
    healthBar->Show();
    healthBar->ForceUpdateBarPosition();
}

void PlayerController::OnWon() {
    ChangeState(PlayerState::Idle);
    FaceAhead();
    if (healthBar) healthBar->Hide();
}

void PlayerController::OnEscape() {
    if (currentState == PlayerState::Dead) return;
    hero->StopAttack();
    ChangeState(PlayerState::Escaping);
    if (healthBar) healthBar->Hide();
}

void PlayerController::OnTutorial(bool isHeld) {
    if (isHeld && currentState != PlayerState::Dead) ChangeState(PlayerState::Idle);
    else if (!isHeld && lastState == PlayerState::Running) ResumeRunning();
}

void PlayerController::OnTap() {
    if (fxInputFast && currentState == PlayerState::Running) fxInputFast->PlayIfNotPlaying();
}
