#include "game/perks/cast/MultiThrowCasterAsset.h"
#include "engine/data/Registry.h"
#include "game/hero/battle/PlayerController.h"

REGISTER(MultiThrowCasterAsset);

void MultiThrowCasterAsset::Cast(const PerkExecutionContext& context) const {
    float line = ResolveTargetLineZ(context);
    for (float x : xWorldPositions) Throw(context, TargetingHelper::Shorten(context.castOrigin, {x, context.castOrigin.y, line}, context.range));
}

float MultiThrowCasterAsset::ResolveTargetLineZ(const PerkExecutionContext& context) const {
    auto enemy = TargetingHelper::GetNearestEnemy(context.castOrigin, searchRadius, context.enemyMask);
    if (!enemy) return context.castOrigin.z + std::max(zOffsetWhenNotAttacking, -1000.f);
    bool isAttacking = context.player->CurrentState() == PlayerState::Attacking;
    return enemy->GetPosition().z + (isAttacking ? 0 : zOffsetWhenNotAttacking);
}
