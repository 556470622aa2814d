// How the scripted player enters a challenge: he says yes, but lets some time pass before the next one.
#include "engine/object/World.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/progression/challenges/UIChallenges.h"

static bool AcceptChallenge(Hand& hand) {
    auto* page = TheWorld().Find<UIChallenges>();
    Button* yes = page && page->IsOpen() ? Hand::FindButton("Yes") : nullptr;
    return yes && hand.Tap(yes->GetObject());
}
static const PlayerMove acceptChallenge("enters a challenge", 90, AcceptChallenge);
