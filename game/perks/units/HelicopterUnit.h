// Flies above the road, over the nearest enemy ahead, and rakes all who are in the perk's area below it. Nobody reaches it.
#pragma once
#include "game/perks/units/PerkUnit.h"

class HelicopterUnit : public PerkUnit {
public:
    float seekRange = 16, seekBehind = 8;  // it shoots back, but never flies back
    PerkNumber fireBy = PerkNumber::OtherA;  // seconds between two bursts

    FIELDS(HelicopterUnit, PerkUnit, seekRange, seekBehind, fireBy)

protected:
    void OnWork(float battleSeconds) override;

private:
    void Burst(EnemyTarget&);

    float sinceBurst = 0;
};
