// Buys one stat: a click is one level, held down it buys on, ever faster. Who has too little money is offered the next level
// for a coupon or a video.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"
#include "game/economy/types.h"

class Button;
class KV_Currency;
class Label;

class UIUpgradeButton : public Component {
public:
    enum class ButtonState { Start, Locked, LockedCoins, Idle, Pressing, Maxed, RV, Skip };

    UpgradeType upgradeType = UpgradeType::Income;
    int levelUnlocked = 1;  // the level from which it works
    bool unlocked = true;
    float delayRV = 1;      // seconds before a video is offered
    LocalizedString levelFormat, coastWarn, lockedWarn;  // {0}: the level, the price, the level it opens at
    Needed<KV_Currency> coins, coupons;
    Ref<Button> button;
    Ref<Label> priceText, levelText;
    Ref<SceneObject> coin, coupon, video;   // one of them stands beside the price
    Ref<SharedVoidEvent> onChangeLevel;

    ButtonState State() const { return currentState; }

    FIELDS(UIUpgradeButton, Component, upgradeType, levelUnlocked, unlocked, delayRV, levelFormat, coastWarn, lockedWarn, coins, coupons,
           button, priceText, levelText, coin, coupon, video, onChangeLevel)

protected:
    void OnFirstFrame() override;

private:
    bool IsLocked() const;
    bool HasMoney() const;
    ButtonState FindState() const;
    void Refresh();
    void ChangeState(ButtonState);
    void ShowLook(const char* colour, const Ref<SceneObject>& payment, bool isInteractable);
    void Click();
    void OfferFree();
    void ClickDisabled();
    void StartHold() { contHold = timeHolding = 0; }
    void Hold();
    void StopHold();

    ButtonState currentState = ButtonState::Start;
    float contHold = 0, timeHolding = 0;
    Tween delayToRVState;
};
NAMES(UIUpgradeButton::ButtonState, Start, Locked, LockedCoins, Idle, Pressing, Maxed, RV, Skip)
