// Flies along the road, high above it, and rakes all round itself wherever it meets somebody. Nobody reaches it.
#pragma once
#include "game/perks/units/PerkUnit.h"

class HelicopterUnit : public PerkUnit {
public:
    PerkNumber fireBy = PerkNumber::OtherA;  // seconds between two bursts

    FIELDS(HelicopterUnit, PerkUnit, fireBy)

protected:
    void OnWork(float battleSeconds) override;

private:
    void Burst();

    Ref<EnemyTarget> target;
    float sinceBurst = 0;
};
