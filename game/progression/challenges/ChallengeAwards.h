// Formulas for what a challenge pays at each difficulty.
#pragma once
#include "game/core/library/KV_Dictionary.h"
#include "game/economy/rewards/AwardCustomFormula.h"

class EnemyStatConfigurationData;

/// BaseAward at difficulty 2, and as much more with each further one. CustomAwards replaces the award of single difficulties, and
/// has to say that of the first, which would pay nothing.
class AwardFormulaCampLiberation : public AwardCustomFormula {
public:
    KV_Dictionary<int, float> CustomAwards;
    float BaseAward = 50;
    double GetValue(int difficulty) const override { return CustomAwards.Get(difficulty, BaseAward * float(difficulty - 1)); }
    FIELDS(AwardFormulaCampLiberation, AwardCustomFormula, CustomAwards, BaseAward)
};

/// What `kills` kills bring at the player's level, times the coefficient for each further difficulty. A fixed sum would lose its
/// value, since the dead pay more from level to level.
class AwardFormulaBankStorm : public AwardCustomFormula {
public:
    Needed<EnemyStatConfigurationData> kill;
    float kills = 300, coefficient = 1.1f;
    double GetValue(int difficulty) const override;
    FIELDS(AwardFormulaBankStorm, AwardCustomFormula, kill, kills, coefficient)
};
