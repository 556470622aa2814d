#include "game/level/DamageController.h"
#include "engine/data/Registry.h"

REGISTER(DamageController);

void DamageController::HitDamage(const DamageInfo& hit) {
    isShielded ? onBlocked.Raise() : onHitDamage.Raise(hit);
}
