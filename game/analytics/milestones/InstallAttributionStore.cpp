/*
 * Receives the attributes of the install from the attribution service, picks one value for each
 * stored key, and writes them to the plain preferences. Get reads them back: "Unattributed" means
 * that nothing has been stored yet, "Unavailable" that a report came without the value.
 */
#include "game/analytics/milestones/InstallAttributionStore.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "game/analytics/KV_AnalyticsManager.h"
#include "game/core/library/Utility.h"
#include "game/core/time/InternetTimeHelper.h"

REGISTER(InstallAttributionStore);

std::string InstallAttributionStore::Get(const char* key) { return Preferences::Plain().GetText(key, "Unattributed"); }

void InstallAttributionStore::OnEnable() { Statics<Attribution>().onInstallAttribution = Receive; }
void InstallAttributionStore::OnDisable() { Statics<Attribution>().onInstallAttribution = nullptr; }

/// The first of these attributes that isn't blank.
static std::string Pick(const Attribution::Attributes& attributes, std::initializer_list<const char*> names, const std::string& otherwise) {
    // The order of the names is their priority. Text made of spaces, tabs or line breaks counts as
    // missing.
    for (auto* name : names)
        if (auto* text = attributes.Find(name); text && text->find_first_not_of(" \t\n") != text->npos) return *text;
    return otherwise;
}

/// For a player whom no advertisement brought, missing values are "organic", as the network is.
void InstallAttributionStore::Receive(const Attribution::Attributes& told) {
    std::string network = Pick(told, {"network", "source"}, "Unavailable");
    // The network's own text is the substitute, so "Organic" also becomes the campaign, ad group,
    // creative and tracker name where these are missing.
    std::string otherwise = Utility::ToUpper(network).find("ORGANIC") != network.npos ? network : "Unavailable";
    auto& stored = Preferences::Plain();
    stored.SetInt("ua_has_attribution", 1);
    stored.SetText("ua_network", network);
    stored.SetText("ua_campaign", Pick(told, {"campaign_name"}, otherwise));
    stored.SetText("ua_adgroup", Pick(told, {"subcampaign_name", "ad_set", "adset"}, otherwise));
    stored.SetText("ua_creative", Pick(told, {"creative_name", "ad"}, otherwise));
    stored.SetText("ua_tracker_name", Pick(told, {"tracker_name"}, otherwise));
    DateTime now = InternetTimeHelper::TimeNow();
    // The remainder is the part of the current second in ticks, padded to seven digits: 1234 gives
    // ".0001234Z".
    stored.SetText("ua_last_updated_utc", fmt::format("{}.{:07}Z", now.ToText(), now.ticks % TimeSpan::FromSeconds(1).ticks));
    // Comes last, so that a call to Get from here on finds the new values.
    KV_AnalyticsManager::UpdateUserProperties();
}
