// How the scripted player staffs a building: with somebody who is good at it, if he has one.
#include "engine/object/World.h"
#include "game/camp/screens/buildings/UIBuildingManagement.h"
#include "game/camp/screens/people/UIWorker.h"
#include "game/core/autoplay/PlayerMove.h"

static bool ChooseWorker(Hand& hand) {
    auto* window = TheWorld().Find<UIBuildingManagement>();
    if (!window || !window->IsOpen() || window->HasWorker()) return false;
    const UIWorker* best = nullptr;
    for (auto& card : window->Cards())
        if (card->IsFree() && (!best || (best->Bonus().empty() && !card->Bonus().empty()))) best = card.Get();
    return best && hand.Tap(best->GetObject());
}

static const PlayerMove chooseWorker("chooses who works in a building", 0, ChooseWorker);
