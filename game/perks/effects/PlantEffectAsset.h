// Puts a template into the battle where the perk arrives; the PerkRuntime on it does the rest.
#pragma once
#include "game/perks/cast/PerkBehaviourSO.h"

class Template;

class PlantEffectAsset : public PerkEffectAsset {
public:
    Needed<Template> plant;
    void OnActivate(const PerkExecutionContext&, Vector3 position) const override;
    FIELDS(PlantEffectAsset, PerkEffectAsset, plant)
    void FindMistakes(Mistakes&) const;
};
