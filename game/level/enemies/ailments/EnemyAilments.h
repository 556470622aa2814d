// What weapons and perks do to an enemy for a while: he is stunned, slow, thrown back, or burns more easily.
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
    void StunFor(float seconds);     // whatever the battle's speed; what is left of another one is added
    void HoldFor(float seconds);     // the same, but a longer one just goes on
    void DisableStun();
    bool IsStunned() const { return stunned; }

    void ApplyMovementSlowPercent(float fraction, float seconds);  // true ones, as all that follow: a pause doesn't hold them up
    void KeepSlow(float fraction, float seconds);  // for whoever stands in it, as often as one likes: what holds him more stays
    void DisableSlow();
    bool IsSlowed() const { return slowLeft > 0; }
    float Pace() const { return 1 - slowed; }      // 1 is his own
    float Slowness() const { return 1 + slowed; }  // how much longer he takes for an attack

    void Knockback(float distance);  // bosses stand
    void ThrowBack(float distance, float seconds = 0.1f);  // everybody, without a sound

    void ApplyBurnVulnerabilityFactor(float bonus, float seconds);
    void ApplyBurnVulnerabilityPercent(float percent, float seconds) { ApplyBurnVulnerabilityFactor(percent / 100, seconds); }
    float GetBurnVulnerabilityMultiplier() const { return burnVulnerability; }

    void Advance();  // EnemyController tells it each frame

    FIELDS(EnemyAilments, Component, enemy, stunEffects, SFX_Slow, SFX_Stun, SFX_Knockback)
    OPERATIONS(EnemyAilments, ActiveStun, DisableStun, Knockback)

protected:
    void OnCreate() override;
    void OnDisable() override;

private:
    void FlyBack();

    bool stunned = false;
    float slowed = 0, burnVulnerability = 1;
    float stunLeft = 0, slowLeft = 0, burnLeft = 0;  // a stun of 0 ends when it is told to
    float knockSeconds = 0, knockLeft = 0;           // on his way there
    Vector3 knockFrom{0}, knockTo{0};
};
