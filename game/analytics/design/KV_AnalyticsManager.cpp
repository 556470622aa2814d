/*
 * Applies each step to all five lists of events through ForEach: Enable connects them to their
 * triggers and to the shared timers and resources, and Disable undoes this. The Send methods
 * instead pick one event by its index.
 */
#include "game/analytics/design/KV_AnalyticsManager.h"
#include "engine/data/Registry.h"
#include "engine/object/Statics.h"
#include "engine/system/Log.h"
#include "game/analytics/design/KV_AnalyticsUtility.h"

namespace Kestrov::Analytics {

static const bool isDesignManagerRegistered =
    ::Register(GetTypeInfo<KV_AnalyticsManager>("Kestrov.Analytics.KV_AnalyticsManager"), TypeName<KV_AnalyticsManager>());

// One switch for all managers: the asset enabled last decides for every one.
struct LogSwitch {
    bool isOn = false;
};

bool KV_AnalyticsManager::ShowLogs() { return Statics<LogSwitch>().isOn; }
void KV_AnalyticsManager::OnEnable() { Statics<LogSwitch>().isOn = showLogs; }

void KV_AnalyticsManager::Enable() {
    // Emptied first, so that enabling again starts with fresh timers.
    timers.clear();
    resources.clear();
    ForEach([this]<class Event>(Event& event) {
        event.Register(*this);
        event.RegisterTimers(timers, *this);
        // Only kinds of events that have a matching Init get the resources; this is decided at
        // compile time.
        if constexpr (requires { event.Init(resources); }) event.Init(resources);
    });
}

void KV_AnalyticsManager::Disable() {
    ForEach([](auto& event) { event.Unregister(); event.UnregisterTimers(); });
    timers.clear();
    resources.clear();
}

// An index outside the list sends nothing and logs a warning: with three events, 0 to 2 are valid.
template <class Event>
static void SendAt(std::vector<Event>& events, int index, std::string_view kind) {
    if (index >= 0 && std::size_t(index) < events.size()) return events[index].SendEvent();
    Log::Warning("<color={}>DesignManager: {} Event index out of range: </color>{}", KV_AnalyticsUtility::ColorString(), kind, index);
}

void KV_AnalyticsManager::SendProgressionEvent(int index) { SendAt(progressionEvents, index, "Progression"); }
void KV_AnalyticsManager::SendResourceEvent(int index) { SendAt(resourceEvents, index, "Resource"); }
void KV_AnalyticsManager::SendDesignEvent(int index) { SendAt(designEvents, index, "Design"); }
void KV_AnalyticsManager::SendADEvent(int index) { SendAt(adEvents, index, "AD"); }
void KV_AnalyticsManager::SendLTVEvent(int index) { SendAt(ltvEvents, index, "LTV"); }

}  // namespace Kestrov::Analytics
