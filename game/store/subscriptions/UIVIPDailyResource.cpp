#include "game/store/subscriptions/UIVIPDailyResource.h"
#include "engine/data/Registry.h"
#include "engine/data/Template.h"
#include "engine/object/Contains.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/store/StoreBoard.h"
#include "game/store/subscriptions/VIPSubscriptionManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(UIVIPResource);
REGISTER(UIVIPDailyResource);

static constexpr float secondsToThank = 0.8f;

void UIVIPResource::Setup(const Reward& reward) {
    icon->SetIcon(reward.GetIcon());
    amount->SetText(reward.GetAmountText());
}

void UIVIPDailyResource::OnStart() {
    auto& subscriptions = *TheStore().subscriptions;
    collectButton->SetupOnClick([this] { Close(); });
    subscriptions.OnBecomeVIP.Register(this, [this] {  // after the thanks for the purchase
        After(this, secondsToThank, Clock::Real, [this] { LevelBreak::Ask(Occasion::Gift, Moment::Free, {this, &UIVIPDailyResource::ShowWhenDue}); });
    });
    subscriptions.dailyResourcesWait->onChange.Register(this, &UIVIPDailyResource::AskForABreak);
    subscriptions.Initialize();
}

/// Asks for the next break between levels, since the store may answer late, and a new day may begin while the player plays. A
/// player who was just welcomed back gets the window at once, before leaving again without having reached a break.
void UIVIPDailyResource::AskForABreak(bool isWaiting) {
    if (isWaiting) LevelBreak::Ask(Occasion::Greeting, Moment::Break, {this, &UIVIPDailyResource::ShowWhenDue});
}

/// Opens only if something can be claimed: a subscription that was merely restored doesn't pay twice.
void UIVIPDailyResource::ShowWhenDue() {
    if (TheStore().subscriptions->IsDailyRewardAvailable() && !IsOpen()) Open();
}

bool UIVIPDailyResource::IsBig() const { return Contains(TheStore().subscribed->View(), goldDaily); }

void UIVIPDailyResource::OnOpen() {
    UIGenericWindow::OnOpen();
    TheWorld().DestroyChildren(*contentResources);
    for (auto& reward : (IsBig() ? goldDaily : silverDaily)->Resources()) {
        refResources.push_back(resource->Instantiate(contentResources.Get()).Get<UIVIPResource>());
        refResources.back()->Setup(reward);
    }
}

/// Grants the resources, however the window closes. The current tier counts: a higher one may have been bought while it was open.
void UIVIPDailyResource::OnClose() {
    UIGenericWindow::OnClose();
    auto shown = std::exchange(refResources, {});
    if (shown.empty() || !TheStore().subscriptions->IsDailyRewardAvailable()) return;
    KV_AudioHelper::Play(claimSFX);
    TheStore().subscriptions->ClaimDailyReward();
    auto& rewards = (IsBig() ? goldDaily : silverDaily)->Resources();
    for (std::size_t i = 0; i < rewards.size(); ++i) rewards[i].CollectReward(3, shown[std::min(i, shown.size() - 1)]->GetObject().GetPosition());
    GameBoxHelper::SendInfoEarn(rewards, "vip_daily_resources", IsBig() ? "big_resources" : "small_resources", "reward");
}
