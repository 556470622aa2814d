// Drops the money for a beaten enemy: ordinary ones always pay, bosses only if the hero has the skill PS_BSS_MON_OBT.
#pragma once
#include "engine/object/Component.h"
#include "game/core/numbers/LargeValue.h"
#include "game/hero/types.h"

class BoostSO;
class ParticleEffect;
class PassiveSkillValues;

class EnemyBounty : public Component {
public:
    Ref<ParticleEffect> dollarEffects, dollarIncomeEffects;  // the second only while the boost lasts
    Usual<PassiveSkillValues> PS_BSS_MON_OBT, PS_ALL_KLL_MON_BON;
    Usual<BoostSO> incomeBoost;

    void Pay(LargeValue award, DamageOrigin killer, bool isBoss) const;

    FIELDS(EnemyBounty, Component, dollarEffects, dollarIncomeEffects, PS_BSS_MON_OBT, PS_ALL_KLL_MON_BON, incomeBoost)

private:
    void DropMoney(const LargeValue& award, int parts) const;
};
