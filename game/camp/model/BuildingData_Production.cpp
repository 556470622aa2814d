// How much a building of the camp produces. Nothing is counted while time passes: the amount follows from the time since the storage
// was last updated. Don't reorder the multiplications: that changes the last bit of a result, and amounts are compared exactly.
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
#include <ranges>

/// The worker's bonus, if it is of this type and counts in this building.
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

float BuildingData::GetTickAmount(int level, float bonusStorage) const {
    float rate = ResourceProduction->GetProduction(level, bonusStorage);
    return ResourceProduction->IsByPace() ? rate : rate * GetTickSeconds(level);
}

/// The amount of completed ticks, with the bonuses of the camp's level, its structures and the worker. Boosts come on top elsewhere.
float BuildingData::GetMadeIn(float ticks, int level) const {
    float plain = ResourceProduction->GetProduction(level, GetBonusStorage()) * ticks;
    float structures = CampSectionManager::HasInstance() ? CampSectionManager::Instance()->GetBuildPercentBonus() : 1;
    float made = (ResourceProduction->IsByPace() ? plain : plain * GetTickSeconds(level)) * structures * TheCamp().campLevel->GetProductionBonus();
    auto bonus = FindBonus(BonusCampType::Production);
    return made + (bonus ? made * bonus->GetPercentSurvivorCamp() : 0);
}

float BuildingData::GetBoostOfTick(int level) const {
    return GetTickAmount(level, GetBonusStorage()) * float(TheCamp().campBoost->ProductionMultiplier - 1);
}

float BuildingData::GetBoostGain() const {
    float made = GetMadeIn(1, Level());
    return made > 0 ? GetBoostOfTick(Level()) / made : 0;
}

/// Limited by the storage: the theatre's holds no more than the plain amount of one tick.
float BuildingData::GetYield(int level) const {
    bool isBoosted = AffectedByBoost && TheCamp().campBoost->BoostActive();
    return std::min(GetStorage(level) * GetBonusStorage(), GetMadeIn(1, level) + (isBoosted ? GetBoostOfTick(level) : 0));
}

/// What a boost has added between two times. It also counts for a part of a tick, since some ticks take longer than a boost lasts.
float BuildingData::GetBoosted(DateTime from, DateTime to) const {
    if (!AffectedByBoost) return 0;
    float boosted = std::max(0.f, TheCamp().campBoost->GetAmountTimeWithBoost(from, to));
    return GetBoostOfTick(Level()) * boosted / GetTickSeconds(Level());
}

/// The production since StartLastProductionTime. A tick counts once it is over, with all that a boost has added to it.
BuildingData::Work BuildingData::Count(DateTime now) const {
    if (!data.Producting) return {.begun = now};
    DateTime start = data.StartLastProductionTime;
    float seconds = float((now - start).TotalSeconds()), pace = GetTickSeconds(Level());
    float ticks = seconds > pace ? float(Saturate<int>(seconds / pace)) : 0;
    DateTime begun = start + TimeSpan::FromSeconds(double(ticks * pace));
    float boostOfBegun = GetBoosted(begun, now);
    return {GetMadeIn(ticks, Level()) + GetBoosted(start, now) - boostOfBegun, boostOfBegun, begun};
}

/// The storage after `made` is added, up to its limit. What a previous worker with a larger limit has left above it stays.
float BuildingData::GetStored(float made) const { return std::max(data.Storage, std::min(GetStorageLimit(), data.Storage + made)); }

float BuildingData::GetProduced(DateTime now) const { return State() == BuildingState::Producing ? GetStored(Count(now).made) : data.Storage; }
float BuildingData::Produced() const { return GetProduced(InternetTimeHelper::TimeNow()); }

void BuildingData::Settle(bool forgetsBoost) {
    if (!data.Producting || !ResourceProduction) return;
    DateTime now = InternetTimeHelper::TimeNow();
    Work work = Count(now);
    data.StoreResource(GetStored(work.made + (forgetsBoost ? work.boostOfBegun : 0)) - data.Storage, now - work.begun);
}

/// Finds the first future tick after which the storage is full; by binary search, since there may be hundreds.
TimeSpan BuildingData::TimeUntilFull() const {
    float pace = GetTickSeconds(Level()), tick = GetMadeIn(1, Level());
    if (State() != BuildingState::Producing || Full() || tick <= 0 || pace <= 0) return {};
    auto endOf = [&](int ticks) { return data.StartLastProductionTime + TimeSpan::FromSeconds(double(float(ticks) * pace) + 1); };
    auto ticks = std::views::iota(1, int(std::min(1e6f, (CurrentStorage() - data.Storage) / tick)) + 2);
    auto last = std::ranges::partition_point(ticks, [&](int count) { return GetProduced(endOf(count)) < CurrentStorage(); });
    return endOf(*last) - InternetTimeHelper::TimeNow();
}

std::string BuildingData::GetAmountText(float counted) const { return KV_KiloFormat::FormatNumberNoCase(std::floor(ResourceProduction->GetAmount(counted))); }

void BuildingData::FillStorage() { if (IsBuilt()) data.StoreResource(std::max(0.f, GetStorageLimit() - data.Storage)); }

bool BuildingData::HasResourceToGather() const {
    float produced = Produced();
    return produced >= 1 && produced >= GetTickAmount(Level(), 1);
}

float BuildingData::GatherExp() const {
    if (!HasResourceToGather()) return 0;
    float perUnit = float(ExperiencePerGathered) + (ExperienceOfStorage ? ExperienceOfStorage->GetValue(Level()) / CurrentStorage() : 0);
    return Produced() * perUnit * GetBonus(BonusCampType::Exp);
}

/// Takes whole units only: half a coupon stays until it is a whole one. The tick in progress starts anew.
float BuildingData::GatherResource() {
    if (!HasResourceToGather()) return 0;
    float produced = Produced(), gathered = ResourceProduction->CountedInKills ? produced : std::floor(produced);
    Settle(true);
    data.GatherStorageResources(data.Storage - gathered);
    return gathered;
}
