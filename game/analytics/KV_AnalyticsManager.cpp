/*
 * Connects the game to the event collector. OnCreate starts the collector, which calls Begin when
 * it is ready; Begin stores this component in RunningAnalytics, where the static methods look for
 * it. Until then RecordEvent and UpdateUserProperties return without doing anything, and their
 * reports are lost.
 */
#include "game/analytics/KV_AnalyticsManager.h"
#include "engine/data/EnumNames.h"
#include "engine/data/Registry.h"
#include "engine/services/Analytics.h"
#include "engine/system/Guarded.h"
#include "game/analytics/tracking/KV_DailyActiveDaysTracker.h"
#include "game/analytics/tracking/UserPropertiesTrackSO.h"
#include "game/core/library/Utility.h"
#include "game/perks/manager/PerksManagerSO.h"

REGISTER(KV_AnalyticsManager);

struct RunningAnalytics {
    Ref<KV_AnalyticsManager> manager;  // set once the collector is ready
};

bool KV_AnalyticsManager::IsInitialized() { return bool(Statics<RunningAnalytics>().manager); }

void KV_AnalyticsManager::OnCreate() {
    if (!IsInitialized()) Statics<EventCollector>().Initialize(apiEndpoint, apiKey, [this] { Begin(); });
}

void KV_AnalyticsManager::OnFirstFrame() {
    KV_DailyActiveDaysTracker::Initialize();
    ThePerks().Initialize();  // the player's crates are among his properties
    UpdateUserProperties();
}

// The manager is stored before the bridges wake up, because an event that they send while doing so
// would be dropped by RecordEvent.
void KV_AnalyticsManager::Begin() {
    Statics<RunningAnalytics>().manager = this;
    bridges->SetActive(true);
}

static void Preview(const std::string& what, const ReportValues& values) {
    Log::Info("[KV_AnalyticsManager] {} (NOT Sent): {}", what, Reports::ToText(values));
}

void KV_AnalyticsManager::RecordEvent(const std::string& eventName, const ReportValues& parameters) {
    auto manager = Statics<RunningAnalytics>().manager;
    if (!manager) return;
    if (manager->debug) return Preview("Event Preview " + eventName, parameters);
    Guarded("a report", [&] {  // a failure must not stop the caller, which may be in the middle of a purchase
        auto& collector = Statics<EventCollector>();
        // Set before each Record, so that the event goes out with the current slot machine
        // properties and not with those of an earlier one.
        collector.SetCommonProperties(manager->userProperties->GetSlotMachineProperties());
        collector.Record(eventName, parameters);
    });
}

void KV_AnalyticsManager::UpdateUserProperties() {
    auto manager = Statics<RunningAnalytics>().manager;
    if (!manager) return;
    Guarded("a report", [&] {
        ReportValues player = ReportOf(manager->userProperties->GetProperties());
        // In debug mode the collector's common properties stay untouched; the player's are only
        // written to the log.
        manager->debug ? Preview("User Properties Preview", player) : Statics<EventCollector>().SetCommonProperties(player);
    });
}

// names is a reference shared by all calls for one record, so that each call takes the name after
// the previous one. Two names with the same snake case would share one entry, and the later value
// would win.
void ReportLister::Add(std::string_view& names, ReportValue value) { values[Utility::ToSnakeCase(TakeName(names))] = std::move(value); }
