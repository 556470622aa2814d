// Rides past the hero until he is level with the first enemy, draws, and shoots the nearest until he is due elsewhere; he keeps level
// with that one, with his weapon in his hand. Nobody attacks him.
#pragma once
#include "game/perks/units/PerkUnit.h"

class BikerUnit : public PerkUnit {
public:
    float seekRange = 40;
    float levelWithin = 0.5f;  // metres along the road
    float followSpeed = 4;     // metres a battle second, while he shoots
    float drawSeconds = 1.2f, fireSeconds = 0.6f;  // he puts it away as slowly

    FIELDS(BikerUnit, PerkUnit, seekRange, levelWithin, followSpeed, drawSeconds, fireSeconds)

protected:
    void OnWork(float battleSeconds) override;
    bool IsCleared(float battleSeconds) override;

private:
    void Draw(bool);

    bool hasDrawn = false;
    float untilShot = 0, untilHolstered = 0;
};
