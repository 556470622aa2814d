#include "game/perks/cast/SelfCasterAsset.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"

REGISTER(SelfCasterAsset);

void SelfCasterAsset::Cast(const PerkExecutionContext& context) const {
    KV_AudioHelper::Play(SFX_OnCast);
    for (auto& effect : effects) if (effect) effect->OnActivate(context, context.castOrigin);
}
