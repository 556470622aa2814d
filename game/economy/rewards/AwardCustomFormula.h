// The value of the n-th step, counted from 1: the award of a difficulty, the price of a level, its duration. Whoever needs one
// holds such an asset and only asks for GetValue.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/library/KV_Dictionary.h"

class AwardCustomFormula : public ConfigAsset {
public:
    virtual float GetValue(int step) const = 0;
    FIELDS(AwardCustomFormula, ConfigAsset)
};

/// As much again with each step.
class AwardFormulaBossRush : public AwardCustomFormula {
public:
    float BaseAward = 20;
    float GetValue(int step) const override { return BaseAward + BaseAward * float(step - 1); }
    FIELDS(AwardFormulaBossRush, AwardCustomFormula, BaseAward)
};

/// The same from the second step on, but for those that say their own. The first one has to.
class AwardFormulaCampLiberation : public AwardCustomFormula {
public:
    KV_Dictionary<int, float> CustomAwards;
    float BaseAward = 50;
    float GetValue(int step) const override { return CustomAwards.Get(step, BaseAward * float(step - 1)); }
    FIELDS(AwardFormulaCampLiberation, AwardCustomFormula, CustomAwards, BaseAward)
};
