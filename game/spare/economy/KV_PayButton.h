// Makes the Button on its object pay a price, and raises wired events for success and failure.
#pragma once
#include "engine/shared/CallList.h"
#include "game/core/events/KV_SharedReference.h"

class Button;
class KV_Currency;

class KV_PayButton : public Component {
public:
    Ref<KV_Currency> currency;  // without one it is free
    bool useDouble = false;     // costDouble is the price
    KV_SharedFloatReference cost;
    KV_SharedDoubleReference costDouble;
    bool sendCurrencyUpdateEvent = true, sendInsufficientCurrencyEvent = true;
    bool disableButtonIfInsufficientCurrency = false;
    CallList<bool> onCurrencyAvailabilityChange;
    CallList<float> onBuySuccess, onBuyFail;  // with the price

    ::Button& Button() const;
    double Cost() const { return useDouble ? costDouble.GetValue() : double(cost.GetValue()); }
    Ref<KV_Currency> Currency() const { return currency; }
    bool Pay();
    void TryPay() { Pay(); }
    void Refresh(double amount);
    void SetCost(double);
    void SetCost(float);
    void SetCurrency(const Ref<KV_Currency>&);

    FIELDS(KV_PayButton, Component, currency, useDouble, cost, costDouble, sendCurrencyUpdateEvent, sendInsufficientCurrencyEvent,
           disableButtonIfInsufficientCurrency, onCurrencyAvailabilityChange, onBuySuccess, onBuyFail)
    OPERATIONS(KV_PayButton, TryPay)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Watch(bool isOn);
    template <class T> void KeepCost(KV_SharedReference<T>&, T);
};
