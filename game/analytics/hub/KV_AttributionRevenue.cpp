/*
 * Queues reports of ad revenue as closures and sends them in order once the attribution service is
 * initialized. Initialize opens the queue and creates an object whose component flushes it each
 * frame and on quitting; Enqueue also tries at once. The queue, the user's id and the ready flag
 * are shared through Statics, so the static methods need no instance.
 */
#include "game/analytics/hub/KV_AttributionRevenue.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/services/Analytics.h"
#include "engine/system/Log.h"
#include "game/save/KV_IDGenerator.h"
#include <deque>

REGISTER(KV_AttributionRevenueInit);
REGISTER(KV_AttributionRevenueRuntime);

namespace {
struct RevenueQueue {
    std::deque<std::function<void()>> pendingEvents;  // the oldest first
    std::string userId;
    bool isReady = false;
};
}  // namespace

bool KV_AttributionRevenue::IsReady() { return Statics<RevenueQueue>().isReady; }

void KV_AttributionRevenue::Initialize(const std::string& userId) {
    auto& queue = Statics<RevenueQueue>();
    // A second call changes nothing: the first user id stays, and no second runtime object is
    // created.
    if (std::exchange(queue.isReady, true)) return;
    queue.userId = userId;
    SceneObject& runtime = TheWorld().Create("KV_AttributionRevenue");
    TheWorld().Keep(runtime);
    runtime.Add<KV_AttributionRevenueRuntime>();
}

void KV_AttributionRevenue::TrackAdRevenue(const AdRecordRef& ad, const std::string& placement) {
    // NaN, infinite and negative amounts are dropped here, but an ad that earned exactly 0 is
    // still reported.
    if (!ad || !IsReady() || !std::isfinite(ad->revenue) || ad->revenue < 0) return;
    Attribution::AdRevenue paid{.platform = std::string(platform), .network = ad->network, .format = ad->format, .unit = ad->unit,
                                .placement = placement.empty() ? ad->placement : placement, .userId = Statics<RevenueQueue>().userId, .revenue = ad->revenue};
    // The closure owns a copy of the report, so it can wait in the queue without the ad record.
    Enqueue([paid] { Statics<Attribution>().SendAdRevenue(paid); });
}

void KV_AttributionRevenue::Enqueue(std::function<void()> send) {
    auto& events = Statics<RevenueQueue>().pendingEvents;
    if (events.size() >= MaxPendingEvents) {
        events.pop_front();
        Log::Warning("[KV_AttributionRevenue] Startup queue full; dropped oldest event.");
    }
    events.push_back(std::move(send));
    FlushPending();
}

void KV_AttributionRevenue::FlushPending() {
    auto& events = Statics<RevenueQueue>().pendingEvents;
    if (!IsReady() || !Statics<Attribution>().IsInitialized()) return;
    try {
        // An event is removed only after its call has returned. If it throws, it stays in front
        // and the loop ends, so the next flush starts with it again and the order is kept.
        for (; !events.empty(); events.pop_front()) events.front()();
    } catch (const std::exception& failure) {
        Log::Warning("[KV_AttributionRevenue] Event pending: {}", failure.what());
    }
}

static Task<> StartAttribution() {
    try {
        co_await Statics<Attribution>().Initialize();
    } catch (const ServiceFailure& failure) {
        Log::Info("[KV_AttributionRevenue] {}", failure.what());
    }
}

void KV_AttributionRevenueInit::OnFirstFrame() {
    if (KV_AttributionRevenue::IsReady()) return;
    KV_AttributionRevenue::Initialize(KV_IDGenerator::KV_ID());
    StartAttribution();
}
