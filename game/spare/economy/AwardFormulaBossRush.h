// An award that grows by BaseAward with each difficulty.
#pragma once
#include "game/economy/rewards/AwardCustomFormula.h"

class AwardFormulaBossRush : public AwardCustomFormula {
public:
    float BaseAward = 20;
    double GetValue(int difficulty) const override { return BaseAward + BaseAward * float(difficulty - 1); }
    FIELDS(AwardFormulaBossRush, AwardCustomFormula, BaseAward)
};
