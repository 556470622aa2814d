#include "game/sidegames/slots/SlotMachineAnalytics.h"
#include "game/analytics/KV_AnalyticsManager.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/core/registry/AssetsBox.h"
#include "game/progression/missions/KV_MissionProgress.h"
#include "game/save/KV_SaveGroup.h"
#include "game/sidegames/slots/SM_Reward.h"
#include "game/sidegames/slots/SlotMachineManagerSO.h"

namespace {
constexpr const char *countersKey = "AnalyticsCounters", *placementOfTokens = "popup_slot_machine";

struct EventCounters {
    int EventId = 0, Opens = 0, Spins = 0, IncentiveShows = 0;
    FIELDS(EventCounters, NoBase, EventId, Opens, Spins, IncentiveShows)
};

ReportValues DescribeEvent(const SlotMachineManagerSO& machine) {
    return {{{"event_id", machine.EventId()}, {"event_day", machine.GetCurrentEventDayIndex()}}};
}

/// The values of a report, with how often it was sent during this fair.
ReportValues DescribeWithCount(const SlotMachineManagerSO& machine, int EventCounters::*which, const char* name) {
    auto counters = machine.save->Get<EventCounters>(countersKey);
    if (counters.EventId != machine.EventId()) counters = {machine.EventId()};
    ReportValues values = DescribeEvent(machine);
    values[name] = ++(counters.*which);
    machine.save->Set(countersKey, counters);
    return values;
}
bool IsToldOf(const SlotMachineManagerSO& machine) { return KV_AnalyticsManager::IsInitialized() && machine.IsActiveNow(); }
}  // namespace

void SlotMachineAnalytics::OnShowPopupSlotMachine(const SlotMachineManagerSO& machine, const std::string& placement) {
    if (!IsToldOf(machine)) return;
    ReportValues values = DescribeWithCount(machine, &EventCounters::Opens, "open_index");
    values["placement"] = placement;
    values["token_balance"] = machine.Tokens();
    KV_AnalyticsManager::RecordEvent("slot_machine_open", values);
}

void SlotMachineAnalytics::OnShowIncentive(const SlotMachineManagerSO& machine) {
    if (!IsToldOf(machine)) return;
    KV_AnalyticsManager::RecordEvent("slot_machine_incentive_show", DescribeWithCount(machine, &EventCounters::IncentiveShows, "show_index"));
}

void SlotMachineAnalytics::OnSpin(const SlotMachineManagerSO& machine, bool isPity) {
    if (!IsToldOf(machine)) return;
    ReportValues values = DescribeWithCount(machine, &EventCounters::Spins, "spin_index");
    values["outcome"] = machine.IsJackpot() ? "jackpot" : "two_thirds";
    values["is_pity"] = isPity ? 1 : 0;
    values["reward_id"] = machine.PendingReward()->id;
    values["token_balance"] = machine.Tokens();
    KV_AnalyticsManager::RecordEvent("slot_machine_spin", values);
}

void SlotMachineAnalytics::OnMissionRefresh(const SlotMachineManagerSO& machine) {
    if (!IsToldOf(machine) || machine.MissionProgresses().empty()) return;
    std::string ids;
    for (auto& mission : machine.MissionProgresses()) ids += (ids.empty() ? "" : ",") + mission->MissionID;
    ReportValues values = DescribeEvent(machine);
    values["mission_ids"] = ids;
    KV_AnalyticsManager::RecordEvent("slot_machine_mission_refresh", values);
}

void SlotMachineAnalytics::OnEarnTokenDetail(const std::string& source, int amount) {
    const char* reason = source == "rv" ? "watch_ads" : source == "coupon" ? "exchange" : "reward";
    AssetsBox::i()->earnTracker->Track("item", "token", "0", std::to_string(amount), placementOfTokens,
                                                 source == "free" ? "daily_free" : source, reason);
}
