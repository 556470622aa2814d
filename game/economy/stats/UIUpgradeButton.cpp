#include "game/economy/stats/UIUpgradeButton.h"
#include "engine/data/Registry.h"
#include "engine/services/Haptics.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/ads/rewards/RewardHelper.h"
#include "game/ads/rewards/RewardManager.h"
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
    coins->AmountChangedEvent.Register(this, &UIUpgradeButton::Refresh);
    coupons->AmountChangedEvent.Register(this, &UIUpgradeButton::Refresh);
    if (onChangeLevel) onChangeLevel->Register(this, &UIUpgradeButton::Refresh);
    RewardManager::Watch({this, &UIUpgradeButton::Refresh});
    UpgradeManager::RegisterOnUpgradeAction(upgradeType, this, &UIUpgradeButton::Refresh);
    Refresh();
}

bool UIUpgradeButton::HasMoney() const { return coins->Value() >= UpgradeManager::GetNextPrice(upgradeType); }

UIUpgradeButton::ButtonState UIUpgradeButton::FindState() const {
    if (!opens.IsOpen()) return ButtonState::Locked;
    if (!UpgradeManager::CanUpgrade(upgradeType)) return ButtonState::Maxed;
    if (!unlocked) return ButtonState::Locked;
    if (HasMoney()) return ButtonState::Idle;
    if (coupons->Value() > 0 && RewardManager::CanUseCoupons()) return ButtonState::Skip;
    bool canWatch = RewardManager::CheckCanUseRV(upgradeType) && RewardManager::CanRequest(RewardHelper::GetRewardRequestButton(upgradeType), true);
    return canWatch ? ButtonState::RV : ButtonState::LockedCoins;
}

void UIUpgradeButton::Refresh() {
    ChangeState(FindState());
    if (priceText) priceText->SetText(GetPrice());
    if (levelText) levelText->SetLocalized(levelFormat, UpgradeManager::GetLevel(upgradeType));
}

std::string UIUpgradeButton::GetPrice() const {
    if (!offersFree) return KV_KiloFormat::FormatPrice(UpgradeManager::GetNextPrice(upgradeType));
    if (currentState == ButtonState::Skip) return "1";
    RewardRequest video = RewardHelper::GetRewardRequestButton(upgradeType);
    int limit = RewardManager::GetMaxRV(video);
    return limit < 0 ? "" : fmt::format("{}/{}", limit - RewardManager::GetUsedRVs(video), limit);
}

void UIUpgradeButton::ChangeState(ButtonState to) {
    if (std::exchange(currentState, to) == to) return;
    delayToRVState.Kill();
    offersFree = false;
    if (to == ButtonState::Idle) ShowLook("Green", "Money", true);
    else ShowLook("Grey", "Money", false);
    if (to == ButtonState::RV || to == ButtonState::Skip) OfferSoon();
}

/// Only once the finger rests: who taps fast when his money runs out wants neither a video nor to give a coupon.
void UIUpgradeButton::OfferSoon() {
    delayToRVState.Kill();
    delayToRVState = After(this, delayRV, Clock::Real, [this] {
        offersFree = true;
        if (currentState == ButtonState::Skip) ShowLook("Blue", "CouponBig", true);
        else ShowLook("Pink", "RV", true);
    });
}

void UIUpgradeButton::ShowLook(const char* colour, const char* paidWith, bool isInteractable) {
    static const Color tooMuch{1, 0.616f, 0.525f, 1};
    button->SetColour(colour);
    button->SetInteractable(isInteractable);
    if (payment) payment->SetIcon(paidWith);
    if (!priceText) return;
    priceText->SetText(GetPrice());
    if (currentState == ButtonState::LockedCoins) priceText->SetColor(tooMuch);
    else priceText->ClearColor();
}

// ---- what the player does

void UIUpgradeButton::Click() {
    if (currentState != ButtonState::Idle && currentState != ButtonState::RV && currentState != ButtonState::Skip) return;
    currentState = ButtonState::Pressing;  // until the next refresh
    Tween::KillAll(&GetObject());
    GetObject().SetLocalScale(Vector3(1));
    Tween::PunchScale(GetObject(), Vector3(-0.06f), 0.2f, Clock::Real);
    if (HasMoney()) UpgradeManager::Upgrade(upgradeType);
    else OfferFree();
    GameBoxHelper::StartVibration(HapticType::LightImpact);
}

void UIUpgradeButton::OfferFree() {
    if (coupons->Value() > 0 && RewardManager::CanUseCoupons()) {
        if (!coupons->Pay(1)) return;
        GameBoxHelper::SendInfoSpend(Currency::Coupon, 1, "exchange", "stat_upgrade", Utility::ToSnakeCase(EnumName(upgradeType)));
        return UpgradeManager::ForceUpgrade(upgradeType);
    }
    RewardManager::RequestReward(RewardHelper::GetRewardRequestButton(upgradeType), [type = upgradeType] {
        UpgradeManager::ForceUpgrade(type);
        GameBoxHelper::StartVibration(HapticType::LightImpact);
    });
}

void UIUpgradeButton::ClickDisabled() {
    if (!opens.IsOpen()) return opens.Warn();
    if (currentState == ButtonState::RV || currentState == ButtonState::Skip) return OfferSoon();
    if (currentState == ButtonState::Maxed) return UIWarnings::ShowWarn(LocalizedString{"camp.Highest"}.Get());
    if (currentState != ButtonState::Locked && currentState != ButtonState::LockedCoins) return;
    GameBoxHelper::PlayNoEnoughMoneySFX();
    RewardRequest video = RewardHelper::GetRewardRequestButton(upgradeType);
    if (RewardManager::InCooldownEffect(video)) return RewardManager::CooldownWarn();
    std::string why = coastWarn.Get(GameBoxHelper::GetEmoji(Currency::Money) + KV_KiloFormat::FormatPrice(UpgradeManager::GetNextPrice(upgradeType)));
    if (RewardManager::IsRecharging(video)) why = rechargingWarn.Get(Utility::FormatSpanTime(RewardManager::TimeToRecharge(video))) + "\n" + why;
    UIWarnings::ShowWarn(why);
}

void UIUpgradeButton::Hold() {
    if (!HasMoney()) return;
    contHold += Time::Delta();
    timeHolding += Time::Delta();
    float pause = timeHolding < 1 ? 0.5f : timeHolding < 2 ? 0.2f : 0.05f;
    if (contHold < pause) return;
    contHold = 0;
    UpgradeManager::Upgrade(upgradeType, false);
}

/// What was bought meanwhile is written once.
void UIUpgradeButton::StopHold() {
    UpgradeManager::SaveUpgrade(upgradeType);
    StartHold();
    Refresh();
}
