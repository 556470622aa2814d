/*
 * Translates what the ad system reports into three events for trackers: an impression that was
 * paid, a click, and a full-screen ad that ended. Init has to run first, as it registers the
 * handlers that raise them.
 */
#include "game/analytics/tracking/AdsTrackSO.h"
#include "engine/data/Registry.h"
#include "game/ads/core/AdLifecycleManager.h"
#include "game/analytics/hub/KV_AttributionRevenue.h"

REGISTER(AdsTrackSO);

// The source is a compile-time constant, so this copy doesn't depend on the order in which files
// are initialized.
static const std::string platform(KV_AttributionRevenue::platform);

static std::string FormatOf(const AdRecord& ad) {
    // Any format other than "BANNER" and "INTER" counts as rewarded.
    return ad.format == "BANNER" ? "banner" : ad.format == "INTER" ? "interstitial" : "video_rewarded";
}
static std::string PlacementOf(const AdRecord& ad, const std::string& placement) { return ad.format == "BANNER" ? "banner_default" : placement; }

void AdsTrackSO::Init() {
    auto ads = AdLifecycleManager::Instance();
    if (!ads) return;
    ads->AdPaid.Register(this, &AdsTrackSO::OnPaid);
    ads->FullScreenAdOver.Register(this, &AdsTrackSO::OnFullScreenAdOver);
    auto& mediation = Statics<AdMediation>();
    for (auto* format : {&mediation.Banner, &mediation.Interstitial, &mediation.Rewarded})
        format->Clicked.Register(this, [this](const std::string&, const AdRecordRef& ad) { OnClicked(ad); });
}

void AdsTrackSO::OnPaid(const AdRecordRef& ad, const std::string& placement) {
    // Ads that earned 0 raise no impression.
    if (!ad || ad->revenue <= 0) return;
    OnAdImpression.Raise({FormatOf(*ad), platform, ad->network, ad->unit, PlacementOf(*ad, placement), 1, ad->revenue});
}

void AdsTrackSO::OnClicked(const AdRecordRef& ad) {
    auto ads = AdLifecycleManager::Instance();
    // A click arrives without a placement, so it is looked up from the ad record.
    if (ad && ads) OnAdClicked.Raise({FormatOf(*ad), platform, ad->network, ad->unit, PlacementOf(*ad, ads->GameplayPlacement(ad))});
}

void AdsTrackSO::OnFullScreenAdOver(const std::string& format, int milliseconds, const std::string& ending, const AdRecordRef& ad) {
    auto ads = AdLifecycleManager::Instance();
    // The format comes from the caller and is passed on unchanged, without FormatOf.
    if (ad && ads) OnAdCompleted.Raise({format, platform, ad->network, ad->unit, milliseconds, ending, ads->GameplayPlacement(ad)});
}
