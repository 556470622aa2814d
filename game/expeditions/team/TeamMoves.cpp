// How the scripted player (PlayerMove) fills the team of an expedition, sends it off and claims its reward. He starts only with
// an expedition for which enough heroes and allies are free, and prefers long ones when he will soon stop playing.
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/time/Time.h"
#include "engine/ui/Button.h"
#include "game/camp/model/WorkersManager.h"
#include "game/camp/screens/people/UIWorker.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/expeditions/map/UIMapTab.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/expeditions/team/UIAddAllyButton.h"
#include "game/expeditions/team/UIExpedition.h"
#include "game/expeditions/team/UIExpeditionAllies.h"
#include "game/expeditions/team/UIExpeditionLeader.h"
#include "game/expeditions/team/UIExpeditionRequiredAlly.h"
#include "game/expeditions/team/UILeader.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/tabs/TabButton.h"
#include "game/ui/tabs/TabData.h"

template <class Window>
static Window* FindOpen() {
    // Null stands for a window that is missing as well as for one that is closed.
    auto* window = TheWorld().Find<Window>();
    return window && window->IsOpen() ? window : nullptr;
}

static bool CanBePrepared(const Saved<Expedition>& expedition) { return expedition->State() == ExpeditionState::Available && expedition->CanBeStaffed(); }
// An expedition with something to claim is wanted even if nobody is free, so the map is also
// opened to collect.
static bool IsWanted(const Saved<Expedition>& expedition) { return expedition->HasSpoils() || CanBePrepared(expedition); }

static bool IsMapWanted() {
    auto& tab = TheExpeditions().mapTab;
    // HasInstance has to be asked before Instance() is used below. An open map needs no further
    // tap, and a locked one isn't worth going to.
    if (tab->IsOpen() || tab->IsLocked() || !ExpeditionManager::HasInstance()) return false;
    return std::ranges::any_of(ExpeditionManager::Instance()->ActiveExpeditions(), IsWanted);
}

static bool GoToCamp(Hand& hand) {
    if (!IsMapWanted()) return false;
    // any_of ends at the first tap that succeeds, and the tap comes last in the condition, so that
    // no more than one section is opened per call.
    return std::ranges::any_of(TheWorld().FindAll<TabButton>(), [&](auto* section) {
        return section->tabData->name == "CampSection" && !section->tabData->IsOpen() && hand.Tap(section->GetObject());
    });
}
static const PlayerMove goToCamp("goes to the camp because of an expedition", 120, GoToCamp);

static bool OpenMap(Hand& hand) {
    auto* map = Hand::FindButton("MapTab");
    // While the map's button can't be reached, this move does nothing and GoToCamp has to open the
    // camp first.
    return map && Hand::CanReach(map->GetObject()) && IsMapWanted() && hand.Tap(map->GetObject());
}
static const PlayerMove openMap("looks where an expedition could go", 60, OpenMap);

/// Sorts expeditions: first the danger that a quest asks for, then short ones, or long ones late in a session of half an hour.
static double GetOrder(const UIMapTab* entry) {
    // A negated duration could undercut "first" only if the expedition took more than a billion
    // seconds, so the quest's danger stays in front.
    constexpr double session = 1800, late = 1200, first = -1e9;  // seconds
    double seconds = entry->Shown()->Duration().GetTotalSeconds();
    if (entry->Shown()->Rank == TheExpeditions().askedRank->GetValue()) return first;
    // The session starts anew every 1800 seconds: after 3100 the remainder is 1300, so it is late
    // and 3600 seconds sort as -3600, before 600 as -600. After 3700 it is 100, and the shorter
    // one comes first.
    return std::fmod(Time::Unscaled(), session) > late ? -seconds : seconds;
}

static bool ChooseExpedition(Hand& hand) {
    auto entries = TheWorld().FindAll<UIMapTab>();
    // Equal entries keep the order in which they were found. Sorting comes before filtering, so if
    // the best entry is out of reach, unwanted or can't be tapped, the next one gets its chance.
    std::ranges::stable_sort(entries, {}, GetOrder);
    return std::ranges::any_of(entries, [&](auto* entry) {
        return Hand::CanReach(entry->GetObject()) && IsWanted(entry->Shown()) && hand.Tap(entry->GetObject());
    });
}
static const PlayerMove chooseExpedition("chooses an expedition", 0, ChooseExpedition);

static bool FindNext(Hand& hand) {
    auto* window = FindOpen<UIExpedition>();
    auto* next = window ? window->GetNextPlace() : nullptr;
    // He goes on filling a team only while CanBeStaffed still holds, so he doesn't begin with one
    // that can't be completed.
    return next && Hand::CanReach(next->GetObject()) && CanBePrepared(window->Shown()) && hand.Tap(next->GetObject());
}
static const PlayerMove findNext("looks for somebody for an expedition", 0, FindNext);

static bool SendOff(Hand& hand) {
    auto* window = FindOpen<UIExpedition>();
    // The null check must come first, since Shown() is called on the window.
    bool isReady = window && window->Shown()->State() == ExpeditionState::Available && window->Shown()->CanStartExpedition();
    return isReady && hand.Tap(window->beginButton->GetObject());
}
static const PlayerMove sendOff("sends an expedition off", 0, SendOff);

static bool Unpack(Hand& hand) {
    auto* window = FindOpen<UIExpedition>();
    return window && window->Shown()->HasSpoils() && hand.Tap(window->collectButton->GetObject());
}
static const PlayerMove unpack("unpacks what an expedition brought", 0, Unpack);

static bool ChooseLeader(Hand& hand) {
    auto* window = FindOpen<UIExpeditionLeader>();
    if (!window || window->HasLeader()) return false;
    return std::ranges::any_of(window->Cards(), [&](auto& card) { return card->IsFree() && hand.Tap(card->GetObject()); });
}
static const PlayerMove chooseLeader("chooses who leads an expedition", 0, ChooseLeader);

static bool ChooseAllies(Hand& hand) {
    auto* window = FindOpen<UIExpeditionAllies>();
    if (!window || window->GetFirstPlaceFree() < 0) return false;
    return std::ranges::any_of(window->Cards(), [&](auto& card) {
        // An ally who is in use or already belongs to this team is passed over, so each tap goes
        // to somebody new.
        return !card->Worker()->InUse() && !window->ComesAlong(card->Worker()) && hand.Tap(card->GetObject());
    });
}
static const PlayerMove chooseAllies("chooses who goes on an expedition", 0, ChooseAllies);

static bool ChooseRequired(Hand& hand) {
    auto* window = FindOpen<UIExpeditionRequiredAlly>();
    // Once the place is taken, HasWorker ends the move.
    return window && !window->HasWorker() && hand.Tap(window->uIWorker->GetObject());
}
static const PlayerMove chooseRequired("takes the one whom an expedition needs", 0, ChooseRequired);
