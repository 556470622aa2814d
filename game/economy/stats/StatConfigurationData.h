// A stat that the player upgrades with money: its price, its value and how often it was bought. At level 1 nothing was bought.
#pragma once
#include "game/core/numbers/SharedLargeValue.h"
#include "game/economy/types.h"

class KV_SaveGroup;
class KV_SoundSet;

/// How a stat's value grows with each purchase. Each hero has his own two, for attack and health.
class StatValueData : public ConfigAsset {
public:
    float BaseValue = 1, CoefficientValue = 1;
    LargeValue GetValue(int timesPurchased) const;
    static constexpr Limit limits[] = {{"BaseValue", {0.0001}}, {"CoefficientValue", {1, 10}}};
    FIELDS(StatValueData, ConfigAsset, BaseValue, CoefficientValue)
};

class StatConfigurationData : public ConfigAsset {
public:
    UpgradeType Type = UpgradeType::Income;
    ::LimitUpgradeMode LimitUpgradeMode = ::LimitUpgradeMode::Infinity;
    int MaxLevels = 100;
    Ref<KV_SoundSet> soundUpgrade;
    Usual<KV_SaveGroup> saveGroup{"StatUpgradesSave"};
    float BaseCoast = 10, CoefficientCoast = 1.1f;
    Ref<StatValueData> Values;
    Needed<SharedLargeValue> valueVariable;
    Ref<SharedVoidEvent> OnUpgrade;

    void Initialize();
    void SetValue(const Ref<StatValueData>&);  // null changes nothing
    void Upgrade(bool save);
    void SaveData();
    double GetNextPrice() const;
    bool CanUpgrade() const { return LimitUpgradeMode == ::LimitUpgradeMode::Infinity || timesPurchased < MaxLevels; }
    int TimesPurchased() const { return timesPurchased; }
    bool Initialized() const { return bool(Values); }

    FIELDS(StatConfigurationData, ConfigAsset, Type, LimitUpgradeMode, MaxLevels, soundUpgrade, saveGroup, BaseCoast,
           CoefficientCoast, Values, valueVariable, OnUpgrade)

private:
    void LoadValue();
    std::string GetKey() const;  // "STAT_INCOME_LEVEL"

    int timesPurchased = 0;
};
