// Remove objects at a certain moment: destroy them, or deactivate them, which returns them to their pool.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"
#include "engine/time/Tween.h"

class ParticleEffect;

class DestroyAfterParticles : public Component {
public:
    Ref<ParticleEffect> ps;  // by default the one on this object
    FIELDS(DestroyAfterParticles, Component, ps)
protected:
    void OnFirstFrame() override;
private:
    Routine WaitForEnd();
};

class DestroyHelper : public Component {
public:
    Ref<SceneObject> target;  // its own object, if nothing is set
    void Destroy();
    void DestroyDelayed(float seconds);
    FIELDS(DestroyHelper, Component, target)
    OPERATIONS(DestroyHelper, Destroy, DestroyDelayed)
private:
    Ref<SceneObject> GetDoomed() const;
};

/// Removes objects that only serve developers.
class DestroyOnReleaseBuild : public Component {
public:
    FIELDS(DestroyOnReleaseBuild, Component)
protected:
    void OnCreate() override;
};

/// Restarts its effect whenever it is enabled, and deactivates its object when the effect is over, also in a pause.
class OnFinishEffectRelease : public Component {
public:
    Ref<ParticleEffect> fx;
    FIELDS(OnFinishEffectRelease, Component, fx)
protected:
    void OnEnable() override;
    void OnDisable() override { tweenCall.Kill(); }
private:
    Tween tweenCall;
};

/// Deactivates its object when the hero has left it behind by distanceOffset.
class ReleaseObjectAfterProtagonist : public Component {
public:
    Ref<SharedBool> dontDestroy;
    Ref<SharedSceneObject> protagonist;
    float distanceOffset = 26.92f;
    FIELDS(ReleaseObjectAfterProtagonist, Component, dontDestroy, protagonist, distanceOffset)
protected:
    void OnFrame() override;
};
