/*
 * Removes objects or turns them off when their use is over: after an effect, on request, at
 * creation in some builds, or once the hero has passed.
 */
#include "game/spare/wiring/Releases.h"
#include "engine/data/Registry.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/object/World.h"

REGISTER(DestroyAfterParticles);
REGISTER(DestroyHelper);
REGISTER(DestroyOnReleaseBuild);
REGISTER(OnFinishEffectRelease);
REGISTER(ReleaseObjectAfterProtagonist);

void DestroyAfterParticles::OnFirstFrame() {
    if (!ps) ps = Get<ParticleEffect>();
    // Without an effect there is no end to wait for, and the object stays.
    if (ps) StartRoutine(WaitForEnd());
}
Routine DestroyAfterParticles::WaitForEnd() {
    while (ps && ps->IsAlive()) co_await NextFrame{};
    ::Destroy(GetObject());
}

/// The target, or this object if none was set. If the target is already gone, there is nothing to destroy, and this object stays.
Ref<SceneObject> DestroyHelper::GetDoomed() const { return target.WasSet() ? target : Ref(&GetObject()); }
void DestroyHelper::Destroy() {
    // The :: is needed, since this member's own name hides the global function.
    if (auto doomed = GetDoomed()) ::Destroy(*doomed);
}
void DestroyHelper::DestroyDelayed(float seconds) {
    // The wait is tied to the doomed object, not to this helper, and runs in scaled time.
    if (auto doomed = GetDoomed()) After(doomed.Get(), seconds, Clock::Scaled, [doomed] { ::Destroy(*doomed); });
}

void DestroyOnReleaseBuild::OnCreate() {
#ifdef NDEBUG
    ::Destroy(GetObject());
#endif
}

void OnFinishEffectRelease::OnEnable() {
    // A timer left from an earlier activation would otherwise turn the object off too early.
    tweenCall.Kill();
    if (!fx) return;
    fx->Restart();
    tweenCall = After(this, fx->GetDuration(), Clock::Real, [this] { GetObject().SetActive(false); });
}

void ReleaseObjectAfterProtagonist::OnFrame() {
    const Ref<SceneObject> hero = protagonist ? protagonist->GetValue() : nullptr;
    if (!hero || IsOn(dontDestroy)) return;
    // With the object at z = 20 and an offset of 10, the hero must be beyond 30.
    if (hero->GetPosition().z > GetObject().GetPosition().z + distanceOffset) GetObject().SetActive(false);
}
