// Several are thrown at once, onto a line across the road where the first enemy is.
#pragma once
#include "game/perks/cast/ThrowCasterAsset.h"

class MultiThrowCasterAsset : public ThrowCasterAsset {
public:
    std::vector<float> xWorldPositions;  // one for each
    float zOffsetWhenNotAttacking = -3;  // they come towards a hero who runs
    float searchRadius = 50;

    void Cast(const PerkExecutionContext&) const override;

    FIELDS(MultiThrowCasterAsset, ThrowCasterAsset, xWorldPositions, zOffsetWhenNotAttacking, searchRadius)

private:
    float ResolveTargetLineZ(const PerkExecutionContext&) const;
};
