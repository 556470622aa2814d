// One hit: every source of damage passes it to the DamageController of whatever it hits.
#pragma once
#include "game/core/numbers/LargeValue.h"
#include "game/hero/types.h"

class DamageInfo {
public:
    DamageInfo(DamageOrigin origin, const LargeValue& damage, bool criticalHit)
        : damage(damage), origin(origin), criticalHit(criticalHit) {}

    const LargeValue& Damage() const { return damage; }
    DamageOrigin Origin() const { return origin; }
    bool CriticalHit() const { return criticalHit; }

private:
    LargeValue damage;
    DamageOrigin origin;
    bool criticalHit;
};
