// Which of the player's allies and heroes are busy, in a building of the camp or on an expedition. There is one Worker for each kind
// of ally; heroes lead expeditions. When the game starts, those who are saved as busy, but are found nowhere, are free again.
#pragma once
#include "game/camp/model/Worker.h"
#include "game/core/pools/Singleton.h"
#include "game/hero/HeroShared.h"

class BuildingData;
class KV_SaveGroup;

class WorkersManager : public Singleton<WorkersManager> {
public:
    using Workers = std::vector<Ref<Worker>>;

    Usual<KV_SaveGroup> workersSave;

    // ---- allies
    Ref<Worker> GetWorker(int indexAlly) const;     // the Worker with that ally's name; none if the index is invalid
    Ref<Worker> GetSpecifWorker(int allyIndex);     // the same, with its copy of the busy state updated
    const WorkerSave* GetWorkerSave(int indexAlly);  // nullptr: the ally is free
    Workers GetUnlockedWorkers();
    Workers GetFreeWorkers();
    bool IsUnlockedWorker(const Ref<Worker>&) const;
    /// Saves the worker as busy; call Worker::SetUsing before. Does nothing if he is busy already.
    void StartUseWorker(const Ref<Worker>&);
    void StopUseWorker(const Ref<Worker>&);
    /// Puts the worker into the building, in place of its present one; does nothing if he is busy. nullptr leaves it without a worker.
    void Assign(const Ref<Worker>&, BuildingData&);
    const std::vector<WorkerSave>& WorkersInUsing() { Load(); return workersInUsing; }

    // ---- leaders; their numbers are indices into TheHero().heroes
    int GetLeaderIndex(const Ref<HeroData>&) const;  // -1 if the list doesn't have him
    Ref<HeroData> GetLeader(int protagonist) const;
    std::vector<Ref<HeroData>> GetUnlockedLeaders() const;
    std::vector<Ref<HeroData>> GetFreeProtagonists();
    bool IsLeaderWorking(const Ref<HeroData>& hero) { return GetProtagonistUsage(hero); }
    ExpeditionPlace GetExpeditionLeader(const Ref<HeroData>&);
    const HeroesUsage* GetProtagonistUsage(const Ref<HeroData>&);
    void StartUseLeader(const Ref<HeroData>&, ExpeditionPlace);
    void StopUseLeader(const Ref<HeroData>& hero) { StopUseLeader(GetLeaderIndex(hero)); }
    void StopUseLeader(int protagonist);
    const std::vector<HeroesUsage>& HeroesInUsing() { Load(); return heroesInUsing; }

    /// Takes all who are on expeditions, and frees everybody else who is saved as away.
    void KeepAway(const std::vector<int>& allies, const std::vector<int>& leaders);

    FIELDS(WorkersManager, Singleton, workersSave)
    void FindMistakes(Mistakes&) const;

protected:
    void OnCreate() override;

private:
    void Load();
    void Save();
    void CheckWorkers();  // compares the saved workers with the camp's buildings
    void Release(const char* why, const std::function<bool(const WorkerSave&)>& isNowhere);
    void Report(std::size_t released, const char* why);

    std::vector<WorkerSave> workersInUsing;
    std::vector<HeroesUsage> heroesInUsing;
    bool loaded = false;
};
