// Reports what the player's ads earned to the attribution service, which knows which advertisement brought him. The service may start
// later than the first ad is paid for, so the reports wait in a queue. One that fails is sent again before all others.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Ads.h"
#include <functional>

class KV_AttributionRevenue {
public:
    static constexpr std::size_t MaxPendingEvents = 512;       // then the oldest is lost
    static constexpr std::string_view platform = "ashwalk_ads";  // as the services call our ads

    static void Initialize(const std::string& userId);
    static bool IsReady();
    /// Ads that are paid for before Initialize are not reported.
    static void TrackAdRevenue(const AdRecordRef&, const std::string& placement = "");
    static void Enqueue(std::function<void()> send);  // `send` throws if it fails
    static void FlushPending();
};

/// Part of the battle's scene: starts the service and the queue.
class KV_AttributionRevenueInit : public Component {
public:
    FIELDS(KV_AttributionRevenueInit, Component)
protected:
    void OnFirstFrame() override;
};

class KV_AttributionRevenueRuntime : public Component {
public:
    FIELDS(KV_AttributionRevenueRuntime, Component)
protected:
    void OnFrame() override { KV_AttributionRevenue::FlushPending(); }
    void OnQuit() override { KV_AttributionRevenue::FlushPending(); }
};
