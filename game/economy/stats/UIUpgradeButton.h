// Buys one stat: a click is one level; held down it buys on, ever faster. Without the money a coupon or a video will do.
#pragma once
#include "engine/text/Texts.h"
#include "game/ads/types.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/economy/types.h"

class Button;
class KV_Currency;
class Label;

class UIUpgradeButton : public Component {
public:
    enum class ButtonState { Locked, LockedCoins, Idle, Maxed, RV, Skip };

    UpgradeType upgradeType = UpgradeType::Income;
    KV_SharedIntReference levelUnlocked = 1;
    Needed<KV_Currency> coins, coupons;
    Needed<SharedInt> currentLevel;
    Ref<Button> button;
    Ref<Label> priceText, levelText;
    LocalizedString lockedWarn, coastWarn;  // of the level, of the price
    float delayRV = 1.5f;                   // before a video is offered

    FIELDS(UIUpgradeButton, Component, upgradeType, levelUnlocked, coins, coupons, currentLevel, button, priceText, levelText, lockedWarn, coastWarn, delayRV)

protected:
    void OnFirstFrame() override;

private:
    ButtonState FindState() const;
    RewardRequest GetRequest() const;
    std::string GetPrice() const;
    void Refresh();
    void Look(ButtonState);
    void Buy();
    void PayWithCoupon();
    void Refuse();
    void StartHold() { contHold = timeHolding = 0; }
    void Hold();
    void StopHold();

    ButtonState currentState = ButtonState::Locked;
    float contHold = 0, timeHolding = 0;
};
