#include "game/perks/cast/PerkProjectile.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/RunBoard.h"
#include "game/level/GameSpeed.h"
#include "game/perks/cast/PerkBehaviourSO.h"
#include "game/perks/data/PerkSO.h"

REGISTER(PerkProjectile);

void PerkProjectile::Setup(const PerkExecutionContext& cast, Vector3 to, float travelSpeed, float arcHeight,
                           const Ref<KV_SoundSet>& impact, const Effects& all) {
    context = cast;
    target = to;
    arc = std::max(arcHeight, 0.f);
    SFX_Impact = impact;
    effects = all;
    start = GetObject().GetPosition();
    speed = std::max(travelSpeed, 0.01f);
    impacted = false;
    TheRun().beforeUnloadingLevel->Register(this, &PerkProjectile::Leave);
}

/// Called when the level is unloaded: what was thrown in it hits nobody in the next one, which begins with the perk ready.
void PerkProjectile::Leave() {
    if (context.data) context.data->EndEarly();
    Destroy(GetObject());
}

/// Moves straight towards the target in each frame, and lifts the projectile on the way: the longer the flight, the higher.
void PerkProjectile::OnFrame() {
    if (impacted) return;
    const Vector3 before = GetObject().GetPosition(), left = target - before;
    const float whole = glm::distance(start, target), distance = glm::length(left), step = speed * BattleDelta();
    Vector3 now = distance <= step ? target : before + left * (step / distance);
    const float progress = whole <= 0.001f ? 1 : std::min(glm::distance(start, now) / whole, 1.f);
    now.y += arc * std::sin(glm::pi<float>() * progress) * Time::Delta();
    if (pointsAhead && glm::distance(before, now) > 1e-4f) GetObject().SetTurn(TurnTowards(now - before));
    GetObject().SetPosition(now);
    if (glm::distance(now, target) <= 0.15f) Impact();
}

void PerkProjectile::OnContactEntered(Collider&, Collider& other) {
    if (other.isTrigger && !impacted) Impact();
}

void PerkProjectile::Impact() {
    impacted = true;
    KV_AudioHelper::Play(SFX_Impact);
    for (auto& effect : effects) if (effect) effect->OnActivate(context, GetObject().GetPosition());
    Destroy(GetObject());
}
