// The helicopter flies high above the road, and fires at all enemies in the perk's area below it. Nobody reaches it.
#pragma once
#include "game/perks/units/PerkUnit.h"

class HelicopterUnit : public PerkUnit {
public:
    PerkNumber fireBy = PerkNumber::OtherA;  // battle seconds between two bursts of fire

    FIELDS(HelicopterUnit, PerkUnit, fireBy)

protected:
    void OnWork(float battleSeconds) override;

private:
    void Burst();

    Ref<EnemyTarget> target;
    float sinceBurst = 0;
};
