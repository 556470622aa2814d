// The hits of a hero with such a knack explode during the fever, and hurt everybody around.
#pragma once
#include "game/core/numbers/LargeValue.h"
#include "game/hero/HeroData.h"

class KV_PoolObject;

class KnackExplodeAttackController : public ConfigAsset {
public:
    Needed<KV_PoolObject> PoolEffect;

    void OnAttack(const LargeValue& damage, Vector3 position);  // each hit of the hero's weapons

    FIELDS(KnackExplodeAttackController, ConfigAsset, PoolEffect)

protected:
    void OnEnable() override { nextTimeCanUse = 0; }

private:
    double nextTimeCanUse = 0;
};
