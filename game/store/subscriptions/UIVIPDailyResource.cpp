#include "game/store/subscriptions/UIVIPDailyResource.h"
#include "engine/data/Registry.h"
#include "engine/data/Template.h"
#include "engine/object/Contains.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/rewards/Worth.h"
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
    amount->SetText(KV_KiloFormat::FormatNumberNoCase(Worth::Today(reward)));
}

void UIVIPDailyResource::OnStart() {
    auto& subscriptions = *TheStore().subscriptions;
    collectButton->SetupOnClick([this] { Close(); });
    subscriptions.OnBecomeVIP.Register(this, [this] {  // whoever bought something is thanked first
        After(this, secondsToThank, Clock::Real, [this] { LevelBreak::Ask(Occasion::Gift, Moment::Free, {this, &UIVIPDailyResource::ShowWhenDue}); });
    });
    subscriptions.dailyResourcesWait->onChange.Register(this, &UIVIPDailyResource::AskForABreak);
    subscriptions.Initialize();
}

/// The store may answer after the other windows of a start had their turn, and a day may end while he plays. Who is welcomed back
/// anyway gets it right afterwards: he may only look after his camp, and leave before the next break.
void UIVIPDailyResource::AskForABreak(bool isWaiting) {
    if (isWaiting) LevelBreak::Ask(Occasion::Greeting, Moment::Break, {this, &UIVIPDailyResource::ShowWhenDue});
}

/// A subscription that was merely found again pays nothing twice.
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

/// However it closes, he is paid: what his tier brings now, though a higher one, with more, may have come while it was open.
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
