#include "game/economy/supplies/UISupplyButton.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/economy/Purchase.h"
#include "game/core/library/Utility.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/supplies/SupplyDropConfiguration.h"
#include "game/economy/supplies/SupplyManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(UISupplyButton);

void UISupplyButton::OnFirstFrame() {
    button->SetupOnClick([this] { OnClickBuy(); });
    for (Currency currency : {Currency::Ingot, Currency::Coupon}) GameBoxHelper::GetCurrency(currency)->AmountChangedEvent.Register(this, &UISupplyButton::UpdateButton);
    auto supplies = SupplyManager::Instance();
    supplies->OnChangeFreeSupplies.Register(this, &UISupplyButton::UpdateButton);
    supplies->OnSupplyRewardsAmountChange.Register(this, &UISupplyButton::UpdateButton);
    opens.Watch({this, &UISupplyButton::UpdateButton});
    for (auto* event : {&supplyDrop->OnRankUp, &supplyDrop->OnAmountSuppliesChange, &supplyDrop->OnAccumulationRewardCollected})
        event->Register(this, &UISupplyButton::UpdateButton);
    if (auto videos = RewardManager::Instance())
        for (auto* change : {&videos->OnStartGlobalCooldown, &videos->OnStopGlobalCooldown, &videos->OnRecharged, &videos->OnRequestOver})
            change->Register(this, &UISupplyButton::UpdateButton);
    UpdateButton();
}

UISupplyButton::ButtonState UISupplyButton::FindState() const {
    Reward pending;
    if (!opens.IsOpen()) return ButtonState::Locked;
    if (supplyDrop->GetFirstRewardAvailabe(pending) || SupplyManager::SupplyRewardsAmount() > 0 || SupplyManager::CanBuySupply()) return ButtonState::Idle;
    if (!SupplyManager::CanUseRewardSupply()) return ButtonState::Locked;
    if (GameBoxHelper::GetCurrency(Currency::Coupon)->Value() >= 1) return ButtonState::Coupon;
    return RewardManager::CanRequest(supplyDrop->RewardRequest) ? ButtonState::RV : ButtonState::Locked;
}

std::string UISupplyButton::GetPrice(ButtonState state) const {
    int left = SupplyManager::MaxRV() - SupplyManager::Useds();
    if (state == ButtonState::Coupon || state == ButtonState::RV) return fmt::format("<sprite name={}> {}/{}", state == ButtonState::RV ? "RV" : "CouponBig", left, SupplyManager::MaxRV());
    if (SupplyManager::SupplyRewardsAmount() > 0) return LOC_Free.Get();
    return "<sprite name=Ingot> " + KV_KiloFormat::FormatNumberNoCase(SupplyManager::GetCost());
}

void UISupplyButton::UpdateButton() {
    using Colour = KV_SkeletalButton::ButtonColor;
    currentState = FindState();
    button->SetButtonColor(currentState == ButtonState::Locked ? Colour::Grey : currentState == ButtonState::Idle ? Colour::Green : Colour::Orange);
    button->UpdateTitleText(GetPrice(currentState));
    int stock = SupplyManager::SupplyRewardsAmount();
    if (badge) badge->SetActive(stock > 0);
    if (freeText) freeText->SetText(KV_KiloFormat::FormatNumberNoCase(stock));
    Reward pending;
    bool hasReward = supplyDrop->GetFirstRewardAvailabe(pending);
    if (contentRewardState) contentRewardState->SetActive(hasReward);
    if (rewardText && hasReward) rewardText->SetText(fmt::format("+{}", KV_KiloFormat::FormatNumberNoCase(pending.Amount)));
    ShowRank();
}

void UISupplyButton::ShowRank() {
    int rank = supplyDrop->Rank(), end = supplyDrop->Ranks[std::size_t(rank)].PullsForRankUp;
    if (rankText) rankText->SetLocalized(LOC_Rank, rank + 1, std::min(supplyDrop->AmountSuppliesOpened(), end), end);
    if (rankBar) rankBar->SetFill(supplyDrop->GetRankProgress(rank));
}

void UISupplyButton::OnClickBuy() {
    Reward pending;
    if (currentState == ButtonState::Locked) return Refuse();
    if (supplyDrop->GetFirstRewardAvailabe(pending)) supplyDrop->CollectFirstRewardAvailabe();
    else if (SupplyManager::SupplyRewardsAmount() > 0) SupplyManager::UseSupplyRewards();
    else if (!SupplyManager::BuySupply()) SupplyManager::RewardedSupply();
    UpdateButton();
}

void UISupplyButton::Refuse() {
    if (!opens.IsOpen()) opens.Warn();
    else if (!SupplyManager::CanUseRewardSupply()) UIWarnings::ShowWarn(rechargingWarn.Get(Utility::FormatSpanTime(SupplyManager::TimeToFreeSupplies())));
    else if (RewardManager::InCooldownEffect(supplyDrop->RewardRequest)) RewardManager::CooldownWarn();
    else Purchase{.Currency = Currency::Ingot, .Value = SupplyManager::GetCost()}.Refuse();
}
