// What a building yields. Nothing is counted while time passes: it follows from when somebody began to work here, and when
// it was last stored or gathered. The order of the products decides about the last bit: levels are compared by it.
#include "game/camp/model/BuildingData.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingResourceProduction.h"
#include "game/camp/model/CampBoost.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/camp/model/WorkersManager.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/core/time/InternetTimeHelper.h"
#include <cmath>

static float SecondsSince(DateTime time) { return float((InternetTimeHelper::TimeNow() - time).TotalSeconds()); }
static float WholeTicks(float seconds, float pace) { return float(Saturate<int>(seconds / pace)); }

/// None unless the worker is good at that, and here.
Ref<WorkerBonus> BuildingData::FindBonus(BonusCampType type) const {
    auto worker = GetWorker();
    return worker && worker->CanUseCampBonus(Place) && worker->Bonus->BonusCampType == type ? Ref<WorkerBonus>(worker->Bonus) : nullptr;
}
float BuildingData::GetBonus(BonusCampType type) const {
    auto bonus = FindBonus(type);
    return bonus ? bonus->GetMultiplierSurvivorCamp() : 1;
}

float BuildingData::GetStorage(int level) const { return ResourceProduction->GetMaxStorage(level); }
float BuildingData::GetPaceSeconds(int level) const { return ResourceProduction->GetPace(level, 1); }

float BuildingData::GetBuildingProduction(int level) const {
    float rate = ResourceProduction->GetProduction(level, 1);
    return ResourceProduction->IsByPace() ? rate : rate * GetPaceSeconds(level);
}

float BuildingData::GetTickSeconds(int level) const { return ResourceProduction->GetPace(level, GetBonusPace()); }

float BuildingData::GetTickAmount(float bonusStorage) const {
    float rate = ResourceProduction->GetProduction(Level(), bonusStorage);
    return ResourceProduction->IsByPace() ? rate : rate * GetTickSeconds(Level());
}

float BuildingData::GetProduction() const {
    float pace = GetTickSeconds(Level()), seconds = SecondsSince(data.StartLastProductionTime);
    if (seconds <= pace) return 0;
    float produced = ResourceProduction->GetProduction(Level(), GetBonusStorage()) * WholeTicks(seconds, pace);
    return ResourceProduction->IsByPace() ? produced : produced * pace;
}

/// What the boost has added since then: it counts for the part of a tick that it ran, since some take longer than it lasts.
float BuildingData::GetBoostedSince(DateTime time) const {
    if (!AffectedByBoost) return 0;
    const CampBoost& boost = *TheCamp().campBoost;
    return GetTickAmount(GetBonusStorage()) * std::max(0.f, boost.GetAmountTimeWithBoost(time)) / GetTickSeconds(Level()) * float(boost.ProductionMultiplier - 1);
}

DateTime BuildingData::GetBegunTick() const {
    float pace = GetTickSeconds(Level()), whole = WholeTicks(SecondsSince(data.StartLastProductionTime), pace) * pace;
    return data.StartLastProductionTime + TimeSpan::FromSeconds(double(whole));
}

/// That of the begun tick comes with it.
float BuildingData::GetBoostExtra() const { return GetBoostedSince(data.StartLastProductionTime) - GetBoostedSince(GetBegunTick()); }

/// It is paid for: whoever ends that tick early, or forgets when the boost ran, keeps it.
float BuildingData::GetBoostOfBegunTick() const {
    float room = std::max(0.f, GetStorageLimit() - Produced());
    return data.Producting ? std::min(room, GetBoostedSince(GetBegunTick())) : 0;
}

float BuildingData::AmountProduced() const {
    if (!data.Producting || SecondsSince(data.StartProductionTime) < GetTickSeconds(Level())) return 0;
    float structures = CampSectionManager::HasInstance() ? CampSectionManager::Instance()->GetBuildPercentBonus() : 1;
    float produced = GetProduction() * structures * TheCamp().campLevel->GetProductionBonus();
    auto bonus = FindBonus(BonusCampType::Production);
    return produced + GetBoostExtra() + (bonus ? produced * bonus->GetPercentSurvivorCamp() : 0);
}

/// What somebody with a larger storage left behind stays, though no more comes on top.
float BuildingData::Produced() const {
    if (State() != BuildingState::Producing) return data.Storage;
    return std::max(data.Storage, std::min(GetStorageLimit(), AmountProduced() + data.Storage));
}

TimeSpan BuildingData::TimeUntilFull() const {
    float tick = GetTickAmount(GetBonusStorage()), pace = GetTickSeconds(Level());
    if (State() != BuildingState::Producing || Full() || tick <= 0 || pace <= 0) return {};
    return TimeSpan::FromSeconds((CurrentStorage() - Produced()) / tick * pace);
}

std::string BuildingData::GetAmountText(float counted) const { return KV_KiloFormat::FormatNumberNoCase(std::floor(ResourceProduction->GetAmount(counted))); }

/// No more than the storage holds: what nobody gathers for a month doesn't wait in a heap behind it.
void BuildingData::Store() { if (ResourceProduction) data.StoreResource(std::max(0.f, Produced() - data.Storage) + GetBoostOfBegunTick()); }

/// Whoever is in the middle of a tick goes on with it.
void BuildingData::StoreResourcesProduced() {
    if (ResourceProduction->IsByPace() || !data.Producting) return;
    float seconds = SecondsSince(data.StartLastProductionTime), tick = GetTickSeconds(Level());
    data.StoreResource(std::max(0.f, Produced() - data.Storage), TimeSpan::FromSeconds(double(seconds > tick ? std::fmod(seconds, tick) : seconds)));
}

/// Once a new boost runs nobody knows any more when the last one did.
void BuildingData::StoreBoost() {
    StoreResourcesProduced();
    if (data.Producting) data.StoreResource(GetBoostOfBegunTick(), InternetTimeHelper::TimeNow() - data.StartLastProductionTime);
}

void BuildingData::FillStorage() { if (IsBuilt()) data.StoreResource(std::max(0.f, GetStorageLimit() - data.Storage)); }

bool BuildingData::HasResourceToGather() const {
    float produced = Produced();
    return produced >= 1 && produced >= GetTickAmount(1);
}

float BuildingData::GatherExp() const {
    if (!HasResourceToGather()) return 0;
    float perUnit = float(ExperiencePerGathered) + (ExperienceOfStorage ? ExperienceOfStorage->GetValue(Level()) / CurrentStorage() : 0);
    return Produced() * perUnit * GetBonus(BonusCampType::Exp);
}

/// Nobody carries half a coupon home: the other half stays until it is a whole one.
float BuildingData::GatherResource() {
    if (!HasResourceToGather()) return 0;
    float produced = Produced(), gathered = ResourceProduction->CountedInKills ? produced : std::floor(produced);
    data.GatherStorageResources(produced - gathered + GetBoostOfBegunTick());
    return gathered;
}
