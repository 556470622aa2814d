// A set of missions that lasts a day or a week and then begins anew: "@DailyMissions" and "@WeeklyMissions". It makes and saves
// the missions' records, pays their rewards, and counts the claims: they climb a ladder of further rewards.
#pragma once
#include "engine/data/Filled.h"
#include "engine/shared/SharedVariable.h"
#include "engine/time/DateTime.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/core/library/KV_Time.h"
#include "game/progression/missions/KV_MissionProgress.h"
#include "game/progression/missions/KV_MissionSO.h"

class KV_SaveGroup;
class KV_SoundSet;
class Mark;
class Period;
class Sprite;
class TabData;
enum class RewardRequest;

/// A step of the ladder of further rewards.
struct KV_MissionAccumulation {
    int Counter = 0;       // how many missions must be claimed for it
    ::Reward Reward;
    bool RV = false;       // taking it costs a coupon or a video
    FIELDS(KV_MissionAccumulation, NoBase, Counter, Reward, RV)
};

class KV_MissionsManagerSO : public ConfigAsset {
public:
    using Records = std::vector<std::shared_ptr<KV_MissionProgress>>;

    KV_SharedIntReference levelUnlock;
    KV_Time timetableReset;                 // how long a set lasts
    Reward easyReward, hardReward;
    std::vector<Ref<KV_MissionSO>> missions;
    Needed<KV_SaveGroup> save;
    std::string alert;                      // the path of its red dots
    bool openTabOnUnlock = false;
    Ref<TabData> tab;
    Ref<SharedBool> canOpenAutomatically;
    Ref<KV_SoundSet> SFX_ClaimMission, SFX_ClaimAccumulation;
    Filled<KV_MissionAccumulation> missionAccumulations;  // the ladder's steps, sorted by Counter

    KV_ObserverEvent<> OnInitialize, OnNewDay;  // the missions have loaded; a new set has begun
    KV_ObserverEvent<Ref<KV_MissionProgress>> OnAnyMissionProgress, OnAnyMissionComplete, OnAnyMissionClaimed;
    KV_ObserverEvent<KV_MissionAccumulation> OnAnyAccumulationRewardClaimed, OnCollectLastAccumulationReward;

    void Initialize();     // begins now, or once the player reaches levelUnlock
    void UpdateMissions();  // begins a new set when this one's time is over
    bool Initialized() const { return initialized; }
    TimeSpan GetTimeLeft() const;
    int Day() const;       // how many sets there have been, with this one

    // ---- missions
    const Records& MissionProgresses() const { return missionProgresses; }
    Ref<KV_MissionSO> GetMissionByID(std::string_view id) const;
    bool AllClaimed() const { return AmountClaimed() == int(missionProgresses.size()); }
    int AmountClaimed(const Ref<const KV_MissionSO>& except = {}) const;
    int CurrentClaimed() const { return AmountClaimed(); }
    int TotalMissionCompleted() const;  // claimed in all sets
    bool AllMissionsCompleteds(const Ref<const KV_MissionSO>& except = {}) const;
    bool CheckMissionCompleted() const { return GetAmountMissionCompleteds() > 0; }
    bool HasDailyMissionInProgress() const { return !AllMissionsCompleteds(); }
    int GetAmountMissionCompleteds() const;  // completed, and not yet claimed
    const Reward& GetReward(const KV_MissionSO&) const;
    CouponOrVideo GetPrice(const KV_MissionSO&) const;  // what claiming it costs; easy missions cost nothing
    CouponOrVideo GetPriceOfStep() const;               // what a step of the ladder costs if it has RV
    /// Pays a completed mission once, after the coupon or video that it may cost. The drops fly from the position.
    void CollectMissionReward(const Ref<KV_MissionProgress>&, Vector3 position);

    // ---- the ladder; a step is named by its counter
    int MissionAccumulation() const { return missionAccumulation; }
    int MaxAccumulation() const { return missionAccumulations.back().Counter; }
    KV_MissionStatus GetAccumulationStatus(int counter) const;
    bool IsNextMissionAccumulation(int counter) const;
    KV_MissionAccumulation GetMissionAccumulation(int counter) const;  // empty, if there is none
    int GetAmountMissionAccumulationCompleteds() const;
    bool CheckRewardAccumulationToCollect() const;
    void CollectMissionAcumulation(int counter, Vector3 position);

    std::string type_mission() const;  // the set's name in analytics
    void FindMistakes(Mistakes&) const;

    FIELDS(KV_MissionsManagerSO, ConfigAsset, levelUnlock, timetableReset, easyReward, hardReward, missions, save, alert, openTabOnUnlock, tab,
           canOpenAutomatically, SFX_ClaimMission, SFX_ClaimAccumulation, missionAccumulations)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    // KV_MissionsManagerSO.cpp: sets come and go
    bool UpdateVersion();
    void OnChangeLevel();
    void Begin();
    bool LoadMissions();
    Period GetPeriod() const;  // the time of the running set
    void NewMissions();
    Records MakeRecords(const Records& known);
    void OnMissionProgress(const Ref<KV_MissionProgress>&);
    void OnMissionComplete(const Ref<KV_MissionProgress>&);
    std::string GetAlert(const KV_MissionProgress&) const;
    void CallPlayer(const Mark&);

    // KV_MissionsManagerSO_Claims.cpp: what is paid
    void PayMission(KV_MissionProgress&, Vector3 position);
    void OnCollectMissionReward(KV_MissionProgress&);
    void CollectMissionAccumulation(const KV_MissionAccumulation&, Vector3 position);

    Records missionProgresses;
    int missionAccumulation = 0;  // how many missions were claimed in this set
    std::vector<int> missionAccumulationClaimed;
    bool versionUpdated = false, initialized = false;
};
