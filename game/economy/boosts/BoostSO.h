// A boost that runs for some time: twice the income, less damage taken.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"
#include "game/economy/types.h"

class BoostSO : public ConfigAsset {
public:
    BoostType Type = BoostType::Damage;
    float currentValue = 0;  // percent, by its level

    Event<Ref<BoostSO>> OnStart, OnCompleted;

    bool Active() const { return active; }
    float CurrentValue() const { return currentValue; }

    FIELDS(BoostSO, ConfigAsset, Type, currentValue)

protected:
    bool active = false;
};
