// An ally as a worker, in a building of the camp or on an expedition; each kind of ally has one Worker. The WorkersManager saves
// who is busy. The fields here are a copy, which it updates whenever it hands out the worker (GetSpecifWorker, GetUnlockedWorkers).
#pragma once
#include "game/camp/model/WorkerBonus.h"

class Sprite;

class Worker : public ConfigAsset {
public:
    Needed<WorkerBonus> Bonus;

    int IndexAlly = 0;  // index in AlliesManager::allies; set by the WorkersManager
    Ref<Sprite> Icon;   // the ally's; set by the WorkersManager
    bool InExpedition = false, InWorking = false;
    std::string Place;  // the building, or the name of the expedition's place

    bool InUse() const { return InExpedition || InWorking; }
    bool IsElsewhere(const std::string& place) const { return InUse() && Place != place; }
    bool HasBonus(const std::string& buildingPlace) const;  // his talent has an effect there
    bool CanUseCampBonus(const std::string& buildingPlace) const { return Bonus->CountsIn(buildingPlace); }
    std::string GetCampTalent() const;        // "+25% production · Canteen"
    std::string GetPlacesExpedition() const;  // where his talent counts: "New Orleans, Houston and Memphis"
    std::string GetExpeditionTalent() const;  // "+10% food around New Orleans"
    std::string GetOccupation() const;  // "Busy: Foundry", "Expedition: Denver" (also before it leaves); empty if the ally is free
    void SetUsing(const WorkerSave&);
    void SetNoUsing() { SetUsing({}); }

    FIELDS(Worker, ConfigAsset, Bonus)

protected:
    void OnEnable() override { SetNoUsing(); }
};
