// A bear trap: lies on the road until an enemy steps into it, hurts and slows him, and is dragged along until he dies or the
// wave is over.
#pragma once
#include "game/perks/runtime/PerkRuntime.h"

class PerkValuesHelperSO;

class BearTrapRuntime : public PerkRuntime {
public:
    float scanInterval = 0.05f;     // battle seconds
    bool slowUntilDeath = true;
    float slowDurationSeconds = 5;  // unless slowUntilDeath
    Usual<PerkValuesHelperSO> perkValues;
    CallList<> onSnap;

    FIELDS(BearTrapRuntime, PerkRuntime, scanInterval, slowUntilDeath, slowDurationSeconds, perkValues, onSnap)

protected:
    void OnSetup() override;
    void OnWork(float battleSeconds) override;

private:
    EnemyTarget* FindNearest() const;
    void Catch(EnemyTarget&);

    float sinceScan = 0;
};
