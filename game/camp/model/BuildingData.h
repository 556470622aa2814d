// A building of the camp: what designers set about it, and its present state. Everything that can happen to a building, from its
// construction to its last upgrade, is a function of this class. What it has produced is computed whenever somebody asks. Panels
// take the payment first, then call these functions.
//
//   Available -StartConstruction-> InConstruction -> Waiting -SetWorker-> Producing
//   Waiting, Producing -StartUpgrade-> Upgrading -> UpgradeCompleted -UpgradeBuilding (a tap)-> Waiting
//
// BuildingData_Production.cpp has the production. The CampSectionManager initializes all buildings, and ends their constructions and
// upgrades in time.
#pragma once
#include "engine/figure/Words.h"
#include "engine/object/ConfigAsset.h"
#include "engine/object/Math.h"
#include "engine/text/Texts.h"
#include "engine/ui/look/Words.h"
#include "game/camp/model/BuildingSaveData.h"
#include "game/camp/types.h"
#include "game/economy/Purchase.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/library/KV_Time.h"

class AwardCustomFormula;
class BuildingResourceProduction;
class BuildingUpgradeData;
class CampTimeReduction;
class KV_SoundSet;
class LockAny;
class ProductionBonus;
class Sprite;
class Worker;
class WorkerBonus;
enum class AllyType;

class BuildingData : public ConfigAsset {
public:
    static constexpr int maxSkips = 4;  // how often one construction or upgrade can be shortened

    // ---- what designers set
    int MaxLevel = 100;
    bool AffectedByBoost = true;
    Vector3 BuildingNameOffset{0};  // of the name sign, from the building, in the world's axes
    bool StartConstructed = false;                  // stands from the start of the game, at level 0
    LocalizedString Name, Description;
    LocalizedString Benefit;  // text: what its product is good for on the road
    ::BuildingType BuildingType = ::BuildingType::Building;
    CampBuilding Kind{};  // by which quests name the building
    std::string Place;    // key under which it is saved and by which workers name it; the asset's name unless set
    ColourWord Colour{"umber"};  // of the building's name in the text of a worker's talent
    FigureWord Figure;    // shown in the building's panel
    Ref<Sprite> SmallPanel, BigPanel, ManagementPanel;
    int ExperiencePerGathered = 0;
    Ref<AwardCustomFormula> ExperienceOfStorage;  // for gathering a full storage; used where amounts grow too fast for experience by unit
    Ref<LockAny> Lock;
    Purchase ConstructionCost;
    KV_Time ConstructionTime;
    Usual<KV_SoundSet> workBegin{"SFX_Work"}, upgradeConstructionBegin{"SFX_Build"}, upgradeConstructionComplete{"SFX_Built"},
        Gather{"SFX_Gather"}, reduceTime{"SFX_Hurry"}, CompleteInstantly{"SFX_Hurry"};
    Ref<BuildingResourceProduction> ResourceProduction;  // for BuildingType::Building only
    Needed<BuildingUpgradeData> Upgrade;
    Ref<::ProductionBonus> ProductionBonus;              // for BuildingType::OtherStructure only
    Usual<CampTimeReduction> TimeReduction;

    // ---- events; a listener may leave out the parameters
    Event<Ref<BuildingData>> onStartConstruction, onFinishConstruction, onStartUpgrade, onEndUpgraded;  // the last: its time is over
    Event<Ref<BuildingData>> onLevelUpgraded;                                                          // a tap has given it the new level
    Event<Ref<BuildingData>, Ref<Worker>> onUpdateWorker;                                              // no worker: the last one has left
    Event<Ref<BuildingData>> onRemoveMinutes, onCompleteInstantly;
    KV_ObserverEvent<Ref<BuildingData>> OnInitialize;

    // ---- state
    void Initialize();
    bool Initialized() const { return initialized; }
    bool WasMended() const { return data.WasMended(); }  // the saved state was impossible and has been repaired
    BuildingState State() const;
    int Level() const { return data.Level; }
    bool Maxed() const { return Level() >= MaxLevel; }
    bool Constructed() const { return data.Constructed; }
    bool Locked() const;  // doesn't matter for an OtherStructure: see State()
    bool IsBuilt() const;  // its construction is over; also true during an upgrade
    int IndexAlly() const { return data.IndexAlly; }
    Ref<Worker> GetWorker() const;
    AllyType WorkerType() const;

    // ---- building and upgrading
    void StartConstruction();
    void FinishConstruction();
    bool IsDone() const { return State() == BuildingState::UpgradeCompleted; }
    bool IsStorageFull() const { return BuildingType == BuildingType::Building && IsBuilt() && Full(); }
    bool CanBeRaised() const;  // it can be built or upgraded now, or a finished upgrade waits for a tap
    bool CanUpgrade() const;  // the building is ready for an upgrade, and the player can pay for it
    void StartUpgrade();      // stores what was produced so far; the worker leaves
    void FinishUpgrade();
    void UpgradeCompleteInstantly();
    void UpgradeBuilding();   // gives a completed upgrade its new level
    void UpdateBuilding();    // ends a construction or upgrade whose time is over
    TimeSpan TimeRemainingConstruction() const;  // never below 0
    TimeSpan TimeRemainingUpgrade() const;
    int RVUsed() const { return data.RVUseds; }  // how often the present construction or upgrade was shortened
    bool MaxRVUse() const { return data.RVUseds >= maxSkips; }
    bool CanRemoveMinutes() const;
    void RemoveMinutes();
    void SetWorker(const Ref<Worker>&);  // nullptr: nobody. Call WorkersManager::Assign instead, which also marks the worker as busy

    // ---- production
    float Produced() const;  // the amount that can be gathered now
    std::string GetAmountText(float counted) const;  // of the resource, rounded down: "1.2K"
    bool Full() const { return Produced() >= CurrentStorage(); }
    float CurrentStorage() const { return GetStorage(data.Level); }
    float NextStorage() const { return GetStorage(std::min(data.Level + 1, MaxLevel)); }
    TimeSpan TimeUntilFull() const;
    float GetPaceSeconds() const { return GetPaceSeconds(data.Level); }  // length of a tick, without the worker's bonus
    float GetPaceSeconds(int level) const;
    float GetBuildingProduction() const { return GetBuildingProduction(data.Level); }  // amount of a tick, without any bonus
    float GetBuildingProduction(int level) const;
    float GetTickSeconds(int level) const;  // length of a tick, with the present worker's bonus
    float GetYield(int level) const;        // amount of such a tick, with all present bonuses and a running boost
    float GetBoostGain() const;  // a boost's share of the production: it multiplies only the plain amount
    float GetStorageLimit() const { return CurrentStorage() * GetBonusStorage(); }  // with the worker's bonus
    float GetNextStorageLimit() const { return NextStorage() * GetBonusStorage(); }
    /// Stores what the completed ticks have produced; the tick in progress goes on. Call it before anything changes the production rate.
    /// forgetsBoost also stores what the boost has added to the tick in progress: needed before that tick is cut short or another boost
    /// begins, since only the latest boost is remembered.
    void Settle(bool forgetsBoost = false);
    bool HasResourceToGather() const;
    float GatherExp() const;       // call it before GatherResource, which empties the storage
    float GatherResource();
    void FillStorage();            // for developers

    FIELDS(BuildingData, ConfigAsset, MaxLevel, AffectedByBoost, BuildingNameOffset, StartConstructed, Name, Description, Benefit, BuildingType,
           Kind, Place, Colour, Figure, SmallPanel, BigPanel, ManagementPanel, ExperiencePerGathered, ExperienceOfStorage, Lock, ConstructionCost,
           ConstructionTime, workBegin, upgradeConstructionBegin, upgradeConstructionComplete, Gather, reduceTime, CompleteInstantly,
           ResourceProduction, Upgrade, ProductionBonus, TimeReduction)
    IDENTITY(Kind)
    OPERATIONS(BuildingData, UpgradeBuilding)
    void FindMistakes(Mistakes&) const;

protected:
    void OnEnable() override { if (Place.empty()) Place = name; }
    void OnDisable() override;

private:
    TimeSpan RemainingOf(DateTime start, float seconds) const;
    float GetStorage(int level) const;
    Ref<WorkerBonus> FindBonus(BonusCampType) const;
    float GetBonus(BonusCampType) const;
    float GetBonusPace() const { return GetBonus(BonusCampType::Pace); }
    float GetBonusStorage() const { return GetBonus(BonusCampType::Storage); }
    float GetTickAmount(int level, float bonusStorage) const;  // without the bonuses of camp, structures and boost
    float GetMadeIn(float ticks, int level) const;
    float GetBoostOfTick(int level) const;
    float GetBoosted(DateTime from, DateTime to) const;

    struct Work {
        float made = 0;          // by completed ticks
        float boostOfBegun = 0;  // what a boost has added so far to the tick in progress
        DateTime begun;          // start of the tick in progress
    };
    Work Count(DateTime now) const;  // what was produced since the last Settle; changes nothing
    float GetStored(float made) const;
    float GetProduced(DateTime now) const;

    BuildingSaveData data;
    bool initialized = false;
};
