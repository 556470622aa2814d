// Throws several projectiles at once, such as bear traps, onto a line across the road at the nearest enemy.
#pragma once
#include "game/perks/cast/ThrowCasterAsset.h"

class MultiThrowCasterAsset : public ThrowCasterAsset {
public:
    std::vector<float> xWorldPositions;  // one projectile is thrown to each
    float zOffsetWhenNotAttacking = -3;  // metres from that enemy, or from the hero if there is none: while he runs, enemies come closer
    float searchRadius = 50;

    void Cast(const PerkExecutionContext&) const override;

    FIELDS(MultiThrowCasterAsset, ThrowCasterAsset, xWorldPositions, zOffsetWhenNotAttacking, searchRadius)

private:
    float ResolveTargetLineZ(const PerkExecutionContext&) const;
};
