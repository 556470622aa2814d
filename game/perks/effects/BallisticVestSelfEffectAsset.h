// Gives the hero a shield that absorbs as much damage as the perk's value would heal.
#pragma once
#include "game/perks/cast/PerkBehaviourSO.h"

class PerkValuesHelperSO;

class BallisticVestSelfEffectAsset : public PerkEffectAsset {
public:
    Usual<PerkValuesHelperSO> perkValues;
    void OnActivate(const PerkExecutionContext&, Vector3) const override;
    FIELDS(BallisticVestSelfEffectAsset, PerkEffectAsset, perkValues)
};
