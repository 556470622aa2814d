// The camp's buildings while the game runs, wherever the player is: it lets their time pass, gathers what they produced,
// lights the camp's red dot, and leaves notices when the player goes. Its lists are in content/camp/.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/time/DateTime.h"
#include "engine/time/Interval.h"
#include "game/camp/types.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/core/pools/Singleton.h"
#include "game/economy/types.h"

class BuildingData;
class KV_NotificationData;

class CampSectionManager : public Singleton<CampSectionManager> {
public:
    using Gathered = KV_Dictionary<Currency, double>;

    std::vector<Needed<BuildingData>> buildings, others;  // those that produce; structures
    Usual<KV_NotificationData> storagesFull, buildingDone;

    Event<> onBuildingLevelUp, onBuildingBuild;
    KV_ObserverEvent<> OnGatherResources, OnInitialize;

    bool Initialized() const { return initialized; }
    const std::vector<Needed<BuildingData>>& Buildings() const { return buildings; }
    Ref<BuildingData> GetBuilding(CampBuilding) const;  // none if it isn't there
    static Ref<BuildingData> FindAt(const std::string& place);  // "Movie Theatre"
    static std::string GetName(const std::string& place);       // in the player's language; nothing for none of them
    int GetBuildingLevel(CampBuilding) const;           // 0 until somebody builds it
    int GetAmountConstructed() const;                   // or begun; wall and gate don't count
    TimeSpan GetLongestWork() const;                   // that is being built or upgraded
    TimeSpan GetTimeUntilAllFull() const;              // none if nobody works
    float GetBuildPercent() const;                      // what structures add to every production
    float GetBuildPercentBonus() const;                 // the same as a factor

    /// Comes before anything that changes what all of them produce: the camp's level, a structure, a new boost. BuildingData::Settle
    static void SettleAll(bool forgetsBoost = false);
    bool HasResourceToGather() const;
    void GatherResources(Gathered& resources, float& exp);
    void GatherResources(const Ref<BuildingData>&, Gathered& resources, float& exp);
    double GatheredInAll() const { return gatheredInAll; }  // since the game began, of all kinds; money in kills

    FIELDS(CampSectionManager, Singleton, buildings, others, storagesFull, buildingDone)
    void FindMistakes(Mistakes&) const;

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnPause(bool isPaused) override;
    int GetOrder() const override { return -20; }

private:
    void Begin(BuildingData&);
    void OnStartWork();
    void OnLevelUpgraded();
    void OnFinishConstruction();
    bool IsAny(bool (BuildingData::*)() const) const;
    double Gather(BuildingData&, Gathered& resources, float& exp);

    bool initialized = false;
    Interval contUpdate{0.8f};
    double gatheredInAll = 0;
};
