/*
 * Runs the camp's buildings from loading to pause. OnCreate prepares the boost and then each
 * building, and passes their events on as the camp's own; OnFrame updates them all at intervals.
 * Gathering pays storages into the wallet and the camp's experience, which may raise the level and
 * so come back here through SettleAll. What is in the buildings list gets settled, gathered and
 * announced, while others adds bonuses to it, so several methods walk just one of the two lists.
 */
#include "game/camp/model/CampSectionManager.h"
#include "engine/data/ContentCheck.h"
#include "engine/data/Template.h"
#include "engine/object/Contains.h"
#include "engine/system/Log.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/BuildingResourceProduction.h"
#include "game/camp/model/CampBoost.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/model/ProductionBonus.h"
#include "game/camp/scene/Building.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/Utility.h"
#include "game/core/registry/AssetsBox.h"
#include "game/facade/GameBoxHelper.h"
#include "game/core/reminders/KV_NotificationData.h"
#include "game/core/reminders/PushNotificationExtensions.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include <fmt/ranges.h>

REGISTER(CampSectionManager);

void CampSectionManager::OnCreate() {
    // The boost's start time is saved only as text. It has to be read before a building can ask
    // how long the boost ran.
    TheCamp().campBoost->Initialize();
    std::vector<std::string> mended;
    for (auto* list : {&others, &buildings})
        for (auto& building : *list) {
            Begin(*building);
            if (building->WasMended()) mended.push_back(building->Place);
        }
    if (!mended.empty()) Log::Warning("[Camp] What was saved could not be true, and was put right: {}", fmt::join(mended, ", "));
    // Set before the event, so that listeners who ask Initialized get true.
    initialized = true;
    OnInitialize.Raise();
}

void CampSectionManager::FindMistakes(Mistakes& mistakes) const {
    auto all = buildings;
    all.insert(all.end(), others.begin(), others.end());
    Statics<Content>().FindLeftOut<BuildingData>(all, "buildings", mistakes);
    std::vector<Ref<BuildingData>> standing;
    LookInto(Statics<Content>().Find<Template>("SurvivorCamp"), [&](SceneObject& root) {
        for (auto* one : root.GetAllInChildren<Building>(true)) standing.push_back(one->data);
    });
    for (auto& one : all)
        if (!Contains(standing, one))
            mistakes.Add("buildings", fmt::format("\"@{0}\" stands nowhere: SurvivorCamp/Camp needs {{\"use\": \"CampBuilding\", \"data\": \"@{0}\"}}",
                                                  one->name));
}

void CampSectionManager::Begin(BuildingData& building) {
    building.Initialize();
    building.onLevelUpgraded.Register(this, &CampSectionManager::OnLevelUpgraded);
    building.onFinishConstruction.Register(this, &CampSectionManager::OnFinishConstruction);
    building.onStartConstruction.Register(this, &CampSectionManager::OnStartWork);
    building.onStartUpgrade.Register(this, &CampSectionManager::OnStartWork);
}

void CampSectionManager::OnFirstFrame() {
    KV_AlertManager::OnAsk().Register(this, [this](const Mark& mark) {  // finished things and full storages are gifts, which call in red
        mark("Camp/Camp/Full", IsAny(&BuildingData::IsStorageFull));
        mark("Camp/Camp/Done", IsAny(&BuildingData::IsDone));
        mark("Camp/Camp/Grow", IsAny(&BuildingData::CanUpgrade));
    });
}

void CampSectionManager::OnFrame() {
    if (!contUpdate.IsDue()) return;
    for (auto* list : {&buildings, &others})
        for (auto& building : *list) building->UpdateBuilding();
    // The boost gets its turn after the buildings, so one that runs out now still counts as active
    // while they update.
    TheCamp().campBoost->UpdateCampBoost();
}

void CampSectionManager::OnStartWork() { TheCamp().onStartConstructionOrUpgradeBuild->Raise(); }

void CampSectionManager::OnLevelUpgraded() { onBuildingLevelUp.Raise(); }
void CampSectionManager::OnFinishConstruction() { onBuildingBuild.Raise(); }

// Takes the question as a pointer to a BuildingData method, so that one search serves all three
// marks. It stops at the first building that says yes.
bool CampSectionManager::IsAny(bool (BuildingData::*is)() const) const {
    auto holds = [is](auto& building) { return (*building.*is)(); };
    return std::ranges::any_of(buildings, holds) || std::ranges::any_of(others, holds);
}

// ---- questions

Ref<BuildingData> CampSectionManager::GetBuilding(CampBuilding building) const {
    for (auto* list : {&buildings, &others})
        for (auto& one : *list) if (one->Kind == building) return one;
    return {};
}

Ref<BuildingData> CampSectionManager::FindAt(const std::string& place) {
    // Searches the content instead of the two lists, so it needs no running manager.
    for (auto* building : Statics<Content>().All<BuildingData>()) if (building->Place == place) return building;
    return nullptr;
}

std::string CampSectionManager::GetName(const std::string& place) {
    auto building = FindAt(place);
    return building ? building->Name.Get() : "";
}

// The level alone doesn't tell this: BuildingSaveData starts at level 1 before anything is built,
// and at 0 for buildings that stand from the start.
static bool IsBegun(const BuildingData& building) { return building.IsBuilt() || building.State() == BuildingState::InConstruction; }

int CampSectionManager::GetBuildingLevel(CampBuilding building) const {
    auto found = GetBuilding(building);
    return found && IsBegun(*found) ? found->Level() : 0;
}

int CampSectionManager::GetAmountConstructed() const {
    auto counts = [](auto& building) { return IsBegun(*building) && building->Place != "Wall" && building->Place != "Gate"; };
    return int(std::ranges::count_if(buildings, counts) + std::ranges::count_if(others, counts));
}

float CampSectionManager::GetBuildPercent() const {
    float percent = 0;
    for (auto& building : others) if (building->IsBuilt()) percent += building->ProductionBonus->GetBonus(building->Level());
    return percent;
}

float CampSectionManager::GetBuildPercentBonus() const {
    // The shares add up instead of multiplying: 0.05 and 0.1 make 1.15, not 1.155. Without built
    // structures the factor stays 1.
    float factor = 1;
    for (auto& building : others) if (building->IsBuilt()) factor += building->ProductionBonus->GetPercent(building->Level());
    return factor;
}

// ---- gathering

void CampSectionManager::SettleAll(bool forgetsBoost) {
    // Does nothing while no manager exists, so CampLevel and CampBoost need not check for one.
    // Structures are left out, since they only add to what the others produce.
    if (HasInstance()) for (auto& building : Instance()->buildings) building->Settle(forgetsBoost);
}

bool CampSectionManager::HasResourceToGather() const {
    return std::ranges::any_of(buildings, [](auto& building) { return building->HasResourceToGather(); });
}

/// Pays a building's storage into the wallet and the camp's experience. GatherExp comes first, since gathering empties the storage.
double CampSectionManager::Gather(BuildingData& building, Gathered& resources, float& exp) {
    // The two calls run from left to right, so this one line keeps that order.
    float earnedExp = building.GatherExp(), counted = building.GatherResource();
    // Only whole units are paid: 12.9 gives 12. The running total below adds up what was counted
    // before this conversion, so the two can differ.
    double amount = std::floor(building.ResourceProduction->GetAmount(counted));
    Currency currency = building.ResourceProduction->Resource;
    GameBoxHelper::GetCurrency(currency)->Earn(amount);
    gatheredInAll += counted;
    resources[currency] += amount;
    exp += earnedExp;
    // May raise the camp's level, which first settles all buildings under the old bonus. This
    // one's storage has already been emptied by then.
    TheCamp().campLevel->EarnXP(earnedExp);
    return amount;
}

void CampSectionManager::GatherResources(const Ref<BuildingData>& building, Gathered& resources, float& exp) {
    // Cleared first, so that the caller gets empty results even if there is nothing to gather.
    resources = {};
    exp = 0;
    if (!building->HasResourceToGather()) return;
    double amount = Gather(*building, resources, exp);
    GameBoxHelper::SendInfoEarn(building->ResourceProduction->Resource, amount, "camp", Utility::ToSnakeCase(EnumName(building->BuildingType)), "reward");
    OnGatherResources.Raise();
}

void CampSectionManager::GatherResources(Gathered& resources, float& exp) {
    resources = {};
    exp = 0;
    std::vector<std::string> types, names, details, amounts;
    for (auto& building : buildings) {
        // A skipped building adds no entry to any of the four lists, so the same position in each
        // of them means the same building.
        if (!building->HasResourceToGather()) continue;
        double amount = Gather(*building, resources, exp);
        types.push_back("currency");
        details.push_back("0");
        names.push_back(Utility::ToSnakeCase(EnumName(building->ResourceProduction->Resource)));
        amounts.push_back(EarnResourceInfoTrackSO::FormatAmount(amount));
    }
    auto list = [](auto& entries) { return fmt::format("{}", fmt::join(entries, ",")); };
    // All buildings go into one report, as lists joined with commas: two of them give the types
    // "currency,currency" and the details "0,0".
    AssetsBox::i()->earnTracker->Track(list(types), list(names), list(details), list(amounts), "camp", "button_gather_all", "reward");
    if (!types.empty()) OnGatherResources.Raise();
}

// ---- notices for those who leave: about producing buildings, not about structures such as the wall

static TimeSpan GetWork(const BuildingData& building) {
    // A zero result means that nothing is being built or upgraded here; OnPause then leaves no
    // notice.
    if (building.State() == BuildingState::Upgrading) return building.TimeRemainingUpgrade();
    return building.State() == BuildingState::InConstruction ? building.TimeRemainingConstruction() : TimeSpan();
}

TimeSpan CampSectionManager::GetLongestWork() const {
    TimeSpan longest;
    // Works run side by side, so the longest counts, not the sum: 10 and 25 minutes left make 25.
    for (auto& building : buildings) longest = std::max(longest, GetWork(*building));
    return longest;
}

TimeSpan CampSectionManager::GetTimeUntilAllFull() const {
    TimeSpan longest;
    for (auto& building : buildings) longest = std::max(longest, building->TimeUntilFull());
    return longest;
}

void CampSectionManager::OnPause(bool isPaused) {
    if (!isPaused) return;
    // One notice for each building at work, but below a single one for all storages, timed to the
    // last that fills.
    for (auto& building : buildings)
        if (TimeSpan left = GetWork(*building); left > TimeSpan()) PushNotificationExtensions::LeaveNotice(buildingDone, left);
    PushNotificationExtensions::LeaveNotice(storagesFull, GetTimeUntilAllFull());
}
