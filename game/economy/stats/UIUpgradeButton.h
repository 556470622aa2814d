// Buys one stat: a click is one level, held down it buys on, ever faster. Who has had too little money for a moment is offered the
// next level for a coupon or a video.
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
    float delayRV = 1;      // seconds of rest before a coupon or a video is offered
    TextWith<1> levelFormat, coastWarn, rechargingWarn;  // {0}: the level, the price, how long there are no more videos
    Needed<KV_Currency> coins;
    Ref<Button> button;
    Ref<Label> priceText, levelText;
    Needed<SceneObject> coupon;            // one of the two marks what the next tap takes in place of money
    Needed<UIRewardLabel> uIRewardLabel;   // with how many videos are left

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
    void StartHold() { contHold = firstPause; timeHolding = 0; }  // no press is in vain: the first level comes at once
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
