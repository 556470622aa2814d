// Shows how much of a currency the player has, as a number and optionally as a bar. It punches when the amount changes, and
// flashes when the player pays or can't pay.
#pragma once
#include "engine/shared/CallList.h"
#include "engine/time/Tween.h"
#include "game/core/events/KV_SharedReference.h"

class KV_Currency;
class KV_UtilityAnimations;
class Label;
class Picture;

class KV_WalletPanel : public Component {
public:
    Needed<KV_Currency> currency;
    Needed<Label> amountText;
    int decimalDigits = 0;
    bool abbreviateValue = false;  // 12.4K

    bool useFillBar = false;
    Ref<Picture> fillBar;
    float barFillSpeed = 2;       // full bars in a second
    KV_SharedFloatReference maxValue = 1.f;  // the amount of a full bar
    bool showMaxValueInText = false;

    bool useDefaultAnimations = true;
    float punchIntensity = 0.2f, punchDuration = 0.3f;
    Ref<KV_UtilityAnimations> highlightGroup;  // flashes in one of the two colours below
    Ref<Picture> backgroundHighlight, currencyIconHighlight;
    Color insufficientCurrencyColor{1, 0, 0, 1}, spendCurrencyColor{1, 1, 1, 1};
    CallList<float> onCurrencyAmountChanged, onEarnedCurrency, onInsufficientCurrency, onSpendCurrency;

    /// The visible panel of that currency on a screen over the paused battle; null while the battle runs, or if there is none.
    static KV_WalletPanel* FindOverBattle(const KV_Currency&, const KV_WalletPanel* besides = nullptr);

    void SetCurrentMoney(double);
    void PlayAmountChangedAnimation(double amount);
    void PlayEarnedAnimation(double amount) { onEarnedCurrency.Invoke(float(amount)); }
    void PlaySpendCurrencyAnimation(double amount);
    void PlayInsufficientCurrencyAnimation(double cost);
    void Punch();

    FIELDS(KV_WalletPanel, Component, currency, amountText, decimalDigits, abbreviateValue, useFillBar, fillBar, barFillSpeed, maxValue,
           showMaxValueInText, useDefaultAnimations, punchIntensity, punchDuration, highlightGroup, backgroundHighlight,
           currencyIconHighlight, insufficientCurrencyColor, spendCurrencyColor, onCurrencyAmountChanged, onEarnedCurrency,
           onInsufficientCurrency, onSpendCurrency)
    OPERATIONS(KV_WalletPanel, SetCurrentMoney, Punch)

protected:
    void OnEnable() override;
    void OnDisable() override { Listen(false); }
    void OnFrame() override;

private:
    void Listen(bool isOn);
    std::string Write(double amount) const;
    void Flash(const Color&);

    float fillWanted = 0;
};
