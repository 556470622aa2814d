// All buildings of the camp, wherever the player is in the game: ends their constructions and upgrades in time, gathers what they
// produced, lights the camp's red dot, and schedules notifications when the player leaves the game. content/camp/ has the lists.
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
    Ref<BuildingData> GetBuilding(CampBuilding) const;  // none if it is in neither list
    static Ref<BuildingData> FindAt(const std::string& place);  // by BuildingData::Place, such as "Movie Theatre"
    static std::string GetName(const std::string& place);       // in the player's language; empty if no building has this Place
    int GetBuildingLevel(CampBuilding) const;           // 0 until its construction begins
    int GetAmountConstructed() const;                   // including those under construction, without wall and gate
    TimeSpan GetLongestWork() const;                   // time until the last construction or upgrade of `buildings` is over
    TimeSpan GetTimeUntilAllFull() const;              // 0 if nobody works
    float GetBuildPercent() const;                      // what structures add to the production of each building
    float GetBuildPercentBonus() const;                 // the same as a factor

    /// Settles all buildings (BuildingData::Settle). Call it before anything changes what all of them produce: the camp's level, a
    /// structure, a new boost.
    static void SettleAll(bool forgetsBoost = false);
    bool HasResourceToGather() const;
    void GatherResources(Gathered& resources, float& exp);
    void GatherResources(const Ref<BuildingData>&, Gathered& resources, float& exp);
    double GatheredInAll() const { return gatheredInAll; }  // since the game was started, over all currencies; money counts in kills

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
