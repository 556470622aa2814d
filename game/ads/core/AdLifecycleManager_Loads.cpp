// Ads are loaded ahead, one at a time, and never while something covers the game.
#include "game/ads/core/AdLifecycleManager.h"
#include "engine/system/Log.h"
#include "game/ads/core/AdLog.h"
#include "game/ads/core/NativePresentationCoordinator.h"
#include "game/ads/policy/AdsHelper.h"
#include "game/analytics/KV_Analytics.h"
#include "game/ads/consent/KV_ConsentGate.h"

AdCallbacks& AdLifecycleManager::CallbacksOf(Format format) {
    auto& ads = Statics<AdMediation>();
    return format == Format::Banner ? ads.Banner : format == Format::Interstitial ? ads.Interstitial : ads.Rewarded;
}

// A banner is reported as not ready, so TryStart doesn't drop a banner load on the ground that an
// ad is there already. It is static so that it can be handed to the scheduler as a plain function;
// without a manager it returns false.
bool AdLifecycleManager::IsReady(Format format) {
    auto manager = Instance();
    return format != Format::Banner && manager && manager->isInitialized && Statics<AdMediation>().IsReady(manager->scheduler.GetUnit(format));
}

void AdLifecycleManager::QueueLoad(Format format, AdLoadScheduler::Priority priority, std::string reason) {
    scheduler.Request(format, priority, Time::Unscaled(), Time::Frame(), std::move(reason));
}
void AdLifecycleManager::LoadInterstitialAd(bool forImmediateUse) {
    QueueLoad(Format::Interstitial, forImmediateUse ? AdLoadScheduler::Priority::Demand : AdLoadScheduler::Priority::Preload, "preload");
}
void AdLifecycleManager::Reload(Format format, double delay) { scheduler.Reload(format, Time::Unscaled(), Time::Frame(), delay); }

// Moves the queue on by at most one started load a call. Unanswered loads are closed first, since
// a slot left in flight would block every later load of its format; the retry this queues is then
// seen by the count below.
void AdLifecycleManager::PumpLoads() {
    double now = Time::Unscaled();
    if (auto lost = scheduler.FindUnanswered(now)) CompleteLoad(*lost, scheduler.GetUnit(*lost), false);
    // Suspending resets the eligibility check. After an idle time, the first eligible TryStart
    // just notes the frame, and a load begins in a later one.
    if (scheduler.PendingCount() == 0) return scheduler.Suspend(now);
    auto coordinator = NativePresentationCoordinator::Instance();
    // All of these must hold at the moment of the call. While they don't, requests stay queued and
    // their waiting time doesn't grow.
    bool isEligible = isInitialized && KV_ConsentGate::CanRequestAds() && coordinator && coordinator->CanOpen();
    // TryStart drops requests without reporting it, so a changed counter is the sign that
    // something has to be logged.
    int discarded = scheduler.Discarded;
    if (auto start = scheduler.TryStart(now, Time::Frame(), isEligible, &AdLifecycleManager::IsReady)) Load(*start);
    if (scheduler.Discarded != discarded) TraceLoads("discard");
}

void AdLifecycleManager::Disable(Format format) {
    // Leaving here on a repeated call keeps the log to one entry for each format.
    if (!scheduler.IsEnabled(format)) return;
    scheduler.Disable(format);
    TraceLoads(format == Format::Banner ? "destroy_banner" : format == Format::Rewarded ? "destroy_rewarded" : "destroy_interstitial");
}

void AdLifecycleManager::TraceLoads(std::string_view action) const {
    // MinLoadSeconds begins as infinity, so 0 is printed until a first load has completed.
    AdLog::Debug("Load scheduler -> {} pending={}/{} in_flight={} starts={} completions={} shared={} retries={} discarded={} high_water={} "
                 "callback_ms={:.1f} min_callback_ms={:.1f} max_callback_ms={:.1f}",
                 action, scheduler.PendingCount(), int(AdLoadScheduler::Capacity), scheduler.InFlightCount(), scheduler.Starts,
                 scheduler.Completions, scheduler.Coalesced, scheduler.Retries, scheduler.Discarded, scheduler.HighWater,
                 scheduler.LastLoadSeconds * 1000, scheduler.Completions ? scheduler.MinLoadSeconds * 1000 : 0, scheduler.MaxLoadSeconds * 1000);
}

// The scheduler has marked the slot as in flight before this runs, so CompleteLoad accepts an
// answer even if it arrives during the mediation call.
void AdLifecycleManager::Load(const AdLoadScheduler::Start& start) {
    auto& ads = Statics<AdMediation>();
    double begun = Time::SinceStart();
    if (start.Format == Format::Rewarded) ads.LoadRewarded(start.Unit);
    else if (start.Format == Format::Interstitial) ads.LoadInterstitial(start.Unit);
    else LoadBanner();
    TraceLoads(fmt::format("start format={} unit={} cycle={} reason={} frame={} time={:.3f} queue_ms={:.1f} sdk_entry_ms={:.2f}",
                           EnumName(start.Format), start.Unit, start.Cycle, start.Reason, Time::Frame(), Time::Unscaled(),
                           start.QueueWaitSeconds * 1000, (Time::SinceStart() - begun) * 1000));
}

/// Tells the scheduler that a load has ended. A failed one is tried again, except for the banner, which refreshes itself.
bool AdLifecycleManager::CompleteLoad(Format format, const std::string& unit, bool success) {
    // False means that the answer wasn't expected: the format is disabled, the unit is another
    // one, or no load is in flight. Such answers leave the statistics and the log alone.
    if (!scheduler.Complete(format, unit, success, Time::Unscaled(), Time::Frame(), format != Format::Banner)) return false;
    TraceLoads(fmt::format("{} format={} unit={} cycle={} frame={} time={:.3f}", success ? "loaded" : "failed", EnumName(format), unit,
                           scheduler.GetCycle(format), Time::Frame(), Time::Unscaled()));
    return true;
}

void AdLifecycleManager::ListenToLoads(Format format) {
    AdCallbacks& says = CallbacksOf(format);
    AdLog::Debug("register {} events -> IMPORTANT: should happen only once!!!", format == Format::Rewarded ? "reward" : "interstitial");
    says.Loaded.Register(this, [this, format](const std::string& unit, const AdRecordRef& record) {
        if (!scheduler.IsEnabled(format) || unit != scheduler.GetUnit(format)) return;
        CompleteLoad(format, unit, true);
        // Must follow CompleteLoad, which leaves pending requests untouched. A reload queued while
        // this load was running is dropped here, because the ad it would fetch is already there.
        if (IsReady(format)) scheduler.Available(format, unit);
        AdLog::Debug("Callback -> Loaded -> [type:{}] [network:{}]", record->format, record->network);
        AdLoaded.Raise();
        // The placement is emptied before the call, so one wait leads to one attempt to show, and
        // ShowRewardAd may set it anew.
        if (format == Format::Rewarded && !waitingPlacement.empty()) ShowRewardAd(std::exchange(waitingPlacement, {}));
    });
    says.LoadFailed.Register(this, [this, format](const std::string& unit, const std::string& why) {
        const char* kind = format == Format::Rewarded ? "RewardedAd" : "Interstitial";
        if (CompleteLoad(format, unit, false)) AdLog::Warning("Callback -> Failed Load -> [type:{}] [error:{}]", kind, why);
        // Only a rewarded video has someone waiting for it; a failed interstitial leaves that wait
        // alone.
        if (format == Format::Rewarded && !waitingPlacement.empty()) GiveUp();
    });
    says.RevenuePaid.Register(this, [this, format](auto&, const AdRecordRef& record) { Pay(format, record); });
}

// Reports what an ad has earned, in two stages. Listeners of AdPaid and the impression analytics
// get every record that isn't null; the policy's impression data and the Show event need a revenue
// above zero. A record with revenue 0 is therefore counted as an impression, then logged as an
// error and dropped.
void AdLifecycleManager::Pay(Format format, const AdRecordRef& record) {
    if (!record) return Log::Error("Error On Ad Pay -> adInfo is null -> {}!!!", EnumName(format));
    std::string placement = GameplayPlacement(record);
    AdPaid.Raise(record, placement);
    KV_Analytics::AdImpressionEvent(record, placement);
    std::string network = format == Format::Banner ? fmt::format(" [network = {}]", record->network) : "";
    if (record->revenue <= 0) return AdLog::Error("Ad Paid -> FAILED -> [type = {}] [revenue = {}]{}", record->format, record->revenue, network);
    AdLog::Debug("Ad Paid -> SUCCESS -> [type = {}] [revenue = {}]{}", record->format, record->revenue, network);
    auto type = format == Format::Banner ? AdsHelper::IMP_BANNER : format == Format::Interstitial ? AdsHelper::IMP_INTERSTITIAL : AdsHelper::IMP_REWARDED;
    if (auto policy = AdsHelper::Instance()) policy->UpdateImpressionData(float(record->revenue), type);
    // Banners end here: their impressions reach the policy, but no Show event is sent for them.
    if (format == Format::Banner) return;
    KV_Analytics::ADEvent(AdAction::Show, format == Format::Rewarded ? AdType::RewardedVideo : AdType::Interstitial, record->network, placement);
}
