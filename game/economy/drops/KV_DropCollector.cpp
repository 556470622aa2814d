#include "game/economy/drops/KV_DropCollector.h"
#include "engine/data/Registry.h"
#include "engine/input/Input.h"
#include "engine/ui/Element.h"
#include "engine/view/Screen.h"
#include "engine/view/camera/Camera.h"
#include "game/core/economy/KV_WalletPanel.h"
#include "game/core/pools/KV_PoolObject.h"

REGISTER(KV_DropCollector);

double KV_DropCollector::Now() const { return useUnscaledTime ? Time::Unscaled() : Time::Scaled(); }

void KV_DropCollector::OnEnable() {
    if (spawnRequestListener) spawnRequestListener->Register(this, &KV_DropCollector::SpawnNew);
    if (collectMode == CollectMode::Tap) WorldReach::OnEnable();
}
void KV_DropCollector::OnDisable() {
    if (spawnRequestListener) spawnRequestListener->Unregister(this, &KV_DropCollector::SpawnNew);
    WorldReach::OnDisable();
    isTouched = false;
}

// ---- drops appear

void KV_DropCollector::SpawnNew(const KV_DropSpawnData& wanted) {
    SceneObject* object = wanted.dropPool ? wanted.dropPool->Get() : nullptr;
    auto* drop = object ? object->Get<KV_Drop>() : nullptr;
    if (!drop) return;
    if (auto last = std::exchange(drop->collector, this)) last->EndEarly(*drop);

    drop->screenObject = Element::Of(*object) != nullptr;
    if (drop->screenObject) object->SetParent(canvas ? canvas.Get() : &GetObject(), false);
    object->SetPosition(wanted.position);
    object->SetLocalScale(Vector3(1));
    drop->SetValue(wanted.value);
    drop->timeRec = Now();
    drop->Collected = collectMode == CollectMode::Automatic && instantlyCollect;
    if (drop->Collected) drop->OnCollect();
    drop->Pickable = !drop->spawnAnimation || pickableDuringSpawnAnimation;
    appearing.emplace_back(drop);
    Play(drop->spawnAnimation, *drop, &KV_DropCollector::EndSpawn);
}

/// Called when a full pool reuses a drop that is still under way: earns its value, lets its wallet panel show it, and tells those
/// who wait for its arrival.
void KV_DropCollector::EndEarly(KV_Drop& drop) {
    Ref<KV_Drop> known(&drop);
    bool isWaiting = std::erase(appearing, known) + std::erase(drops, known) > 0;
    bool isFlying = std::erase_if(collected, [&](const Travel& travel) { return travel.drop == known; }) > 0;
    if (isWaiting && !drop.Collected) drop.OnCollect();
    if (isWaiting || isFlying) drop.OnComplete();
    if (isFlying) RaiseIfSet(onEndTravelEvent, known);
}

void KV_DropCollector::EndSpawn(KV_Drop& drop) {
    std::erase(appearing, Ref<KV_Drop>(&drop));
    drop.Pickable = true;
    if (collectMode == CollectMode::Automatic && delayBehavior == DelayBehavior::None) Collect(drop);
    else drops.emplace_back(&drop);
}

/// Plays the animation on the drop and then calls "then"; without an animation, at once.
void KV_DropCollector::Play(const Ref<KV_DropAnimation>& animation, KV_Drop& drop, Then then) {
    if (!animation) return (this->*then)(drop);
    drop.StopRoutines();
    drop.StartRoutine(Animate(this, animation, &drop, then));
}

/// Runs on the drop, so that it ends with the drop, and not with this collector.
Routine KV_DropCollector::Animate(Ref<KV_DropCollector> self, Ref<KV_DropAnimation> animation, Ref<KV_Drop> drop, Then then) {
    co_await animation->Run(Ref<Component>(drop), drop, self->useUnscaledTime);
    if (self && drop) (self.Get()->*then)(*drop);
}

// ---- drops are collected

void KV_DropCollector::Collect(KV_Drop& drop) {
    std::erase(drops, Ref<KV_Drop>(&drop));
    drop.Pickable = false;
    if (!drop.Collected) drop.OnCollect();
    Play(drop.collectAnimation, drop, &KV_DropCollector::CompleteCollect);
}

void KV_DropCollector::CompleteCollect(KV_Drop& drop) {
    RaiseIfSet(onDropCollectedEvent, Ref<KV_Drop>(&drop));
    if (onCollectBehavior == OnCollectBehavior::Custom) return onCollected.Invoke(Ref<KV_Drop>(&drop));
    if (onCollectBehavior == OnCollectBehavior::TravelToTarget && travelTarget.GetValue()) return BeginTravel(drop);
    drop.OnComplete();
    MakeDisappear(drop);
}

void KV_DropCollector::MakeDisappear(KV_Drop& drop) {
    std::erase(drops, Ref<KV_Drop>(&drop));
    drop.Pickable &= pickableDuringDespawnAnimation;
    Play(drop.despawnAnimation, drop, &KV_DropCollector::Deactivate);
}
void KV_DropCollector::Deactivate(KV_Drop& drop) { drop.GetObject().SetActive(false); }

void KV_DropCollector::OnFrame() {
    if (collectMode == CollectMode::Proximity) CheckProximity();
    if (isTouched) CollectTouched();
    if (delayBehavior != DelayBehavior::None) CheckDelay();
    if (!collected.empty()) Travels();
}

/// Moves the flying drops, from the last to the first: a drop that arrives leaves the list, and may make others leave it.
void KV_DropCollector::Travels() {
    goal = {};
    for (std::size_t i = collected.size(); i-- > 0;) {
        if (i >= collected.size()) continue;
        Travel travel = collected[i];
        Ref<SceneObject> target = travel.target ? travel.target : travelTarget.GetValue();  // the target may be gone
        if (travel.drop && target && DoTravel(travel, *target)) continue;
        collected.erase(collected.begin() + std::ptrdiff_t(i));
        if (travel.drop) Arrive(*travel.drop);
    }
}

/// Goes over a copy of the list, since collecting a drop removes it from there.
void KV_DropCollector::CheckProximity() {
    Ref<SceneObject> who = collector.GetValue();
    if (!who) return;
    for (auto& drop : Drops(drops))
        if (drop && drop->Pickable && glm::distance(drop->GetObject().GetPosition(), who->GetPosition()) < collectRadius.GetValue()) Collect(*drop);
}

bool KV_DropCollector::IsNear(const KV_Drop& drop, Vector2 pixel) const {
    auto* camera = Camera::GetMain();
    if (!drop.Pickable || (!drop.screenObject && !camera)) return false;
    Vector3 at = drop.GetObject().GetPosition();
    Vector2 seen(drop.screenObject ? at : camera->ToScreen(at));
    return glm::distance(seen, pixel) < screenPercentageCollectRadius.GetValue() * Screen::GetSize().x;
}

SceneObject* KV_DropCollector::FindAt(Vector2 pixel) const {
    return std::ranges::any_of(drops, [&](auto& drop) { return drop && IsNear(*drop, pixel); }) ? &GetObject() : nullptr;
}

/// Collects the drops near the finger for as long as it stays down.
void KV_DropCollector::CollectTouched() {
    for (auto& drop : Drops(drops))
        if (drop && IsNear(*drop, Input::GetPointer())) Collect(*drop);
}

void KV_DropCollector::CheckDelay() {
    for (auto& drop : Drops(drops)) {
        if (!drop || Now() - drop->timeRec <= double(delay.GetValue())) continue;
        if (delayBehavior == DelayBehavior::CollectAfterDelay) Collect(*drop);
        else MakeDisappear(*drop);
    }
}

// ---- drops fly to their wallet

static bool IsOnScreen(const SceneObject& object) { return Element::Of(object) != nullptr; }
static Vector3 MiddleOf(const SceneObject& object) {
    auto* element = Element::Of(object);
    return element ? Vector3(element->GetMiddle(), 0) : object.GetPosition();
}

Ref<SceneObject> KV_DropCollector::FindTarget(const KV_Drop& drop) const {
    auto* money = dynamic_cast<const KV_CurrencyDrop*>(&drop);
    auto* wallet = money && money->currency ? KV_WalletPanel::FindOverBattle(*money->currency) : nullptr;
    if (!wallet) return travelTarget.GetValue();
    SceneObject* icon = wallet->GetObject().FindDescendant("Icon");
    return icon ? icon : &wallet->GetObject();
}

void KV_DropCollector::BeginTravel(KV_Drop& drop) {
    drop.timeRec = Now();
    Vector3 start = drop.GetObject().GetPosition();
    auto* camera = Camera::GetMain();
    collected.push_back({&drop, FindTarget(drop), start, camera && !drop.screenObject ? camera->ToScreen(start).z : 0});
}

/// The point that a drop flies to. The last target's middle is kept for this frame, since most drops fly to the same wallet.
Vector3 KV_DropCollector::FindGoal(const Travel& travel, SceneObject& target) {
    if (goal.target != &target) goal = {&target, MiddleOf(target)};
    const Vector3 at = goal.middle;
    auto* camera = travel.drop->screenObject && IsOnScreen(target) ? nullptr : Camera::GetMain();
    if (travel.drop->screenObject == IsOnScreen(target) || !camera) return at;
    return travel.drop->screenObject ? camera->ToScreen(at) : camera->ToWorld({at.x, at.y, travel.depth});
}

/// Moves a drop along a curve, first more sideways, then more upwards. Over the last tenth of its way it shrinks to nothing.
bool KV_DropCollector::DoTravel(const Travel& travel, SceneObject& target) {
    KV_Drop& drop = *travel.drop;
    SceneObject& object = drop.GetObject();
    float seconds = travelTime.GetValue(), t = float(Now() - drop.timeRec) * (seconds > 0 ? 1 / seconds : 10000);
    float share = std::clamp(t, 0.f, 1.f);
    Vector3 way = FindGoal(travel, target) - travel.start;
    object.SetPosition(travel.start + way * Vector3(share, share * share, share));
    if (t > 0.9f) object.SetLocalScale(Vector3(1 - std::clamp((t - 0.9f) * 10, 0.f, 1.f)));
    return t < 1;
}

void KV_DropCollector::Arrive(KV_Drop& drop) {
    drop.OnComplete();
    RaiseIfSet(onEndTravelEvent, Ref<KV_Drop>(&drop));
    Deactivate(drop);
    drop.GetObject().SetLocalScale(Vector3(1));
}
