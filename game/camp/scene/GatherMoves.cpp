// How the scripted player gathers in the camp. Mostly it taps the button that gathers from all buildings. The bubbles over single
// buildings are brown like all currencies: they don't look lit, which is what attracts its taps. So this move taps one now and then.
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "game/camp/scene/UIBuildingInfo.h"
#include "game/core/autoplay/PlayerMove.h"

static bool GatherFromBuildings(Hand& hand) {
    for (auto* bar : TheWorld().FindAll<UIBuildingInfo>())
        if (bar->gatherButton->IsActiveAndEnabled() && Hand::CanReach(bar->gatherButton->GetObject())) return hand.Tap(bar->gatherButton->GetObject());
    return false;
}

static const PlayerMove gatherFromBuildings("gathers what a building has produced", 60, GatherFromBuildings);
