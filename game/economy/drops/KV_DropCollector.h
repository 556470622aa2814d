// Makes the drops that wallets and battles ask for, collects them (by itself, by a tap, or when the collector's object comes
// near) and sends them to their wallet. A scene has one for each currency that falls there.
#pragma once
#include "engine/ui/pointer/PointerEvents.h"
#include "engine/ui/pointer/WorldReach.h"
#include "game/core/economy/KV_DropSpawnData.h"
#include "game/economy/drops/KV_Drop.h"
#include "game/core/events/KV_SharedReference.h"

class KV_DropCollector : public WorldReach, public PointerPressed {
public:
    enum class CollectMode { Automatic, Tap, Proximity };
    enum class DelayBehavior { None, CollectAfterDelay, DisappearAfterDelay };
    enum class OnCollectBehavior { Disappear, TravelToTarget, Custom };

    Ref<KV_DropEvent> onEndTravelEvent, onDropCollectedEvent;
    Ref<KV_DropSpawnDataEvent> spawnRequestListener;
    bool useUnscaledTime = false;
    CollectMode collectMode = CollectMode::Automatic;
    bool instantlyCollect = false;  // Automatic: the amount is earned as soon as the drop appears
    KV_SharedFloatReference screenPercentageCollectRadius = 0.05f;  // Tap: share of the screen's width
    KV_SharedFloatReference collectRadius = 0.5f;                   // Proximity: metres
    KV_SharedSceneObjectReference collector;
    DelayBehavior delayBehavior = DelayBehavior::None;
    KV_SharedFloatReference delay = 1.f;
    OnCollectBehavior onCollectBehavior = OnCollectBehavior::Disappear;
    KV_SharedSceneObjectReference travelTarget;  // used unless a screen over the battle shows a wallet panel of the currency
    KV_SharedFloatReference travelTime = 0.8f;
    CallList<Ref<KV_Drop>> onCollected;  // Custom
    bool pickableDuringSpawnAnimation = true, pickableDuringDespawnAnimation = true;
    Ref<SceneObject> canvas;  // parent of the drops on the screen; by default this object

    SceneObject* FindAt(Vector2 pixel) const override;  // this object, if a drop near the pixel waits for a tap

    FIELDS(KV_DropCollector, WorldReach, onEndTravelEvent, onDropCollectedEvent, spawnRequestListener, useUnscaledTime, collectMode,
           instantlyCollect, screenPercentageCollectRadius, collectRadius, collector, delayBehavior, delay, onCollectBehavior,
           travelTarget, travelTime, onCollected, pickableDuringSpawnAnimation, pickableDuringDespawnAnimation, canvas)

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;
    void OnPointerDown(const PointerEvent&) override { isTouched = true; }
    void OnPointerUp(const PointerEvent&) override { isTouched = false; }

private:
    struct Travel {
        Ref<KV_Drop> drop;
        Ref<SceneObject> target;
        Vector3 start{0};
        float depth = 0;  // distance from the camera, for a drop in the world whose target is on the screen
    };
    using Drops = std::vector<Ref<KV_Drop>>;
    using Then = void (KV_DropCollector::*)(KV_Drop&);

    double Now() const;
    void SpawnNew(const KV_DropSpawnData&);
    void EndEarly(KV_Drop&);
    void EndSpawn(KV_Drop&);
    void Collect(KV_Drop&);
    void CompleteCollect(KV_Drop&);
    void MakeDisappear(KV_Drop&);
    void Play(const Ref<KV_DropAnimation>&, KV_Drop&, Then);
    static Routine Animate(Ref<KV_DropCollector> self, Ref<KV_DropAnimation>, Ref<KV_Drop>, Then);
    void Deactivate(KV_Drop&);
    void CheckProximity();
    void CollectTouched();
    bool IsNear(const KV_Drop&, Vector2 pixel) const;
    void CheckDelay();
    void BeginTravel(KV_Drop&);
    Ref<SceneObject> FindTarget(const KV_Drop&) const;
    void Travels();
    bool DoTravel(const Travel&, SceneObject& target);  // false once the drop has arrived
    void Arrive(KV_Drop&);
    Vector3 FindGoal(const Travel&, SceneObject& target);

    Drops appearing, drops;  // still in their first animation; waiting to be collected
    std::vector<Travel> collected;
    struct {
        const SceneObject* target = nullptr;
        Vector3 middle{0};
    } goal;  // the last result of FindGoal in this frame
    bool isTouched = false;
};
NAMES(KV_DropCollector::CollectMode, Automatic, Tap, Proximity)
NAMES(KV_DropCollector::DelayBehavior, None, CollectAfterDelay, DisappearAfterDelay)
NAMES(KV_DropCollector::OnCollectBehavior, Disappear, TravelToTarget, Custom)
