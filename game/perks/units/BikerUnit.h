// Rides past the hero up to the first enemies, draws, and shoots the nearest. Nobody attacks him.
#pragma once
#include "game/perks/units/PerkUnit.h"

class BikerUnit : public PerkUnit {
public:
    float seekRange = 40;
    float stopsBefore = 3;     // metres before the nearest enemy; when that one is farther he rides on
    float drawSeconds = 1.2f, fireSeconds = 0.6f;

    FIELDS(BikerUnit, PerkUnit, seekRange, stopsBefore, drawSeconds, fireSeconds)

protected:
    void OnWork(float battleSeconds) override;

private:
    float untilShot = 0;
};
