// The bridges from tracking assets to the collector of analytics: each listens to one asset, and sends what it hears as events. They are
// activated by KV_AnalyticsManager once the collector is ready.
#pragma once
#include "engine/object/Component.h"
#include "game/analytics/types.h"

// Declarations are enough here, as the bridges only hold references; the source file includes the
// full types.
class AdsTrackSO;
class EarnResourceInfoTrackSO;
class IAPResourceInfoTrackSO;
class QuestInfoTrackSO;
class SpendResourceInfoTrackSO;

// Works in two steps: OnCreate registers the handler, then OnFirstFrame starts the tracker with
// Init.
class KV_EarnAnalyticsBridge : public Component {
public:
    Usual<EarnResourceInfoTrackSO> earnTracker;
    FIELDS(KV_EarnAnalyticsBridge, Component, earnTracker)
protected:
    void OnCreate() override;
    void OnFirstFrame() override;
private:
    void OnEarnResource(const EarnInfo&);
};

// Keeps the same two steps as KV_EarnAnalyticsBridge.
class KV_SpendAnalyticsBridge : public Component {
public:
    Usual<SpendResourceInfoTrackSO> spendTracker;
    FIELDS(KV_SpendAnalyticsBridge, Component, spendTracker)
protected:
    void OnCreate() override;
    void OnFirstFrame() override;
private:
    void OnSpendResource(const SpendInfo&);
};

// Only listens: unlike the bridges for earning and spending, it doesn't call Init on its tracker.
class KV_IAPAnalyticsBridge : public Component {
public:
    Usual<IAPResourceInfoTrackSO> offerTracker;
    FIELDS(KV_IAPAnalyticsBridge, Component, offerTracker)
protected:
    void OnCreate() override;
private:
    void OnIAPShow(const InfoIAP&);
    void OnIAPClick(const InfoIAP&);
    void OnIAPPurchase(const InfoIAP&, double price, const std::string& currency);
    // The seconds are reported as milliseconds, in iap_duration.
    void OnIAPClose(const InfoIAP&, float seconds);
};

class KV_QuestsAnalyticsBridge : public Component {
public:
    // Both the source of the signals and the place where the handlers read the quest.
    Usual<QuestInfoTrackSO> questRun;
    FIELDS(KV_QuestsAnalyticsBridge, Component, questRun)
protected:
    void OnCreate() override;
private:
    void OnQuestStarted();
    void OnQuestCompleted();
};

// Has no OnCreate: ad signals raised before its first frame are not reported.
class KV_AdsAnalyticsBridge : public Component {
public:
    Usual<AdsTrackSO> adTracker;
    FIELDS(KV_AdsAnalyticsBridge, Component, adTracker)
protected:
    void OnFirstFrame() override;
};
