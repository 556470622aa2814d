// Lies on the road until somebody steps into it: the nearest one is hurt and drags it along for a while.
#pragma once
#include "game/perks/runtime/PerkRuntime.h"

class PerkValuesHelperSO;

class BearTrapRuntime : public PerkRuntime {
public:
    float scanInterval = 0.05f, slowSeconds = 5;  // battle seconds
    Usual<PerkValuesHelperSO> perkValues;
    CallList<> onSnap;

    FIELDS(BearTrapRuntime, PerkRuntime, scanInterval, slowSeconds, perkValues, onSnap)

protected:
    void OnWork(float battleSeconds) override;

private:
    EnemyTarget* FindNearest() const;
    void Catch(EnemyTarget&);

    float sinceScan = 0;
};
