// A duration in seconds that is multiplied by Coefficient with each level.
#pragma once
#include "game/core/library/KV_Time.h"
#include "game/economy/rewards/AwardCustomFormula.h"

class FormulaCoefficientTime : public AwardCustomFormula {
public:
    KV_Time BaseTime;
    float Coefficient = 1;
    double GetValue(int level) const override;
    FIELDS(FormulaCoefficientTime, AwardCustomFormula, BaseTime, Coefficient)
};
