// What a challenge pays at each difficulty.
#pragma once
#include "game/core/library/KV_Dictionary.h"
#include "game/economy/rewards/AwardCustomFormula.h"

class EnemyStatConfigurationData;

/// The same from the second one on, but for those that say their own. The first one has to.
class AwardFormulaCampLiberation : public AwardCustomFormula {
public:
    KV_Dictionary<int, float> CustomAwards;
    float BaseAward = 50;
    double GetValue(int difficulty) const override { return CustomAwards.Get(difficulty, BaseAward * float(difficulty - 1)); }
    FIELDS(AwardFormulaCampLiberation, AwardCustomFormula, CustomAwards, BaseAward)
};

/// The worth of so many kills on the player's road, a little more with each difficulty: money loses its value from level to level.
class AwardFormulaBankStorm : public AwardCustomFormula {
public:
    Needed<EnemyStatConfigurationData> kill;
    float kills = 300, coefficient = 1.1f;
    double GetValue(int difficulty) const override;
    FIELDS(AwardFormulaBankStorm, AwardCustomFormula, kill, kills, coefficient)
};
