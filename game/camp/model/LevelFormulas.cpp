/*
 * Computes values that depend on a level, with one rule per class, such as growth by a factor or
 * by a fixed step, or a table. Those built on StepsAt give their base value at level 1.
 */
#include "game/camp/model/LevelFormulas.h"
#include "engine/data/Registry.h"
#include "game/economy/rewards/Worth.h"
#include "game/hero/HeroBoard.h"
#include "game/level/enemies/kinds/EnemyStats.h"
#include <algorithm>
#include <cmath>

REGISTER(FormulaCoefficient);
REGISTER(FormulaCustomValues);
REGISTER(FormulaDecreaseTime);
REGISTER(FormulaIncrement);
REGISTER(FormulaIncrementTime);
REGISTER(FormulaKillMoney);
REGISTER(FormulaWorth);

// Level 3 is two steps: BaseValue 10 and Increment 5 give 20.
static float StepsAt(int level) { return float(level) - 1; }

double FormulaCoefficient::GetValue(int level) const {
    float value = BaseValue * std::pow(Coefficient, StepsAt(level));
    // 10 with a Coefficient of 1.5 makes 22.5 at level 3, or 22 if integer is set.
    return integer ? std::floor(value) : value;
}

double FormulaCustomValues::GetValue(int level) const {
    if (level < 1) return FirstValue;
    return std::size_t(level) <= Values.size() ? Values[std::size_t(level) - 1] : DefaultValue;
}

double FormulaDecreaseTime::GetValue(int level) const { return Time.GetTotalSeconds() - DecreaseInSeconds * StepsAt(level); }

double FormulaIncrement::GetValue(int level) const { return BaseValue + Increment * StepsAt(level); }

double FormulaKillMoney::GetValue(int level) const {
    auto kill = undeadMoney->Value() * TheHero().incomeMultiplier->GetValue();
    return double(kill) * (1 + Increment * StepsAt(level));
}

double FormulaWorth::GetValue(int level) const { return Worth->GetTimes() * (1 + Increment * StepsAt(level)); }

double FormulaIncrementTime::GetValue(int level) const {
    // A custom time goes before the other rules, even for level 0.
    if (const KV_Time* custom = CustomTimes.Find(level)) return custom->GetTotalSeconds();
    if (level <= 0) return FirstTime.GetTotalSeconds();
    // With StartAtLevel 3, levels 1 to 3 take BaseTime, and level 5 adds two increments.
    return BaseTime.GetTotalSeconds() + IncrementTime.GetTotalSeconds() * float(std::max(0, level - StartAtLevel));
}
