// Design events as data: each names what triggers it, and which values go with it, so that it needs no code. Content uses the full name of
// this class, since KV_AnalyticsManager is also the class that sends events to the collector (game/analytics/KV_AnalyticsManager.h):
//   "Kestrov.Analytics.KV_AnalyticsManager": {"DesignEvents": {"designEvents": [{"trigger": "@OpenSettings", "eventName": "settings:open"}]}}
// A KV_AnalyticsLoader enables it.
#pragma once
#include "game/analytics/design/KV_GAEventData.h"

namespace Kestrov::Analytics {

class KV_AnalyticsManager : public ConfigAsset {
public:
    bool showLogs = true;  // every event is logged, too
    std::vector<KV_ProgressionEventData> progressionEvents;
    std::vector<KV_ResourceEventData> resourceEvents;
    std::vector<KV_DesignEventData> designEvents;
    std::vector<KV_ADEventData> adEvents;
    std::vector<KV_LTVEventData> ltvEvents;

    static bool ShowLogs();

    void Enable();
    void Disable();

    void SendProgressionEvent(int index);
    void SendResourceEvent(int index);
    void SendDesignEvent(int index);
    void SendADEvent(int index);
    void SendLTVEvent(int index);

    FIELDS(KV_AnalyticsManager, ConfigAsset, showLogs, progressionEvents, resourceEvents, designEvents, adEvents, ltvEvents)
    OPERATIONS(KV_AnalyticsManager, SendProgressionEvent, SendResourceEvent, SendDesignEvent, SendADEvent, SendLTVEvent)

protected:
    void OnEnable() override;

private:
    template <class Do>
    void ForEach(Do does) {
        for (auto& event : progressionEvents) does(event);
        for (auto& event : resourceEvents) does(event);
        for (auto& event : designEvents) does(event);
        for (auto& event : adEvents) does(event);
        for (auto& event : ltvEvents) does(event);
    }

    Timers timers;
    Resources resources;
};

}  // namespace Kestrov::Analytics
