// A black hole: as long as it works it drags whoever walks in its area over the ground to itself. It bursts when its time is up or the hero
// goes by.
#pragma once
#include "game/perks/runtime/PerkAreaRuntime.h"

class GravityBombRuntime : public PerkAreaRuntime {
public:
    float attractForce = 5;  // metres a second

    FIELDS(GravityBombRuntime, PerkAreaRuntime, attractForce)

protected:
    void OnWork(float battleSeconds) override;

private:
    void Pull(SceneObject& enemy, float battleSeconds) const;
};
