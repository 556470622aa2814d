// How the scripted player finds people for an expedition. He begins only where there is somebody for every place, and sends them far
// away when he will soon leave.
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
    auto* window = TheWorld().Find<Window>();
    return window && window->IsOpen() ? window : nullptr;
}

static bool CanBePrepared(const Saved<Expedition>& expedition) { return expedition->State() == ExpeditionState::Available && expedition->CanBeStaffed(); }

static bool IsMapWanted() {
    auto& tab = TheExpeditions().mapTab;
    if (tab->IsOpen() || tab->IsLocked() || !ExpeditionManager::HasInstance()) return false;
    return std::ranges::any_of(ExpeditionManager::Instance()->ActiveExpeditions(), CanBePrepared);
}

static bool GoToCamp(Hand& hand) {
    if (!IsMapWanted()) return false;
    return std::ranges::any_of(TheWorld().FindAll<TabButton>(), [&](auto* section) {
        return section->tabData->name == "CampSection" && !section->tabData->IsOpen() && hand.Tap(section->GetObject());
    });
}
static const PlayerMove goToCamp("goes to the camp to send an expedition", 120, GoToCamp);

static bool OpenMap(Hand& hand) {
    auto* map = Hand::FindButton("MapTab");
    return map && Hand::CanReach(map->GetObject()) && IsMapWanted() && hand.Tap(map->GetObject());
}
static const PlayerMove openMap("looks where an expedition could go", 60, OpenMap);

static bool ChooseExpedition(Hand& hand) {
    constexpr double late = 1200;  // seconds: he usually plays for half an hour
    auto entries = TheWorld().FindAll<UIMapTab>();
    std::ranges::stable_sort(entries, {}, [](auto* entry) { return entry->Shown()->Duration().GetTotalSeconds() * (Time::Unscaled() > late ? -1 : 1); });
    return std::ranges::any_of(entries, [&](auto* entry) {
        return Hand::CanReach(entry->GetObject()) && CanBePrepared(entry->Shown()) && hand.Tap(entry->GetObject());
    });
}
static const PlayerMove chooseExpedition("chooses an expedition", 0, ChooseExpedition);

static bool FindNext(Hand& hand) {
    auto* window = FindOpen<UIExpedition>();
    auto* next = window ? window->GetNextPlace() : nullptr;
    return next && Hand::CanReach(next->GetObject()) && CanBePrepared(window->Shown()) && hand.Tap(next->GetObject());
}
static const PlayerMove findNext("looks for somebody for an expedition", 0, FindNext);

static bool SendOff(Hand& hand) {
    auto* window = FindOpen<UIExpedition>();
    bool isReady = window && window->Shown()->State() == ExpeditionState::Available && window->Shown()->CanStartExpedition();
    return isReady && hand.Tap(window->beginButton->GetObject());
}
static const PlayerMove sendOff("sends an expedition off", 0, SendOff);

static bool ChooseLeader(Hand& hand) {
    auto* window = FindOpen<UIExpeditionLeader>();
    if (!window || window->HasLeader()) return false;
    return std::ranges::any_of(window->Cards(), [&](auto& card) { return card->IsFree() && hand.Tap(card->GetObject()); });
}
static const PlayerMove chooseLeader("chooses who leads an expedition", 0, ChooseLeader);

static bool ChooseAllies(Hand& hand) {
    auto* window = FindOpen<UIExpeditionAllies>();
    if (!window || window->GetFirstPlaceFree() < 0) return false;
    return std::ranges::any_of(window->Cards(), [&](auto& card) { return !card->Worker()->InUse() && !window->ComesAlong(card->Worker()) && hand.Tap(card->GetObject()); });
}
static const PlayerMove chooseAllies("chooses who goes on an expedition", 0, ChooseAllies);

static bool ChooseRequired(Hand& hand) {
    auto* window = FindOpen<UIExpeditionRequiredAlly>();
    return window && !window->HasWorker() && hand.Tap(window->uIWorker->GetObject());
}
static const PlayerMove chooseRequired("takes the one whom an expedition needs", 0, ChooseRequired);
