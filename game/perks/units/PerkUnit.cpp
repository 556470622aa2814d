#include "game/perks/units/PerkUnit.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "engine/view/camera/Camera.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/level/display/HealthBarsController.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/data/PerkValuesHelperSO.h"

REGISTER(PerkUnit);

static constexpr Vector3 ground{1, 0, 1};
static constexpr float roadHalf = 3.5f, degreesPerSecond = 720;
static constexpr float longestWay = 5;  // battle seconds after which a leaving unit is removed, even in view: up the road it is far away by then

// ---- he comes

void PerkUnit::OnSetup() {
    animator = GetObject().GetInChildren<Animator>(true);
    figure = GetObject().GetInChildren<FigureModel>(true);
    if (staysOn) {
        TheRun().afterLoadingLevel->Register(this, &PerkUnit::FollowIntoLevel);
        TheBattle().changeCamera->Register(this, &PerkUnit::PoseWithHero);
    } else {
        for (auto* ending : {&TheRun().onLevelWin, &TheRun().onLevelLose, &TheBattle().challengeWin, &TheBattle().challengeLose})
            (*ending)->Register(this, &PerkUnit::End);
    }
    maxHealth = health = perkValues->GetHeal(*Cast().data);
    damage = DamageBy(hitBy);
    if (workSeconds < 0) workSeconds = std::max(1.f, Cast().duration - delaySeconds);  // so that the unit leaves when the perk's time is up
    look.Begin(figure);
    lastHeroZ = HeroPosition().z;
    if (from != Vector3(0)) GetObject().SetPosition(FindStart());
    start = GetObject().GetPosition() - Vector3(0, 0, lastHeroZ);
    ShowPace(speed);
    KV_AudioHelper::Play(SFX_Voice);
}

LargeValue PerkUnit::DamageBy(PerkNumber number) const { return DamageOf(*perkValues, *Cast().data, number); }
Vector3 PerkUnit::HeroPosition() const { return Cast().owner->GetPosition(); }

/// A place just outside of the picture, whatever the window's shape.
Vector3 PerkUnit::FindStart() const {
    Camera* camera = Camera::GetMain();
    float radius = figure ? figure->GetBounds().radius : 1;
    Vector3 place = arrival + Vector3(0, 0, HeroPosition().z) + from * 4.f;
    for (int i = 0; i < 30 && camera && camera->Shows({place + Vector3(0, radius / 2, 0), radius}); ++i) place += from;
    return place;
}

/// Moves the unit from its start to arrival, ever faster in height: that is how the juggernaut falls out of the sky.
void PerkUnit::OnWait(float battleSeconds) {
    coming += battleSeconds;
    float share = std::min(1.f, coming / std::max(delaySeconds, 0.01f));
    Vector3 place = glm::mix(start, arrival, share), way = (arrival - start) * ground;
    place.y = glm::mix(start.y, arrival.y, share * share);
    GetObject().SetPosition(place + Vector3(0, 0, HeroPosition().z));
    if (glm::length(way) > 0.1f) Turn(way, battleSeconds);
}

void PerkUnit::OnStrike() {
    if (delaySeconds > 0) OnWait(delaySeconds);  // exactly to arrival, however long the frames are
    TakeTheField();
}

void PerkUnit::TakeTheField() {
    auto* body = Get<DamageController>();
    if (!body || std::exchange(isOnField, true)) return;
    body->Register(this, &PerkUnit::OnHit);
    bar = HealthBarsController::Give(GetObject(), HealthBarColor::Yellow, {0, barHeight, 0}, 0.3f, false);
    auto units = TheBattle().allyUnits->View();
    units.emplace_back(&GetObject());
    TheBattle().allyUnits->SetValue(std::move(units));
}

void PerkUnit::OnLevelGone() {
    if (!staysOn || !IsWorking()) PerkRuntime::OnLevelGone();
}

void PerkUnit::FollowIntoLevel() {
    lastHeroZ = HeroPosition().z;
    GetObject().SetPosition({0, 0, lastHeroZ + ahead});
    GetObject().SetDegrees({0, 0, 0});
}

/// Puts a unit that staysOn behind the whole party for the victory picture, which is filmed from ahead: it is the tallest.
void PerkUnit::PoseWithHero(GameCameras camera) {
    if (camera != GameCameras::Win || !IsWorking()) return;
    GetObject().SetPosition(HeroPosition() + Vector3(-1.7f, 0, -4));
    GetObject().SetDegrees({0, 0, 0});
}

// ---- he is hurt, and he goes

void PerkUnit::OnHit(const DamageInfo& hit) {
    if (!IsWorking()) return;
    health = std::max(LargeValue(0), health - hit.Damage());
    if (bar) bar->SetBarValue(float(health / maxHealth));
    look.Flash();
    isDown = health <= 0;
    KV_AudioHelper::Play(isDown ? SFX_Death : SFX_Hit);
    if (isDown) End();
}

void PerkUnit::OnEnd() {
    LeaveUnits();
    if (bar) bar->FadeOut(this, &PerkUnit::RemoveBar);
    if (!isDown) return;
    if (endsPerk) Cast().data->EndEarly();
    PerkRuntime::Quieten();
    look.FadeAway(0, 2);
    if (animator) {
        animator->SetBool("Running", false);
        animator->SetBool("Died", true);
    }
}

void PerkUnit::LeaveUnits() {
    auto units = TheBattle().allyUnits->View();
    if (std::erase(units, Ref<SceneObject>(&GetObject()))) TheBattle().allyUnits->SetValue(std::move(units));
}

void PerkUnit::RemoveBar() { HealthBarsController::TakeBack(bar, GetObject()); }

/// Fallen units fade away where they lie; all others first leave the picture.
bool PerkUnit::IsCleared(float battleSeconds) {
    look.Advance(battleSeconds);
    if (isDown) return true;
    leaving += battleSeconds;
    GetObject().SetPosition(GetObject().GetPosition() + leaves * (leaveSpeed * battleSeconds));
    Turn(leaves, battleSeconds);
    ShowPace(leaveSpeed);
    Camera* camera = Camera::GetMain();
    return !figure || !camera || !camera->Shows(figure->GetBounds()) || leaving > longestWay;
}

void PerkUnit::OnDisable() {
    PerkRuntime::OnDisable();
    RemoveBar();
}

// ---- what units do

EnemyTarget* PerkUnit::FindEnemy(const EnemySearch& search) const {
    return PerkAreaQuery::FindNearest(Cast().enemyMask, GetObject().GetPosition() * ground, search.range, [&](const SceneObject& enemy) {
        Vector3 way = WayTo(enemy);
        if (way.z < -search.behind) return std::numeric_limits<float>::infinity();
        return search.alongRoad ? std::abs(way.z) : glm::length(way);
    });
}

Vector3 PerkUnit::WayTo(const SceneObject& other) const { return (other.GetPosition() - GetObject().GetPosition()) * ground; }

bool PerkUnit::IsLeftBehind() const { return GetObject().GetPosition().z < HeroPosition().z + 1; }

/// Keeps the unit ahead of the hero, at his running speed at least, even if the unit's own speed is lower.
void PerkUnit::Patrol(float battleSeconds) {
    float heroZ = HeroPosition().z, gap = heroZ + ahead - GetObject().GetPosition().z, walked = heroZ - std::exchange(lastHeroZ, heroZ);
    if (!TheRun().IsPlaying()) return Walk({0, 0, 1}, std::max(0.f, walked) / std::max(battleSeconds, 1e-4f), battleSeconds);  // in the victory picture
    if (gap < 0.25f && walked <= 1e-4f) return Stand({0, 0, 1}, battleSeconds);
    Walk({0, 0, 1}, std::max(speed, TheBattle().heroRunSpeed->GetValue()) * std::clamp(1 + 0.4f * gap, 0.6f, 1.6f), battleSeconds);
}

void PerkUnit::Walk(Vector3 way, float pace, float battleSeconds) {
    if (float distance = glm::length(way); distance > 1e-3f) GetObject().SetPosition(GetObject().GetPosition() + way / distance * (pace * battleSeconds));
    ShowPace(pace);
    Turn(way, battleSeconds);
    KeepApart(battleSeconds);
    look.Advance(battleSeconds);
}

void PerkUnit::Stand(Vector3 towards, float battleSeconds) {
    ShowPace(0);
    Turn(towards, battleSeconds);
    KeepApart(battleSeconds);
    look.Advance(battleSeconds);
}

void PerkUnit::Turn(Vector3 way, float battleSeconds) {
    way *= ground;
    if (glm::dot(way, way) < 1e-6f) return;
    Quaternion now = GetObject().GetTurn(), to = TurnTowards(way);
    float angle = glm::degrees(2 * std::acos(std::min(1.f, std::abs(glm::dot(now, to)))));
    GetObject().SetTurn(angle < 0.2f ? to : glm::slerp(now, to, std::min(1.f, degreesPerSecond * battleSeconds / angle)));
}

/// Pushes the unit away from other units and from the hero.
void PerkUnit::KeepApart(float battleSeconds) {
    constexpr float room = 1.3f, aloft = 2;
    Vector3 push{0};
    auto giveWayTo = [&](const Ref<SceneObject>& other) {
        if (!other || other == Ref<SceneObject>(&GetObject()) || std::abs(other->GetPosition().y - GetObject().GetPosition().y) > aloft) return;
        Vector3 way = -WayTo(*other);
        if (float distance = glm::length(way); distance < room) push += (distance > 0.01f ? way / distance : Vector3(1, 0, 0)) * (room - distance);
    };
    for (auto& unit : TheBattle().allyUnits->View()) giveWayTo(unit);
    giveWayTo(Cast().owner);
    Vector3 at = GetObject().GetPosition() + push * std::min(1.f, 12 * battleSeconds);
    float most = std::max(roadHalf, std::abs(GetObject().GetPosition().x));
    GetObject().SetPosition({std::clamp(at.x, -most, most), at.y, at.z});
}

void PerkUnit::ShowPace(float pace) {
    if (!animator || std::abs(std::exchange(shownPace, pace) - pace) < 0.01f) return;
    animator->SetBool("Running", pace > 0);
    animator->SetFloat("CurrentSpeed", pace);
}

// ---- and how they hit

void PerkUnit::ShowAttack() const {
    if (animator) animator->SetTrigger("Attack");
    KV_AudioHelper::PlayBeside(SFX_Attack);
}

void PerkUnit::ShowShot(const EnemyTarget& enemy) const {
    ShowAttack();
    if (!muzzleEffect && !shotEffect) return;
    Vector3 muzzle = figure ? figure->GetJointPosition("muzzle") : GetObject().GetPosition();
    Vector3 way = enemy.GetObject().GetPosition() + Vector3(0, 1, 0) - muzzle;
    ParticleEffect::Show(muzzleEffect, muzzle, way);
    ParticleEffect::Show(shotEffect, muzzle, way);
}

void PerkUnit::Hit(EnemyTarget& enemy, const LargeValue& by) const {
    ParticleEffect::Show(hitEffect, enemy.GetObject().GetPosition() + Vector3(0, 1.1f, 0));
    if (auto* body = enemy.Get<DamageController>()) body->HitDamage({hitOrigin, by, false});
}
