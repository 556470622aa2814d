// The passive skills that pay money for something other than a kill. What they pay is counted in kills of a plain zombie.
#pragma once
#include "game/core/numbers/SharedLargeValue.h"
#include "game/hero/PassiveSkillValues.h"

class EnemyStats;

/// What the kill of a plain zombie pays now.
class TotalIncomePerKill : public ConfigAsset {
public:
    Usual<PassiveSkillValues> PS_INC_IMP, PS_KLL_MON_BON;
    Needed<::EnemyStats> EnemyStats;

    // For that many kills; never more than a wallet holds.
    double TotalIncome(double kills = 1) const;  // where the hero fights now: a challenge pays by its own enemies
    double RoadIncome(double kills = 1) const;   // on the road, even during a challenge: for what was bought or made outside of it

    FIELDS(TotalIncomePerKill, ConfigAsset, PS_INC_IMP, PS_KLL_MON_BON, EnemyStats)

private:
    double Count(const ::EnemyStats&, double kills) const;
};

/// Every X attacks of the hero: Y percent of a kill, times his weapon's multiplier.
class AttackXTimesEarnMoney : public ConfigAsset {
public:
    Usual<PassiveSkillValues> PS_ATK_TIM_MON;
    Usual<TotalIncomePerKill> totalIncomePerKill;

    void Attack(float weaponMultiplier);
    void ResetPassiveSkill() { contAttack = 0; }

    FIELDS(AttackXTimesEarnMoney, ConfigAsset, PS_ATK_TIM_MON, totalIncomePerKill)

private:
    int contAttack = 0;
};

/// Each attack during the fever: X percent of a kill, times the weapon's multiplier.
class DuringFeverObtainMoneyPerAttack : public ConfigAsset {
public:
    Usual<PassiveSkillValues> PS_FVR_MON_PER_ATK;
    Usual<TotalIncomePerKill> totalIncomePerKill;

    void Attack(float weaponMultiplier);

    FIELDS(DuringFeverObtainMoneyPerAttack, ConfigAsset, PS_FVR_MON_PER_ATK, totalIncomePerKill)
};

/// Every X taps on the battle: the money of a whole kill.
class TapsMoneyAward : public ConfigAsset {
public:
    Usual<PassiveSkillValues> PS_TAP_MON;
    Usual<TotalIncomePerKill> totalIncomePerKill;

    void Tap(Vector3 position);  // in pixels, like all that drops
    void EarnMoney(Vector3 position);
    void ResetPassiveSkill() { contTaps = 0; }

    FIELDS(TapsMoneyAward, ConfigAsset, PS_TAP_MON, totalIncomePerKill)

private:
    int contTaps = 0;
};
