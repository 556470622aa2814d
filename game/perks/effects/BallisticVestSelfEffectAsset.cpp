#include "game/perks/effects/BallisticVestSelfEffectAsset.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"
#include "game/hero/battle/HeroHealth.h"
#include "game/hero/battle/PlayerController.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/data/PerkValuesHelperSO.h"
#include "game/hero/battle/ShieldRuntime.h"

REGISTER(BallisticVestSelfEffectAsset);

void BallisticVestSelfEffectAsset::OnActivate(const PerkExecutionContext& context, Vector3) const {
    auto* shield = context.player ? context.player->Get<ShieldRuntime>() : nullptr;
    if (!shield) return Log::Warning("[BallisticVest] ShieldRuntime not found on hero.");
    const PerkSO& perk = *context.data;
    shield->Active(context.player->health->HealthBar(), perkValues->GetHeal(perk), std::max(perk.duration, 0.f), std::max(perk.castingTime, 0.f));
}
