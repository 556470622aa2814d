// What is remembered of a building of the camp: its level, what is being done there, who works in it and what waits to be
// gathered. Only its BuildingData changes it, and every change is saved at once.
#pragma once
#include "engine/data/Fields.h"
#include "engine/time/DateTime.h"
#include <string>

class KV_SaveGroup;

class BuildingSaveData {
public:
    int Level = 1;           // 0 of what stood from the start, until its first upgrade
    int RemovedMinutes = 0;  // by skips, from the wait that is running
    int RVUseds = 0;         // skips of that wait
    int IndexAlly = -1;      // who works here
    float Storage = 0;       // produced earlier, not yet gathered
    bool Constructed = false;
    std::string StartConstructionString, StartUpgradeString;
    std::string StartProductionString, StartLastProductionString;  // since he works here; since the last store or gather
    bool InConstruction = false, Upgrading = false, UpgradeCompleted = false, Producting = false;

    DateTime StartConstructionTime, StartUpgradeTime, StartProductionTime, StartLastProductionTime;

    explicit BuildingSaveData(bool startConstructed = false) : Level(startConstructed ? 0 : 1), Constructed(startConstructed) {}
    /// Reads what was saved under that key, and mends what can't be.
    void Init(const Ref<KV_SaveGroup>& campSave, const std::string& key, bool startConstructed, int maxLevel);
    void Save() const;
    bool WasMended() const { return wasMended; }

    void StartConstruction();
    void OnFinishConstruction();
    void StartUpgrade();
    void OnFinishUpgrade();
    void Upgrade();
    void RemoveMinutes(int amountMinutes);
    void SetWorker(int indexAlly);  // -1: nobody
    void StoreResource(float amount, TimeSpan begun = {});  // so much of the next tick has passed
    void GatherStorageResources(float rest);
    bool HasResourceToGather() const { return Storage >= 1; }

    FIELDS(BuildingSaveData, NoBase, Level, RemovedMinutes, RVUseds, IndexAlly, Storage, Constructed, StartConstructionString,
           StartUpgradeString, StartProductionString, StartLastProductionString, InConstruction, Upgrading, UpgradeCompleted, Producting)

private:
    void Mend(int maxLevel);
    void ReadTime(std::string& text, DateTime& time);
    void EndWait();  // its skips go with it

    Ref<KV_SaveGroup> campSave;
    std::string key;
    bool wasMended = false;
};
