// Turns what a kill is worth into money: coins that fly to the wallet, or an amount that is paid at once.
#pragma once
#include "engine/object/Component.h"
#include "game/core/economy/KV_DropSpawnData.h"
#include "game/core/numbers/SharedLargeValue.h"
#include "game/hero/HeroShared.h"
#include "game/level/LevelShared.h"

class BoostSO;
class KV_Currency;
class PassiveSkillValues;

class EarnManager : public Component {
public:
    Ref<KV_PoolObject> dropPool;
    Ref<HeroDataVariable> heroData;
    Ref<SharedBool> feverActive;
    Usual<PassiveSkillValues> PS_INC_IMP, PS_ING_DRP_OBT, PS_KLL_MON_BON;
    Ref<BoostSO> boostIncome;
    Needed<SharedLargeValue> revenueMultiplier;
    Needed<EarnConfigEvent> onEarn;
    Ref<KV_DropSpawnDataEvent> collectCoins;  // without it no coins fly
    Ref<KV_Currency> money;

    double totalIncome() const;
    void Earn(const EarnConfig&);
    void CheckDropIngots(Vector3 position);

    FIELDS(EarnManager, Component, dropPool, heroData, feverActive, PS_INC_IMP, PS_ING_DRP_OBT, PS_KLL_MON_BON, boostIncome,
           revenueMultiplier, onEarn, collectCoins, money)

protected:
    void OnFirstFrame() override;
};
