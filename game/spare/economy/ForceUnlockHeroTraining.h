// A lock that opens after a number of trainings of heroes.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/core/gates/ForceUnlock.h"

class ForceUnlockHeroTraining : public ForceUnlock {
public:
    int AmountTrainings = 0;
    Needed<SharedInt> AmountTrained;  // so far
    FIELDS(ForceUnlockHeroTraining, ForceUnlock, AmountTrainings, AmountTrained)

protected:
    void OnInit() override;
    void CheckUnlock() override;
};
