// How strong a kind of enemy is, level by level.
#pragma once
#include "engine/data/Rising.h"
#include "game/core/numbers/SharedLargeValue.h"

using EnemyStatistic = SharedVariable<LargeValue>;

/// From this level on the curve grows by another factor. Its levels are counted from 0.
struct SpikingLevel {
    int Level = 0;
    float Coefficient = 1;
    FIELDS(SpikingLevel, NoBase, Level, Coefficient)
};

struct SpikingHelper {
    /// base × coefficient^level, with the coefficient of each spiking level from there on.
    static LargeValue GetValue(std::vector<SpikingLevel> levels, float base, float coefficient, int level);
};

/// One curve: damage, health or award. Level 1 gives the base value.
class EnemyStatConfigurationData : public ConfigAsset {
public:
    float BaseValue = 1, CoefficientValue = 1;
    bool SpikingLevelActive = false;
    std::vector<SpikingLevel> SpikingLevels;
    Ref<EnemyStatConfigurationData> growsLike;  // uses that curve's coefficients instead of its own
    Usual<SharedInt> currentLevel;
    Ref<EnemyStatistic> valueVariable;

    void Initialize() { initialized = true; UpdateValues(); }
    void UpdateValues();
    const LargeValue& Value() const { return value; }
    LargeValue GetValueAt(int level) const;
    bool Initialized() const { return initialized; }

    static constexpr Limit limits[] = {{"BaseValue", {0}}, {"CoefficientValue", {0.5, 10}}};
    FIELDS(EnemyStatConfigurationData, ConfigAsset, BaseValue, CoefficientValue, SpikingLevelActive, SpikingLevels,
           growsLike, currentLevel, valueVariable)
    void FindMistakes(Mistakes& mistakes) const { ExpectRising(mistakes, "SpikingLevels", SpikingLevels, &SpikingLevel::Level); }

private:
    LargeValue value;
    bool initialized = false;
};

class EnemyStats : public ConfigAsset {
public:
    float Speed = 1;                 // metres a battle second
    float Range = 1;                 // only published in RangeVariable: enemies fight from EnemyController::rangeAttack
    float AttackCooldown = 1;        // battle seconds between the beginnings of two attacks
    float AttackMultiplier = 0.25f;  // while it waits behind other enemies, their damage grows by this share
    Needed<EnemyStatConfigurationData> Damage, Health, MoneyAward;
    Ref<EnemyStatistic> SpeedVariable, RangeVariable, AttackCooldownVariable;

    void Initialize();
    void UpdateValues();

    static constexpr Limit limits[] = {{"Speed", {0.01, 100}}, {"Range", {0.1, 100}}, {"AttackCooldown", {0.05, 600}}};
    FIELDS(EnemyStats, ConfigAsset, Speed, Range, AttackCooldown, AttackMultiplier, Damage, Health, MoneyAward,
           SpeedVariable, RangeVariable, AttackCooldownVariable)
};
