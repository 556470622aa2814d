// The way to the collector of events. What happens in the game is told to tracking assets such as EarnResourceInfoTrackSO;
// the bridges below this component turn it into events. Whoever has an event of his own sends it here:
//   KV_AnalyticsManager::RecordEvent("slot_machine_open", {{{"event_id", id}, {"placement", placement}}});
// Without an address and a key the bridges never wake, and all of this does nothing. "--reports" shows what would be sent.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Reports.h"

class UserPropertiesTrackSO;

class KV_AnalyticsManager : public Component {
public:
    bool debug = false;  // the log says what would be told, and nobody else learns it
    std::string apiEndpoint, apiKey;
    Needed<SceneObject> bridges;
    Usual<UserPropertiesTrackSO> userProperties;

    static bool IsInitialized();
    static void RecordEvent(const std::string& eventName, const ReportValues& parameters);
    /// What the player has and where he stands goes with every event: this brings it up to date.
    static void UpdateUserProperties();

    FIELDS(KV_AnalyticsManager, Component, debug, apiEndpoint, apiKey, bridges, userProperties)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    int GetOrder() const override { return -25; }  // once the player is known, and before his first quest begins

private:
    void Begin();
};

/// The fields of a plain record by their names: PrevScreenName is "prev_screen_name".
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
