// The shield squad's truck: drives up to the hero, lets the mercenaries out and drives off, pushing aside enemies in its way. The
// perk is over when the last mercenary has fallen or left.
#pragma once
#include "game/perks/units/PerkUnit.h"

class Template;

class ShieldSquadCarrierRuntime : public PerkUnit {
public:
    Needed<Template> mercenary;
    std::vector<Ref<SceneObject>> places;  // one mercenary gets out at each
    float rampSeconds = 1;                 // from its arrival until they get out
    float halfWidth = 1.5f, halfLength = 2.6f;  // metres from its middle, within which enemies are pushed aside

    FIELDS(ShieldSquadCarrierRuntime, PerkUnit, mercenary, places, rampSeconds, halfWidth, halfLength)

protected:
    void OnWait(float battleSeconds) override;
    void OnWork(float battleSeconds) override;
    bool IsCleared(float battleSeconds) override;

private:
    void LetOut();
    void MakeWay(float battleSeconds) const;

    float halted = 0;  // battle seconds since the truck has arrived
};
