// How the scripted player sends expeditions: short ones while he plays, and long ones before he leaves.
#include "engine/object/Contains.h"
#include "engine/object/World.h"
#include "engine/time/Time.h"
#include "engine/ui/Button.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/model/WorkersManager.h"
#include "game/camp/screens/people/UIWorker.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/expeditions/data/ExpeditionReward.h"
#include "game/expeditions/map/UICampMap.h"
#include "game/expeditions/map/UIMapTab.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/expeditions/team/UIAddAllyButton.h"
#include "game/expeditions/team/UIExpedition.h"
#include "game/expeditions/team/UIExpeditionAllies.h"
#include "game/expeditions/team/UIExpeditionLeader.h"
#include "game/expeditions/team/UIExpeditionRequiredAlly.h"
#include "game/expeditions/team/UILeader.h"
#include "game/hero/data/HeroData.h"
#include "game/ui/tabs/SubtabButton.h"
#include "game/ui/tabs/TabButton.h"
#include "game/ui/tabs/TabData.h"

static constexpr double usualSession = 1800, lateInSession = usualSession * 2 / 3;  // seconds

template <class Window>
static Window* FindOpen() {
    // A window can exist while it is closed; both cases give null, so the moves need only one
    // check.
    auto* window = TheWorld().Find<Window>();
    return window && window->IsOpen() ? window : nullptr;
}

/// Whoever is still missing is free.
static bool CanGo(const Expedition& expedition) {
    auto& manager = *WorkersManager::Instance();
    auto free = manager.GetFreeWorkers();
    // An empty place holds -1. A team with two such places needs at least two free allies.
    auto missing = std::ranges::count(expedition.IndexAllies, -1);
    // The first place belongs to the ally who is asked for. While it is empty, that very ally must
    // be free; others can't stand in.
    if (auto kind = expedition.SpecificAllyRequired(); kind && expedition.IndexAllies[0] < 0)
        if (!Contains(free, manager.GetWorker(manager.alliesManager->GetIndexAlly(kind)))) return false;
    return expedition.State() == ExpeditionState::Available && missing <= std::ssize(free) && (expedition.HasLeader() || !manager.GetFreeProtagonists().empty());
}

// Needs an existing ExpeditionManager, which is why IsMapWanted asks HasInstance first.
static bool CanSendSomebody() { return std::ranges::any_of(ExpeditionManager::Instance()->ActiveExpeditions(), [](auto& one) { return CanGo(*one); }); }

// ---- to the map

static bool IsMapWanted() {
    auto* map = Statics<Content>().Find<TabData>("MapTab");
    return map && !map->IsLocked() && !map->IsOpen() && ExpeditionManager::HasInstance() && CanSendSomebody();
}

// First of two steps: it opens the camp's section, and TurnToMap then taps the map's tab. Both do
// nothing once the map is open or when no expedition can be sent.
static bool GoToCamp(Hand& hand) {
    if (!IsMapWanted()) return false;
    for (auto* button : TheWorld().FindAll<TabButton>())
        if (button->tabData->name == "CampSection" && !button->tabData->IsOpen()) return hand.Tap(button->GetObject());
    return false;
}

static bool TurnToMap(Hand& hand) {
    if (!IsMapWanted()) return false;
    for (auto* button : TheWorld().FindAll<SubtabButton>())
        if (button->TabData() && button->TabData()->name == "MapTab") return hand.Tap(button->GetObject());
    return false;
}

// ---- who goes where

static bool ChooseExpedition(Hand& hand) {
    if (!FindOpen<UICampMap>()) return false;
    // The running time is compared as it is, with 1200 seconds as the limit, so from then on long
    // expeditions stay preferred.
    bool isLate = Time::Unscaled() > lateInSession;
    const UIMapTab* best = nullptr;
    auto length = [](const UIMapTab& entry) { return entry.Shown()->Duration().GetTotalSeconds(); };
    // Early on, an entry wins if it isn't longer than the best so far, and late only if it is
    // longer. Of 600, 3600 and 1800 seconds the first is chosen early and the second late. With
    // equal lengths the last entry wins early and the first late.
    for (auto* entry : TheWorld().FindAll<UIMapTab>())
        if (CanGo(*entry->Shown()) && (!best || (length(*entry) > length(*best)) == isLate)) best = entry;
    return best && hand.Tap(best->button->GetObject());
}

static bool FillTeam(Hand& hand) {
    if (!FindOpen<UIExpedition>() || !CanSendSomebody()) return false;
    // If a tap fails, the next place is tried.
    for (auto* place : TheWorld().FindAll<UIAddAllyButton>())
        if (place->next->IsActive() && hand.Tap(place->button->GetObject())) return true;
    return false;
}

static bool ChooseLeader(Hand& hand) {
    auto* window = FindOpen<UIExpeditionLeader>();
    // Without the check for a leader he could go on tapping cards after one is chosen.
    if (!window || window->HasLeader()) return false;
    auto card = std::ranges::find_if(window->Cards(), [](auto& one) { return one->IsFree(); });
    return card != window->Cards().end() && hand.Tap((*card)->GetObject());
}

static bool ChooseAlly(Hand& hand) {
    auto* window = FindOpen<UIExpeditionAllies>();
    // A negative index means that the team is full.
    if (!window || window->GetFirstPlaceFree() < 0) return false;
    const UIWorker* best = nullptr;
    // The first free card is the fallback; only a card with a visible bonus can displace it, and
    // no other card displaces that one. So the first free ally with a bonus goes, or else the
    // first free one.
    for (auto& card : window->Cards())
        if (card->IsFree() && (!best || (card->bonusPanel->IsVisible() && !best->bonusPanel->IsVisible()))) best = card.Get();
    return best && hand.Tap(best->GetObject());
}

static bool ChooseRequiredAlly(Hand& hand) {
    auto* window = FindOpen<UIExpeditionRequiredAlly>();
    return window && window->currentWorker->next->IsActive() && hand.Tap(window->uIWorker->GetObject());
}

// The moves above are reached only through these constants, which pass them to PlayerMove on
// construction, in this order.
static const PlayerMove goToCamp("goes to the camp to send an expedition", 120, GoToCamp);
static const PlayerMove turnToMap("turns to the map", 30, TurnToMap);
static const PlayerMove chooseLeader("chooses who leads an expedition", 0, ChooseLeader);
static const PlayerMove chooseAlly("chooses who goes on an expedition", 0, ChooseAlly);
static const PlayerMove chooseRequiredAlly("sends the one who is asked for", 0, ChooseRequiredAlly);
static const PlayerMove fillTeam("looks for a team", 1, FillTeam);
static const PlayerMove chooseExpedition("chooses an expedition", 2, ChooseExpedition);
