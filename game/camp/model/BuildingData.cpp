/*
 * Reduces a building's saved flags to one state and moves it from one state to the next. Each step
 * first changes and saves the data, then raises its event, so listeners already find the new
 * state. The functions that start something check neither state nor payment, which is left to the
 * caller. Those that end something return at once when nothing is running, so UpdateBuilding can
 * be called at any time.
 */
#include "game/camp/model/BuildingData.h"
#include "engine/data/Registry.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingUpgradeData.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/camp/model/CampTimeReduction.h"
#include "game/camp/model/WorkersManager.h"
#include "game/progression/LockAny.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"

REGISTER(BuildingData);

// Spaces are dropped from the save key: a Place "Old Mill" is saved as "OldMill". The lock is set
// up before State() is asked, which looks at it first. A building saved as producing whose worker
// isn't found, or that has no production, goes back to Waiting; onUpdateWorker is then raised
// before OnInitialize.
void BuildingData::Initialize() {
    std::string key = Place;
    std::erase(key, ' ');
    data.Init(TheCamp().campSave, key, StartConstructed, MaxLevel);
    if (Lock) Lock->Init();
    if (State() == BuildingState::Producing && !(GetWorker() && ResourceProduction)) SetWorker(nullptr);
    initialized = true;
    OnInitialize.Raise(this);
}

void BuildingData::OnDisable() {
    onFinishConstruction.Reset();
    onLevelUpgraded.Reset();
    OnInitialize.Reset();
    initialized = false;
}

bool BuildingData::Locked() const { return Lock && Lock->Locked(); }

BuildingState BuildingData::State() const {
    using enum BuildingState;
    // The qualifier is needed: using enum brings in BuildingState::Locked, which hides the method
    // of that name. A closed lock outranks the saved flags, so even a finished Building counts as
    // Locked.
    if (BuildingType == BuildingType::Building && BuildingData::Locked()) return BuildingState::Locked;
    if (data.InConstruction) return InConstruction;
    if (!data.Constructed) return Available;
    return data.Upgrading ? Upgrading : data.UpgradeCompleted ? UpgradeCompleted : data.Producting ? Producing : Waiting;
}

bool BuildingData::IsBuilt() const {
    BuildingState state = State();
    return state != BuildingState::Locked && state != BuildingState::Available && state != BuildingState::InConstruction;
}

Ref<Worker> BuildingData::GetWorker() const { return data.IndexAlly < 0 ? nullptr : WorkersManager::Instance()->GetWorker(data.IndexAlly); }

// Needs a worker: IndexAlly serves as an index without a check, and is -1 while nobody works here.
AllyType BuildingData::WorkerType() const { return TheAllies().roster->allies[data.IndexAlly]->Type; }

void BuildingData::StartConstruction() {
    KV_AudioHelper::Play(upgradeConstructionBegin);
    data.StartConstruction();
    onStartConstruction.Raise(this);
}

void BuildingData::FinishConstruction() {
    if (!data.InConstruction) return;
    CampSectionManager::SettleAll();  // before a new structure raises the production of all buildings
    KV_AudioHelper::Play(upgradeConstructionComplete);
    data.OnFinishConstruction();
    onFinishConstruction.Raise(this);
}

bool BuildingData::CanUpgrade() const {
    BuildingState state = State();
    // Maxed() comes before the price, so no price is asked for at MaxLevel itself.
    return (state == BuildingState::Waiting || state == BuildingState::Producing) && !Maxed() && Upgrade->HasEnoughToUpgrade(Level());
}

bool BuildingData::CanBeRaised() const { return State() == BuildingState::Available ? ConstructionCost.CanBuy() : IsDone() || CanUpgrade(); }

void BuildingData::StartUpgrade() {
    // Must come first: the worker's bonuses count in what is stored, and data.StartUpgrade()
    // clears both the worker's index and Producting, after which Settle would store nothing.
    Settle(true);
    if (auto worker = GetWorker()) {
        worker->SetNoUsing();
        WorkersManager::Instance()->StopUseWorker(worker);
    }
    KV_AudioHelper::Play(upgradeConstructionBegin);
    data.StartUpgrade();
    onStartUpgrade.Raise(this);
}

void BuildingData::FinishUpgrade() {
    if (!data.Upgrading) return;
    KV_AudioHelper::Play(upgradeConstructionComplete);
    data.OnFinishUpgrade();
    onEndUpgraded.Raise(this);
}

void BuildingData::UpgradeCompleteInstantly() {
    if (!data.Upgrading) return;
    FinishUpgrade();
    onCompleteInstantly.Raise(this);
}

void BuildingData::UpgradeBuilding() {
    if (!data.UpgradeCompleted) return;
    CampSectionManager::SettleAll();  // before a structure's new level raises the production of all buildings
    KV_AudioHelper::Play(upgradeConstructionBegin);
    data.Upgrade();
    onLevelUpgraded.Raise(this);
}

void BuildingData::UpdateBuilding() {
    auto isOver = [this](DateTime start, float seconds) {
        return TimeHelper::TimePassed(InternetTimeHelper::TimeNow(), start, float(data.RemovedMinutes), seconds);
    };
    // While a Building is locked, this is Locked, so a wait that is over ends only at the first
    // call after the lock opens.
    BuildingState state = State();
    if (state == BuildingState::Upgrading && isOver(data.StartUpgradeTime, Upgrade->GetTimeToUpgrade(Level()))) FinishUpgrade();
    if (state == BuildingState::InConstruction && isOver(data.StartConstructionTime, ConstructionTime.GetTotalSeconds())) FinishConstruction();
}

TimeSpan BuildingData::RemainingOf(DateTime start, float seconds) const {
    // A wait can be over before UpdateBuilding next runs: a remainder of -5 seconds becomes 0.
    return std::max(TimeHelper::RemainingTime(start, TimeSpan::FromSeconds(seconds), TimeSpan::FromMinutes(data.RemovedMinutes)), TimeSpan());
}
TimeSpan BuildingData::TimeRemainingConstruction() const { return RemainingOf(data.StartConstructionTime, ConstructionTime.GetTotalSeconds()); }
TimeSpan BuildingData::TimeRemainingUpgrade() const { return RemainingOf(data.StartUpgradeTime, Upgrade->GetTimeToUpgrade(Level())); }

bool BuildingData::CanRemoveMinutes() const { return !MaxRVUse() && TimeReduction->CanRemove(); }

void BuildingData::RemoveMinutes() {
    KV_AudioHelper::Play(reduceTime);
    data.RemoveMinutes(TimeReduction->AmountReduction);
    // The removed minutes may have used up the wait, which then ends here at once. In that case
    // the finishing event comes before onRemoveMinutes, and RVUsed() is already back at 0.
    UpdateBuilding();
    onRemoveMinutes.Raise(this);
}

// data.SetWorker stamps a new start, so the tick in progress is lost, except for what a boost has
// added to it. With ticks of 60 seconds and a change after 150, two ticks are stored and the last
// 30 seconds dropped.
void BuildingData::SetWorker(const Ref<Worker>& worker) {
    Settle(true);  // the previous worker's completed ticks still count
    data.SetWorker(worker ? worker->IndexAlly : -1);
    onUpdateWorker.Raise(this, worker);
    if (worker) KV_AudioHelper::Play(workBegin);
}

void BuildingData::FindMistakes(Mistakes& mistakes) const {
    if (Name.IsEmpty()) mistakes.Add("Name", "what is it called?");
    if (Description.IsEmpty()) mistakes.Add("Description", "its panel has an empty line: what is it for?");
    if (!StartConstructed && ConstructionCost.Value < 1) mistakes.Add("ConstructionCost", "it costs nothing");
    if (BuildingType == BuildingType::Building && Benefit.IsEmpty()) mistakes.Add("Benefit", "its panel has an empty line: what does it give on the road?");
    if (Figure.empty()) mistakes.Add("Figure", "its panel shows nothing");
    if (BuildingType == BuildingType::Building && !ResourceProduction) mistakes.Add("ResourceProduction", "only an OtherStructure produces nothing");
    if (BuildingType == BuildingType::Building && !ExperiencePerGathered && !ExperienceOfStorage)
        mistakes.Add("ExperiencePerGathered", "the camp learns nothing here, even from workers who promise more experience");
    // Covers the levels from which an upgrade can start: with a MaxLevel of 100, those from 0 to
    // 99. Only the first bad level is reported.
    for (int level = 0; Upgrade && Upgrade->Coast && Upgrade->upgradeTime && level < MaxLevel; ++level)
        if (Upgrade->GetCostToUpgrade(level) < 0 || Upgrade->GetTimeToUpgrade(level) < 0)
            return mistakes.Add("Upgrade", fmt::format("price or duration fall below 0 at level {}", level));
}
