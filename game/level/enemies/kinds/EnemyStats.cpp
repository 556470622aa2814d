#include "game/level/enemies/kinds/EnemyStats.h"
#include "engine/data/Registry.h"
#include "game/core/numbers/LargeValueExtensions.h"

REGISTER(EnemyStatConfigurationData);
REGISTER(EnemyStats);

LargeValue SpikingHelper::GetValue(std::vector<SpikingLevel> levels, float base, float coefficient, int level) {
    std::ranges::stable_sort(levels, {}, &SpikingLevel::Level);
    LargeValue value = base;
    int reached = 0;
    float factor = coefficient;
    for (auto& [from, next] : levels) {
        if (level <= from) break;
        value *= LargeValueExtensions::Pow(factor, from - reached);
        reached = from;
        factor = next;
    }
    return value * LargeValueExtensions::Pow(factor, level - reached);
}

LargeValue EnemyStatConfigurationData::GetValueAt(int level) const {
    static const std::vector<SpikingLevel> none;
    const EnemyStatConfigurationData& growth = growsLike ? *growsLike : *this;
    return SpikingHelper::GetValue(growth.SpikingLevelActive ? growth.SpikingLevels : none, BaseValue, growth.CoefficientValue, level - 1);
}

void EnemyStatConfigurationData::UpdateValues() {
    value = GetValueAt(currentLevel->GetValue());
    SetIfSet(valueVariable, value);
}

void EnemyStats::Initialize() {
    for (auto* curve : {&Damage, &Health, &MoneyAward}) (*curve)->Initialize();
    auto publish = [](auto& variable, float value) { SetIfSet(variable, LargeValue(value)); };
    publish(SpeedVariable, Speed);
    publish(RangeVariable, Range);
    publish(AttackCooldownVariable, AttackCooldown);
}

void EnemyStats::UpdateValues() {
    for (auto* curve : {&Damage, &Health, &MoneyAward}) (*curve)->UpdateValues();
}
