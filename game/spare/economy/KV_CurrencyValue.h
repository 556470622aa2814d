// A price or a reward: an amount of one currency.
#pragma once
#include "game/core/economy/KV_Currency.h"
#include "game/core/events/KV_SharedReference.h"

struct KV_CurrencyValue {
    Ref<KV_Currency> currency;
    KV_SharedFloatReference value;

    float Value() const { return value.GetValue(); }
    int IntValue() const { return Saturate<int>(double(Value())); }
    /// Changes only a value of its own; shared variables and constants keep theirs.
    void SetValue(float to) {
        if (value.GetMode() == SharedReferenceMode::Value || value.GetMode() == SharedReferenceMode::Instancer) value.SetValue(to);
    }
    bool HasAmount() const { return currency && currency->Value() >= double(Value()); }
    bool PayValue() const { return currency && currency->Pay(double(Value())); }
    void EarnValue() const { if (currency) currency->Earn(double(Value())); }

    FIELDS(KV_CurrencyValue, NoBase, currency, value)
};
