// Sends events to the collector of analytics. What happens in the game is reported to tracking assets such as EarnResourceInfoTrackSO;
// the bridges below this component turn it into events. To send an event of your own, call it directly:
//   KV_AnalyticsManager::RecordEvent("slot_machine_open", {{{"event_id", id}, {"placement", placement}}});
// Without an address and a key the bridges stay inactive, and nothing is sent. "--reports" shows what would be sent.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Reports.h"

class UserPropertiesTrackSO;

class KV_AnalyticsManager : public Component {
public:
    bool debug = false;  // events are only logged, not sent
    std::string apiEndpoint, apiKey;
    Needed<SceneObject> bridges;
    Usual<UserPropertiesTrackSO> userProperties;

    static bool IsInitialized();
    static void RecordEvent(const std::string& eventName, const ReportValues& parameters);
    /// Brings the player's properties up to date, which go with every event: his progress, and what he owns.
    static void UpdateUserProperties();

    FIELDS(KV_AnalyticsManager, Component, debug, apiEndpoint, apiKey, bridges, userProperties)
    void FindMistakes(Mistakes& mistakes) const {
        if (apiEndpoint.empty() != apiKey.empty()) mistakes.Add("apiEndpoint", "nothing is sent unless both this and apiKey are set");
    }

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    int GetOrder() const override { return -25; }  // after the player is known, before his first quest begins

private:
    void Begin();
};

/// Turns a plain record into report values, by the names of its fields: PrevScreenName is "prev_screen_name".
struct ReportLister {
    ReportValues values;
    template <class... Value>
    void operator()(std::string_view names, const Value&... fields) { (Add(names, fields), ...); }

private:
    void Add(std::string_view& names, ReportValue);
};
template <class Record>
ReportValues ReportOf(Record record) {
    ReportLister lister;
    record.ListFields(lister);
    return std::move(lister.values);
}
