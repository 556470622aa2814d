// A building of the camp: what designers say about it, and what has become of it. It owns all that can happen to a building,
// from the first stone to the last upgrade, and works out what was produced whenever somebody asks. Panels pay first, then
// call it.
//
//   Available -StartConstruction-> InConstruction -> Waiting -SetWorker-> Producing
//   Waiting, Producing -StartUpgrade-> Upgrading -> UpgradeCompleted -UpgradeBuilding (a tap)-> Waiting
//
// BuildingData_Production.cpp has what it yields. The CampSectionManager begins them all and lets their time pass.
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
    static constexpr int maxSkips = 4;  // of one wait

    // ---- what designers set
    int MaxLevel = 100;
    bool AffectedByBoost = true;
    Vector3 BuildingNameOffset{0};  // from the building, in the world
    bool StartConstructed = false;                  // it stands from the beginning
    LocalizedString Name, Description;
    LocalizedString Benefit;  // what the player has on the road of what it yields
    ::BuildingType BuildingType = ::BuildingType::Building;
    CampBuilding Kind{};  // who it is for quests, and the name of its text
    std::string Place;    // under which it is saved: its own name, unless data says otherwise
    ColourWord Colour{"umber"};  // of its name, where the talents of many are compared
    FigureWord Figure;    // that its panel shows
    Ref<Sprite> SmallPanel, BigPanel, ManagementPanel;
    int ExperiencePerGathered = 0;
    Ref<AwardCustomFormula> ExperienceOfStorage;  // for a full one: where amounts grow too fast to count them
    Ref<LockAny> Lock;
    Purchase ConstructionCost;
    KV_Time ConstructionTime;
    Usual<KV_SoundSet> workBegin{"SFX_Work"}, upgradeConstructionBegin{"SFX_Build"}, upgradeConstructionComplete{"SFX_Built"},
        Gather{"SFX_Gather"}, reduceTime{"SFX_Hurry"}, CompleteInstantly{"SFX_Hurry"};
    Ref<BuildingResourceProduction> ResourceProduction;  // of a producing building
    Needed<BuildingUpgradeData> Upgrade;
    Ref<::ProductionBonus> ProductionBonus;              // of a structure
    Usual<CampTimeReduction> TimeReduction;

    // ---- what it tells; whoever listens may leave the building out
    Event<Ref<BuildingData>> onStartConstruction, onFinishConstruction, onStartUpgrade, onEndUpgraded;  // the upgrade waits for a tap
    Event<Ref<BuildingData>> onLevelUpgraded;                                                          // it was tapped
    Event<Ref<BuildingData>, Ref<Worker>> onUpdateWorker;                                              // none: he left
    Event<Ref<BuildingData>> onRemoveMinutes, onCompleteInstantly;
    KV_ObserverEvent<Ref<BuildingData>> OnInitialize;

    // ---- how it stands
    void Initialize();
    bool Initialized() const { return initialized; }
    bool WasMended() const { return data.WasMended(); }  // what was saved of it could not be
    BuildingState State() const;
    int Level() const { return data.Level; }
    bool Maxed() const { return Level() >= MaxLevel; }
    bool Constructed() const { return data.Constructed; }
    bool Locked() const;  // structures don't mind
    bool IsBuilt() const;  // it stands, whatever is done there
    int IndexAlly() const { return data.IndexAlly; }
    Ref<Worker> GetWorker() const;
    AllyType WorkerType() const;

    // ---- building and upgrading
    void StartConstruction();
    void FinishConstruction();
    bool IsDone() const { return State() == BuildingState::UpgradeCompleted; }
    bool IsStorageFull() const { return BuildingType == BuildingType::Building && IsBuilt() && Full(); }
    bool CanBeRaised() const;  // to its next level, or from the ground
    bool CanUpgrade() const;  // and pay for it
    void StartUpgrade();      // first stores what was produced; the worker leaves
    void FinishUpgrade();
    void UpgradeCompleteInstantly();
    void UpgradeBuilding();   // the next level, once it is completed
    void UpdateBuilding();    // ends the wait whose time has passed
    TimeSpan TimeRemainingConstruction() const;  // never below 0
    TimeSpan TimeRemainingUpgrade() const;
    int RVUsed() const { return data.RVUseds; }  // skips of this wait
    bool MaxRVUse() const { return data.RVUseds >= maxSkips; }
    bool CanRemoveMinutes() const;
    void RemoveMinutes();
    void SetWorker(const Ref<Worker>&);  // none: he leaves. The WorkersManager has to know, too

    // ---- production
    float Produced() const;  // that can be gathered
    std::string GetAmountText(float counted) const;  // in whole things: "1.2K"
    bool Full() const { return Produced() >= CurrentStorage(); }
    float CurrentStorage() const { return GetStorage(data.Level); }
    float NextStorage() const { return GetStorage(std::min(data.Level + 1, MaxLevel)); }
    TimeSpan TimeUntilFull() const;
    float GetPaceSeconds() const { return GetPaceSeconds(data.Level); }  // of a tick, without the worker's bonus
    float GetPaceSeconds(int level) const;
    float GetBuildingProduction() const { return GetBuildingProduction(data.Level); }  // of a tick, without any bonus
    float GetBuildingProduction(int level) const;
    float GetTickSeconds(int level) const;  // with the worker who is there
    float GetYield(int level) const;        // of such a tick at present, with all that adds to it
    float GetBoostGain() const;  // what a boost adds, as a share of all that is made here: it only doubles the plain amount
    float GetStorageLimit() const { return CurrentStorage() * GetBonusStorage(); }  // with the worker's bonus
    /// Puts the work done so far into the storage; the tick that has begun goes on. Call it before anything changes the pace. Before
    /// that tick ends early, or another boost begins, what the boost has added to it comes along: later nobody knows of it.
    void Settle(bool forgetsBoost = false);
    bool HasResourceToGather() const;
    float GatherExp() const;       // before GatherResource, which empties it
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
    float GetTickAmount(int level, float bonusStorage) const;  // without what adds to it
    float GetMadeIn(float ticks, int level) const;
    float GetBoostOfTick(int level) const;
    float GetBoosted(DateTime from, DateTime to) const;

    struct Work {
        float made = 0;          // in whole ticks
        float boostOfBegun = 0;  // what a boost has added so far to the tick that has begun
        DateTime begun;          // when it did
    };
    Work Count(DateTime now) const;  // since it was last settled; changes nothing
    float GetStored(float made) const;
    float GetProduced(DateTime now) const;

    BuildingSaveData data;
    bool initialized = false;
};
