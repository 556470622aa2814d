// Design events as data: each names what raises it and the values that go along, so that nobody writes code for one. Content
// calls this class by its full name, since the way to the collector of events is called the same:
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
