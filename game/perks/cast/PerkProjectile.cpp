#include "game/perks/cast/PerkProjectile.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/RunBoard.h"
#include "game/level/GameSpeed.h"
#include "game/perks/cast/PerkBehaviourSO.h"
#include "game/perks/data/PerkSO.h"

REGISTER(PerkProjectile);

static constexpr float leastSeconds = 0.45f;  // one that falls at his feet is seen, too

void PerkProjectile::Setup(const PerkExecutionContext& cast, Vector3 to, float travelSpeed, float arcHeight, const Ref<KV_SoundSet>& impact, const Effects& all) {
    context = cast, target = to, arc = std::max(arcHeight, 0.f), SFX_Impact = impact, effects = all;
    start = GetObject().GetPosition();
    seconds = std::max(glm::distance(start, target) / std::max(travelSpeed, 0.01f), leastSeconds);
    time = 0, impacted = false;
    TheRun().beforeUnloadingLevel->Register(this, &PerkProjectile::Leave);
}

/// The next level isn't hit by what was thrown in this one, and begins with the perk.
void PerkProjectile::Leave() {
    if (context.data) context.data->EndEarly();
    Destroy(GetObject());
}

void PerkProjectile::OnFrame() {
    if (impacted) return;
    time += BattleDelta();
    float way = time < seconds ? time / seconds : 1;
    Vector3 before = GetObject().GetPosition(), now = glm::mix(start, target, way) + Vector3(0, 4 * arc * way * (1 - way), 0);
    if (pointsAhead && glm::distance(before, now) > 1e-4f) GetObject().SetTurn(TurnTowards(now - before));
    GetObject().SetPosition(now);
    if (way >= 1) Impact();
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
