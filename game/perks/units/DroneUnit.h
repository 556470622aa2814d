// The drone flies in over the road, hovers near the nearest enemy and shoots it. Shot down, it falls and explodes among the
// enemies below. The perk's otherValue is A for a shot's damage, B for the seconds between two shots, C for the explosion's
// damage, D for its radius in metres.
#pragma once
#include "game/perks/units/PerkUnit.h"

class DroneUnit : public PerkUnit {
public:
    float seekRange = 12, standOff = 1;
    float fallSpeed = 12, crashHeight = 0.3f;
    Ref<Effect> crashEffect;
    Ref<KV_SoundSet> SFX_Boom;

    FIELDS(DroneUnit, PerkUnit, seekRange, standOff, fallSpeed, crashHeight, crashEffect, SFX_Boom)

protected:
    void OnSetup() override;
    void OnWork(float battleSeconds) override;
    bool IsCleared(float battleSeconds) override;

private:
    void KeepOff(const EnemyTarget&, float battleSeconds);
    void Crash();

    float sinceShot = 0, untilBurst = 0.2f;  // battle seconds between its fall and the explosion
    bool hasCrashed = false;
};
