#include "game/camp/model/WorkersManager.h"
#include "engine/data/Content.h"
#include "engine/object/Contains.h"
#include "engine/system/Log.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesCollection.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/expeditions/types.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(WorkersManager);

void WorkersManager::OnCreate() {
    auto& allies = TheAllies().roster->allies;
    for (std::size_t i = 0; i < allies.size(); ++i)
        if (auto worker = GetWorker(int(i))) {
            worker->IndexAlly = int(i);
            worker->Icon = allies[i]->AllyNormalIcon;
        }
    Load();
}

void WorkersManager::FindMistakes(Mistakes& mistakes) const {
    for (auto& ally : TheAllies().roster->allies)
        if (ally && !Statics<Content>().Find<Worker>(ally->name))
            mistakes.Add("workers", fmt::format("\"@{}\" can't work: there is no Worker of that name", ally->name));
}

void WorkersManager::Load() {
    if (std::exchange(loaded, true) || !workersSave) return;
    workersInUsing = workersSave->Get<std::vector<WorkerSave>>("Workers");
    heroesInUsing = workersSave->Get<std::vector<HeroesUsage>>("Heroes");
    if (!CampSectionManager::HasInstance()) return;
    auto camp = CampSectionManager::Instance();
    if (camp->Initialized()) CheckWorkers();
    else camp->OnInitialize.Register(this, &WorkersManager::CheckWorkers);
}

void WorkersManager::Save() {
    workersSave->Set("Workers", workersInUsing, false);
    workersSave->Set("Heroes", heroesInUsing);
}

// ---- at the start: workers who are saved as busy, but work nowhere, are free again

void WorkersManager::CheckWorkers() {
    auto& buildings = CampSectionManager::Instance()->Buildings();
    auto worksAt = [](const WorkerSave& save, auto& building) {
        return building->Place == save.Place && building->IndexAlly() == save.IndexAlly && building->State() == BuildingState::Producing;
    };
    Release("works nowhere", [&](const WorkerSave& save) {
        return !save.InExpedition && std::ranges::none_of(buildings, [&](auto& building) { return worksAt(save, building); });
    });
    for (auto& building : buildings)
        if (building->State() == BuildingState::Producing && !GetWorkerSave(building->IndexAlly()))
            workersInUsing.push_back({building->IndexAlly(), false, true, building->Place});
}

void WorkersManager::KeepAway(const std::vector<int>& allies, const std::vector<int>& leaders) {
    Load();
    Release("is on no expedition", [&](const WorkerSave& save) { return save.InExpedition && !Contains(allies, save.IndexAlly); });
    Report(std::erase_if(heroesInUsing, [&](const HeroesUsage& usage) { return !Contains(leaders, usage.Protagonist); }), "leads no expedition");
}

void WorkersManager::Release(const char* why, const std::function<bool(const WorkerSave&)>& isNowhere) {
    Report(std::erase_if(workersInUsing, isNowhere), why);
}

void WorkersManager::Report(std::size_t released, const char* why) {
    if (!released) return;
    Log::Warning("[Camp] {} who were saved as busy are free again: each {}", released, why);
    Save();
}

// ---- allies

Ref<Worker> WorkersManager::GetWorker(int indexAlly) const {
    auto& allies = TheAllies().roster->allies;
    return indexAlly >= 0 && indexAlly < int(allies.size()) ? Statics<Content>().Find<Worker>(allies[indexAlly]->name) : nullptr;
}

const WorkerSave* WorkersManager::GetWorkerSave(int indexAlly) {
    Load();
    auto save = std::ranges::find(workersInUsing, indexAlly, &WorkerSave::IndexAlly);
    return save == workersInUsing.end() ? nullptr : &*save;
}

Ref<Worker> WorkersManager::GetSpecifWorker(int allyIndex) {
    auto worker = GetWorker(allyIndex);
    auto* save = GetWorkerSave(allyIndex);
    if (worker) worker->SetUsing(save ? *save : WorkerSave());
    return worker;
}

WorkersManager::Workers WorkersManager::GetUnlockedWorkers() {
    Workers unlocked;
    for (int index : TheAllies().roster->collection->AlliesUnlocked())
        if (auto worker = GetSpecifWorker(index)) unlocked.push_back(worker);
    return unlocked;
}

WorkersManager::Workers WorkersManager::GetFreeWorkers() {
    Workers free = GetUnlockedWorkers();
    std::erase_if(free, [](auto& worker) { return worker->InUse(); });
    return free;
}

bool WorkersManager::IsUnlockedWorker(const Ref<Worker>& worker) const { return Contains(TheAllies().roster->collection->AlliesUnlocked(), worker->IndexAlly); }

void WorkersManager::StartUseWorker(const Ref<Worker>& worker) {
    if (GetWorkerSave(worker->IndexAlly)) return;
    workersInUsing.push_back({worker->IndexAlly, worker->InExpedition, worker->InWorking, worker->Place});
    Save();
}

void WorkersManager::StopUseWorker(const Ref<Worker>& worker) {
    if (!worker) return;  // the ally's kind exists only in a later version of the game
    Load();
    if (std::erase_if(workersInUsing, [&](auto& save) { return save.IndexAlly == worker->IndexAlly; })) Save();
}

void WorkersManager::Assign(const Ref<Worker>& worker, BuildingData& building) {
    if (worker && GetWorkerSave(worker->IndexAlly)) return;
    if (auto before = building.GetWorker()) {
        before->SetNoUsing();
        StopUseWorker(before);
    }
    if (worker) {
        worker->SetUsing({worker->IndexAlly, false, true, building.Place});
        StartUseWorker(worker);
    }
    building.SetWorker(worker);
}

// ---- leaders

int WorkersManager::GetLeaderIndex(const Ref<HeroData>& hero) const {
    auto& all = TheHero().heroes->View();
    auto found = std::ranges::find(all, hero);
    return found == all.end() ? -1 : int(found - all.begin());
}

Ref<HeroData> WorkersManager::GetLeader(int protagonist) const {
    auto& all = TheHero().heroes->View();
    return protagonist >= 0 && protagonist < int(all.size()) ? all[protagonist] : nullptr;
}

std::vector<Ref<HeroData>> WorkersManager::GetUnlockedLeaders() const {
    std::vector<Ref<HeroData>> unlocked = TheHero().heroes->GetValue();
    std::erase_if(unlocked, [](auto& hero) { return hero->Locked(); });
    return unlocked;
}

std::vector<Ref<HeroData>> WorkersManager::GetFreeProtagonists() {
    std::vector<Ref<HeroData>> free = GetUnlockedLeaders();
    std::erase_if(free, [this](auto& hero) { return IsLeaderWorking(hero); });
    return free;
}

const HeroesUsage* WorkersManager::GetProtagonistUsage(const Ref<HeroData>& hero) {
    Load();
    auto usage = std::ranges::find(heroesInUsing, GetLeaderIndex(hero), &HeroesUsage::Protagonist);
    return usage == heroesInUsing.end() ? nullptr : &*usage;
}

ExpeditionPlace WorkersManager::GetExpeditionLeader(const Ref<HeroData>& hero) {
    auto* usage = GetProtagonistUsage(hero);
    return usage ? usage->Place : ExpeditionPlace{};
}

void WorkersManager::StartUseLeader(const Ref<HeroData>& hero, ExpeditionPlace place) {
    if (GetProtagonistUsage(hero)) return;
    heroesInUsing.push_back({GetLeaderIndex(hero), place});
    Save();
}

void WorkersManager::StopUseLeader(int protagonist) {
    Load();
    if (std::erase_if(heroesInUsing, [&](auto& usage) { return usage.Protagonist == protagonist; })) Save();
}
