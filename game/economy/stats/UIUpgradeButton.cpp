#include "game/economy/stats/UIUpgradeButton.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/audio_fx/vibration/KV_VibrationManager.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/core/library/Utility.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UIUpgradeButton);

static RewardRequest VideoFor(UpgradeType type) {
    static constexpr RewardRequest videos[] = {RewardRequest::IncomeButton, RewardRequest::DamageButton, RewardRequest::HealthButton};
    return videos[int(type)];
}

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
    UpgradeManager::RegisterOnUpgradeAction(upgradeType, this, &UIUpgradeButton::Refresh);
    Refresh();
}

bool UIUpgradeButton::IsLocked() const { return GameBoxHelper::CurrentLevel() < levelUnlocked; }
bool UIUpgradeButton::HasMoney() const { return coins->Value() >= UpgradeManager::GetNextPrice(upgradeType); }

UIUpgradeButton::ButtonState UIUpgradeButton::FindState() const {
    if (IsLocked()) return ButtonState::Locked;
    if (!UpgradeManager::CanUpgrade(upgradeType)) return ButtonState::Maxed;
    if (!unlocked) return ButtonState::Locked;
    if (HasMoney()) return ButtonState::Idle;
    if (coupons->Value() > 0) return ButtonState::Skip;
    return RewardManager::CanRequest(VideoFor(upgradeType), true) ? ButtonState::RV : ButtonState::LockedCoins;
}

void UIUpgradeButton::Refresh() {
    ChangeState(FindState());
    if (priceText) priceText->SetText(KV_KiloFormat::FormatNumberNoCase(UpgradeManager::GetNextPrice(upgradeType)));
    if (levelText) levelText->SetLocalized(levelFormat, UpgradeManager::GetLevel(upgradeType));
}

void UIUpgradeButton::ChangeState(ButtonState to) {
    if (std::exchange(currentState, to) == to) return;
    delayToRVState.Kill();
    if (to == ButtonState::Idle) ShowLook("Green", coin, true);
    else if (to == ButtonState::Skip) ShowLook("Blue", coupon, true);
    else ShowLook("Grey", coin, false);
    if (to == ButtonState::RV) delayToRVState = After(this, delayRV, Clock::Real, [this] { ShowLook("Pink", video, true); });
}

void UIUpgradeButton::ShowLook(const char* colour, const Ref<SceneObject>& payment, bool isInteractable) {
    static const Color tooMuch{1, 0.616f, 0.525f, 1};
    button->SetColour(colour);
    button->SetInteractable(isInteractable);
    for (auto* one : {&coin, &coupon, &video})
        if (*one) (*one)->SetActive(*one == payment);
    if (!priceText) return;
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
    if (coupons->Value() > 0) {
        if (!coupons->Pay(1)) return;
        GameBoxHelper::SendInfoSpend(Currency::Coupon, 1, "exchange", "stat_upgrade", Utility::ToSnakeCase(EnumName(upgradeType)));
        return UpgradeManager::ForceUpgrade(upgradeType);
    }
    RewardManager::RequestReward(VideoFor(upgradeType), [type = upgradeType] { UpgradeManager::ForceUpgrade(type); });
    Refresh();  // a video that fails leaves it as it was
}

void UIUpgradeButton::ClickDisabled() {
    if (IsLocked()) return UIWarnings::ShowWarn(lockedWarn.Get(levelUnlocked));
    if (currentState != ButtonState::Locked && currentState != ButtonState::LockedCoins) return;
    if (RewardManager::InCooldownEffect(VideoFor(upgradeType))) RewardManager::CooldownWarn();
    else if (!coastWarn.IsEmpty()) UIWarnings::ShowWarn(coastWarn.Get(KV_KiloFormat::FormatNumberNoCase(UpgradeManager::GetNextPrice(upgradeType))));
    GameBoxHelper::PlayNoEnoughMoneySFX();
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
