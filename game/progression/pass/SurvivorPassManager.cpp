/*
 * Runs the season pass: points raise the level, the level opens rewards, and the end of a season
 * pays what is left and starts over. Initialize loads the saved state once the pass may open; from
 * then on changes go to the members and to the save together. Seasons and days are periods kept in
 * the save, and UpdateNewSession has to be called regularly for a season to end. A purchase can
 * arrive before Initialize has run, so PurchasedPremium can load what it needs by itself.
 */
#include "game/progression/pass/SurvivorPassManager.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/shared/Hear.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/events/SharedCondition.h"
#include "game/core/time/DailyTime.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/Period.h"
#include "game/economy/rewards/UIPopupReward.h"
#include "game/economy/rewards/Worth.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/Gate.h"
#include "game/progression/ProgressionBoard.h"
#include "game/progression/pass/SP_Missions.h"
#include "game/progression/pass/SP_MissionsTracker.h"
#include "game/progression/pass/SP_Rewards.h"
#include "game/progression/resilience/ResilienceRewardsManagerSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/products/IAPItem.h"
#include "game/store/products/OrderNote.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(SurvivorPassManager);

// Puts the members into a blank state. The saved values come with LoadProgress, so until then the
// level reads 1 whatever the save holds.
void SurvivorPassManager::OnEnable() {
    initialized = openedToday = missionsProgressDirty = false;
    totalPoints = points = 0;
    level = 1;
    lastExtraRewardCollected = 0;
    freeRewardsCollected.clear();
    premiumRewardsCollected.clear();
    dailyMissions.clear();
}

void SurvivorPassManager::OnDisable() {
    // Goes first, while the mission records and the tracker are still in place.
    FlushMissionProgress();
    if (missionsTracker) missionsTracker->Shutdown();
    // These events share one type; OnClaimMission hands over a mission, so it has to be reset on
    // its own.
    for (auto* event : {&OnNewDay, &OnExpiredSeason, &OnNewSeason, &OnPurchasedPremium, &OnEarnPoints, &OnLevelUpgrade}) event->Reset();
    OnClaimMission.Reset();
    TheProgression().passOpened->Unregister(this, &SurvivorPassManager::OnOpenUISurvivorPass);
    initialized = false;
}

// ---- beginning

void SurvivorPassManager::Initialize() {
    // An unlock level of 0 or less keeps the pass shut. MayBegin is tested last because it
    // registers listeners, which a pass that is running or switched off doesn't need.
    if (initialized || levelUnlock.GetValue() <= 0 || !MayBegin()) return;
    passEnabled->SetValue(true);
    // Must come before IsSeasonOver is asked, so that there is a start to count from.
    BeginFirstSeason();
    missionsTracker->Initialize();
    LoadProgress();
    if (IsSeasonOver()) {
        // Raised while the level is still that of the old season, which handlers report. NewSeason
        // then makes the missions, so LoadMissions is needed only in the other case.
        OnExpiredSeason.Raise();
        NewSeason();
    } else LoadMissions();
    RefreshMissionTracking();
    Hear(TheProgression().passOpened, true, this, &SurvivorPassManager::OnOpenUISurvivorPass);
    KV_AlertManager::OnAsk().Register(this, &SurvivorPassManager::CallPlayer);
    // Set last: until everything is loaded, UpdateNewSession does nothing and PurchasedPremium
    // takes its other path.
    initialized = true;
}

/// True if the pass may open. Else it listens for what is missing, which calls Initialize again.
bool SurvivorPassManager::MayBegin() {
    auto& gifts = *resilienceRewardsManager;
    const bool hasLevel = Gate{.level = levelUnlock}.Await({this, &SurvivorPassManager::Initialize});
    // The conditions build on each other: first the level, then the gifts' manager being ready,
    // then the first gift. Each Hear below listens only while its own condition is the one in the
    // way and otherwise lets go, so neither is left once the pass opens.
    const bool areGiftsThere = hasLevel && gifts.Initialized(), hasGift = areGiftsThere && HasFirstGift();
    Hear(gifts.OnInitialize, hasLevel && !areGiftsThere, this, &SurvivorPassManager::Initialize);
    Hear(gifts.OnStartClaim, areGiftsThere && !hasGift, this, &SurvivorPassManager::OnStartGift);
    return hasGift;
}

// Either number above 1 shows that the first gift was taken: level 1 with step 2 is enough.
bool SurvivorPassManager::HasFirstGift() const { return resilienceRewardsManager->Level() > 1 || resilienceRewardsManager->StepLevel() > 1; }
bool SurvivorPassManager::SurvivorPassEnabled() const { return passEnabled->GetValue() && HasFirstGift(); }

void SurvivorPassManager::OnStartGift() {
    if (HasFirstGift()) Initialize();
}

/// The first season counts from the beginning of the day.
void SurvivorPassManager::BeginFirstSeason() {
    // The test lets both Initialize and PurchasedPremium call this without starting a running
    // season again.
    if (!GetSeason().HasBegun()) GetSeason().Begin(DailyTime::LastDay());
}

void SurvivorPassManager::LoadProgress() {
    // Negative saved points count as 0, and a level below 1 as 1.
    points = float(std::max(0, save->Get("Points", 0)));
    totalPoints = float(std::max(0, save->Get("TotalPoints", 0)));
    level = std::max(1, save->Get("Level", 1));
    openedToday = save->Get("OpenedToday", false);
    freeRewardsCollected = save->Get<std::vector<int>>("FreeRewardsCollected");
    premiumRewardsCollected = save->Get<std::vector<int>>("PremiumRewardsCollected");
    lastExtraRewardCollected = save->Get("LastExtraRewardCollected", 0);
}

void SurvivorPassManager::OnOpenUISurvivorPass() {
    // Only the first opening writes to the save; later ones find the flag set.
    if (!std::exchange(openedToday, true)) save->Set("OpenedToday", true);
}

// ---- seasons

Period SurvivorPassManager::GetSeason() const { return {*save, "StartedSurvivorPass", timeResetSurvivorPass.GetTimeSpan()}; }
// While the time is doubtful, a season with the premium pass is not ended, as that would take away
// something paid for. Without the pass it ends by the clock alone.
bool SurvivorPassManager::IsSeasonOver() const { return GetSeason().IsOver() && !(PremiumPass() && InternetTimeHelper::IsDoubtful()); }
TimeSpan SurvivorPassManager::TimeLeftEndSession() const { return GetSeason().GetLeft(); }

void SurvivorPassManager::UpdateNewSession() {
    if (!initialized || !IsSeasonOver()) return;
    OnExpiredSeason.Raise();
    ConfigureNewSeason();
}

// The order matters. Progress is saved and tracking stops while the old missions are still there;
// then the season changes, and tracking starts for the new missions. OnNewSeason comes last, so
// its handlers find everything in place.
void SurvivorPassManager::ConfigureNewSeason() {
    FlushMissionProgress();
    StopTracking();
    NewSeason();
    RefreshMissionTracking();
    OnNewSeason.Raise();
}

static constexpr const char* extraDetail = "extra_reward";
static std::string GetDetail(int level) { return fmt::format("reward_level_{}", level); }

/// The rewards that the player has reached and not claimed: he gets them when the season ends, since he may have paid for them.
/// Boosts are left out, as they would run out unseen.
SurvivorPassManager::Owed SurvivorPassManager::TakeWhatIsLeft() {
    Owed left;
    for (auto type : {SP_MissionType::Free, SP_MissionType::Premium})
        for (int i = 1; i <= std::min(level, MaxLevel()); ++i)
            if (auto reward = GetReward(type, i); reward && CanCollectReward(type, i) && reward->RewardType != RewardType::Boost)
                left.emplace_back(*reward, GetDetail(i));
    if (CanCollectExtraReward()) {
        left.emplace_back(GetExtraReward(), extraDetail);
        // Several extra rewards become one with a larger amount. With 30 levels, the player at 34
        // and 31 already paid, that is 34 - 31 = 3 times the amount; if none was paid yet,
        // counting starts at 30 and gives 4.
        left.back().first.Amount *= level - std::max(lastExtraRewardCollected, MaxLevel());
        // Needs its own mark because this count outlives the season. The ordinary rewards need
        // none, as NewSeason clears their lists.
        CountExtraRewards(level);
    }
    return left;
}

/// Begins a season at level 1. Only lastExtraRewardCollected is kept: each level beyond the last pays once, whatever the season.
void SurvivorPassManager::NewSeason() {
    // Has to come first: it reads the level, the collected lists and the premium flag, all of
    // which are reset below.
    auto left = TakeWhatIsLeft();
    // Remembers the season in case a payment for its premium pass arrives late; PayPastSeason uses
    // these two values. An owner of the pass has nothing more to get from it. The number must be
    // taken before Begin moves the season's start.
    if (!PremiumPass()) {
        save->Set("PastSeason", GetSeasonNumber());
        save->Set("PastLevel", level);
    }
    GetSeason().Begin();
    freeRewardsCollected.clear();
    premiumRewardsCollected.clear();
    totalPoints = points = 0;
    level = 1;
    save->Set("Premium", false);
    save->Set("FreeRewardsCollected", freeRewardsCollected);
    save->Set("PremiumRewardsCollected", premiumRewardsCollected);
    for (auto* key : {"Points", "TotalPoints"}) save->Set(key, 0);
    save->Set("Level", level);
    CreateNewDailyMissions();
    PayTogether(left);  // comes last: if it fails, the old season is over all the same, and isn't paid twice
}

void SurvivorPassManager::PayTogether(const Owed& left) const {
    std::vector<Reward> paid;
    for (auto& [reward, detail] : left) {
        Pay(reward, detail);
        paid.push_back(reward);
    }
    UIPopupReward::ShowTogether(paid, "pass.Title"_text, "PassPoint", seasonOver);
}

// ---- points and levels

int SurvivorPassManager::MaxLevel() const { return int(rewards->FreeRewards().size()); }

/// Raises the level by one at most: the points left over count with the next ones.
void SurvivorPassManager::EarnPoints(float amount) {
    totalPoints += amount;
    points += amount;
    OnEarnPoints.Raise();
    // Where a level takes 100 points, 90 and 30 more make 120: the level rises and 20 remain. A
    // gain of 250 would leave 240, and the next level waits for the next call.
    if (points >= float(PassPointsPerLevel())) {
        ++level;
        points -= float(PassPointsPerLevel());
        OnLevelUpgrade.Raise();
        save->Set("Level", level, false);
    }
    save->Set("Points", points, false);
    save->Set("TotalPoints", totalPoints);
}

// ---- rewards

std::optional<Reward> SurvivorPassManager::GetReward(SP_MissionType type, int of) const { return rewards->GetReward(type, of); }
const Reward& SurvivorPassManager::GetExtraReward() const { return rewards->ExtraReward(); }

bool SurvivorPassManager::IsRewardClaimed(SP_MissionType type, int of) const {
    return Contains(type == SP_MissionType::Premium ? premiumRewardsCollected : freeRewardsCollected, of);
}

bool SurvivorPassManager::CanCollectReward(SP_MissionType type, int of) const {
    // Limited to MaxLevel because GetReward also answers for higher premium levels, with the extra
    // reward, and that one is counted by lastExtraRewardCollected instead.
    return of <= std::min(level, MaxLevel()) && !IsRewardClaimed(type, of) && (type == SP_MissionType::Free || PremiumPass());
}

void SurvivorPassManager::Pay(const Reward& reward, const std::string& detail, int drops, Vector3 from) const {
    reward.CollectReward(drops, from);
    GameBoxHelper::SendInfoEarn(reward, "survivor_pass", detail, "reward");
}

void SurvivorPassManager::CountExtraRewards(int upToLevel) {
    // Sets the member and the save in one step, so they can't differ.
    save->Set("LastExtraRewardCollected", lastExtraRewardCollected = upToLevel);
}

void SurvivorPassManager::CollectReward(SP_MissionType type, int of, Vector3 position) {
    auto reward = GetReward(type, of);
    if (!reward || !CanCollectReward(type, of)) return;
    auto& collected = Collected(type);
    // The claim is recorded and saved before the reward is paid, so a second call for the same
    // level stops at the test above.
    collected.push_back(of);
    save->Set(type == SP_MissionType::Premium ? "PremiumRewardsCollected" : "FreeRewardsCollected", collected);
    // The number of drops follows the reward's worth, cut to a whole number and at most 5: a worth
    // of 2.6 gives 2, one of 7.8 gives 5.
    Pay(*reward, GetDetail(of), int(std::min(Worth::Today(*reward), 5.0)), position);
    KV_AudioHelper::Play(SFX_ClaimDailyReward);
}

void SurvivorPassManager::CollectExtraReward(Vector3 position) {
    if (!CanCollectExtraReward()) return;
    // Moves on by one level for each call. With 30 levels and nothing collected yet it becomes 31,
    // then 32. It is saved before the payment, as in CollectReward.
    CountExtraRewards(std::max(lastExtraRewardCollected, MaxLevel()) + 1);
    Pay(GetExtraReward(), extraDetail, 1, position);
    KV_AudioHelper::Play(SFX_ClaimDailyReward);
}

int SurvivorPassManager::CountRewardsToCollect() const {
    // Counts as one, however many levels beyond the last are waiting.
    int count = CanCollectExtraReward();
    for (int i = 1; i <= std::min(level, MaxLevel()); ++i)
        for (auto type : {SP_MissionType::Free, SP_MissionType::Premium}) count += CanCollectReward(type, i);
    return count;
}

void SurvivorPassManager::CallPlayer(const Mark& mark) {
    // The counts are worked out whenever the marks are asked for, so there is no stored number to
    // keep up to date.
    mark("Main/SurvivorPass/Progress", CountRewardsToCollect());
    auto isReady = [&](auto& record) { return GetMissionState(*record) == SP_MissionState::Ready; };
    mark("Main/SurvivorPass/Mission", int(std::ranges::count_if(dailyMissions, isReady)));
}

// ---- the premium pass

bool SurvivorPassManager::PremiumPass() const { return save->Get("Premium", false); }

// The season is named by the day it started, counted from the default DateTime. 0 means that none
// has begun, and PayPastSeason turns that value down.
int SurvivorPassManager::GetSeasonNumber() const { return GetSeason().HasBegun() ? int((GetSeason().GetStart() - DateTime()).TotalDays()) : 0; }

bool SurvivorPassManager::PayPastSeason(int season) {
    // False means that the purchase is for the season now running: the order has no season noted,
    // it names the present one, or it names one that isn't remembered as unpaid.
    if (season == 0 || season == GetSeasonNumber() || season != save->Get("PastSeason", 0)) return false;
    // Cleared before paying, so the same past season can't be paid a second time.
    save->Set("PastSeason", 0);
    Owed owed;
    // There is no test for rewards already collected, since NewSeason remembers a season only if
    // it had no premium pass. Boosts are included here, unlike in TakeWhatIsLeft.
    for (int i = 1; i <= std::min(save->Get("PastLevel", 1), MaxLevel()); ++i)
        if (auto reward = GetReward(SP_MissionType::Premium, i)) owed.emplace_back(*reward, GetDetail(i));
    PayTogether(owed);
    return true;
}

/// Called when the premium pass is paid for. That may come late: a season or a day that is over ends first.
void SurvivorPassManager::PurchasedPremium() {
    if (initialized) {
        UpdateNewSession();
        UpdateNewDay();
    } else {
        // Loads just enough to end an old season properly: NewSeason needs the level and the
        // collected lists to know what is owed.
        BeginFirstSeason();
        LoadProgress();
        if (IsSeasonOver()) NewSeason();
    }
    // Must follow the change of season above, because NewSeason is what writes PastSeason. An
    // order made in a season that has just ended is then paid from that season and leaves the new
    // one without the pass. The exchange uses up the noted season, so it can't affect the next
    // purchase.
    if (PayPastSeason(std::exchange(orderedSeason, 0))) return;
    // Read before Premium is set, because the length of a day depends on the pass.
    const DateTime told = GetDay().GetEnd();
    save->Set("Premium", true);
    // With the premium pass a day is shorter. The missions that the player has begun still stay until the time that he was told; if the
    // shorter day would be over already, they stay for another whole day.
    if (initialized && GetDay().IsOver()) GetDay().Begin();
    else GetDay().EndAt(told);
    // Before Initialize there are no missions to follow yet; it will load them and start tracking
    // when the pass opens.
    if (!initialized) return;
    TrackerMissions();
    OnPurchasedPremium.Raise();
}

/// Condition in data: the premium pass is sold once a season.
class PassIsUnpaid : public SharedCondition {
public:
    Usual<SurvivorPassManager> pass{"SurvivorPass"};
    // Holds again after NewSeason clears the flag, so the pass can be sold for the next season.
    bool Call() const override { return !pass->PremiumPass(); }
    FIELDS(PassIsUnpaid, SharedCondition, pass)
};
REGISTER(PassIsUnpaid);

// Notes the season's number with an order and hands it back to the manager, so that a late payment
// finds the season it was meant for. A note that doesn't hold exactly one number is ignored.
static const OrderNote whichSeason(StoreTypeItem::PremiumPass,
    [](const IAPItem& item) { return std::vector{item.survivorPassManager->GetSeasonNumber()}; },
    [](IAPItem& item, const std::vector<int>& note) { if (note.size() == 1) item.survivorPassManager->OrderedIn(note[0]); });
// The noted season has to reach the manager before this call, since PurchasedPremium uses it up.
static const ProductWay sellPass(StoreTypeItem::PremiumPass,
    [](const IAPItem& item, const Ref<IAPItemData>&) { item.survivorPassManager->PurchasedPremium(); });
