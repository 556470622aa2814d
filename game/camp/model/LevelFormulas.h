// Formulas by level for the camp's prices, durations and storages. All but FormulaIncrementTime have their base value at level 1;
// level 0, which buildings have that stand from the start, lies one step below, or has a field of its own. Times are in seconds.
// Results are not limited: designers choose values that make sense at every level.
#pragma once
#include "game/core/library/KV_Dictionary.h"
#include "game/core/library/KV_Time.h"
#include "game/economy/rewards/AwardCustomFormula.h"

class EnemyStatConfigurationData;
class Worth;

/// Multiplies by Coefficient with each level: 100, 150, 225.
class FormulaCoefficient : public AwardCustomFormula {
public:
    float BaseValue = 0, Coefficient = 1;
    bool integer = false;  // rounded down
    double GetValue(int level) const override;
    FIELDS(FormulaCoefficient, AwardCustomFormula, BaseValue, Coefficient, integer)
};

/// A table of values, from level 1 on.
class FormulaCustomValues : public AwardCustomFormula {
public:
    float DefaultValue = 0, FirstValue = 0;  // for levels after the table; for levels below 1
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

/// Grows with the road's level as rewards do (Worth), and a little with each level of the camp.
class FormulaWorth : public AwardCustomFormula {
public:
    Needed<::Worth> Worth;
    float Increment = 0;
    double GetValue(int level) const override;
    FIELDS(FormulaWorth, AwardCustomFormula, Worth, Increment)
};

/// Grows by IncrementTime with each level after StartAtLevel. CustomTimes replace the time of single levels.
class FormulaIncrementTime : public AwardCustomFormula {
public:
    KV_Time BaseTime, FirstTime;  // FirstTime: for levels below 1
    int StartAtLevel = 0;
    KV_Time IncrementTime;
    KV_Dictionary<int, KV_Time> CustomTimes;
    double GetValue(int level) const override;
    FIELDS(FormulaIncrementTime, AwardCustomFormula, BaseTime, FirstTime, StartAtLevel, IncrementTime, CustomTimes)
};
