// Brings a squad up to the hero, lets it out at its places and drives off. Its perk is over when the last of them has fallen or left.
#pragma once
#include "game/perks/units/PerkUnit.h"

class Template;

class ShieldSquadCarrier : public PerkUnit {
public:
    Needed<Template> mercenary;
    std::vector<Ref<SceneObject>> places;  // one gets out at each
    float rampSeconds = 1;                 // until they do

    FIELDS(ShieldSquadCarrier, PerkUnit, mercenary, places, rampSeconds)

protected:
    void OnWork(float battleSeconds) override;

private:
    void LetOut();

    float halted = 0;
};
