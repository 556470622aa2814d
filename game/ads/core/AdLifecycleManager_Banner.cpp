// The banner is made once, refreshes itself, and is only shown and hidden afterwards.
#include "game/ads/core/AdIds.h"
#include "game/ads/core/AdLifecycleManager.h"
#include "game/ads/core/AdLog.h"
#include "game/ads/core/NativePresentationCoordinator.h"
#include "game/ads/policy/AdsHelper.h"
#include "game/ads/consent/KV_ConsentGate.h"

// With no policy object the banner is allowed; only an existing policy can forbid it.
bool AdLifecycleManager::IsBannerAllowed() {
    auto policy = AdsHelper::Instance();
    return !policy || policy->CanUseBanner();
}

// Handles the first load only: it queues a request, and LoadBanner makes the banner once the
// scheduler starts it. After DestroyBannerAd the slot is disabled, so a new request is refused.
void AdLifecycleManager::LoadBannerAd() {
    if (!bannerCreated && IsBannerAllowed()) QueueLoad(Format::Banner, AdLoadScheduler::Priority::Preload, "preload");
}
// Demand lets a manual refresh overtake fresh preloads and pulls forward a load that is still
// delayed.
void AdLifecycleManager::RefreshBannerAd() {
    if (bannerCreated && IsBannerAllowed()) QueueLoad(Format::Banner, AdLoadScheduler::Priority::Demand, "manual");
}
void AdLifecycleManager::ShowBannerAd() {
    // Stores a wish, which may come before the banner has loaded. The Loaded handler checks it
    // again later.
    bannerWanted = scheduler.IsEnabled(Format::Banner) && IsBannerAllowed();
    UpdateBannerAvailability();
}
void AdLifecycleManager::HideBannerAd() {
    bannerWanted = false;
    UpdateBannerAvailability();
}

void AdLifecycleManager::LoadBanner() {
    auto& ads = Statics<AdMediation>();
    std::string unit = scheduler.GetUnit(Format::Banner);
    // The flag is set before the mediation is called, because the Loaded handler ignores answers
    // while bannerCreated is false.
    if (!std::exchange(bannerCreated, true)) {
        bool isOnTop = Statics<AdSettings>().bannerPosition == "top";
        ads.CreateBanner(unit, isOnTop ? AdBannerPosition::TopCenter : AdBannerPosition::BottomCenter);
        ads.SetBannerBackground(unit, bannerBackgroundColor);
    }
    ads.LoadBanner(unit);
}

/// Calls the mediation about the banner. Each call is timed, so that a slow one shows in the log.
void AdLifecycleManager::TellBanner(std::string_view operation, void (AdMediation::*tell)(const std::string& unit)) {
    double begun = Time::SinceStart();
    (Statics<AdMediation>().*tell)(scheduler.GetUnit(Format::Banner));
    AdLog::Debug("Banner -> operation={} count={} frame={} time={:.3f} sdk_entry_ms={:.2f}", operation, ++bannerOperations, Time::Frame(), Time::Unscaled(),
                 (Time::SinceStart() - begun) * 1000);
}

void AdLifecycleManager::ListenToBanner() {
    auto& says = Statics<AdMediation>().Banner;
    says.Loaded.Register(this, [this](const std::string& unit, const AdRecordRef& record) {
        // The same record twice in a row counts once.
        if (!bannerCreated || !record || std::exchange(lastBannerLoaded, record) == record) return;
        // The result is ignored on purpose: when the banner refreshes itself no slot is in flight
        // and this returns false, yet the new ad still counts.
        CompleteLoad(Format::Banner, unit, true);
        bool isFirst = !std::exchange(bannerReady, true);
        UpdateBannerAvailability();
        AdLog::Debug("Callback -> Loaded -> [type:{}] [network:{}]", record->format, record->network);
        if (isFirst) {
            AdLog::Debug("First Banner Loaded!!!");
            FirstBannerLoaded.Raise();
        }
        AdLoaded.Raise();
    });
    // bannerReady stays as it is, so a banner that already has an ad remains visible after a
    // failed refresh.
    says.LoadFailed.Register(this, [this](const std::string& unit, auto&) { CompleteLoad(Format::Banner, unit, false); });
    says.RevenuePaid.Register(this, [this](auto&, const AdRecordRef& record) {
        if (bannerCreated && std::exchange(lastBannerPaid, record) != record) Pay(Format::Banner, record);
    });
}

void AdLifecycleManager::UpdateBannerAvailability() {
    if (!bannerCreated) return;
    // Losing permission destroys the banner instead of hiding it, and it can't come back in this
    // run.
    if (!IsBannerAllowed()) return DestroyBannerAd();
    auto coordinator = NativePresentationCoordinator::Instance();
    // All five conditions must hold. A banner that is wanted but not loaded stays hidden until the
    // Loaded handler calls this again. Without a coordinator it isn't shown.
    bool isSeen = bannerWanted && bannerReady && coordinator && coordinator->CanOpen() && KV_ConsentGate::CanRequestAds();
    // Only a change gets past here, so repeated calls neither reach the mediation nor raise the
    // event.
    if (std::exchange(bannerShown, isSeen) == isSeen) return;
    if (isSeen) {
        TellBanner("show", &AdMediation::ShowBanner);
        TellBanner("start_refresh", &AdMediation::StartBannerRefresh);
    } else {
        TellBanner("stop_refresh", &AdMediation::StopBannerRefresh);
        TellBanner("hide", &AdMediation::HideBanner);
    }
    OnBannerShown.Raise();
}

// A second call changes nothing. The scheduler keeps the unit of a disabled format, so the destroy
// call below can still name it.
void AdLifecycleManager::DestroyBannerAd() {
    Disable(Format::Banner);
    bannerReady = bannerWanted = false;
    bool wasShown = std::exchange(bannerShown, false);
    if (std::exchange(bannerCreated, false)) TellBanner("destroy", &AdMediation::DestroyBanner);
    if (wasShown) OnBannerShown.Raise();
}
