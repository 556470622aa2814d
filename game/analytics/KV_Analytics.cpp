/*
 * Passes each report on to the services concerned: DesignEvents, KV_AttributionRevenue and
 * RemoteSuite. The kind of player, ad impressions and level progress reach RemoteSuite only once
 * it is ready; before that they are dropped, not stored for later. DesignEvents and
 * KV_AttributionRevenue are called without that check.
 */
#include "game/analytics/KV_Analytics.h"
#include "engine/services/RemoteSuite.h"
#include "engine/system/Log.h"
#include "game/analytics/hub/KV_AttributionRevenue.h"
#include "game/startup/remote/KV_ServiceSuiteInit.h"

static bool IsSuiteReady() { return KV_ServiceSuiteInit::isServiceSuiteAnalyticsInitialized(); }

void KV_Analytics::UserType(const std::string& value) {
    // A value that is empty or holds only spaces is ignored, so it can't overwrite the property
    // set before.
    if (value.find_first_not_of(' ') != value.npos && IsSuiteReady()) Statics<RemoteSuite>().SetUserProperty("behaviour", value);
}

void KV_Analytics::ADEvent(AdAction action, AdType type, const std::string& network, const std::string& placement) {
    Statics<DesignEvents>().Ad(action, type, network, placement);
}

void KV_Analytics::AdImpressionEvent(const AdRecordRef& ad, const std::string& placement) {
    if (!ad) return;
    // Stands before the next check, so that attribution gets each ad record that isn't null, even
    // without revenue or while RemoteSuite isn't ready.
    KV_AttributionRevenue::TrackAdRevenue(ad, placement);
    if (ad->revenue <= 0 || !IsSuiteReady()) return;
    Statics<RemoteSuite>().LogEvent("ad_impression", {{{"ad_platform", std::string(KV_AttributionRevenue::platform)}, {"ad_source", ad->network},
        {"ad_unit_name", ad->unit}, {"ad_format", ad->format}, {"value", ad->revenue}, {"currency", std::string("USD")}}});
}

void KV_Analytics::IAP(const std::string& currency, int cents, const std::string& category, const std::string& product, const std::string& cartType) {
    Statics<DesignEvents>().Business(currency, cents, category, product, cartType);
}

void KV_ServiceSuiteAnalytics::ProgressionEvent(int level, PROGRESSION progression) {
    if (!IsSuiteReady()) return;
    ReportValues values;
    values["level"] = std::int64_t(level);
    // A start has no result yet, so "level_start" carries the level alone. Both other values end
    // in "level_end", and only the result tells them apart.
    if (progression != PROGRESSION::START) values["result"] = std::string(progression == PROGRESSION::COMPLETED ? "success" : "failure");
    Statics<RemoteSuite>().LogEvent(progression == PROGRESSION::START ? "level_start" : "level_end", values);
}

void KV_ServiceSuiteAnalytics::OW_Revenue(double revenue) { Statics<RemoteSuite>().LogEvent("ow_pub_revenue", {{{"value", revenue}}}); }
void KV_ServiceSuiteAnalytics::OW_LobbyButton() { Statics<RemoteSuite>().LogEvent("ow_lobby_button"); }
void KV_ServiceSuiteAnalytics::OW_Open() { Statics<RemoteSuite>().LogEvent("ow_open"); }
