// The knack ExplodeAttack: during the fever of a hero who has it, his hits explode and hurt all enemies around.
#pragma once
#include "game/core/numbers/LargeValue.h"
#include "game/hero/HeroData.h"

class KV_PoolObject;

class KnackExplodeAttackController : public ConfigAsset {
public:
    Usual<KV_PoolObject> PoolEffect{"KnackBlastPool"};

    void OnAttack(DamageOrigin, const LargeValue& damage, Vector3 position);  // called for every hit during a fever

    FIELDS(KnackExplodeAttackController, ConfigAsset, PoolEffect)

protected:
    void OnEnable() override { nextTimeCanUse = 0; }

private:
    double nextTimeCanUse = 0;
};
