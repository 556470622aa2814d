/*
 * Carries out developers' commands on the running camp by calling the game's own objects, and
 * keeps no state between calls. Commands for buildings walk the list that GetAll() builds anew
 * each time, and those for expeditions walk the manager's active ones. Order matters in the larger
 * commands: allies are recruited first, because Staff and Send then take their people from the
 * free workers. A number that picks one building or expedition counts from 1.
 */
#include "app/console/CampCommands.h"
#include "engine/data/Content.h"
#include "engine/system/Log.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/CampBoard.h"
#include "game/camp/CampShared.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/camp/model/WorkersManager.h"
#include "game/progression/LockAny.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/ui/tabs/TabLockedButton.h"

static bool HasCamp() {
    if (CampSectionManager::HasInstance()) return true;
    Log::Warning("[Camp] There is none before the battle has begun: give the command later");
    return false;
}

// The others follow the buildings, so with 5 buildings number 5 is the last of them and number 6
// the first of the others. Without a camp the list is empty, and loops over it do nothing.
std::vector<Ref<BuildingData>> CampCommands::GetAll() {
    if (!HasCamp()) return {};
    auto camp = CampSectionManager::Instance();
    std::vector<Ref<BuildingData>> all(camp->buildings.begin(), camp->buildings.end());
    all.insert(all.end(), camp->others.begin(), camp->others.end());
    return all;
}

// Brings a building up one level per round, from whatever state it is in: work already under way
// is finished before the loop starts a new upgrade. The target is capped at MaxLevel, so level 30
// with a MaxLevel of 10 stops at 10 instead of looping on. A building already above the target
// keeps its level.
static void GrowTo(BuildingData& building, int level) {
    if (building.Lock) building.Lock->Unlock();
    if (building.State() == BuildingState::Available) building.StartConstruction();
    building.FinishConstruction();
    building.FinishUpgrade();
    building.UpgradeBuilding();
    while (building.Level() < std::min(level, building.MaxLevel)) {
        building.StartUpgrade();
        building.FinishUpgrade();
        building.UpgradeBuilding();
    }
}

/// Puts a free worker into a building; recruits allies until there is one.
static void Staff(BuildingData& building) {
    // The free workers are asked for again after each recruit, so recruiting stops at the first
    // one that is free. If the whole roster yields none, the building stays without a worker.
    auto workers = WorkersManager::Instance();
    if (building.State() != BuildingState::Waiting || building.BuildingType != BuildingType::Building) return;
    auto& roster = *TheAllies().roster;
    for (std::size_t i = 0; workers->GetFreeWorkers().empty() && i < roster.allies.size(); ++i) roster.Recruit(roster.allies[i], true);
    if (auto free = workers->GetFreeWorkers(); !free.empty()) workers->Assign(free.front(), building);
}

/// Recruits one ally each of as many kinds as a player has at that camp level.
static void BringPeople(int level) {
    // The division drops the remainder: level 5 gives 6 + 2 = 8 allies, level 40 gives 26. A
    // shorter roster ends the loop earlier.
    auto& roster = *TheAllies().roster;
    for (std::size_t i = 0; i < roster.allies.size() && int(i) < 6 + level / 2; ++i) roster.Recruit(roster.allies[i], true);
}

void CampCommands::Grow(int level) {
    if (!HasCamp()) return;
    Statics<Content>().Find<TabLockedButton>("CampLock")->Unlock();
    BringPeople(level);
    // GrowTo has to come before Staff, which passes over a building that isn't Waiting.
    for (auto& building : CampCommands::GetAll()) {
        GrowTo(*building, level);
        Staff(*building);
    }
}

// Only ever raises the level. The cap at MaxLevel lets the loop end when a higher one is asked
// for.
void CampCommands::SetCampLevel(int level) {
    if (!HasCamp()) return;
    auto& camp = *TheCamp().campLevel;
    while (camp.GetLevel() < std::min(level, camp.MaxLevel)) camp.ForceLevelUpgrade();
}

void CampCommands::FillStorages(int) {
    for (auto& building : CampCommands::GetAll()) if (building->BuildingType == BuildingType::Building) building->FillStorage();
}

static void Raise(std::string_view event, int number) { Statics<Content>().Find<BuildingDataEvent>(event)->Raise(CampCommands::GetAll()[number - 1]); }

void CampCommands::OpenWorkers(int number) { Raise("OpenBuildingManagement", number); }

// The state decides which event is raised, and so which panel opens. Waiting and Producing share
// one; a state not listed here opens nothing.
void CampCommands::Open(int number) {
    switch (GetAll()[number - 1]->State()) {
        case BuildingState::Available: return Raise("OpenBuildStructure", number);
        case BuildingState::InConstruction: return Raise("OpenConstructingStructure", number);
        case BuildingState::Upgrading: return Raise("OpenUpgradingStructure", number);
        case BuildingState::Waiting: case BuildingState::Producing: return Raise("OpenConstructedStructure", number);
        default: return;
    }
}

void CampCommands::BeginWaits(int) {
    for (auto& building : CampCommands::GetAll()) {
        // The state is read once, before anything starts, so a building whose construction begins
        // here isn't also upgraded in the same pass.
        BuildingState state = building->State();
        if (state == BuildingState::Available) building->StartConstruction();
        if (state == BuildingState::Waiting || state == BuildingState::Producing) building->StartUpgrade();
    }
}

void CampCommands::FinishWaits(int) {
    for (auto& building : CampCommands::GetAll()) {
        building->FinishConstruction();
        building->FinishUpgrade();
    }
}

void CampCommands::OpenMap(int level) {
    for (auto* lock : {"CampLock", "MapLock"}) Statics<Content>().Find<TabLockedButton>(lock)->Unlock();
    BringPeople(level);
}

// The caller must have checked CanBeStaffed(), since front() needs a list that isn't empty. Each
// worker is marked as used before the next round asks for the free ones again, so that one ally
// doesn't fill two places. The expedition starts only once all allies and the leader are set.
static void Send(Expedition& expedition) {
    auto workers = WorkersManager::Instance();
    for (int i = 0; i < expedition.AlliesRequired(); ++i) {
        auto worker = workers->GetFreeWorkers().front();
        worker->SetUsing({worker->IndexAlly, true, false, std::string(EnumName(expedition.Place))});
        workers->StartUseWorker(worker);
        expedition.SetAlly(i, worker);
    }
    auto leader = workers->GetFreeProtagonists().front();
    workers->StartUseLeader(leader, expedition.Place);
    expedition.SetLeader(leader);
    expedition.StartExpedition();
}

void CampCommands::SendExpeditions(int most) {
    if (!HasCamp()) return;
    BringPeople(40);
    // The count goes down last in the condition, so expeditions that fail an earlier check don't
    // use it up: with 2, the first two that fit are sent and the third finds 0. CanBeStaffed() is
    // asked for each in turn, after the earlier ones have taken their people.
    for (auto& expedition : ExpeditionManager::Records(ExpeditionManager::Instance()->ActiveExpeditions()))
        if (expedition->State() == ExpeditionState::Available && !expedition->NeedSpecificAlly() && expedition->CanBeStaffed() && most-- > 0)
            Send(*expedition);
}

void CampCommands::FinishExpeditions(int) {
    for (auto& expedition : ExpeditionManager::Records(ExpeditionManager::Instance()->ActiveExpeditions())) {
        if (expedition->State() != ExpeditionState::InProgress) continue;
        // Rounded up, because whole minutes are removed: with 90.2 left, 90 would leave the
        // expedition short of its end, while 91 gets past it.
        expedition->RemovedMinutes += int(std::ceil(expedition->RemainingTime().TotalMinutes()));
        expedition->UpdateExpedition();
    }
}

std::vector<std::string> CampCommands::GetCities() {
    std::vector<std::string> cities;
    for (auto& expedition : ExpeditionManager::Instance()->ActiveExpeditions()) cities.emplace_back(EnumName(expedition->Place));
    return cities;
}

void CampCommands::CompleteExpedition(int number) {
    auto& expedition = ExpeditionManager::Instance()->ActiveExpeditions()[number - 1];
    if (expedition->State() != ExpeditionState::InProgress) return;
    // Takes off 1440 minutes, however many are left; with 30 hours to go, 6 remain.
    expedition->RemovedMinutes += 24 * 60;
    expedition->Save(true);
    expedition->UpdateExpedition();
}
