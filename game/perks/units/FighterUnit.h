// A unit that fights hand to hand: it runs up to the nearest enemy and strikes while that enemy is in reach. Dogs, the flag
// runner, the juggernaut and the shield squad all use this class, and differ in their data.
#pragma once
#include "game/perks/units/PerkUnit.h"

class FighterUnit : public PerkUnit {
public:
    float seekRange = 12;
    float reach = 0.9f;         // metres from its centre to an enemy's body
    float strikeSeconds = 1;    // from one strike to the next, unless the perk has a number for it, strikeBy
    PerkNumber strikeBy = PerkNumber::None;
    bool isHasty = true;        // false: strikeSeconds also pass before the first strike, and only while an enemy is in reach
    float hitDelay = 0.2f;      // until a strike lands, if the enemy is still in reach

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
