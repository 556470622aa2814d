// Each of them listens to one tracking asset and sends what it hears as events. They wake with the collector.
#pragma once
#include "engine/object/Component.h"
#include "game/analytics/types.h"

class AdsTrackSO;
class EarnResourceInfoTrackSO;
class IAPResourceInfoTrackSO;
class QuestInfoTrackSO;
class SpendResourceInfoTrackSO;

class KV_EarnAnalyticsBridge : public Component {
public:
    Usual<EarnResourceInfoTrackSO> info{"EarnTracker"};
    FIELDS(KV_EarnAnalyticsBridge, Component, info)
protected:
    void OnCreate() override;
    void OnFirstFrame() override;
private:
    void OnEarnResource(const EarnInfo&);
};

class KV_SpendAnalyticsBridge : public Component {
public:
    Usual<SpendResourceInfoTrackSO> info{"SpendTracker"};
    FIELDS(KV_SpendAnalyticsBridge, Component, info)
protected:
    void OnCreate() override;
    void OnFirstFrame() override;
private:
    void OnSpendResource(const SpendInfo&);
};

class KV_IAPAnalyticsBridge : public Component {
public:
    Usual<IAPResourceInfoTrackSO> info{"OfferTracker"};
    FIELDS(KV_IAPAnalyticsBridge, Component, info)
protected:
    void OnCreate() override;
private:
    void OnIAPShow(const InfoIAP&);
    void OnIAPClick(const InfoIAP&);
    void OnIAPPurchase(const InfoIAP&, double price, const std::string& currency);
    void OnIAPClose(const InfoIAP&, float seconds);
};

class KV_QuestsAnalyticsBridge : public Component {
public:
    Usual<QuestInfoTrackSO> info{"QuestRun"};
    FIELDS(KV_QuestsAnalyticsBridge, Component, info)
protected:
    void OnCreate() override;
private:
    void OnQuestStarted();
    void OnQuestCompleted();
};

class KV_AdsAnalyticsBridge : public Component {
public:
    Usual<AdsTrackSO> info{"AdTracker"};
    FIELDS(KV_AdsAnalyticsBridge, Component, info)
protected:
    void OnFirstFrame() override;
};
