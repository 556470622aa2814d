// The curves that the camp's prices, durations and storages follow. All but FormulaIncrementTime begin at level 1; level 0,
// of what stands from the start, lies one step below. Times are in seconds. Nothing limits a curve: designers see to it.
#pragma once
#include "game/core/library/KV_Dictionary.h"
#include "game/core/library/KV_Time.h"
#include "game/economy/rewards/AwardCustomFormula.h"

class EnemyStatConfigurationData;
class Worth;

/// 100, 150, 225: each level so many times the last one.
class FormulaCoefficient : public AwardCustomFormula {
public:
    float BaseValue = 0, Coefficient = 1;
    bool integer = false;  // rounded down
    double GetValue(int level) const override;
    FIELDS(FormulaCoefficient, AwardCustomFormula, BaseValue, Coefficient, integer)
};

/// A table.
class FormulaCustomValues : public AwardCustomFormula {
public:
    float DefaultValue = 0, FirstValue = 0;  // beyond the last level; below level 1
    std::vector<float> Values;
    double GetValue(int level) const override;
    FIELDS(FormulaCustomValues, AwardCustomFormula, DefaultValue, FirstValue, Values)
};

class FormulaDecreaseTime : public AwardCustomFormula {
public:
    KV_Time Time;
    float DecreaseInSeconds = 0;
    double GetValue(int level) const override;
    FIELDS(FormulaDecreaseTime, AwardCustomFormula, Time, DecreaseInSeconds)
};

class FormulaIncrement : public AwardCustomFormula {
public:
    float BaseValue = 0, Increment = 1;
    double GetValue(int level) const override;
    FIELDS(FormulaIncrement, AwardCustomFormula, BaseValue, Increment)
};

/// What a kill on the road pays now, and a little more for each level of the camp.
class FormulaKillMoney : public AwardCustomFormula {
public:
    Usual<EnemyStatConfigurationData> undeadMoney;
    float Increment = 0;
    double GetValue(int level) const override;
    FIELDS(FormulaKillMoney, AwardCustomFormula, undeadMoney, Increment)
};

/// Pays as much more as rewards do today, and a little more for each level of the camp.
class FormulaWorth : public AwardCustomFormula {
public:
    Needed<::Worth> Worth;
    float Increment = 0;
    double GetValue(int level) const override;
    FIELDS(FormulaWorth, AwardCustomFormula, Worth, Increment)
};

/// It begins to grow after StartAtLevel. CustomTimes are exceptions.
class FormulaIncrementTime : public AwardCustomFormula {
public:
    KV_Time BaseTime, FirstTime;  // FirstTime below level 1
    int StartAtLevel = 0;
    KV_Time IncrementTime;
    KV_Dictionary<int, KV_Time> CustomTimes;
    double GetValue(int level) const override;
    FIELDS(FormulaIncrementTime, AwardCustomFormula, BaseTime, FirstTime, StartAtLevel, IncrementTime, CustomTimes)
};
