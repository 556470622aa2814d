// What more than one service wants to know: who the player is, what he bought, which of his ads were paid for. Whoever reports
// needn't know whom. What a service makes of it never reaches the game.
#pragma once
#include "engine/services/Ads.h"
#include "engine/services/Analytics.h"

struct KV_Analytics {
    static void UserType(const std::string&);
    static void ADEvent(AdAction, AdType, const std::string& network, const std::string& placement);
    static void AdImpressionEvent(const AdRecordRef&, const std::string& placement = "");  // the game's own name for the place
    static void IAP(const std::string& currency, int cents, const std::string& category, const std::string& product, const std::string& cartType);
};

/// Events of the suite that also brings the remote values; they are skipped as long as it isn't ready.
struct KV_ServiceSuiteAnalytics {
    enum class PROGRESSION { START, COMPLETED, FAIL };

    static void ProgressionEvent(int level, PROGRESSION);
    static void OW_Revenue(double revenue);  // of the offer wall, in US dollars
    static void OW_LobbyButton();
    static void OW_Open();
};
