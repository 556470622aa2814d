#include "game/economy/rewards/UIPopupPremiumReward.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/types.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(UIPopupPremiumReward);

static constexpr int dropsToSee = 5;

void UIPopupPremiumReward::Show(const std::string& title, double value, Currency type) {
    currency = GameBoxHelper::GetCurrency(type);
    titleText->SetText(title);
    numberText->SetText(KV_KiloFormat::FormatNumberNoCase(value));
    iconCurrency->SetIcon(std::string(EnumName(type)));
    Open();
}

void UIPopupPremiumReward::OnOpen() {
    UIGenericWindow::OnOpen();
    KV_AudioHelper::Play(openPopupSFX);
}

void UIPopupPremiumReward::OnClose() {
    KV_AudioHelper::Play(collectCrateSFX);
    if (auto wallet = std::exchange(currency, nullptr)) wallet->EarnInDrops(0, dropsToSee, iconCurrency->GetObject().GetPosition());
    UIGenericWindow::OnClose();
}
