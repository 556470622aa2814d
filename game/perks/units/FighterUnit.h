// Fights hand to hand: he runs up to the nearest enemy and strikes as long as that one is in reach. Dogs, the flag runner, the
// juggernaut and the shield squad are this, and differ in their data.
#pragma once
#include "game/perks/units/PerkUnit.h"

class FighterUnit : public PerkUnit {
public:
    float seekRange = 12;
    float reach = 0.9f;         // metres from him to an enemy's skin
    float strikeSeconds = 1;    // from one strike to the next; strikeBy wins, if the perk has that number
    PerkNumber strikeBy = PerkNumber::None;
    bool isHasty = true;        // else he also waits before his first strike, and only where he can strike
    float hitDelay = 0.2f;      // until a strike lands, on whoever is still there

    FIELDS(FighterUnit, PerkUnit, seekRange, reach, strikeSeconds, strikeBy, isHasty, hitDelay)

protected:
    void OnSetup() override;
    void OnWork(float battleSeconds) override;

private:
    bool IsInReach(const EnemyTarget&, float slack) const;
    void Land();

    Ref<EnemyTarget> target;
    float sinceStrike = 999;
    bool isStriking = false, isClose = false;
};
