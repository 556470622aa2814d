#include "game/level/DamageController.h"
#include "engine/data/Registry.h"
#include "game/level/BattleBoard.h"

REGISTER(DamageController);

void DamageController::HitDamage(const DamageInfo& hit) {
    if (isShielded) return onBlocked.Raise();
    if (!TheBattle().inBossPresentation->GetValue()) onHitDamage.Raise(hit);
}
