// During the fever of a hero with such a knack hits explode, and hurt everybody around.
#pragma once
#include "game/core/numbers/LargeValue.h"
#include "game/hero/HeroData.h"

class KV_PoolObject;

class KnackExplodeAttackController : public ConfigAsset {
public:
    Usual<KV_PoolObject> PoolEffect{"KnackBlastPool"};

    void OnAttack(DamageOrigin, const LargeValue& damage, Vector3 position);  // each hit of a feverish weapon

    FIELDS(KnackExplodeAttackController, ConfigAsset, PoolEffect)

protected:
    void OnEnable() override { nextTimeCanUse = 0; }

private:
    double nextTimeCanUse = 0;
};
