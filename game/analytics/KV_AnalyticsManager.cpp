#include "game/analytics/KV_AnalyticsManager.h"
#include "engine/data/EnumNames.h"
#include "engine/data/Registry.h"
#include "engine/services/Analytics.h"
#include "engine/system/Log.h"
#include "game/analytics/tracking/KV_DailyActiveDaysTracker.h"
#include "game/analytics/tracking/UserPropertiesTrackSO.h"
#include "game/core/library/Utility.h"

REGISTER(KV_AnalyticsManager);

struct RunningAnalytics {
    Ref<KV_AnalyticsManager> manager;  // while the collector listens
};

bool KV_AnalyticsManager::IsInitialized() { return bool(Statics<RunningAnalytics>().manager); }

void KV_AnalyticsManager::OnCreate() {
    if (!IsInitialized()) Statics<EventCollector>().Initialize(apiEndpoint, apiKey, [this] { Begin(); });
}

void KV_AnalyticsManager::OnFirstFrame() {
    KV_DailyActiveDaysTracker::Initialize();
    UpdateUserProperties();
}

void KV_AnalyticsManager::Begin() {
    Statics<RunningAnalytics>().manager = this;
    bridges->SetActive(true);
}

void KV_AnalyticsManager::RecordEvent(const std::string& eventName, const ReportValues& parameters) {
    if (!IsInitialized()) return;
    auto& collector = Statics<EventCollector>();
    collector.SetCommonProperties(Statics<RunningAnalytics>().manager->userProperties->GetSlotMachineProperties());
    collector.Record(eventName, parameters);
}

void KV_AnalyticsManager::UpdateUserProperties() {
    auto manager = Statics<RunningAnalytics>().manager;
    if (manager) Guarded([&] { Statics<EventCollector>().SetCommonProperties(ReportOf(manager->userProperties->GetProperties())); });
}

void KV_AnalyticsManager::Guarded(const std::function<void()>& report) {
    try {
        report();
    } catch (...) {
        Log::Error("Something can't be reported: {}", MessageOf(std::current_exception()));
    }
}

void ReportLister::Add(std::string_view& names, ReportValue value) { values[Utility::ToSnakeCase(TakeName(names))] = std::move(value); }
