// What weapons and perks do to an enemy for a while: it is stunned, slowed, thrown back, or burns more easily.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/Math.h"

class EnemyController;
class KV_SoundSet;
class ParticleEffect;

class EnemyAilments : public Component {
public:
    Needed<EnemyController> enemy;
    Ref<ParticleEffect> stunEffects;
    Usual<KV_SoundSet> SFX_Slow, SFX_Stun, SFX_Knockback;

    void ActiveStun();               // until DisableStun
    void StunFor(float seconds);     // the same seconds at any battle speed; added to what is left of another stun, up to ten
    void HoldFor(float seconds);     // the same, but not added: the longer one of the two stuns counts
    void DisableStun();
    bool IsStunned() const { return stunned; }

    // `fraction` is 0 to 1, in spite of the name; the seconds are real ones, which also pass in a pause.
    void ApplyMovementSlowPercent(float fraction, float seconds);
    void KeepSlow(float fraction, float seconds);  // for an area that slows: may be called in every frame, and leaves a stronger slow
    void DisableSlow();
    bool IsSlowed() const { return slowLeft > 0; }
    float Pace() const { return 1 - slowed; }      // 1 is its own speed
    float Slowness() const { return 1 + slowed; }  // factor of the time that it takes for an attack

    void Knockback(float distance);  // not for bosses
    void ThrowBack(float distance, float seconds = 0.1f);  // also for bosses, and without a sound

    void ApplyBurnVulnerabilityFactor(float bonus, float seconds);
    void ApplyBurnVulnerabilityPercent(float percent, float seconds) { ApplyBurnVulnerabilityFactor(percent / 100, seconds); }
    float GetBurnVulnerabilityMultiplier() const { return burnVulnerability; }

    void Advance();  // EnemyController calls it in every frame

    FIELDS(EnemyAilments, Component, enemy, stunEffects, SFX_Slow, SFX_Stun, SFX_Knockback)
    OPERATIONS(EnemyAilments, ActiveStun, DisableStun, Knockback)

protected:
    void OnCreate() override;
    void OnDisable() override;

private:
    void FlyBack();

    bool stunned = false;
    float slowed = 0, burnVulnerability = 1;
    float stunLeft = 0, slowLeft = 0, burnLeft = 0;  // a stunLeft of 0 lasts until DisableStun()
    float knockSeconds = 0, knockLeft = 0;           // of the way back
    Vector3 knockFrom{0}, knockTo{0};
};
