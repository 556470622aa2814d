// The button that upgrades one stat: a click buys one level; held down, it buys more and more quickly. If the money doesn't
// suffice for a moment, it offers the next level for a coupon or a video.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/time/Tween.h"
#include "game/progression/Gate.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/economy/types.h"

class Button;
class KV_Currency;
class Label;
class UIRewardLabel;

class UIUpgradeButton : public Component {
public:
    enum class ButtonState { Start, Locked, LockedCoins, Idle, Pressing, Maxed, RV, Skip };

    UpgradeType upgradeType = UpgradeType::Income;
    Gate opens;
    bool unlocked = true;
    float delayRV = 1;      // seconds without enough money before a coupon or a video is offered
    TextWith<1> levelFormat, coastWarn, rechargingWarn;  // {0}: the level, the price, the time until videos are back
    Needed<KV_Currency> coins;
    Ref<Button> button;
    Ref<Label> priceText, levelText;
    Needed<SceneObject> coupon;            // shown while the next tap takes a coupon instead of money
    Needed<UIRewardLabel> uIRewardLabel;   // the same for a video, with the number of videos left

    ButtonState State() const { return currentState; }

    FIELDS(UIUpgradeButton, Component, upgradeType, opens, unlocked, delayRV, levelFormat, coastWarn, rechargingWarn, coins, button,
           priceText, levelText, coupon, uIRewardLabel)

protected:
    void OnFirstFrame() override;

private:
    bool HasMoney() const;
    ButtonState FindState() const;
    bool IsOffering() const;
    void Refresh();
    void ChangeState(ButtonState);
    void Click();
    void ShowOffer(bool isShown);
    void TakeOffer();
    void ClickDisabled();
    void StartHold() { contHold = firstPause; timeHolding = 0; }  // so that the first level is bought at once
    void Hold();
    void StopHold();

    static constexpr float firstPause = 0.5f;
    ButtonState currentState = ButtonState::Start;
    CouponOrVideo offer;
    double shownPrice = -1;
    int shownLevel = -1;
    float contHold = 0, timeHolding = 0;
    Tween delayToRVState;
};
NAMES(UIUpgradeButton::ButtonState, Start, Locked, LockedCoins, Idle, Pressing, Maxed, RV, Skip)
