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

bool AdLifecycleManager::IsReady(Format format) {
    auto manager = Instance();
    return format != Format::Banner && manager && manager->isInitialized && Statics<AdMediation>().IsReady(manager->scheduler.GetUnit(format));
}

void AdLifecycleManager::QueueLoad(Format format, AdLoadScheduler::Priority priority, std::string reason) {
    scheduler.Request(format, priority, Time::Unscaled(), Time::Frame(), std::move(reason));
}
void AdLifecycleManager::Reload(Format format, double delay) { scheduler.Reload(format, Time::Unscaled(), Time::Frame(), delay); }

void AdLifecycleManager::PumpLoads() {
    double now = Time::Unscaled();
    if (auto lost = scheduler.FindUnanswered(now)) CompleteLoad(*lost, scheduler.GetUnit(*lost), false);
    if (scheduler.PendingCount() == 0) return scheduler.Suspend(now);
    auto coordinator = NativePresentationCoordinator::Instance();
    bool isEligible = isInitialized && KV_ConsentGate::CanRequestAds() && coordinator && coordinator->CanOpen();
    if (auto start = scheduler.TryStart(now, Time::Frame(), isEligible, &AdLifecycleManager::IsReady)) Load(*start);
}

void AdLifecycleManager::Load(const AdLoadScheduler::Start& start) {
    AdLog::Debug("Load scheduler -> start format={} unit={} cycle={} reason={} queue_ms={:.1f}", EnumName(start.Format), start.Unit, start.Cycle,
                 start.Reason, start.QueueWaitSeconds * 1000);
    auto& ads = Statics<AdMediation>();
    if (start.Format == Format::Rewarded) ads.LoadRewarded(start.Unit);
    else if (start.Format == Format::Interstitial) ads.LoadInterstitial(start.Unit);
    else LoadBanner();
}

/// The banner refreshes itself; the others are tried again.
bool AdLifecycleManager::CompleteLoad(Format format, const std::string& unit, bool success) {
    return scheduler.Complete(format, unit, success, Time::Unscaled(), Time::Frame(), format != Format::Banner);
}

void AdLifecycleManager::ListenToLoads(Format format) {
    AdCallbacks& says = CallbacksOf(format);
    says.Loaded.Register(this, [this, format](const std::string& unit, const AdRecordRef& record) {
        if (!scheduler.IsEnabled(format) || unit != scheduler.GetUnit(format)) return;
        CompleteLoad(format, unit, true);
        if (IsReady(format)) scheduler.Available(format, unit);
        AdLog::Debug("Callback -> Loaded -> [type:{}] [network:{}]", record->format, record->network);
        AdLoaded.Raise();
        if (format == Format::Rewarded && !waitingPlacement.empty()) ShowRewardAd(std::exchange(waitingPlacement, {}));
    });
    says.LoadFailed.Register(this, [this, format](const std::string& unit, const std::string& why) {
        if (CompleteLoad(format, unit, false)) AdLog::Warning("Callback -> Failed Load -> [type:{}] [error:{}]", EnumName(format), why);
    });
    says.RevenuePaid.Register(this, [this, format](auto&, const AdRecordRef& record) { Pay(format, record); });
}

void AdLifecycleManager::Pay(Format format, const AdRecordRef& record) {
    if (!record) return Log::Error("Error On Ad Pay -> there is no ad -> {}", EnumName(format));
    std::string placement = GameplayPlacement(record);
    AdPaid.Raise(record, placement);
    KV_Analytics::AdImpressionEvent(record, placement);
    if (record->revenue <= 0) return AdLog::Error("Ad Paid -> FAILED -> [type = {}] [revenue = {}]", record->format, record->revenue);
    AdLog::Debug("Ad Paid -> SUCCESS -> [type = {}] [revenue = {}]", record->format, record->revenue);
    auto type = format == Format::Banner ? AdsHelper::IMP_BANNER : format == Format::Interstitial ? AdsHelper::IMP_INTERSTITIAL : AdsHelper::IMP_REWARDED;
    if (auto policy = AdsHelper::Instance()) policy->UpdateImpressionData(float(record->revenue), type);
    if (format == Format::Banner) return;
    KV_Analytics::ADEvent(AdAction::Show, format == Format::Rewarded ? AdType::RewardedVideo : AdType::Interstitial, record->network, placement);
}
