#include "game/economy/stats/UIUpgradeButton.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/audio_fx/vibration/KV_VibrationManager.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/Utility.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/core/registry/GameBoxHelper.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIUpgradeButton);

void UIUpgradeButton::OnFirstFrame() {
    if (!button) button = GetInChildren<Button>(true);
    button->onClick.Register(this, &UIUpgradeButton::Buy);
    button->onClickDisabled.Register(this, &UIUpgradeButton::Refuse);
    button->onStartHold.Register(this, &UIUpgradeButton::StartHold);
    button->onHold.Register(this, &UIUpgradeButton::Hold);
    button->onStopHold.Register(this, &UIUpgradeButton::StopHold);
    for (auto* wallet : {coins.Get(), coupons.Get()}) wallet->AmountChangedEvent.Register(this, &UIUpgradeButton::Refresh);
    currentLevel->onChange.Register(this, &UIUpgradeButton::Refresh);
    UpgradeManager::RegisterOnUpgradeAction(upgradeType, this, &UIUpgradeButton::Refresh);
    Refresh();
}

RewardRequest UIUpgradeButton::GetRequest() const {
    if (upgradeType == UpgradeType::Attack) return RewardRequest::DamageButton;
    return upgradeType == UpgradeType::Health ? RewardRequest::HealthButton : RewardRequest::IncomeButton;
}

UIUpgradeButton::ButtonState UIUpgradeButton::FindState() const {
    if (currentLevel->GetValue() < levelUnlocked.GetValue()) return ButtonState::Locked;
    if (!UpgradeManager::CanUpgrade(upgradeType)) return ButtonState::Maxed;
    if (UpgradeManager::CanPay(upgradeType)) return ButtonState::Idle;
    if (coupons->Value() >= 1) return ButtonState::Skip;
    return RewardManager::CanRequest(GetRequest(), true) ? ButtonState::RV : ButtonState::LockedCoins;
}

std::string UIUpgradeButton::GetPrice() const { return KV_KiloFormat::FormatNumberNoCase(UpgradeManager::GetNextPrice(upgradeType)); }

void UIUpgradeButton::Refresh() {
    if (priceText) priceText->SetText(GetPrice());
    if (levelText) levelText->SetText(fmt::format("LV {}", UpgradeManager::GetLevel(upgradeType)));
    ButtonState state = FindState();
    if (std::exchange(currentState, state) == state) return;
    Look(state);
}

void UIUpgradeButton::Look(ButtonState state) {
    bool offersOther = state == ButtonState::Skip || state == ButtonState::RV;
    button->SetColour(offersOther ? "Orange" : "Green");
    button->SetInteractable(state == ButtonState::Idle || state == ButtonState::Skip);
    if (state != ButtonState::RV) return;
    After(this, delayRV, Clock::Real, [this] { if (currentState == ButtonState::RV) button->SetInteractable(true); });
}

void UIUpgradeButton::Buy() {
    if (currentState == ButtonState::Idle) UpgradeManager::Upgrade(upgradeType);
    else if (currentState == ButtonState::Skip) PayWithCoupon();
    else if (currentState == ButtonState::RV) RewardManager::RequestReward(GetRequest(), [type = upgradeType] { UpgradeManager::ForceUpgrade(type); });
    else return;
    GameBoxHelper::StartVibration(HapticType::LightImpact);
}

void UIUpgradeButton::PayWithCoupon() {
    if (!coupons->Pay(1)) return;
    GameBoxHelper::SendInfoSpend(Currency::Coupon, 1, "exchange", "stat_upgrade", Utility::ToSnakeCase(EnumName(upgradeType)));
    UpgradeManager::ForceUpgrade(upgradeType);
}

void UIUpgradeButton::Refuse() {
    if (currentState == ButtonState::Locked) return UIWarnings::ShowWarn(lockedWarn.Get(levelUnlocked.GetValue()));
    if (currentState != ButtonState::LockedCoins) return;
    if (RewardManager::InCooldownEffect(GetRequest())) RewardManager::CooldownWarn();
    else UIWarnings::ShowWarn(coastWarn.Get(GetPrice()));
    GameBoxHelper::PlayNoEnoughMoneySFX();
}

void UIUpgradeButton::Hold() {
    if (currentState != ButtonState::Idle) return;
    contHold += Time::Delta();
    timeHolding += Time::Delta();
    float pause = timeHolding < 1 ? 0.5f : timeHolding < 2 ? 0.2f : 0.05f;
    if (contHold < pause) return;
    contHold = 0;
    UpgradeManager::Upgrade(upgradeType, false);
}

void UIUpgradeButton::StopHold() {
    UpgradeManager::SaveUpgrade(upgradeType);
    StartHold();
    Refresh();
}
