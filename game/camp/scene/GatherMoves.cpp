// How the scripted player gathers. Mostly he taps the green button for all; the bubbles over buildings are brown like all currencies,
// so that none of them looks lit to him, and he tries one now and then.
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
