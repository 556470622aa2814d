// An ally kind at work, in a building of the camp or on an expedition. Whether he is busy is saved by the WorkersManager:
// what stands here is as true as the last list that it handed out.
#pragma once
#include "game/camp/model/WorkerBonus.h"

class Sprite;

class Worker : public ConfigAsset {
public:
    Needed<WorkerBonus> Bonus;

    int IndexAlly = 0;  // of his kind in the roster's catalogue; the manager numbers them
    Ref<Sprite> Icon;   // his kind's
    bool InExpedition = false, InWorking = false;
    std::string Place;  // the building where he works

    bool InUse() const { return InExpedition || InWorking; }
    bool IsElsewhere(const std::string& place) const { return InUse() && Place != place; }
    bool HasBonus(const std::string& buildingPlace) const;  // so that it brings something
    bool CanUseCampBonus(const std::string& buildingPlace) const { return Bonus->CountsIn(buildingPlace); }
    std::string GetCampTalent() const;        // "+25% production · Canteen"
    std::string GetPlacesExpedition() const;  // all where he helps: "New Orleans, Houston and Memphis"
    std::string GetExpeditionTalent() const;  // "+10% food around New Orleans"
    std::string GetOccupation() const;  // "Busy: Foundry", for the player; nothing for who is free
    void SetUsing(const WorkerSave&);
    void SetNoUsing() { SetUsing({}); }

    FIELDS(Worker, ConfigAsset, Bonus)

protected:
    void OnEnable() override { SetNoUsing(); }
};
