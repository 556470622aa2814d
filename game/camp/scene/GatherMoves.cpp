// How the scripted player gathers: the bubbles over buildings are brown like all currencies, so that none of them looks lit to him.
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "game/camp/scene/UIBuildingInfo.h"
#include "game/core/autoplay/PlayerMove.h"

static bool GatherFromBuildings(Hand& hand) {
    for (auto* bar : TheWorld().FindAll<UIBuildingInfo>())
        if (bar->gatherButton->IsActiveAndEnabled() && Hand::CanReach(bar->gatherButton->GetObject())) return hand.Tap(bar->gatherButton->GetObject());
    return false;
}

static const PlayerMove gatherFromBuildings("gathers what a building has produced", 1, GatherFromBuildings);
