/*
 * Takes an expedition from its staffing through the journey to the claim. Its rank's
 * ExpeditionVariable supplies the time, the allies and the reward, picked by the indexes
 * Requirement and Reward. StartExpedition() notes the time, UpdateExpedition() checks how much is
 * left when the manager polls, and ClaimReward() raises the event on which the manager records and
 * replaces the expedition. Attach() has to come before anything that saves, since it supplies the
 * save group and sizes the team.
 */
#include "game/expeditions/run/Expedition.h"
#include "engine/data/Registry.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/model/WorkersManager.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/expeditions/ExpeditionShared.h"
#include "game/expeditions/ExpeditionReward.h"
#include "game/expeditions/data/ExpeditionVariable.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/hero/HeroData.h"
#include "game/save/KV_SaveGroup.h"

REGISTER_AS(SharedEvent<Saved<Expedition>>, ExpeditionEvent);

void Expedition::Attach(const Ref<KV_SaveGroup>& group, int slot) {
    save = group;
    Index = slot;
    // The DateTime itself isn't among the saved FIELDS, so it is read back from its text.
    if (InExpedition) StartExpeditionTime = TimeHelper::GetPastTime(StartExpeditionString);
    // Workers beyond the required number are released before resize() drops their indexes: with
    // two required and three saved, the one at index 2 goes free.
    for (std::size_t i = std::size_t(AlliesRequired()); i < IndexAllies.size(); ++i)  // an older version of the game asked for more allies
        if (auto worker = WorkersManager::Instance()->GetWorker(IndexAllies[i])) WorkersManager::Instance()->StopUseWorker(worker);
    IndexAllies.resize(std::size_t(AlliesRequired()), -1);
}

/// The save group holds this object itself, not a copy, so each later save writes its current state.
void Expedition::Save(bool saveImmediately) { save->Set(fmt::format("Expedition{}", Index + 1), shared_from_this(), saveImmediately); }

// ---- its state and its journey

const ExpeditionVariable& Expedition::GetContent() const { return *ExpeditionManager::Instance()->expeditions.Get(Rank); }
const ::ExpeditionReward& Expedition::ExpeditionReward() const { return *GetContent().Rewards[Reward]; }
int Expedition::AlliesRequired() const { return GetContent().AlliesRequired[Requirement]; }
Ref<AllyData> Expedition::SpecificAllyRequired() const { return GetContent().GetRequiredAlly(Requirement); }

// The cast drops any part of a minute. 120 minutes with a BonusReduce of 18 make 102.
KV_Time Expedition::Duration() const { return {0, int(GetContent().Time[Requirement].GetTotalMinutes() - BonusReduce), 0}; }

TimeSpan Expedition::RemainingTime() const {
    return TimeHelper::RemainingTime(StartExpeditionTime, Duration().GetTimeSpan(), TimeSpan::FromMinutes(RemovedMinutes));
}

float Expedition::Progress() const {
    double whole = Duration().GetTotalSeconds();
    // With 6000 seconds in all and 1500 left this is 0.75. An overdue team would give more than 1,
    // hence the clamp, and a duration of zero counts as done.
    return whole > 0 ? float(std::clamp(1 - RemainingTime().TotalSeconds() / whole, 0., 1.)) : 1;
}

// ---- its team

Ref<::HeroData> Expedition::HeroData() const { return WorkersManager::Instance()->GetLeader(Leader); }

std::vector<Ref<Worker>> Expedition::GetWorkers() const {
    std::vector<Ref<Worker>> workers;
    for (int index : IndexAllies)
        if (auto worker = WorkersManager::Instance()->GetWorker(index)) workers.push_back(worker);
    return workers;
}

void Expedition::SetAlly(int index, const Ref<Worker>& worker) {
    // Changes the list alone: whether the worker counts as in use is not touched here. An index
    // out of range writes nothing, but the save and the event still follow.
    if (index >= 0 && index < int(IndexAllies.size())) IndexAllies[index] = worker ? worker->IndexAlly : -1;
    if (!worker) TurnBack();
    Save(true);
    onUpdateAllies.Raise();
}

void Expedition::SetLeader(const Ref<::HeroData>& hero) { SetLeader(WorkersManager::Instance()->GetLeaderIndex(hero)); }

void Expedition::SetLeader(int index) {
    Leader = index;
    if (index < 0) TurnBack();
    Save(true);
    onUpdateLeader.Raise();
}

void Expedition::Clear() const {
    for (auto& worker : GetWorkers()) WorkersManager::Instance()->StopUseWorker(worker);
    if (HasLeader()) WorkersManager::Instance()->StopUseLeader(Leader);
}

void Expedition::TurnBack() {
    InExpedition = false;
    onStopExpedition.Raise();
}

void Expedition::StopExpedition() {
    // Must run before the team is emptied, because it finds whom to free through IndexAllies and
    // Leader.
    Clear();
    IndexAllies.assign(std::size_t(AlliesRequired()), -1);
    InExpedition = false;
    Leader = -1;
    for (auto* event : {&onUpdateAllies, &onUpdateLeader, &onStopExpedition}) event->Raise();
    Save(true);
}

// ---- from the start to the reward

bool Expedition::CanStartExpedition() const { return HasLeader() && std::ranges::all_of(IndexAllies, [](int index) { return index >= 0; }); }

bool Expedition::CanBeStaffed() const {
    auto& workers = *WorkersManager::Instance();
    if (!HasLeader() && workers.GetFreeProtagonists().empty()) return false;
    auto free = workers.GetFreeWorkers();
    auto isRequired = [this](auto& worker) { return TheAllies().roster->allies[worker->IndexAlly] == SpecificAllyRequired(); };
    // The required ally belongs in place 0, so he has to be free unless that place is taken.
    if (NeedSpecificAlly() && IndexAllies[0] < 0 && std::ranges::none_of(free, isRequired)) return false;
    // With three places, one of them filled, two free allies are enough.
    return std::ranges::count(IndexAllies, -1) <= std::ptrdiff_t(free.size());
}

int Expedition::CalculateBonusReduce() const {
    float percent = 0;
    // Percentages add up, and the sum is cut to whole minutes: 10 and 5 percent of 125 minutes are
    // 18.75, so 18.
    for (auto& worker : GetWorkers()) if (worker->Bonus->HasDurationBonus(Place)) percent += worker->Bonus->AmountExpedition;
    return int(percent / 100 * Duration().GetTotalMinutes());
}

void Expedition::StartExpedition() {
    BonusReduce = CalculateBonusReduce();
    RVUseds = 0;
    InExpedition = true;
    Completed = false;
    StartExpeditionTime = InternetTimeHelper::TimeNow();
    StartExpeditionString = TimeHelper::TimeFormatted(StartExpeditionTime);
    Save(true);
    onStartExpedition.Raise(shared_from_this());
}

void Expedition::RemoveMinutes(int amountMinutes) {
    ++RVUseds;
    RemovedMinutes += amountMinutes;
    Save(true);
    onReduceTime.Raise(shared_from_this());
    // A skip may end the journey, and this finds out at once instead of at the manager's next
    // check.
    UpdateExpedition();
}

void Expedition::UpdateExpedition() {
    // Completed keeps the event from being raised twice. Exactly zero time left counts as back.
    if (!InExpedition || Completed || RemainingTime() > TimeSpan{}) return;
    Completed = true;
    Save(true);
    onCompleteExpedition.Raise(shared_from_this());
}

void Expedition::ClaimReward(const Found& resources, float supplies) {
    // A second call does nothing, so one expedition isn't recorded and replaced twice.
    if (Collected) return;
    Collected = true;
    Save(true);
    onCollectExpedition.Raise(shared_from_this(), resources, supplies);
}
