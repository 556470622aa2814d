#include "game/perks/runtime/PerkRuntime.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/figure/Walker.h"
#include "engine/object/World.h"
#include "engine/time/Time.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/Layers.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/GameSpeed.h"
#include "game/perks/data/PerkSO.h"

REGISTER(PerkRuntime);

static constexpr float farthestAhead = 14, paceAhead = 12;

/// The allies' section shows the road without this layer, and so without what perks leave there.
static void PutOnStrikeLayer(SceneObject& object) {
    if (object.layer == int(Layer::Default)) object.layer = int(Layer::Strike);
    for (auto& child : object.GetChildren()) PutOnStrikeLayer(*child);
}

void PerkRuntime::Setup(const PerkExecutionContext& cast, Vector3 impact) {
    context = cast;
    if (place != Place::OnHero) PutOnStrikeLayer(GetObject());
    waitSeconds = delaySeconds + (place == Place::Impact ? 0 : std::max(0.f, context.data->castingTime));
    if (place == Place::OnHero) {
        GetObject().SetParent(context.owner.Get());
        GetObject().SetLocalPosition({});
    } else {
        GetObject().SetPosition(place == Place::Impact ? impact : FindPlaceAhead());
    }
    if (onEndSlot) onEndSlot->Register(this, &PerkRuntime::End);
    TheRun().beforeUnloadingLevel->Register(this, &PerkRuntime::OnLevelGone);
    TheBattle().battleSpeed->Register(this, &PerkRuntime::FollowSpeed);
    Enter(Phase::Waiting);
    OnSetup();
}

/// Where a perk strikes that isn't thrown. AheadOfHero looks for the nearest enemy: a hero with a long reach fights far from his
/// enemies, and a strike at his feet would hit nobody.
Vector3 PerkRuntime::FindPlaceAhead() const {
    Vector3 hero = context.owner->GetPosition();
    float ahead = context.IsStandingAttack() ? aheadStanding : aheadRunning;
    if (place == Place::Road) return {0, 0, hero.z + ahead};
    if (auto enemy = TargetingHelper::GetNearestEnemy(hero, farthestAhead, context.enemyMask)) ahead = std::max(ahead, enemy->GetPosition().z - hero.z + 1.5f);
    return {hero.x, 0, hero.z + ahead};
}

void PerkRuntime::KeepPace(float battleSeconds) {
    Vector3 here = GetObject().GetPosition(), way = FindPlaceAhead() - here;
    float distance = glm::length(way), step = paceAhead * battleSeconds;
    GetObject().SetPosition(distance <= step ? here + way : here + way / distance * step);
}

void PerkRuntime::OnFrame() {
    if (phase == Phase::Idle) return;
    float seconds = BattleDelta();
    time += phase == Phase::Working ? WorkDelta() : seconds;
    if (phase == Phase::Waiting) {
        if (time >= waitSeconds) Strike();
        else OnWait(seconds);
    } else if (phase == Phase::Working) {
        OnWork(seconds);
        if (phase == Phase::Working && time >= WorkSeconds()) Finish();
    } else if (IsCleared(seconds) && time >= clearSeconds) Destroy(GetObject());
}

float PerkRuntime::WorkDelta() const {
    if (!workClock) return BattleDelta();
    return workClock == Clock::Real ? Time::UnscaledDelta() : Time::Delta();
}

void PerkRuntime::Strike() {
    Enter(Phase::Working);
    if (workSound) working = KV_AudioHelper::PlayLooped(*workSound, true);
    onStrike.Invoke();
    OnStrike();
}

void PerkRuntime::Finish() {
    onFinish.Invoke();
    OnFinish();
    End();
}

void PerkRuntime::End() {
    if (!IsWorking()) return;
    Enter(Phase::Over);
    Quieten();
    onEnd.Invoke();
    OnEnd();
    EndPerk();
}

void PerkRuntime::Quieten() {
    working.Stop();
    for (auto* one : GetObject().GetAllInChildren<ParticleEffect>())
        if (one->effect && one->effect->loops) one->Stop();  // others play to their end, such as the blast that ended the wave
}

void PerkRuntime::EndPerk() {
    auto isOfThisPerk = [&](PerkRuntime& one) { return one.IsWorking() && one.context.data == context.data; };
    if (context.data && TheWorld().FindAll<PerkRuntime>(isOfThisPerk).empty()) context.data->EndEarly();
}

void PerkRuntime::Leave() {
    End();
    Destroy(GetObject());
}

/// Also ends the perk when this object goes together with the enemy or the hero to whom it is attached.
void PerkRuntime::OnDisable() {
    if (phase == Phase::Idle) return;
    Leave();
    working.Stop();
}

void PerkRuntime::FollowSpeed(float speed) {
    for (auto* one : GetObject().GetAllInChildren<Animator>(true)) one->SetSpeed(speed);
    for (auto* one : GetObject().GetAllInChildren<ParticleEffect>(true)) one->SetSimulationSpeed(speed);
    for (auto* one : GetObject().GetAllInChildren<Walker>(true)) one->SetSpeed(speed);
}
