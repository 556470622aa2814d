/*
 * Pays for completed missions and for steps of the ladder. Both go the same way: check the status,
 * take the coupon or video if there is a price, then pay in a callback that checks again, because
 * a new set may have begun meanwhile. Each mission claimed in the running set raises
 * missionAccumulation, and that count opens the ladder's steps.
 */
#include "engine/object/Contains.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/VIPReward.h"

// ---- missions

const Reward& KV_MissionsManagerSO::GetReward(const KV_MissionSO& mission) const {
    if (mission.MissionType == KV_MissionType::Custom) return mission.reward;
    return mission.MissionType == KV_MissionType::Hard ? hardReward : easyReward;
}

CouponOrVideo KV_MissionsManagerSO::GetPrice(const KV_MissionSO& mission) const {
    CouponOrVideo price{.request = RewardRequest::ClaimMission, .placement = type_mission()};
    // Only hard missions can be free through the VIP reward. Custom ones take no coupons; easy
    // ones land there too, but CollectMissionReward pays them without asking the price.
    if (mission.MissionType == KV_MissionType::Hard) price.freeWith = VIPRewardType::FreeClaimMissions;
    else price.takesCoupons = false;
    return price;
}

CouponOrVideo KV_MissionsManagerSO::GetPriceOfStep() const { return {.request = RewardRequest::ClaimMissionAcumulation, .placement = type_mission()}; }

void KV_MissionsManagerSO::CollectMissionReward(const Ref<KV_MissionProgress>& record, Vector3 position) {
    if (record->GetStatus() != KV_MissionStatus::Completed) return;
    // Keeps the record alive until it is paid: the set may end during the video.
    auto pay = [this, kept = std::static_pointer_cast<KV_MissionProgress>(record->shared_from_this()), position] { PayMission(*kept, position); };
    if (record->GetMission()->MissionType == KV_MissionType::Easy) pay();
    else GetPrice(*record->GetMission()).Take(pay);
}

void KV_MissionsManagerSO::PayMission(KV_MissionProgress& record, Vector3 position) {
    static constexpr struct { int drops; const char* name; } kinds[] = {{5, "easy"}, {8, "hard"}, {10, "custom"}};
    // The status was tested before the video, so two pending payments of one record could both
    // arrive here.
    if (record.IsClaimed) return;
    const KV_MissionSO& mission = *record.GetMission();
    // The enum's value picks the row, so the rows must keep the enum's order, and a new type needs
    // a row of its own.
    auto& kind = kinds[int(mission.MissionType)];
    GetReward(mission).CollectReward(kind.drops, position);
    GameBoxHelper::SendInfoEarn(GetReward(mission), type_mission(), kind.name, "reward");
    OnCollectMissionReward(record);
}

void KV_MissionsManagerSO::OnCollectMissionReward(KV_MissionProgress& record) {
    record.ClaimReward();
    KV_AudioHelper::Play(SFX_ClaimMission);
    // NewMissions has already added the old set's claims to TotalCompleted, without this late one.
    // If it saved 43, this makes 44; the new set's ladder doesn't move.
    bool isOfOldSet = std::ranges::find(missionProgresses, &record, [](auto& one) { return one.get(); }) == missionProgresses.end();
    if (isOfOldSet) return save->Set("TotalCompleted", save->Get("TotalCompleted", 0) + 1);
    save->Set("Missions", missionProgresses);
    save->Set("MissionAccumulation", ++missionAccumulation);
    // Comes after the count is raised and saved, so listeners see the new state.
    OnAnyMissionClaimed.Raise(&record);
}

// ---- the ladder

KV_MissionStatus KV_MissionsManagerSO::GetAccumulationStatus(int counter) const {
    // Asked first, because a claimed step has also been reached. With 4 missions claimed and step
    // 3 taken, 3 is Claimed, 4 is Completed and 6 is InProgress.
    if (Contains(missionAccumulationClaimed, counter)) return KV_MissionStatus::Claimed;
    return missionAccumulation >= counter ? KV_MissionStatus::Completed : KV_MissionStatus::InProgress;
}

bool KV_MissionsManagerSO::IsNextMissionAccumulation(int counter) const {
    // Relies on the steps being sorted by Counter. With steps 3, 6 and 9 and a count of 3, the
    // next is 6; at 9 none is left, and the comparison is with 0.
    auto next = std::ranges::find_if(missionAccumulations, [&](auto& step) { return step.Counter > missionAccumulation; });
    return counter == (next == missionAccumulations.end() ? 0 : next->Counter);
}

KV_MissionAccumulation KV_MissionsManagerSO::GetMissionAccumulation(int counter) const {
    auto step = std::ranges::find(missionAccumulations, counter, &KV_MissionAccumulation::Counter);
    return step == missionAccumulations.end() ? KV_MissionAccumulation{} : *step;
}

int KV_MissionsManagerSO::GetAmountMissionAccumulationCompleteds() const {
    // Includes steps already claimed, unlike CheckRewardAccumulationToCollect.
    return int(std::ranges::count_if(missionAccumulations, [&](auto& step) { return GetAccumulationStatus(step.Counter) != KV_MissionStatus::InProgress; }));
}

bool KV_MissionsManagerSO::CheckRewardAccumulationToCollect() const {
    return std::ranges::any_of(missionAccumulations, [&](auto& step) { return GetAccumulationStatus(step.Counter) == KV_MissionStatus::Completed; });
}

void KV_MissionsManagerSO::CollectMissionAcumulation(int counter, Vector3 position) {
    KV_MissionAccumulation step = GetMissionAccumulation(counter);
    // An unknown counter such as 7 yields the empty step, whose Counter 0 doesn't match.
    if (step.Counter != counter || GetAccumulationStatus(counter) != KV_MissionStatus::Completed) return;
    // Captures a copy of the step, since the callback may run after this method has returned.
    auto grant = [this, step, position] { CollectMissionAccumulation(step, position); };
    if (step.RV) GetPriceOfStep().Take(grant);
    else grant();
}

void KV_MissionsManagerSO::CollectMissionAccumulation(const KV_MissionAccumulation& step, Vector3 position) {
    if (Contains(missionAccumulationClaimed, step.Counter)) return;
    step.Reward.CollectReward(5, position);
    GameBoxHelper::SendInfoEarn(step.Reward, type_mission() + "_accumulation", fmt::format("accumulation_{}", step.Counter), "reward");
    KV_AudioHelper::Play(SFX_ClaimAccumulation);
    // The reward is paid all the same, but the step stays unclaimed, so that the new set can earn
    // it again.
    if (missionAccumulation < step.Counter) return;  // a new set has begun during the video
    missionAccumulationClaimed.push_back(step.Counter);
    save->Set("MissionAccumulationClaimed", missionAccumulationClaimed);
    OnAnyAccumulationRewardClaimed.Raise(step);
    // Compares amounts, so the steps may be claimed in any order.
    if (missionAccumulationClaimed.size() >= missionAccumulations.size()) OnCollectLastAccumulationReward.Raise(step);
}

// A set of 24 hours is daily, one of 168 hours weekly. The name also serves as the placement in
// both prices.
std::string KV_MissionsManagerSO::type_mission() const { return timetableReset.GetTotalHours() <= 25 ? "daily_mission" : "weekly_mission"; }
