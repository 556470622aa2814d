// The saved state of a building of the camp: its level, its construction or upgrade, its worker, and what waits to be gathered.
// Only its BuildingData changes it, and every change is saved at once.
#pragma once
#include "engine/data/Fields.h"
#include "engine/time/DateTime.h"
#include <string>

class KV_SaveGroup;

class BuildingSaveData {
public:
    int Level = 1;           // 0 for buildings that stand from the start, until their first upgrade
    int RemovedMinutes = 0;  // by which the present construction or upgrade was shortened
    int RVUseds = 0;         // how often it was shortened
    int IndexAlly = -1;      // the worker's index; -1: none
    float Storage = 0;       // produced before StartLastProductionTime, not yet gathered
    bool Constructed = false;
    std::string StartConstructionString, StartUpgradeString;
    std::string StartProductionString, StartLastProductionString;  // when the worker came; when Storage was last updated
    bool InConstruction = false, Upgrading = false, UpgradeCompleted = false, Producting = false;

    DateTime StartConstructionTime, StartUpgradeTime, StartProductionTime, StartLastProductionTime;

    explicit BuildingSaveData(bool startConstructed = false) : Level(startConstructed ? 0 : 1), Constructed(startConstructed) {}
    /// Reads what was saved under that key, and repairs impossible values.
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
    void StoreResource(float amount, TimeSpan begun = {});  // begun: how much of the next tick has passed
    void GatherStorageResources(float rest);
    bool HasResourceToGather() const { return Storage >= 1; }

    FIELDS(BuildingSaveData, NoBase, Level, RemovedMinutes, RVUseds, IndexAlly, Storage, Constructed, StartConstructionString,
           StartUpgradeString, StartProductionString, StartLastProductionString, InConstruction, Upgrading, UpgradeCompleted, Producting)

private:
    void Mend(int maxLevel);
    void ReadTime(std::string& text, DateTime& time);
    void EndWait();  // forgets how much a construction or upgrade was shortened

    Ref<KV_SaveGroup> campSave;
    std::string key;
    bool wasMended = false;
};
