// Reports for which there is more than one analytics service: the kind of player, his purchases, and the ads that were paid for. It
// passes them on to the right services, so that callers needn't know these. No answer of a service comes back to the game.
#pragma once
#include "engine/services/Ads.h"
#include "engine/services/Analytics.h"

struct KV_Analytics {
    static void UserType(const std::string&);
    static void ADEvent(AdAction, AdType, const std::string& network, const std::string& placement);
    static void AdImpressionEvent(const AdRecordRef&, const std::string& placement = "");  // placement: the game's own name for it
    static void IAP(const std::string& currency, int cents, const std::string& category, const std::string& product, const std::string& cartType);
};

/// Events for RemoteSuite, the service that also brings the remote configuration. They are skipped as long as it isn't ready.
struct KV_ServiceSuiteAnalytics {
    enum class PROGRESSION { START, COMPLETED, FAIL };

    static void ProgressionEvent(int level, PROGRESSION);
    static void OW_Revenue(double revenue);  // of the offer wall, in US dollars
    static void OW_LobbyButton();
    static void OW_Open();
};
