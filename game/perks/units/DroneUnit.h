// Flies in over the road, hovers near the nearest enemy and shoots him. Shot down it falls, and bursts among those below: the
// perk's numbers are A for a shot, B for the seconds between two, C for the burst and D for its metres.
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
    void Crash();

    float sinceShot = 0, untilBurst = 0.2f;  // once it lies there
    bool hasCrashed = false;
};
