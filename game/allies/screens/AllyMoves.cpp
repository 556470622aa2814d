// How the scripted player fills his formation: with the strongest who wait.
#include "engine/object/World.h"
#include "game/allies/formation/AlliesController.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/screens/AlliesTab.h"
#include "game/core/autoplay/PlayerMove.h"

static bool PlaceStrongest(Hand& hand) {
    auto* tab = TheWorld().Find<AlliesTab>();
    auto* formation = TheWorld().Find<AlliesController>();
    if (!tab || !tab->IsOpen() || !formation || !formation->FindFreeSlot()) return false;
    auto& roster = *tab->alliesManager;
    auto& waiting = roster.AlliesStorage();
    auto strongest = std::ranges::max_element(waiting, {}, [&](auto& ally) { return roster.GetAllyDPS(*ally); });
    std::size_t card = roster.AlliesSlot().size() + std::size_t(strongest - waiting.begin());
    return strongest != waiting.end() && card < tab->cards->GetChildren().size() && hand.Tap(*tab->cards->GetChildren()[card]);
}

static const PlayerMove placeStrongest("puts an ally on the road", 1, PlaceStrongest);
