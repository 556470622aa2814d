#include "game/economy/stats/UIUpgradeButton.h"
#include "engine/data/Registry.h"
#include "engine/services/Haptics.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ads/rewards/RewardHelper.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/ads/rewards/UIRewardLabel.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/Utility.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIUpgradeButton);

void UIUpgradeButton::OnFirstFrame() {
    if (!button) button = GetInChildren<Button>(true);
    button->onClick.Register(this, &UIUpgradeButton::Click);
    button->onClickDisabled.Register(this, &UIUpgradeButton::ClickDisabled);
    button->onStartHold.Register(this, &UIUpgradeButton::StartHold);
    button->onHold.Register(this, &UIUpgradeButton::Hold);
    button->onStopHold.Register(this, &UIUpgradeButton::StopHold);
    offer = {.request = RewardHelper::GetRewardRequestButton(upgradeType), .rests = true,
             .placement = "stat_upgrade", .detail = Utility::ToSnakeCase(EnumName(upgradeType))};
    uIRewardLabel->SetRewardRequest(offer.request);
    coins->AmountChangedEvent.Register(this, &UIUpgradeButton::Refresh);
    TheRun().onLevelStart->Register(this, &UIUpgradeButton::Refresh);
    CouponOrVideo::Watch({this, &UIUpgradeButton::Refresh});
    UpgradeManager::RegisterOnUpgradeAction(upgradeType, this, [this] { currentState = ButtonState::Pressing; Refresh(); });
    Refresh();
}

bool UIUpgradeButton::HasMoney() const { return UpgradeManager::CanPay(upgradeType); }

UIUpgradeButton::ButtonState UIUpgradeButton::FindState() const {
    if (!opens.IsOpen()) return ButtonState::Locked;
    if (!UpgradeManager::CanUpgrade(upgradeType)) return ButtonState::Maxed;
    if (!unlocked) return ButtonState::Locked;
    if (HasMoney()) return ButtonState::Idle;
    CouponOrVideo::Offer way = offer.GetOffer();
    if (way == CouponOrVideo::Offer::Coupons) return ButtonState::Skip;
    bool canWatch = way == CouponOrVideo::Offer::Video && RewardManager::CheckCanUseRV(UpgradeManager::GetLevel(upgradeType));
    return canWatch ? ButtonState::RV : ButtonState::LockedCoins;
}

/// Called for each coin that arrives, so it only sets texts that have changed.
void UIUpgradeButton::Refresh() {
    ChangeState(FindState());
    double price = UpgradeManager::GetNextPrice(upgradeType);
    int level = UpgradeManager::GetLevel(upgradeType);
    if (priceText && std::exchange(shownPrice, price) != price) priceText->SetText(KV_KiloFormat::FormatPrice(price));
    if (levelText && std::exchange(shownLevel, level) != level) levelText->SetLocalized(levelFormat, level);
}

bool UIUpgradeButton::IsOffering() const { return currentState == ButtonState::RV || currentState == ButtonState::Skip; }

void UIUpgradeButton::ChangeState(ButtonState to) {
    static const Color tooMuch{1, 0.616f, 0.525f, 1};
    if (std::exchange(currentState, to) == to) return;
    if (priceText && (to == ButtonState::LockedCoins || IsOffering())) priceText->SetColor(tooMuch);
    else if (priceText) priceText->ClearColor();
    delayToRVState.Kill();
    ShowOffer(false);
    if (IsOffering()) delayToRVState = After(this, delayRV, Clock::Real, [this] { ShowOffer(true); });
}

void UIUpgradeButton::ShowOffer(bool isShown) {
    bool isIdle = currentState == ButtonState::Idle, isCoupon = currentState == ButtonState::Skip;
    button->SetColour(isIdle ? "Green" : !isShown ? "Grey" : isCoupon ? "Blue" : "Pink");
    button->SetInteractable(isIdle || isShown);
    button->SetPrice(isShown ? std::string(EnumName(currentState)) : "");  // a fast tap doesn't take it by mistake
    coupon->SetActive(isShown && isCoupon);
    uIRewardLabel->GetObject().SetActive(isShown && !isCoupon);
}

// ---- taps

void UIUpgradeButton::Click() {
    Tween::KillAll(&GetObject());
    GetObject().SetLocalScale(Vector3(1));
    Tween::PunchScale(GetObject(), Vector3(-0.06f), 0.2f, Clock::Real);
    if (IsOffering()) return TakeOffer();
    UpgradeManager::Upgrade(upgradeType);
    GameBoxHelper::StartVibration(HapticType::LightImpact);
}

/// The callback doesn't use this button, which may be gone when the video ends.
void UIUpgradeButton::TakeOffer() {
    offer.Take([type = upgradeType] {
        UpgradeManager::ForceUpgrade(type);
        GameBoxHelper::StartVibration(HapticType::LightImpact);
    });
}

void UIUpgradeButton::ClickDisabled() {
    if (!opens.IsOpen()) return opens.Warn();
    if (IsOffering()) return;  // the offer is about to appear
    if (currentState != ButtonState::Locked && currentState != ButtonState::LockedCoins) return;
    GameBoxHelper::PlayNoEnoughMoneySFX();
    RewardRequest video = offer.request;
    if (RewardManager::InCooldownEffect(video)) return RewardManager::CooldownWarn();
    double price = UpgradeManager::GetNextPrice(upgradeType);
    std::string why = coastWarn.Get(GameBoxHelper::GetEmoji(Currency::Money) + KV_KiloFormat::FormatPrice(price));
    if (RewardManager::IsRecharging(video)) why = rechargingWarn.Get(Utility::FormatSpanTime(RewardManager::TimeToRecharge(video))) + "\n" + why;
    UIWarnings::ShowWarn(why);
    GameBoxHelper::GetCurrency(Currency::Money)->InsufficientAmountEvent.Raise(price);
}

void UIUpgradeButton::Hold() {
    if (!HasMoney()) return;
    contHold += Time::Delta();
    timeHolding += Time::Delta();
    float pause = timeHolding < 1 ? firstPause : timeHolding < 2 ? 0.2f : 0.05f;
    if (contHold < pause) return;
    contHold = 0;
    UpgradeManager::Upgrade(upgradeType, false);
    GameBoxHelper::StartVibration(HapticType::LightImpact);
}

/// Saves all levels bought during the press at once.
void UIUpgradeButton::StopHold() {
    UpgradeManager::SaveUpgrade(upgradeType);
    StartHold();
    Refresh();
}
