// The gravity bomb's black hole: drags the enemies in its area along the ground to its middle, and bursts when its time is up
// or the hero has passed it.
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
