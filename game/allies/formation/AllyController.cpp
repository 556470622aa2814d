#include "game/allies/formation/AllyController.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/formation/AlliesController.h"
#include "game/allies/formation/SlotPosition.h"
#include "game/allies/roster/AllyDamageCalculation.h"
#include "game/core/RunBoard.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/KnackData.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/hero/weapons/WeaponController.h"
#include "game/level/BattleBoard.h"
#include "game/level/GameSpeed.h"

REGISTER(AllyController);

static constexpr float besideHero = 1.3f;

// ---- how strong he is

float AllyController::GetBoost() const { return alliesDamageBoost && alliesDamageBoost->Active() ? 1 + alliesDamageBoost->CurrentValue() / 100 : 1; }

LargeValue AllyController::GetNormalAllyDPS() const {
    LargeValue rate = allyDamageCalculation->GetAllyDPS(*allySave) * GetBoost();
    bool sharesFever = TheBattle().feverActive->GetValue() && PS_FVR_ALL && PS_FVR_ALL->Active() && TheHero().equippedHero->View();
    return sharesFever ? rate * GetFactorInASecond(TheHero().equippedHero->View()->Knacks) : rate;
}

// ---- what the hero does

void AllyController::SetState(AllyState to) {
    state = to;
    ShowGait(to == AllyState::Escaping ? Gait::Walks : Gait::Stands);
}

void AllyController::StartAttack(const Ref<EnemyTarget>& enemy, const Ref<SceneObject>& attackPoint) {
    target = enemy;
    attackPosition = attackPoint;
    if (state != AllyState::Attacking) SetState(AllyState::Attacking);
}

void AllyController::StopAlly() {
    if (weaponController) weaponController->StopAttack();
    SetState(AllyState::Idle);
}

void AllyController::RaiseWeapon() {
    if (animator && weaponController && weaponController->IsOpen()) animator->SetTrigger("Raise");
}

void AllyController::EscapeAlly() {
    if (weaponController) weaponController->StopAttack();
    PutWeaponAway();
    if (animator) animator->SetController(escapeController);
    gait = Gait::Stands;  // the new animations begin without any gait
    SetState(AllyState::Escaping);
}

void AllyController::ResetAlly() {
    target = nullptr;
    if (weaponController) weaponController->StopAttack();
    TakeWeapon();
    SetState(AllyState::Running);
    PoseAt(nullptr);
}

void AllyController::PoseAt(const Ref<SceneObject>& point) {
    posePosition = point;
    GetObject().SetPosition(GetHome());
    GetObject().SetDegrees(Vector3(0));
}

void AllyController::SetAllieSection(bool isOpen) {
    if (animator) animator->SetUnscaled(isOpen);
    if (figure) figure->TurnJoint("head", {isOpen ? -18.f : 0.f, 0, 0});
    SetState(isOpen ? AllyState::Idle : AllyState::Running);
    UpdateAllyTier();
}

// ---- whom he fights

float AllyController::GetRange() const { return configuration && configuration->Weapon ? configuration->Weapon->AttackConfiguration.Range : 0; }

bool AllyController::CanAttack() const {
    return target && !target->Died() && glm::distance(target->GetObject().GetPosition(), formation->GetObject().GetPosition()) <= GetRange();
}

/// Chooses the nearest of the enemies in range round the hero. A melee ally measures from its own point, so that they don't all crowd
/// round the same enemy. Of two equally near ones, the later in the list wins: it is the one behind.
void AllyController::ChooseTarget() {
    bool isLost = !target || target->Died();
    if (seenEnemies == formation->GetLooksRound() && !isLost) return;
    seenEnemies = formation->GetLooksRound();
    bool fromPoint = state == AllyState::Attacking && attackPosition && GoesUpToThem();
    Vector3 here = (fromPoint ? *attackPosition : GetObject()).GetPosition();
    float range = GetRange(), least = std::numeric_limits<float>::max();
    EnemyTarget* nearest = nullptr;
    for (auto& [enemy, fromHero] : formation->GetNearEnemies()) {
        if (fromHero > range || !enemy || enemy->Died()) continue;
        Vector3 way = enemy->GetObject().GetPosition() - here;
        if (float distance = glm::dot(way, way); distance <= least) {
            nearest = enemy.Get();
            least = distance;
        }
    }
    if (target && (isLost || !nearest)) weaponController->StopAttack();
    target = nearest;
}

bool AllyController::GoesUpToThem() const { return configuration->Type == AllyType::Melee || forceAttackPosition; }

/// A ranged ally reaches every target that it can choose, a melee one only what is as near as its weapon's DistanceView.
bool AllyController::IsInReach() const {
    if (!target) return false;
    if (!GoesUpToThem()) return true;
    return glm::distance(target->GetObject().GetPosition(), GetObject().GetPosition()) <= configuration->Weapon->AttackConfiguration.DistanceView;
}

/// Once the run is over, allies may still run, but can't hurt anybody.
void AllyController::Fight() {
    if (!TheRun().IsPlaying()) return;
    weaponController->WeaponUpdate();
    ChooseTarget();
    if (!IsInReach()) return;
    LargeValue damage = 0;
    if (weaponController->WillStrike()) {
        damage = allyDamageCalculation->GetStrength(*allySave).damage * GetBoost();
        if (target->IsBoss())
            for (auto& skill : {PS_ALL_BSS_DMG_INR, PS_BSS_DMG_INR})
                if (skill) damage *= skill->GetMultiplierPercentX();
    }
    weaponController->Attack(GetObject(), target, damage, false);
}

// ---- where he goes

void AllyController::OnStep() {
    if (!weaponController || !slot || TheBattle().alliesSection->GetValue()) return;
    if (state == AllyState::Escaping) return Escape();
    if (state == AllyState::Idle) return;
    Fight();
    Walk(GetWayRoundHero(GetGoal()), BattleDelta());
    Rest(BattleDelta());
}

/// While there is no enemy, lets the ally reload or wipe its blade every three seconds, each slot at another moment.
void AllyController::Rest(float seconds) {
    constexpr float every = 3;
    if (!animator || gait == Gait::Hurries || target) {
        restedSeconds = 0;
        return;
    }
    const float begins = 0.15f + 0.3f * float(allySave->SlotIndex % 5), before = std::exchange(restedSeconds, std::fmod(restedSeconds + seconds, every));
    if (before < begins && restedSeconds >= begins) animator->SetTrigger("Care");
}

/// In the allies section the game's time stands still, so the ally walks to its place by real time.
void AllyController::OnFrame() {
    if (!TheBattle().alliesSection->GetValue() || !slot || !CanInteract()) return;
    if (isDragged) return Greet();
    Walk(slot->Target().GetPosition(), Time::UnscaledDelta());
    if (gait != Gait::Hurries) GetObject().SetDegrees({0, 180, 0});
}

/// A touched ally steps forward and greets, until the finger lifts it.
void AllyController::Greet() {
    const Vector3 place = slot->Target().GetPosition(), before = place + Vector3(0, 0, -0.7f), here = GetObject().GetPosition();
    const bool isLifted = glm::distance(here, glm::clamp(here, before, place)) > 0.01f;
    if (!isLifted) GetObject().SetPosition(glm::mix(here, before, std::min(1.f, 12 * Time::UnscaledDelta())));
    if (animator) {
        animator->SetBool("Greeting", !isLifted);
        animator->SetBool("Draging", isLifted);
    }
}

Vector3 AllyController::GetHome() const { return (posePosition ? *posePosition : slot->Target()).GetPosition(); }

/// The way back to the ally's place. If the ally is ahead of it, it doesn't run back: it walks on slower than the hero, who catches up,
/// and steps aside for others who come along there.
Vector3 AllyController::GetWayHome() const {
    constexpr float pace = 0.6f;
    const Vector3 home = GetHome(), here = GetObject().GetPosition();
    const float lead = here.z - home.z, closes = (1 - pace) * formation->GetStride();
    if (lead <= closes + 0.05f) return home;
    const float side = here.x < 0 ? -1.f : 1.f, x = here.x + (home.x - here.x) * closes / lead + 0.2f * formation->GetWayOutOfOthers(*this).x;
    return {side * std::max(besideHero, side * x), here.y, here.z + pace * formation->GetStride()};
}

/// Whether a melee ally can strike from here without being too near to others. An ally that stands already needs less room: otherwise a
/// crowd round a giant would never stand still.
bool AllyController::StandsWell() const {
    const bool stands = gait == Gait::Stands;
    const float share = glm::distance(target->GetObject().GetPosition(), GetObject().GetPosition()) / configuration->Weapon->AttackConfiguration.DistanceView;
    return share > (stands ? 0.5f : 0.7f) && share < (stands ? 0.95f : 0.85f) && formation->GetRoomRound(*this) > (stands ? 0.75f : 0.9f);
}

/// Where the ally wants to be. A melee ally stands at its point in front of the hero, leaves it only as far as it must to reach its
/// target, and waits there for the next one. The middle of the road stays free, so that the hero is seen.
Vector3 AllyController::GetGoal() const {
    if (state != AllyState::Attacking || !GoesUpToThem()) return GetWayHome();
    const Vector3 post = attackPosition ? attackPosition->GetPosition() : GetHome(), here = GetObject().GetPosition();
    const float side = post.x < 0 ? -1.f : 1.f;
    Vector3 goal = post;
    if (target) {
        if (side * here.x > besideHero - 0.01f && StandsWell()) return here;
        Vector3 way = (target->GetObject().GetPosition() - post) * Vector3(1, 0, 1);
        float distance = glm::length(way), reach = configuration->Weapon->AttackConfiguration.DistanceView * 0.8f;
        if (distance > reach) goal += way * (1 - reach / distance);
    } else if (here.z > post.z) {
        goal = here;
    }
    goal += formation->GetWayOutOfOthers(*this);
    goal.x = side * std::max(besideHero, side * goal.x);
    const bool mayStay = side * here.x > 0 && (target ? IsInReach() : here.z > post.z);
    return mayStay ? GetSmallStep(goal) : goal;
}

/// Goes only a part of the way: two allies that make room for each other would tremble if each went all of it at once.
Vector3 AllyController::GetSmallStep(Vector3 goal) const {
    constexpr float tolerated = 0.05f, share = 0.4f;
    const Vector3 here = GetObject().GetPosition(), way = goal - here;
    return glm::length(way) < tolerated ? here : here + way * share;
}

/// Where the ally goes first on its way to `goal`. To change sides it passes in front of the hero, since the camera is behind him.
Vector3 AllyController::GetWayRoundHero(Vector3 goal) const {
    const Vector3 here = GetObject().GetPosition(), hero = formation->GetObject().GetPosition(), ahead = hero + Vector3(0, 0, 1.6f);
    const float from = here.x < hero.x ? -1.f : 1.f, to = goal.x < hero.x ? -1.f : 1.f;
    const bool isAhead = here.z > ahead.z - 0.1f;
    if (from == to || (isAhead && goal.z > ahead.z)) return goal;
    return ahead + Vector3((isAhead ? to : from) * besideHero, 0, 0);
}

/// Moves the ally towards `goal`, as fast as the hero runs, or twice as fast if it is far.
void AllyController::Walk(Vector3 goal, float seconds) {
    Vector3 here = GetObject().GetPosition(), way = goal - here;
    float distance = glm::length(way), step = TheBattle().heroRunSpeed->GetValue() * seconds;
    bool isFar = distance > (gait == Gait::Hurries ? std::max(0.05f, 1.5f * step) : 0.5f);  // the goal moves on meanwhile
    if (isFar) step *= 2;
    if (distance > 1e-3f) GetObject().SetPosition(distance <= step ? goal : here + way * (step / distance));
    ShowGait(isFar ? Gait::Hurries : distance > 1e-3f ? Gait::Walks : Gait::Stands);
    if (!IsInReach() || TheBattle().alliesSection->GetValue()) Face(isFar ? way : Vector3(0, 0, 1));
}

/// Runs back and off the road, so that the fallen hero is seen.
void AllyController::Escape() {
    float aside = GetObject().GetPosition().x < 0 ? -1.f : 1.f;
    GetObject().SetTurn(TurnTowards({aside, 0, -0.4f}));
    GetObject().SetPosition(GetObject().GetPosition() + GetObject().GetAhead() * TheBattle().heroRunSpeed->GetValue() * BattleDelta());
}

void AllyController::Face(Vector3 way) {
    way.y = 0;
    if (glm::dot(way, way) > 1e-6f) GetObject().SetTurn(glm::slerp(GetObject().GetTurn(), TurnTowards(way), 0.3f));
}

void AllyController::ShowGait(Gait now) {
    if (std::exchange(gait, now) == now || !animator) return;
    animator->SetBool("Running", now == Gait::Walks);
    animator->SetBool("GettingPosition", now == Gait::Hurries);
}
