#include "game/services/offerwall/KV_OW_InstanceManager.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/services/offers/Offerwall.h"
#include "engine/services/offers/RewardCenter.h"
#include "engine/system/Guarded.h"
#include "engine/system/Log.h"
#include "engine/system/Random.h"
#include "game/ads/AdsBoard.h"
#include "game/ads/core/AdLifecycleManager.h"
#include "game/ads/core/NativePresentationCoordinator.h"
#include "game/ads/policy/AdsHelper.h"
#include "game/ads/rewards/RewardHelper.h"
#include "game/core/events/KV_MainThreadDispatcher.h"
#include "game/services/offerwall/OfferwallRewards.h"

REGISTER(OfferwallInstance);
REGISTER(KV_OW_InstanceAttributionHelper);
REGISTER(KV_OW_DestroyerManager);

// ---- an offerwall

void OfferwallInstance::OnFirstFrame() {
    auto& wall = Statics<Offerwall>();
    wall.OnClosed.Register(this, &OfferwallInstance::Close);
    wall.OnReport.Register(this, &OfferwallInstance::Earn);
    wall.QueryEarnings();
    if (!Statics<RewardCenter>().IsDataReady()) Statics<RewardCenter>().Initialize();
}
void OfferwallInstance::OnFocus(bool hasFocus) {
    if (hasFocus) Statics<Offerwall>().QueryEarnings();
}
void OfferwallInstance::Earn(const OfferwallReport& report) { rewardReport->BalanceChanged(report); }

bool OfferwallInstance::Show(const std::function<void()>& opened, std::function<void()> cancelled, std::function<void()> closed) {
    auto coordinator = NativePresentationCoordinator::Instance();
    auto ticket = coordinator && !complete && !adUnit.empty() ? coordinator->TryBegin(this, NativePresentationKind::Offerwall) : nullptr;
    if (!ticket) return false;
    beginClosing = [coordinator, ticket] { return coordinator && coordinator->BeginClosing(ticket); };
    whenClosed = std::move(closed);
    complete = [coordinator, ticket] { if (coordinator) coordinator->Complete(ticket); };
    TheAds().changeBannerVisibility->Raise(false);
    bool isShown = false;
    Guarded("[Offerwall] opening", [&] {
        isShown = Statics<Offerwall>().Show(opened, [self = Ref(this), cancelled = std::move(cancelled)] {
            if (cancelled) cancelled();
            if (self) self->End();
        });
    });
    if (isShown) coordinator->MarkPresented(ticket);
    else End();
    return isShown;
}

void OfferwallInstance::End() {
    auto end = std::exchange(complete, nullptr);
    if (!end) return;
    end();
    TheAds().changeBannerVisibility->Raise(true);
}
void OfferwallInstance::Close() {
    if (!complete) return;  // the other wall was closed
    beginClosing();
    onClosed.Invoke();
    if (auto tell = std::exchange(whenClosed, nullptr)) tell();
    End();
}
void OfferwallInstance::Cancel() {
    if (complete) Statics<Offerwall>().Cancel();
}

// ---- in place of a video

/// Whether an offerwall takes the place of this video. Even at 0 percent one in 101 does: offersInPlaceOfVideos switches it off.
static bool IsMeant(const OfferwallInstance& wall, const std::string& placement) {
    return TheAds().offersInPlaceOfVideos->GetValue() && placement == RewardHelper::GetRVPlacement(RewardRequest::MultiplyLevelCompleteAward) &&
           Random::Range(0, 101) <= wall.offersForVideos->GetValue();
}

/// Shows the second offerwall in place of some videos. The video's reward is refused, since the offers pay their own.
static const InPlaceOfVideo someVideos([](const std::string& placement) {
    auto wall = Statics<KV_OW_InstanceManager>().OW_REWARD_Instance;
    if (!wall || !IsMeant(*wall, placement)) return false;
    auto reject = [placement, isDone = std::make_shared<bool>(false)] {
        if (auto ads = AdLifecycleManager::Instance(); ads && !std::exchange(*isDone, true)) ads->RejectRewardRequest(placement);
    };
    if (!wall->Show({}, reject, reject)) reject();
    return true;
});

// ---- the list of offerwalls

void KV_OW_InstanceAttributionHelper::OnFirstFrame() {
    KV_MainThreadDispatcher::Enqueue([self = Ref(this)] {
        if (!self) return;
        bool isReward = self->ow_type == OW_TYPE::REWARD;
        auto& all = Statics<KV_OW_InstanceManager>();
        auto& known = isReward ? all.OW_REWARD_Instance : all.OW_CLASSIC_Instance;
        known = self->Get<OfferwallInstance>();
        if (!known) Log::Error("KV_OW_InstanceManager: OFFER WALL {} IS NULL!!!!", EnumName(self->ow_type));
    });
}

void KV_OW_DestroyerManager::CheckIfIsToDestroy() {
    auto& all = Statics<KV_OW_InstanceManager>();
    if (!offersEnabled->GetValue() && all.OW_CLASSIC_Instance) DestroyThisObject(all.OW_CLASSIC_Instance);
    if (!TheAds().offersInPlaceOfVideos->GetValue() && all.OW_REWARD_Instance) DestroyThisObject(all.OW_REWARD_Instance);
}

void KV_OW_DestroyerManager::DestroyThisObject(const Ref<OfferwallInstance>& instance) {
    auto& all = Statics<KV_OW_InstanceManager>();
    bool isReward = instance == all.OW_REWARD_Instance;
    if (!isReward && instance != all.OW_CLASSIC_Instance) return;
    try {
        instance->Cancel();
        Destroy(instance->GetObject());
        (isReward ? all.OW_REWARD_Instance : all.OW_CLASSIC_Instance) = nullptr;
        Log::Info("KV_OW_DestroyerManager: OW_{}_INSTANCE: Destroy SceneObject because OW is not enabled!!!", isReward ? "REWARD" : "CLASSIC");
    } catch (const std::exception& failure) {
        Log::Warning("CATCHED Exception on destroy KV_OW objects!!! ->{}", failure.what());
    }
}
