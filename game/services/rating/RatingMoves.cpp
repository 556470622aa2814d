// How the scripted player rates the game in the RateManager's window.
#include "engine/object/World.h"
#include "engine/ui/Button.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/services/rating/RateManager.h"

static bool GiveStars(Hand& hand) {
    auto* rating = TheWorld().Find<RateManager>();
    if (!rating || !rating->IsOpen() || rating->ratingStars->GetValue() > 0) return false;
    Button* star = Hand::FindButton("Star5");
    return star && hand.Tap(star->GetObject());
}
static const PlayerMove giveStars("gives stars", 0, GiveStars);
