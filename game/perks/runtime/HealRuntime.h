// Heals the hero by the perk's value when it strikes. As long as it works, other healing may help him more.
#pragma once
#include "game/perks/runtime/PerkHit.h"
#include "game/perks/runtime/PerkRuntime.h"

class PerkValuesHelperSO;

class HealRuntime : public PerkRuntime {
public:
    bool applyBonus = false;                      // what other perks add to healing helps this one, too
    PerkNumber bonus = PerkNumber::None;          // percent that it adds itself
    Usual<PerkValuesHelperSO> perkValues;

    FIELDS(HealRuntime, PerkRuntime, applyBonus, bonus, perkValues)

protected:
    void OnStrike() override;
    void OnEnd() override;
};
