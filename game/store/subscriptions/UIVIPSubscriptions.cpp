#include "game/store/subscriptions/UIVIPSubscriptions.h"
#include "engine/data/Template.h"
#include "engine/time/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/analytics/IAPResourceInfoTrackSO.h"
#include "game/core/library/Utility.h"
#include "game/core/registry/AssetsBox.h"
#include "game/facade/GameBoxHelper.h"
#include "game/store/StoreBoard.h"
#include "game/store/VIPReward.h"
#include "game/store/products/IAPItemData.h"
#include "game/store/purchases/IAPManager.h"
#include "game/store/purchases/KV_SkeletalIAPButton.h"
#include "game/store/subscriptions/VIPSubscriptionManager.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/render/StillPicture.h"

REGISTER(UIVIPSubscriptions);

static constexpr VIPSubscriptionType tiers[] = {VIPSubscriptionType::Silver, VIPSubscriptionType::Gold, VIPSubscriptionType::Diamond};

void UIVIPSubscriptions::OnStart() {
    TheStore().subscriptions->Initialize();
    for (std::size_t i = 0; i < std::min(tierButtons.size(), std::size(tiers)); ++i)
        tierButtons[i]->onClick.Register(this, [this, i] { Select(tiers[i]); });
    TheStore().subscriptions->OnBecomeVIP.Register(this, [this] { if (IsOpen()) Close(); });
    if (TheStore().purchases->IsInitialized()) ConfigureVisual();
    else TheStore().purchases->OnInitialize.Register(this, &UIVIPSubscriptions::ConfigureVisual);
}

void UIVIPSubscriptions::ConfigureVisual() {
    TheStore().purchases->OnInitialize.Unregister(this, &UIVIPSubscriptions::ConfigureVisual);
    for (std::size_t i = 0; i < std::min(prices.size(), std::size(tiers)); ++i) {
        std::string price = TheStore().purchases->IAPController().GetPriceText(TheStore().subscriptions->GetProduct(tiers[i])->ProductId);
        if (!price.empty()) prices[i]->SetText(price);
    }
    if (IsOpen()) ShowTerms();
}

/// Selects a tier. The current one and those below it can't be bought.
void UIVIPSubscriptions::Select(VIPSubscriptionType tier, bool force) {
    if (tier == selectedSubscription && !force) return;
    selectedSubscription = tier;
    for (std::size_t i = 0; i < std::min(selected.size(), std::size(tiers)); ++i) selected[i]->SetActive(tiers[i] == tier);
    bool isOffered = TheStore().subscriptions->CurrentSubscription() < tier;
    ShowDaily();
    ShowTerms();
    subscribe->SetProduct(isOffered ? TheStore().subscriptions->GetProduct(tier) : nullptr);
    subscribe->UpdateLabelText(isOffered ? LOC_Subscribe.Get() : "");
    if (!isOffered) subscribe->UpdateTitleText(LOC_Subscribed.Get());
    subscribe->SetButtonColor(isOffered ? KV_SkeletalButton::ButtonColor::Yellow : KV_SkeletalButton::ButtonColor::Grey);
}

void UIVIPSubscriptions::ShowDaily() {
    std::string resources;
    for (auto& reward : (selectedSubscription < goldDaily->SubscriptionType() ? silverDaily : goldDaily)->Resources())
        resources += (resources.empty() ? "" : "  ") + GameBoxHelper::CreateTextWithEmoji(reward.GetIcon(), reward.GetAmountText());
    daily->SetLocalized(LOC_Daily, resources);
}

/// Says nothing until the store has told how long the selected tier runs.
void UIVIPSubscriptions::ShowTerms() {
    auto& subscriptions = *TheStore().subscriptions;
    auto current = subscriptions.CurrentSubscription();
    StoreProduct product;
    if (selectedSubscription <= current) {
        TimeSpan left = Statics<PurchaseStore>().GetTimeLeft(subscriptions.GetProduct(current)->ProductId);
        terms->SetLocalized(LOC_Ends, Utility::ShortTime(left.TotalSeconds()));
    } else if (subscriptions.IsVip()) {
        terms->SetLocalized(LOC_TakesOver);
    } else if (TheStore().purchases->IAPController().GetProduct(subscriptions.GetProduct(selectedSubscription)->ProductId, product)) {
        terms->SetLocalized(LOC_Renews, int(product.subscriptionDays));
    } else {
        terms->SetText("");
    }
}

// ---- analytics

std::string UIVIPSubscriptions::GetPackNames() const {
    std::string names;
    for (auto tier : tiers) names += (names.empty() ? "" : ",") + TheStore().subscriptions->GetProduct(tier)->GetPackName();
    return names;
}

void UIVIPSubscriptions::OnOpen() {
    UIGenericWindow::OnOpen();
    StillPicture::Show(*picture, stage);
    Select(TheStore().subscriptions->IsVip() ? TheStore().subscriptions->CurrentSubscription() : VIPSubscriptionType::Diamond, true);
    KV_AlertManager::RemoveAlert("Main/ButtonVIP");
    openedAt = Time::SinceStart();
    AssetsBox::i()->offerTracker->SendIAPShow("popup_vip", "pack", "popup", GetPackNames());
}

void UIVIPSubscriptions::OnClose() {
    UIGenericWindow::OnClose();
    AssetsBox::i()->offerTracker->SendIAPClose("popup_vip", "pack", "popup", GetPackNames(), float(Time::SinceStart() - openedAt));
}
