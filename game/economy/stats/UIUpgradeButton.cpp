#include "game/economy/stats/UIUpgradeButton.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/stats/UpgradeManager.h"

REGISTER(UIUpgradeButton);

void UIUpgradeButton::OnFirstFrame() {
    if (!button) button = GetInChildren<Button>(true);
    button->onClick.Register(this, &UIUpgradeButton::Buy);
    button->onStartHold.Register(this, &UIUpgradeButton::StartHold);
    button->onHold.Register(this, &UIUpgradeButton::Hold);
    button->onStopHold.Register(this, &UIUpgradeButton::StopHold);
    coins->AmountChangedEvent.Register(this, &UIUpgradeButton::Refresh);
    UpgradeManager::RegisterOnUpgradeAction(upgradeType, this, &UIUpgradeButton::Refresh);
    Refresh();
}

void UIUpgradeButton::Refresh() {
    bool canPay = UpgradeManager::CanPay(upgradeType);
    button->SetInteractable(canPay);
    if (priceText) priceText->SetText(KV_KiloFormat::FormatNumberNoCase(UpgradeManager::GetNextPrice(upgradeType)));
    if (levelText) levelText->SetText(fmt::format("LV {}", UpgradeManager::GetLevel(upgradeType)));
}

void UIUpgradeButton::Buy() { UpgradeManager::Upgrade(upgradeType); }

void UIUpgradeButton::Hold() {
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
