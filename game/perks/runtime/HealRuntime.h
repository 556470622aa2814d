// Heals the hero by the perk's value when it strikes, and can strengthen other healing while it works.
#pragma once
#include "game/perks/runtime/PerkHit.h"
#include "game/perks/runtime/PerkRuntime.h"

class PerkValuesHelperSO;

class HealRuntime : public PerkRuntime {
public:
    bool applyBonus = false;                      // whether the bonus of another HealRuntime strengthens this healing, too
    PerkNumber bonus = PerkNumber::None;          // percent that it adds to other healing
    Usual<PerkValuesHelperSO> perkValues;

    FIELDS(HealRuntime, PerkRuntime, applyBonus, bonus, perkValues)

protected:
    void OnStrike() override;
    void OnEnd() override;
};
