#include "game/level/enemies/EnemyController.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/shared/Hear.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/level/display/HealthBarsController.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "game/level/enemies/FieldView.h"
#include "game/level/enemies/looks/GreatestDanger.h"
#include "game/level/run/LevelManager.h"
#include "game/level/GameSpeed.h"

REGISTER(EnemyController);
REGISTER_AS(SharedEvent<Ref<EnemyController>>, EnemyEvent);

// ---- a life begins and ends

void EnemyController::OnCreate() {
    body = Get<Collider>();
    if (!animator) animator = GetInChildren<Animator>(true);
    if (!fieldView) fieldView = GetInChildren<FieldView>(true);
    if (!damageController) damageController = GetInChildren<DamageController>(true);
    if (damageController) damageController->Register(this, &EnemyController::OnHitDamage);
    TheBattle().hasBrute->onChange.Register(this, &EnemyController::UpdateCurrentSpeed);
}

/// Resets what the last life has left: enemies are pooled.
void EnemyController::ForgetLastLife() {
    currentState = EnemyState::Idle;
    target = nullptr;
    targetDamageController = nullptr;
    blow.Begin();
    emerging = presenting = wasHeldUp = inLeap = false;
    leapUsed = false;
    damages = 0;
    elbowRoom.Begin(GetObject().GetSiblingIndex());
}

void EnemyController::OnEnable() {
    ForgetLastLife();
    auto* figure = GetInChildren<FigureModel>(true);
    look.Begin(figure);
    if (figure && figure->outlined) GreatestDanger::Watch(*this);
    if (body) body->SetEnabled(true);
    GiveHealthBar(IsBoss() ? 0.6f : 0.3f);  // no larger, as giants may come three in a row
    if (animator) {
        animator->SetBool("Died", false);
        animator->SetTrigger("Idle");
    }
    Listen(true);
    ConfigureStats();
}

void EnemyController::Listen(bool isOn) {
    Hear(TheRun().beforeLoadingLevel, isOn, this, &EnemyController::ReleaseEnemy);
    Hear(TheBattle().onPlayerDie, isOn, this, &EnemyController::OnPlayerDeath);
    Hear(TheRun().onLevelWin, isOn, this, &EnemyController::OnVictory);
    Hear(TheBattle().challengeWin, isOn, this, &EnemyController::OnVictory);
    Hear(TheBattle().battleSpeed, isOn, this, &EnemyController::OnGameSpeed);
}

void EnemyController::GiveHealthBar(float scale) {
    healthBar = HealthBarsController::Give(GetObject(), HealthBarColor::Red, {0, offsetBar, 0}, scale, false);
    if (healthBar) healthBar->Hide();
}

void EnemyController::OnDisable() {
    Listen(false);
    overrideStats = nullptr;
    if (emergingTween) {
        emergingTween->Kill();
        emergingTween.reset();
    }
    GreatestDanger::Forget(*this);
    RemoveHealthBar();
    look.End();
    cheer.Stop(*this);
}

void EnemyController::OverrideStats(const Ref<EnemyStats>& stats) {
    overrideStats = stats;
    ConfigureStats();
}

/// The numbers of a level take precedence over those of a challenge, and those over the ones of its kind.
void EnemyController::ConfigureStats() {
    realStatHealth = Stats().Health->Value();
    realStatDamage = Stats().Damage->Value();
    realStatAward = Stats().MoneyAward->Value();
    auto level = LevelManager::HasInstance() ? LevelManager::Instance()->CurrentLevel() : nullptr;
    if (level && level->OverrideConfigs)
        if (const NewEnemyConfig* own = level->Configs.GetNewEnemyConfig(enemyType, enemyClass)) {
            if (own->OverrideHealthEnemy) realStatHealth = own->HealthEnemy;
            if (own->OverrideDamageEnemy) realStatDamage = own->DamageEnemy;
            if (own->OverrideAward) realStatAward = own->AwardEnemy;
        }
    realHealth = realStatHealth - damages;
}

float EnemyController::HealthPercent() const { return realStatHealth > 0 ? float(realHealth / realStatHealth) : 0; }

// ---- spawned

/// Plays the whole entrance: "Idle", which the animator was told when the enemy was enabled, would cut it off.
void EnemyController::Perform(const std::string& entrance) {
    if (!animator) return;
    animator->ResetTrigger("Idle");
    animator->SetTrigger(entrance);
}

void EnemyController::EmergeEnemy() {
    if (emergingTween) emergingTween->Kill();
    emerging = true;
    if (emergeEffects) emergeEffects->Restart();
    Perform("Emerge");
    emergingTween = After(this, 1.5f, Clock::Real, [this] { emerging = false; });
}

void EnemyController::Presentation() {
    contPresentation = 0;
    presenting = true;
    GiveHealthBar(0.9f);
    Perform("Presentation");
}

void EnemyController::UpdatePresentation(float battleSeconds) {
    contPresentation += battleSeconds;
    if (contPresentation < 3.5f) return;
    presenting = false;
    if (animator) animator->SetTrigger("Idle");
    EnterState(EnemyState::Running);
}

bool EnemyController::IsFighting() const { return TheRun().IsPlaying() && !IsBeaten() && !presenting; }

// ---- every frame

/// How much of its fading passes in this frame. It is quicker once the hero has passed the body, and when the camera of a victory comes,
/// which needs a free road. That camera moves in real time, also when a pause holds the fall.
float EnemyController::GetSecondsToFade() const {
    constexpr float hurry = 10;
    if (TheBattle().liveCamera->GetValue() == GameCameras::Win) return Time::UnscaledDelta() * hurry;
    return Time::Delta() * (Died() && IsPassed() ? hurry : 1);
}

void EnemyController::OnFrame() {
    look.Advance(GetSecondsToFade());
    if (Died() && !IsBoss() && look.IsGone()) return GetObject().SetActive(false);  // its pool holds no more than two waves
    float battleSeconds = BattleDelta();
    ailments->Advance();
    if (IsHeldUp()) return HoldStill(battleSeconds);
    FindTarget();
    DecideState();
    if (solveCollision && body) elbowRoom.Keep(GetObject(), *body, solveCollisionLayer);
    if (currentState == EnemyState::Running) Move();
    else if (currentState == EnemyState::Attacking) Attack(battleSeconds);
}

bool EnemyController::IsPassed() const {
    auto& hero = TheBattle().protagonist->View();
    return hero && !IsBoss() && GetObject().GetPosition().z < hero->GetPosition().z;
}

bool EnemyController::IsHeldUp() const {
    return !IsFighting() || ailments->IsStunned() || emerging || TheBattle().inTutorial->GetValue();
}

void EnemyController::HoldStill(float battleSeconds) {
    if (currentState == EnemyState::Escaping) return RunAway();
    if (presenting) return UpdatePresentation(battleSeconds);
    if (!std::exchange(wasHeldUp, true) && animator) animator->SetBool("Running", false);
}

/// Picks the nearest of the hero and his helpers; the hero, if a helper is just as near.
void EnemyController::FindTarget() {
    auto& battle = TheBattle();
    Ref<SceneObject> nearest = battle.protagonist->View();
    for (const Ref<SceneObject>& ally : battle.allyUnits->View())
        if (SquaredDistance(ally, GetObject()) < SquaredDistance(nearest, GetObject())) nearest = ally;
    if (nearest == target && (target || !target.WasSet())) return;
    target = nearest;
    targetDamageController = target ? target->GetInChildren<DamageController>() : nullptr;
}

void EnemyController::EnterState(EnemyState state) {
    currentState = state;
    if (!animator) return;
    animator->SetBool("Blocked", state == EnemyState::Blocked);
    animator->SetBool("Running", state == EnemyState::Running || state == EnemyState::Escaping);
    if (state == EnemyState::Running) UpdateCurrentSpeed();
}

void EnemyController::DecideState() {
    bool isNew = std::exchange(wasHeldUp, false);
    if (fieldView && queue.HoldsUp(*this, *fieldView, target, rangeAttack)) {
        if (isNew || currentState != EnemyState::Blocked) EnterState(EnemyState::Blocked);
        if (inLeap) Land();
        return cheer.Advance(*this, Time::Delta());
    }
    cheer.Stop(*this);
    EnemyState next = !target ? EnemyState::Idle : IsInReach() ? EnemyState::Attacking : EnemyState::Running;
    if (isNew || next != currentState) EnterState(next);
    if (next != EnemyState::Attacking || !inLeap) return;
    Land();
    blow.Rest();
    Hit(blow.Damage(realStatDamage) * leapAttackMultiplier);
}

/// The greatest distance to fight the hero from: the weapon in his hand must reach this enemy's body, which stands on the ground.
float EnemyController::FarthestFight() const {
    if (!body || target != TheBattle().protagonist->GetValue()) return std::numeric_limits<float>::max();
    float reach = TheBattle().heroReach->GetValue();
    return 0.98f * std::sqrt(reach * (reach + 2 * body->GetShape().radius));
}

bool EnemyController::IsInReach() const {
    Vector3 way = target->GetPosition() - GetObject().GetPosition();
    return std::abs(way.z) < 1.1f * rangeAttack && std::abs(way.x) < 2 * rangeAttack && glm::length(way) <= FarthestFight();
}

// ---- moving

float EnemyController::CurrentSpeed() const {
    float share = ailments->Pace();
    if (enemyClass == ::EnemyClass::Undead && bruteStats && TheBattle().hasBrute->GetValue()) return share * bruteStats->Speed;
    return share * Stats().Speed;
}

void EnemyController::UpdateCurrentSpeed() {
    if (animator) animator->SetFloat("CurrentSpeed", CurrentSpeed());
}

/// From far away it runs along the road until it is beside its target, from nearby straight to it. If the hero has passed it, it follows.
void EnemyController::Move() {
    SceneObject& self = GetObject();
    float speed = CurrentSpeed(), step = speed * BattleDelta(), squared = SquaredDistance(target, self);
    if (Leap(speed, squared)) return;
    Vector3 at = self.GetPosition(), to = target->GetPosition(), way = to - at;
    if (squared > rangeMoveAtProtagonist * rangeMoveAtProtagonist && std::abs(way.z) > rangeAttack) {
        static const Quaternion ahead = TurnTowards({0, 0, 1}), back = TurnTowards({0, 0, -1});
        self.SetTurn(way.z > 0 ? ahead : back);
        self.SetPosition(at + Vector3(0, 0, way.z > 0 ? step : -step));
        return;
    }
    way.y = 0;
    self.SetTurn(TurnTowards(way));
    float distance = glm::length(way);
    Vector3 next = distance <= step ? Vector3(to.x, at.y, to.z) : at + way * (step / distance);
    if (std::abs(to.z - at.z) <= std::min(rangeAttack, FarthestFight())) next.z = at.z;
    self.SetPosition(next);
}

/// True while it prepares to leap or flies. It lands, and hits, where it can reach its target.
bool EnemyController::Leap(float speed, float squaredDistance) {
    float home = rangeMoveAtProtagonist * rangeMoveAtProtagonist;
    if (leapAttack && !leapUsed && !inLeap && squaredDistance > home && squaredDistance <= rangeLeap * rangeLeap) {
        if (animator) animator->SetTrigger("Leap");
        return inLeap = true;
    }
    if (!inLeap) return false;
    SceneObject& self = GetObject();
    if (target) self.SetTurn(TurnTowards((target->GetPosition() - self.GetPosition()) * Vector3(1, 0, 1)));
    self.SetPosition(self.GetPosition() + self.GetAhead() * (speed * increaseLeapSpeedAttack * BattleDelta()));
    return true;
}

void EnemyController::Land() {
    if (animator) animator->SetTrigger("Land");
    inLeap = false;
    leapUsed = true;
}

/// If it is stopped in the middle of a leap, it lands where it is.
void EnemyController::CancelAttack() {
    blow.Cancel();
    if (inLeap) Land();
}

void EnemyController::LeapAgain() {
    CancelAttack();
    leapAttack = true;
    leapUsed = false;
    if (SquaredDistance(target, GetObject()) < rangeLeap * rangeLeap) ailments->ThrowBack(0.6f * rangeLeap, 0.5f);
}

/// A fleeing boss is faster than the hero, who runs on and would bump into him while the camera films the victory.
void EnemyController::RunAway() {
    constexpr float slowest = 10;
    GetObject().SetTurn(Quaternion(1, 0, 0, 0));
    GetObject().SetPosition(GetObject().GetPosition() + Vector3(0, 0, std::max(2 * CurrentSpeed(), slowest) * BattleDelta()));
}

// ---- fighting

void EnemyController::Attack(float battleSeconds) {
    SceneObject& self = GetObject();
    if (target) self.SetTurn(TurnTowards((target->GetPosition() - self.GetPosition()) * Vector3(1, 0, 1)));
    if (auto damage = blow.Advance(*this, realStatDamage, battleSeconds)) Hit(*damage);
}

void EnemyController::Hit(const LargeValue& damage) {
    if (targetDamageController) targetDamageController->HitDamage(DamageInfo(DamageOrigin::Zombie, damage, false));
}

// ---- what happens around it

void EnemyController::OnGameSpeed(float) { UpdateAnimationSpeed(); }
void EnemyController::UpdateAnimationSpeed() {
    if (animator) animator->SetSpeed(ailments->IsStunned() ? 0 : TheBattle().battleSpeed->GetValue());
}

void EnemyController::OnPlayerDeath() {
    if (IsBeaten() || SquaredDistance(target, GetObject()) > 9) return;
    EnterState(EnemyState::Idle);
    if (animator) animator->SetTrigger("Eating");
}
