/*
 * Turns what the tracking assets announce into named events with flat lists of values. Each bridge
 * registers its handlers once; from then on the asset drives it, and a handler builds its report
 * and hands it to Send. The bridges share no state with each other. Where a player's resources or
 * purchases change, the user properties are updated before the event goes out.
 */
#include "game/analytics/collector/TrackingBridges.h"
#include "engine/data/Registry.h"
#include "game/analytics/KV_AnalyticsManager.h"
#include "game/analytics/tracking/AdsTrackSO.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/analytics/IAPResourceInfoTrackSO.h"
#include "game/progression/quests/QuestInfoTrackSO.h"
#include "game/analytics/SpendResourceInfoTrackSO.h"
#include <cmath>

REGISTER(KV_EarnAnalyticsBridge);
REGISTER(KV_SpendAnalyticsBridge);
REGISTER(KV_IAPAnalyticsBridge);
REGISTER(KV_QuestsAnalyticsBridge);
REGISTER(KV_AdsAnalyticsBridge);

// Every event of the bridges below leaves through here.
static void Send(const char* event, const ReportValues& values) { KV_AnalyticsManager::RecordEvent(event, values); }

// ---- what was earned and spent

void KV_EarnAnalyticsBridge::OnCreate() { earnTracker->OnEarnResource.Register(this, &KV_EarnAnalyticsBridge::OnEarnResource); }
// By now OnCreate has registered the handler, so whatever the tracker announces from Init on is
// heard.
void KV_EarnAnalyticsBridge::OnFirstFrame() { earnTracker->Init(); }
void KV_EarnAnalyticsBridge::OnEarnResource(const EarnInfo& earned) {
    // Updated first, so that the properties are current when the event is recorded. Spending and
    // purchases keep the same order.
    KV_AnalyticsManager::UpdateUserProperties();
    Send("resource_earn", {{{"resource_type", earned.Type}, {"resource_name", earned.Name}, {"resource_amount", earned.Amount},
                            {"resource_detail", earned.Detail}, {"placement", earned.Placement}, {"placement_detail", earned.PlacementDetail},
                            {"reason", earned.Reason}}});
}

void KV_SpendAnalyticsBridge::OnCreate() { spendTracker->OnSpendResource.Register(this, &KV_SpendAnalyticsBridge::OnSpendResource); }
void KV_SpendAnalyticsBridge::OnFirstFrame() { spendTracker->Init(); }
void KV_SpendAnalyticsBridge::OnSpendResource(const SpendInfo& spent) {
    KV_AnalyticsManager::UpdateUserProperties();
    Send("resource_spend", {{{"resource_type", spent.Type}, {"resource_name", spent.Name}, {"resource_amount", spent.Amount},
                             {"reason", spent.Reason}, {"placement", spent.Placement}, {"placement_detail", spent.PlacementDetail}}});
}

// ---- offers

static ReportValues DescribeOffer(const InfoIAP& offer) {
    // All four offer events begin with these values, so that the show, click, purchase and close
    // of one offer can be matched.
    return {{{"placement", offer.Placemnet}, {"show_type", offer.ShowType}, {"trigger_type", offer.TriggerType}, {"pack_name", offer.PackName}}};
}

void KV_IAPAnalyticsBridge::OnCreate() {
    offerTracker->OnIAPShow.Register(this, &KV_IAPAnalyticsBridge::OnIAPShow);
    offerTracker->OnIAPClick.Register(this, &KV_IAPAnalyticsBridge::OnIAPClick);
    offerTracker->OnIAPPurchase.Register(this, &KV_IAPAnalyticsBridge::OnIAPPurchase);
    offerTracker->OnIAPClose.Register(this, &KV_IAPAnalyticsBridge::OnIAPClose);
}

void KV_IAPAnalyticsBridge::OnIAPShow(const InfoIAP& offer) { Send("iap_show", DescribeOffer(offer)); }
void KV_IAPAnalyticsBridge::OnIAPClick(const InfoIAP& offer) { Send("iap_click", DescribeOffer(offer)); }

// The price is sent as it comes, without conversion, so it means something only together with the
// currency.
void KV_IAPAnalyticsBridge::OnIAPPurchase(const InfoIAP& offer, double price, const std::string& currency) {
    KV_AnalyticsManager::UpdateUserProperties();
    ReportValues values = DescribeOffer(offer);
    values["price"] = price;
    values["currency"] = currency;
    Send("iap_purchase", values);
}

void KV_IAPAnalyticsBridge::OnIAPClose(const InfoIAP& offer, float seconds) {
    ReportValues values = DescribeOffer(offer);
    // Rounded to whole milliseconds, not cut off: 2.3456 seconds become 2346.
    values["iap_duration"] = std::int64_t(std::nearbyint(seconds * 1000));
    Send("iap_close", values);
}

// ---- quests

void KV_QuestsAnalyticsBridge::OnCreate() {
    questRun->OnStartNewQuest.Register(this, &KV_QuestsAnalyticsBridge::OnQuestStarted);
    questRun->OnCompleteQuest.Register(this, &KV_QuestsAnalyticsBridge::OnQuestCompleted);
}

// The signals carry no data, so both handlers ask questRun at that moment. A completion therefore
// has to be announced while questRun still describes the finished quest; the flag tells the two
// cases apart.
void KV_QuestsAnalyticsBridge::OnQuestStarted() { Send("quest_start", questRun->DescribeQuest(false)); }
void KV_QuestsAnalyticsBridge::OnQuestCompleted() { Send("quest_complete", questRun->DescribeQuest(true)); }

// ---- ads

void KV_AdsAnalyticsBridge::OnFirstFrame() {
    // Here the tracker is initialized before the handlers are added, and both happen in the first
    // frame, not in OnCreate.
    adTracker->Init();
    adTracker->OnAdImpression.Register(this, [](const AdsTrackSO::KV_AdImpressionInfo& ad) { Send("ad_impression", ReportOf(ad)); });
    adTracker->OnAdClicked.Register(this, [](const AdsTrackSO::KV_AdClickedInfo& ad) { Send("ad_click", ReportOf(ad)); });
    adTracker->OnAdCompleted.Register(this, [](const AdsTrackSO::KV_AdCompletedInfo& ad) {
        // An ad that could not be displayed also ends, but it must not count as completed. Every
        // other end_type is sent, and the report contains it.
        if (ad.end_type != "failed_display") Send("ad_complete", ReportOf(ad));
    });
}
