// The season pass: daily missions bring points, points bring levels, and each level has a reward for everybody and one for
// owners of the premium pass. A season lasts for weeks; then the next one begins at level 1. There is one,
// "@SurvivorPass"; SP_Manager drives it.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/text/Texts.h"
#include "game/core/time/Period.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/core/library/KV_Time.h"
#include "game/progression/types.h"
#include "game/save/SavedValues.h"
#include <optional>

class KV_SaveGroup;
class KV_SoundSet;
class Mark;
class ResilienceRewardsManagerSO;
class SP_Mission;
class SP_MissionSave;
class SP_Missions;
class SP_MissionsTracker;
class SP_Rewards;
struct Reward;

class SurvivorPassManager : public ConfigAsset {
public:
    using Records = std::vector<Saved<SP_MissionSave>>;

    KV_Time timeResetSurvivorPass;  // how long a season lasts
    KV_SharedIntReference passPointsPerLevel = 100;
    KV_SharedIntReference levelUnlock;  // 0: never
    Usual<ResilienceRewardsManagerSO> resilienceRewardsManager{"ResilienceRewards"};  // the pass opens once the player has claimed the first of these rewards
    int amountFreeMissions = 3, amountPremiumMissions = 3;  // each day
    Usual<SP_Missions> missions{"PassMissions"};
    Usual<SP_MissionsTracker> missionsTracker{"PassTracker"};
    Usual<SP_Rewards> rewards{"PassRewards"};
    Ref<KV_SoundSet> SFX_ClaimDailyMission, SFX_ClaimDailyReward;
    Usual<SharedBool> passEnabled;
    LocalizedString seasonOver;  // shown with the unclaimed rewards that are paid when a season ends
    Usual<KV_SaveGroup> save{"SurvivorPassSave"};

    KV_ObserverEvent<> OnNewDay, OnExpiredSeason, OnNewSeason, OnPurchasedPremium, OnEarnPoints, OnLevelUpgrade;
    KV_ObserverEvent<Ref<SP_Mission>> OnClaimMission;

    void Initialize();
    bool Initialized() const { return initialized; }

    // ---- where the player is
    bool PremiumPass() const;
    bool SurvivorPassEnabled() const;
    int Level() const { return level; }  // from 1; goes on beyond MaxLevel()
    int MaxLevel() const;
    int PassPointsPerLevel() const { return std::max(1, passPointsPerLevel.GetValue()); }
    float Points() const { return points; }  // towards the next level
    float TotalPoints() const { return totalPoints; }  // in this season
    float PointsNextLevel() const { return float(level * PassPointsPerLevel()); }  // the total at which the next level begins
    DateTime StartedSurvivorPass() const { return GetSeason().GetStart(); }
    TimeSpan TimeLeftEndSession() const;  // until the season ends
    TimeSpan TimeLeftEndMission() const;  // until new daily missions come

    // ---- rewards
    void EarnPoints(float amount);
    std::optional<Reward> GetReward(SP_MissionType, int level) const;
    const Reward& GetExtraReward() const;
    bool IsRewardClaimed(SP_MissionType, int level) const;
    bool CanCollectReward(SP_MissionType, int level) const;
    void CollectReward(SP_MissionType, int level, Vector3 position);
    int LastExtraRewardCollected() const { return lastExtraRewardCollected; }
    bool CanCollectExtraReward() const { return level > MaxLevel() && lastExtraRewardCollected < level; }
    void CollectExtraReward(Vector3 position);
    void CallPlayer(const Mark&);  // lights its red dots: see KV_AlertManager::OnAsk
    void PurchasedPremium();
    /// An order of the premium pass notes its season. If that is over when the payment comes, the player gets the premium rewards
    /// of the levels that he had reached in it.
    int GetSeasonNumber() const;  // the number of its first day; 0 before the first season
    void OrderedIn(int season) { orderedSeason = season; }

    // ---- missions
    const Records& DailyMissions() const { return dailyMissions; }
    SP_MissionState GetMissionState(const SP_MissionSave&) const;
    Saved<SP_MissionSave> GetMissionSaveByMission(const Ref<SP_Mission>&) const;
    void CollectMissionPoints(const Ref<SP_Mission>&);

    // ---- once a second
    void FlushMissionProgress();
    void UpdateNewDay();      // draws new missions if the day is over
    void UpdateNewSession();  // begins the next season if this one is over

    static constexpr Limit limits[] = {{"passPointsPerLevel", {1, 1'000'000}}};
    FIELDS(SurvivorPassManager, ConfigAsset, timeResetSurvivorPass, passPointsPerLevel, levelUnlock, resilienceRewardsManager, amountFreeMissions,
           amountPremiumMissions, missions, missionsTracker, rewards, SFX_ClaimDailyMission, SFX_ClaimDailyReward, passEnabled, seasonOver, save)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    bool MayBegin();
    bool HasFirstGift() const;
    void OnStartGift();
    void BeginFirstSeason();
    Period GetSeason() const;
    bool IsSeasonOver() const;
    Period GetDay() const;  // the day of the current missions
    void LoadProgress();
    void ConfigureNewSeason();
    using Owed = std::vector<std::pair<Reward, std::string>>;  // rewards, each with its name in analytics
    Owed TakeWhatIsLeft();
    void PayTogether(const Owed&) const;
    void Pay(const Reward&, const std::string& detail, int drops = 0, Vector3 from = {}) const;
    void CountExtraRewards(int upToLevel);
    void NewSeason();
    bool PayPastSeason(int season);
    std::vector<int>& Collected(SP_MissionType type) { return type == SP_MissionType::Premium ? premiumRewardsCollected : freeRewardsCollected; }
    int CountRewardsToCollect() const;
    void OnOpenUISurvivorPass();

    void CreateNewDailyMissions();
    void LoadMissions();
    void ConfigureNewDay();
    void RefreshMissionTracking();
    void TrackerMissions();
    bool Counts(const SP_MissionSave&) const;
    void StopTracking();
    void SaveMissions();
    void OnTrackMission() { missionsProgressDirty = true; }

    bool initialized = false, openedToday = false, missionsProgressDirty = false;
    float totalPoints = 0, points = 0;
    int level = 1, lastExtraRewardCollected = 0, orderedSeason = 0;
    std::vector<int> freeRewardsCollected, premiumRewardsCollected;
    Records dailyMissions;
};
