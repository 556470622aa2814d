// A KV_FXAnimationPlayer for figures in battle: its delays and its particle effects run as fast as the battle.
#pragma once
#include "game/audio_fx/effects/KV_FXAnimationPlayer.h"
#include "game/audio_fx/effects/ParticleSpeeds.h"

class KV_FXBattleAnimationPlayer : public KV_FXAnimationPlayer {
public:
    void OnGameSpeedChanged(float speed) { particles.Apply(speed); }

    FIELDS(KV_FXBattleAnimationPlayer, KV_FXAnimationPlayer)

protected:
    void OnCreate() override { particles.Collect(GetObject()); }
    void OnEnable() override;
    void OnDisable() override;
    Routine Wait(float seconds) override;

private:
    ParticleSpeeds particles;
};
