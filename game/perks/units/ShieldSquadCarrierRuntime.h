// Brings a squad up to the hero, lets it out at its places and drives off; who stands in its way is pushed aside. Its perk is
// over when the last of them has fallen or left.
#pragma once
#include "game/perks/units/PerkUnit.h"

class Template;

class ShieldSquadCarrierRuntime : public PerkUnit {
public:
    Needed<Template> mercenary;
    std::vector<Ref<SceneObject>> places;  // one gets out at each
    float rampSeconds = 1;                 // until they do
    float halfWidth = 1.5f, halfLength = 2.6f;  // metres of road that it needs

    FIELDS(ShieldSquadCarrierRuntime, PerkUnit, mercenary, places, rampSeconds, halfWidth, halfLength)

protected:
    void OnWait(float battleSeconds) override;
    void OnWork(float battleSeconds) override;
    bool IsCleared(float battleSeconds) override;

private:
    void LetOut();
    void MakeWay(float battleSeconds) const;

    float halted = 0;
};
