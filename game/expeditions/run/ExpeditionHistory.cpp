/*
 * Keeps running totals of past expeditions in a save group and answers questions about them.
 * Load() must come first, as it supplies the group that Save() writes to. Record() adds a claimed
 * expedition to the counts, the finds and the list of details, and TakeGift() marks a city's gift
 * as taken. Both end in Save(), whose keys must match those that Load() reads.
 */
#include "game/expeditions/run/ExpeditionHistory.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "game/camp/model/WorkersManager.h"
#include "game/core/library/Utility.h"
#include "game/expeditions/ExpeditionReward.h"
#include "game/expeditions/data/ExpeditionVariable.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/expeditions/team/ExpeditionClaim.h"
#include "game/hero/HeroData.h"
#include "game/save/KV_SaveGroup.h"

const ::ExpeditionReward* ExpeditionCompletedHistoric::ExpeditionReward() const {
    auto content = ExpeditionManager::Instance()->expeditions.Get(Rank);
    // A past expedition may point to a rank or reward that is gone, so both are checked before
    // use.
    return content && Reward >= 0 && std::size_t(Reward) < content->Rewards.size() ? content->Rewards[Reward].Get() : nullptr;
}
Ref<::HeroData> ExpeditionCompletedHistoric::HeroData() const { return WorkersManager::Instance()->GetLeader(Leader); }

void ExpeditionHistory::Load(const Ref<KV_SaveGroup>& group) {
    save = group;
    LoadCompleteds();
    // The present value is passed as the fallback, so a key missing from the save leaves the
    // member as it is.
    LocationsHistoric = save->Get("LocationsHistoric", LocationsHistoric);
    WorkersHistoric = save->Get("WorkersHistoric", WorkersHistoric);
    LeaderHistoric = save->Get("LeaderHistoric", LeaderHistoric);
    ResourcesHistoric = save->Get("ResourcesHistoric", ResourcesHistoric);
    ExpeditionCompletedHistorics = save->Get("ExpeditionCompletedHistorics", ExpeditionCompletedHistorics);
    CollectedLocationReward = save->Get("CollectedLocationReward", CollectedLocationReward);
}

/// Also reads older saves, which have other names for the ranks, or their numbers.
static std::optional<ExpeditionRank> ReadRank(std::string name) {
    // "Hunting Trip" becomes "huntingtrip", the form in which names are compared below.
    std::erase(name, ' ');
    name = Utility::ToLower(name);
    // The position gives the rank, so the order matters: "trek" is 1, "excursion" 3 and "odyssey"
    // 7.
    static constexpr std::array older{"trek", "scouting", "excursion", "huntingtrip", "venture", "journey", "odyssey"};
    for (int rank = 1; rank <= int(older.size()); ++rank)
        if (name == Utility::ToLower(EnumName(ExpeditionRank(rank))) || name == older[rank - 1] || name == std::to_string(rank)) return ExpeditionRank(rank);
    return std::nullopt;
}

void ExpeditionHistory::LoadCompleteds() {
    // Each rank gets its entry first, in ascending order, so that it has one even if the save
    // doesn't mention it. Saved names that ReadRank() can't place are skipped.
    for (int rank = 1; rank <= 7; ++rank) CompletedsByDanger[ExpeditionRank(rank)] = 0;
    for (auto& [name, count] : save->Get<KV_Dictionary<std::string, int>>("Completeds").entries)
        if (auto rank = ReadRank(name)) CompletedsByDanger[*rank] = count;
}

void ExpeditionHistory::Record(const Expedition& expedition, const Expedition::Found& resources, float supplies) {
    ++CompletedsByDanger[expedition.Rank];
    ++LocationsHistoric[expedition.Place];
    for (auto& worker : expedition.GetWorkers()) ++WorkersHistoric[worker->IndexAlly];
    ++LeaderHistoric[expedition.Leader];
    AddResources(resources, supplies);
    // Dropping the oldest of twenty leaves nineteen, and the new one makes twenty again. The
    // totals above still include those that were dropped.
    if (ExpeditionCompletedHistorics.size() >= most) ExpeditionCompletedHistorics.erase(ExpeditionCompletedHistorics.begin());
    // Supplies are cut to a whole number here, 2.5 to 2, while the running total gets the value
    // uncut.
    ExpeditionCompletedHistorics.push_back({expedition.Place, expedition.Rank, expedition.Requirement, expedition.Reward,
        expedition.Leader, expedition.IndexAllies, {ExpeditionClaim::Count(expedition).Exp, resources, int(supplies)}});
    Save();
}

void ExpeditionHistory::AddResources(const Expedition::Found& resources, float supplies) {
    auto add = [&](LargeValue& total, Currency currency) { total = total + LargeValue(resources.Get(currency)); };
    add(ResourcesHistoric.Money, Currency::Money);
    add(ResourcesHistoric.Ingots, Currency::Ingot);
    add(ResourcesHistoric.Food, Currency::Food);
    add(ResourcesHistoric.Materials, Currency::Material);
    add(ResourcesHistoric.Radio, Currency::Radio);
    ResourcesHistoric.Supplies = ResourcesHistoric.Supplies + LargeValue(supplies);
}

void ExpeditionHistory::Save() {
    // False puts off the write, so that seven values don't cause seven writes.
    save->Set("Completeds", CompletedsByDanger, false);
    save->Set("LocationsHistoric", LocationsHistoric, false);
    save->Set("WorkersHistoric", WorkersHistoric, false);
    save->Set("LeaderHistoric", LeaderHistoric, false);
    save->Set("ResourcesHistoric", ResourcesHistoric, false);
    save->Set("ExpeditionCompletedHistorics", ExpeditionCompletedHistorics, false);
    save->Set("CollectedLocationReward", CollectedLocationReward);
}

int ExpeditionHistory::GetTotal() const {
    int total = 0;
    // Summed from the counts and not from the list of details, which stops at twenty.
    for (auto& [rank, count] : CompletedsByDanger.entries) total += count;
    return total;
}

/// Doesn't count places that only a newer version of the game knows. They stay in the save.
int ExpeditionHistory::GetPlacesSeen() const {
    return int(std::ranges::count_if(LocationsHistoric.entries, [](auto& entry) { return entry.second > 0 && !EnumName(entry.first).empty(); }));
}

bool ExpeditionHistory::HasGift(ExpeditionPlace place) const {
    // One gift for each city, however often it was visited: after ten visits and one TakeGift()
    // this is false.
    return LocationsHistoric.Get(place) > 0 && !EnumName(place).empty() && !Contains(CollectedLocationReward, place);
}
bool ExpeditionHistory::HasAnyGift() const {
    return std::ranges::any_of(LocationsHistoric.entries, [this](auto& entry) { return HasGift(entry.first); });
}

void ExpeditionHistory::TakeGift(ExpeditionPlace place) {
    // Adds without a check, so callers ask HasGift() first; a second call would list the place
    // twice.
    CollectedLocationReward.push_back(place);
    Save();
}
