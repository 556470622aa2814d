// Turns what a kill is worth into money: coins that fly to the wallet, or an amount that is paid at once.
#pragma once
#include "engine/object/Component.h"
#include "game/level/LevelShared.h"

class BoostSO;
class KV_Currency;
class KV_PoolObject;
class PassiveSkillValues;

class EarnManager : public Component {
public:
    Usual<KV_PoolObject> moneyDrops;
    Usual<PassiveSkillValues> PS_INC_IMP, PS_ING_DRP_OBT, PS_KLL_MON_BON;
    Usual<BoostSO> incomeBoost;
    Usual<KV_Currency> money;

    double totalIncome() const;  // multiplies what a kill is worth: from upgrades, skills and the fever
    void Earn(const EarnConfig&);
    void CheckDropIngots(Vector3 position);

    FIELDS(EarnManager, Component, moneyDrops, PS_INC_IMP, PS_ING_DRP_OBT, PS_KLL_MON_BON, incomeBoost, money)

protected:
    void OnFirstFrame() override;
};
