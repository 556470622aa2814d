/*
 * Charges a price when the Button on the same object is clicked, and reports the result through
 * onBuySuccess or onBuyFail. The click handler and the currency listener are registered in
 * OnEnable and removed in OnDisable. If the button is to be disabled for lack of currency, changes
 * of the amount go to Refresh, which compares it with Cost.
 */
#include "game/spare/economy/KV_PayButton.h"
#include "engine/ui/Button.h"
#include "game/core/economy/KV_Currency.h"

REGISTER(KV_PayButton);

::Button& KV_PayButton::Button() const { return *Get<::Button>(); }

void KV_PayButton::OnEnable() {
    Button().onClick.Register(this, &KV_PayButton::TryPay);
    Watch(true);
}
void KV_PayButton::OnDisable() {
    Button().onClick.Unregister(this, &KV_PayButton::TryPay);
    Watch(false);
}

/// Lets the player press the button only while the price can be paid.
void KV_PayButton::Watch(bool isOn) {
    if (!disableButtonIfInsufficientCurrency || !currency) return;
    if (!isOn) return currency->AmountChangedEvent.Unregister(this, &KV_PayButton::Refresh);
    currency->AmountChangedEvent.Register(this, &KV_PayButton::Refresh);
    Refresh(currency->Value());
}

bool KV_PayButton::Pay() {
    // Read once, so the events report the price that was charged even if a listener of the payment
    // changes the cost.
    double price = Cost();
    bool isPaid = !currency || currency->Pay(price, sendCurrencyUpdateEvent, sendInsufficientCurrencyEvent);
    (isPaid ? onBuySuccess : onBuyFail).Invoke(float(price));
    return isPaid;
}

void KV_PayButton::Refresh(double amount) {
    bool canPay = amount >= Cost();
    Button().SetInteractable(canPay);
    onCurrencyAvailabilityChange.Invoke(canPay);
}

template <class T>
void KV_PayButton::KeepCost(KV_SharedReference<T>& price, T to) {
    using enum SharedReferenceMode;
    // The type of the argument decides which of the two prices Cost() reads from now on.
    useDouble = std::is_same_v<T, double>;
    if (price.GetMode() != Value && price.GetMode() != Instancer) return;
    price.SetValue(to);
    if (disableButtonIfInsufficientCurrency && currency) Refresh(currency->Value());
}
void KV_PayButton::SetCost(double to) { KeepCost(costDouble, to); }
void KV_PayButton::SetCost(float to) { KeepCost(cost, to); }

void KV_PayButton::SetCurrency(const Ref<KV_Currency>& to) {
    // The listener must leave the old currency before the field is replaced, as Watch only knows
    // the current one.
    if (IsActiveAndEnabled()) Watch(false);
    currency = to;
    if (IsActiveAndEnabled()) Watch(true);
}
