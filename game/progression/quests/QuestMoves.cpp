// How the scripted player goes by the quests: he collects what is done, and asks the panel for the way.
#include "engine/object/World.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/progression/quests/UIQuests.h"

static bool Tap(Hand& hand, bool whenDone) {
    auto* panel = TheWorld().Find<UIQuests>();
    return panel && panel->CanCollect() == whenDone && hand.Tap(panel->GetObject());
}
static bool CollectQuest(Hand& hand) { return Tap(hand, true); }
static bool AskForWay(Hand& hand) { return Tap(hand, false); }

static const PlayerMove collectQuest("collects a quest", 1, CollectQuest);
static const PlayerMove askForWay("asks where the quest leads", 15, AskForWay);
