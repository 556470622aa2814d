// What the player's ads earned, for the service that knows where he came from. It starts up later than the first ad may be paid
// for, so the records wait in a queue, and one that fails is sent again before all others.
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
    /// What is paid for before Initialize isn't reported.
    static void TrackAdRevenue(const AdRecordRef&, const std::string& placement = "");
    static void Enqueue(std::function<void()> send);  // it throws if it fails
    static void FlushPending();
};

/// Starts the service and the queue, when the scene in which the game is played begins.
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
