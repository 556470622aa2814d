// Who of the player's allies and heroes is busy, in a building or on an expedition. There is one Worker for each ally kind;
// heroes lead expeditions. What is saved counts: when the game starts, whoever is busy nowhere is free again.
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
    Ref<Worker> GetWorker(int indexAlly) const;     // who bears the name of that ally kind; none for an index of nobody
    Ref<Worker> GetSpecifWorker(int allyIndex);     // and whether he is busy
    const WorkerSave* GetWorkerSave(int indexAlly);  // none: he is free
    Workers GetUnlockedWorkers();
    Workers GetFreeWorkers();
    bool IsUnlockedWorker(const Ref<Worker>&) const;
    /// Set what he does before. Who is busy already stays where he is.
    void StartUseWorker(const Ref<Worker>&);
    void StopUseWorker(const Ref<Worker>&);
    /// He works there from now on, in place of whoever did, unless he is busy. None: nobody does.
    void Assign(const Ref<Worker>&, BuildingData&);
    const std::vector<WorkerSave>& WorkersInUsing() { Load(); return workersInUsing; }

    // ---- leaders; they are numbered as in heros
    int GetLeaderIndex(const Ref<HeroData>&) const;  // -1: he isn't there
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

    /// All who are on expeditions: whoever else is saved as away is free again.
    void KeepAway(const std::vector<int>& allies, const std::vector<int>& leaders);

    FIELDS(WorkersManager, Singleton, workersSave)
    void FindMistakes(Mistakes&) const;

protected:
    void OnCreate() override;

private:
    void Load();
    void Save();
    void CheckWorkers();  // against the camp's buildings
    void Release(const char* why, const std::function<bool(const WorkerSave&)>& isNowhere);
    void Report(std::size_t released, const char* why);

    std::vector<WorkerSave> workersInUsing;
    std::vector<HeroesUsage> heroesInUsing;
    bool loaded = false;
};
