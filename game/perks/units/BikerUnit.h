// The biker rides past the hero until he is level with the first enemy, draws his weapon, and shoots the nearest enemy, keeping
// level with it, until his time is up. Enemies don't attack him.
#pragma once
#include "game/perks/units/PerkUnit.h"

class BikerUnit : public PerkUnit {
public:
    float seekRange = 40;
    float levelWithin = 0.5f;  // metres along the road that count as level with an enemy
    float followSpeed = 4;     // metres a battle second, while he shoots
    float drawSeconds = 1.2f, fireSeconds = 0.6f;  // to draw the weapon, or to put it away; between two shots

    FIELDS(BikerUnit, PerkUnit, seekRange, levelWithin, followSpeed, drawSeconds, fireSeconds)

protected:
    void OnWork(float battleSeconds) override;
    bool IsCleared(float battleSeconds) override;

private:
    void Draw(bool);

    bool hasDrawn = false;
    float untilShot = 0, untilHolstered = 0;
};
