// Plays the effects and sounds around the hero: his footsteps, the wind when the player taps, upgrades, and slow motion when he falls.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/time/Tween.h"
#include "game/audio_fx/sound/KV_PlayingAudio.h"
#include "game/hero/types.h"

class KV_SoundSet;
class ParticleEffect;
class PlayerController;
class Speed2XBoost;

class HeroEffects : public Component {
public:
    Needed<PlayerController> player;
    Needed<ParticleEffect> fxUpgrade, fxWind, fxInputFast;
    Ref<ParticleEffect> fxInputBoostFast;  // in place of fxInputFast while the boost is on
    Needed<SceneObject> effectsToDisableOnDeath;
    Ref<KV_SoundSet> SFX_Footsteps;
    Usual<Speed2XBoost> speed2XBoost;
    Usual<SharedVoidEvent> onUpgradeIncome;
    Usual<SharedVoidEvent> onUpgradeAttack;

    FIELDS(HeroEffects, Component, player, fxUpgrade, fxWind, fxInputFast, fxInputBoostFast, effectsToDisableOnDeath, SFX_Footsteps,
           speed2XBoost, onUpgradeAttack, onUpgradeIncome)

protected:
    void OnCreate() override;

private:
    void OnState(PlayerState);
    void UpdateFXWind();
    void OnTap();
    void SlowDownTime();

    KV_PlayingAudio footstepsPlaying;
    Tween slowDown, slowMotion;
    double nextTimeCanUsedFxInput = 0;
};
