// Sets of missions: what is counted, that every claim pays once, and what a restart, another day or a moved clock changes.
#include "engine/data/Content.h"
#include "engine/input/Input.h"
#include "engine/data/Template.h"
#include "engine/system/Application.h"
#include "engine/time/GameClock.h"
#include "engine/ui/Label.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/time/DailyManager.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/progression/challenges/ChallengeManager.h"
#include "game/progression/missions/KV_MissionsManagerSO.h"
#include "game/progression/missions/UIAccumulationReward.h"
#include "game/progression/missions/UIMissions.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/StoreBoard.h"
#include "game/store/catalogue/ItemStoreNoIAP.h"
#include "game/store/supplies/TimedSupply.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/tabs/TabLockedButton.h"
#include "game/ui/toasts/UIWarnings.h"
#include "tests/EnterBattle.h"
#include "tests/Finger.h"
#include "tests/Owned.h"
#include "tests/RestartableGame.h"
#include "tests/WatchVideo.h"

namespace {

// Plays with the day's and the week's set of missions across restarts of one game. Events of the
// game raise the progress of the records, a claim turns a completed record into a claimed one and
// pays, and each claim also lifts the set's own ladder of rewards. Start ends the present game and
// begins it again some hours later from what was saved, so a test that needs time to pass either
// calls it or moves the clock of the running game. Sets follow each other by time, and a new one
// starts with fresh records.
class MissionsTest : public RestartableGame {
protected:
    // Looked up anew by each Start. Records and references taken from it before a Start belong to
    // the game before.
    KV_MissionsManagerSO* daily = nullptr;

    void SetUp() override { Start(0); }

    // A negative number of hours sets the clock back. The level of 50 is high enough for the sets
    // to open, and the parts must be in the world before Initialize. The two seconds at the end
    // let the game settle before a test looks at it.
    void Start(double hoursLater, int level = 50) {
        Begin({.seed = 5, .away = TimeSpan::FromHours(hoursLater)});
        for (auto* part : {"AssetsBox", "StatUpgrades", "Supplies", "RewardGate"}) Find<Template>(part).Instantiate();
        TheRun().currentLevel->SetValue(level);
        daily = &Find<KV_MissionsManagerSO>("DailyMissions");
        daily->Initialize();
        game->Run(2);
    }
    static void Happens(const char* event, int times) { for (int i = 0; i < times; ++i) Find<SharedVoidEvent>(event).Raise(); }
    // Throws for an unknown id, so a misspelt one fails the test instead of passing unnoticed. The
    // reference is good until the next set begins.
    KV_MissionProgress& Record(std::string_view id) const {
        for (auto& record : daily->MissionProgresses()) if (record->MissionID == id) return *record;
        throw std::out_of_range(std::string(id));
    }
    void Claim(std::string_view id) const { daily->CollectMissionReward(&Record(id), {}); }
    // Adds the whole counter whatever has been done already. The progress stops at the counter, so
    // the surplus does no harm.
    void Complete(KV_MissionProgress& record) const { record.AddProgress(record.GetMission()->GetCounter()); }
    /// The days of this week on which the player has played.
    static float CountDays() {
        // The weekly set is initialized here because Start does that for the daily one alone. Its
        // mission "Come" rises by one for each day of play, and the search relies on its being
        // there.
        auto& weekly = Find<KV_MissionsManagerSO>("WeeklyMissions");
        weekly.Initialize();
        return (*std::ranges::find(weekly.MissionProgresses(), std::string("Come"), &KV_MissionProgress::MissionID))->Progress;
    }
};

TEST_F(MissionsTest, CountsWhatHappensAndPaysOnce) {
    int completed = 0;
    // "Come" was completed within Start, before this is registered, so what is counted here is the
    // kills' mission alone.
    daily->OnAnyMissionComplete.Register(daily, [&] { ++completed; });
    EXPECT_EQ(Record("Come").GetStatus(), KV_MissionStatus::Completed) << "whoever plays has come";
    Claim("Kill");
    EXPECT_EQ(Ingots(), 0) << "not done yet";
    // One short of the 300 that are asked for.
    Happens("OnZombieDie", 299);
    EXPECT_EQ(Record("Kill").GetStatus(), KV_MissionStatus::InProgress);
    // 304 kills in all: the first of these five completes the mission, the other four neither
    // complete it again nor lift the progress above 300.
    Happens("OnZombieDie", 5);
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(Record("Kill").Progress, 300);
    // Without a loaded alert manager there is nothing to ask, and the check passes.
    EXPECT_TRUE(KV_AlertManager::HasAlert("Missions/Daily") || !KV_AlertManager::TryGetLoadedManager());
    for (int i = 0; i < 3; ++i) Claim("Kill");
    EXPECT_EQ(Ingots(), daily->easyReward.Amount);
    EXPECT_EQ(daily->MissionAccumulation(), 1);
}

TEST_F(MissionsTest, WhoHasJustFetchedTheFreeSupplyHasDoneSo) {
    EXPECT_EQ(Record("Gift").GetStatus(), KV_MissionStatus::InProgress);
    Start(19);
    auto& supply = Find<TimedSupply>("DailyWeapons");
    // Writes the time of fetching straight into the save. Collect isn't called, so no event counts
    // for the mission, and it can be completed only by what the new set finds when it begins.
    TheStore().storeSave->Set(supply.saveKey, InternetTimeHelper::TimeNowString());
    // 19 and 2 hours make 21, more than the 20 that a set lasts, so this start brings a new set
    // while the supply is still on its way.
    Start(2);
    EXPECT_EQ(Record("Gift").GetStatus(), KV_MissionStatus::Completed) << "the next one comes in six hours";
}

TEST_F(MissionsTest, AHardOneTakesACouponOrAVideo) {
    Complete(Record("Levels"));
    Complete(Record("Boosts"));
    // One coupon for two hard missions: the first claim spends it and is paid at once, the second
    // has to go by a video.
    GameBoxHelper::GetCurrency(Currency::Coupon)->Earn(1);
    Claim("Levels");
    EXPECT_EQ(Owned(Currency::Coupon), 0);
    EXPECT_EQ(Ingots(), daily->hardReward.Amount);
    Claim("Boosts");
    // A second tap while the video runs mustn't start another claim.
    Claim("Boosts");
    GameBoxHelper::GetCurrency(Currency::Coupon)->Earn(1);  // the ladder beside it pays some
    // Now a coupon is there, but the claim already waits for its video. Were the coupon taken
    // here, the player would pay twice for one reward.
    Claim("Boosts");
    EXPECT_EQ(Record("Boosts").GetStatus(), KV_MissionStatus::Completed) << "the video still runs";
    WatchVideo(*game);
    EXPECT_EQ(Record("Boosts").GetStatus(), KV_MissionStatus::Claimed);
    EXPECT_EQ(Ingots(), 2 * daily->hardReward.Amount);
    EXPECT_EQ(Owned(Currency::Coupon), 1) << "one claim takes a coupon or a video, never both";
}

TEST_F(MissionsTest, AClaimWhoseVideoOutlastsTheDayCountsAllTheSame) {
    Complete(Record("Levels"));
    // There is no coupon, so the claim waits for a video and nothing is paid yet.
    Claim("Levels");
    Statics<GameClock>().Pass(25 * 3600);
    // 25 hours are over, so this replaces the set, and the record being claimed is no longer among
    // its missions. The reward and the total must come through all the same, while the new set's
    // own count of claims stays at 0.
    daily->UpdateMissions();
    WatchVideo(*game);
    EXPECT_EQ(Ingots(), daily->hardReward.Amount);
    EXPECT_EQ(daily->CurrentClaimed(), 0);
    EXPECT_EQ(daily->TotalMissionCompleted(), 1);
}

TEST_F(MissionsTest, TheLadderClimbsWithClaimsAndTheLastMissionWantsAllOthers) {
    int lastSteps = 0;
    daily->OnCollectLastAccumulationReward.Register(daily, [&] { ++lastSteps; });
    // Enough coupons for the hard missions, so that each claim in the loop is settled at once and
    // can be counted right after it.
    GameBoxHelper::GetCurrency(Currency::Coupon)->Earn(20);
    int claims = 0;
    for (auto& record : daily->MissionProgresses()) {
        // The mission that wants all others is left for the end; it must not complete before the
        // last of them is claimed.
        if (record->MissionID == "All") continue;
        EXPECT_EQ(Record("All").GetStatus(), KV_MissionStatus::InProgress);
        // "Come" is completed already by playing.
        if (record->GetStatus() == KV_MissionStatus::InProgress) Complete(*record);
        daily->CollectMissionReward(record.get(), {});
        EXPECT_EQ(daily->MissionAccumulation(), ++claims);
        // The step of 6 is the next one from the moment the step of 3 is reached until it is
        // reached itself, which is at 3, 4 and 5 claims.
        EXPECT_EQ(daily->IsNextMissionAccumulation(6), claims >= 3 && claims < 6);
    }
    EXPECT_EQ(Record("All").GetStatus(), KV_MissionStatus::Completed);
    EXPECT_EQ(daily->GetAccumulationStatus(9), KV_MissionStatus::Completed);
    Claim("All");
    // Coupons are left over, yet this claim doesn't take one, so the video has to be watched
    // before the reward is there.
    WatchVideo(*game);
    EXPECT_EQ(Owned(Currency::Radio), 5) << "only a video pays it";
    EXPECT_TRUE(daily->AllClaimed());
    // Each step is tapped twice and pays once. The last step's event, too, comes once for its two
    // taps.
    for (auto& step : daily->missionAccumulations)
        for (int taps = 0; taps < 2; ++taps) daily->CollectMissionAcumulation(step.Counter, {});
    EXPECT_EQ(Owned(Currency::Food), daily->missionAccumulations.front().Reward.Amount);
    EXPECT_EQ(Owned(Currency::Lab), daily->missionAccumulations.back().Reward.Amount);
    EXPECT_EQ(lastSteps, 1);
}

TEST_F(MissionsTest, ASetLastsADayWhateverTheClockDoes) {
    Happens("OnZombieDie", 40);
    // Three claims: enough for the first step of the ladder, and the number that the total must
    // keep through all later sets.
    for (auto* id : {"Come", "Gift", "Bosses"}) {
        Complete(Record(id));
        Claim(id);
    }
    for (int counter : {3, 6}) daily->CollectMissionAcumulation(counter, {});
    EXPECT_EQ(Owned(Currency::Material), 0) << "three claims don't reach the step of six";
    // Ten hours are less than a set lasts, so progress and claims must come back from the save,
    // and the next kill has to count on from 40.
    Start(10);
    EXPECT_EQ(Record("Kill").Progress, 40);
    EXPECT_EQ(Record("Come").GetStatus(), KV_MissionStatus::Claimed);
    Happens("OnZombieDie", 1);
    EXPECT_EQ(Record("Kill").Progress, 41);
    // The rows follow on one another: each starts the game again from what the row before it has
    // left, so neither their order nor a single number can be changed alone. The first comes 10 +
    // 15 = 25 hours after the set began and brings day 2. The number of the day never falls,
    // however far the clock goes back.
    struct Case { double hours; int day; const char* why; };
    const Case cases[] = {{15, 2, "the next day"}, {-20, 2, "the clock went back"}, {20, 2, "and forth again"},
                          {25, 3, "another day"}, {-5000, 3, "far back"}, {49, 3, "and set right"},
                          {-5000, 3, "far back once more"}, {-4900, 4, "which costs one period at most, also if nobody sets it right"}};
    for (auto [hours, day, why] : cases) {
        Start(hours);
        EXPECT_EQ(daily->Day(), day) << why;
        // The total outlives the sets, while the ladder starts again with each of them: three
        // claims were made in the first, none since.
        EXPECT_EQ(daily->TotalMissionCompleted(), 3) << why;
        EXPECT_EQ(daily->GetAccumulationStatus(3), KV_MissionStatus::InProgress) << why;
    }
    EXPECT_EQ(Record("Kill").Progress, 0);
    game->Run(1);
    // A set lasts 20 hours rather than 24, counted from when it began.
    EXPECT_NEAR(daily->GetTimeLeft().TotalHours(), 20, 0.1) << "who comes each evening, a little earlier or later, finds new ones";
}

TEST_F(MissionsTest, EachDayOfPlayCountsAlsoOneThatBeginsMeanwhile) {
    for (int day = 1; day <= 3; ++day) {
        if (day > 1) Start(23.9);
        // The number is dropped. The call is made to start the weekly set before the DailyManager
        // wakes, so that the set is there when a day begins.
        CountDays();
        auto* days = new DailyManager;
        days->playerConfigs = &Find<KV_SaveGroup>("PlayerConfigs");
        // The object is made asleep because the manager needs its save before it wakes.
        SceneObject& place = TheWorld().CreateAsleep("Days");
        TheWorld().AddAsleep(place, Hold(days));
        TheWorld().Wake(place);
        game->Run(10);
        // He started 23.9 hours after the last time; 15 minutes more make 24.15, so the day begins
        // in the midst of play and not at a start.
        if (day > 1) Statics<GameClock>().Pass(900);  // he always comes a little before the time of the first day
        game->Run(10);
        EXPECT_EQ(CountDays(), day);
    }
}

/// The new day's mark comes some seconds after the start.
TEST_F(MissionsTest, WhoIsKilledAtOnceAndComesBackHasCountedTheDay) {
    // Each start is left again after a few seconds. 25 hours later is a new day, and coming back
    // at once or 0.1 hours later is still the same one, so the sequence must read 1, 2, 2, 3, 3.
    struct { double hoursLater; int days; } starts[] = {{0, 1}, {25, 2}, {0, 2}, {25, 3}, {0.1, 3}};
    for (auto [hoursLater, days] : starts) {
        Start(hoursLater);
        EXPECT_EQ(CountDays(), days);
        game->Run(1);
    }
}

TEST_F(MissionsTest, MissionsComeAndGoWithTheContent) {
    auto& save = *daily->save;
    // A mission that the content doesn't have, an empty entry and one that still exists. The first
    // two must go, the third keeps its claim, and the missions missing here get new records.
    save.SetJson("Missions", R"([{"MissionID": "Gone", "Progress": 3, "IsClaimed": false}, null, {"MissionID": "Kill", "Progress": 7, "IsClaimed": true}])");
    Start(0);
    ASSERT_EQ(daily->MissionProgresses().size(), daily->missions.size());
    EXPECT_TRUE(Record("Kill").IsClaimed);
    EXPECT_EQ(Record("Come").GetStatus(), KV_MissionStatus::Completed);
}

/// In the day's set, the week's, or both.
TEST_F(MissionsTest, EachDeedCountsForItsMissions) {
    auto& weekly = Find<KV_MissionsManagerSO>("WeeklyMissions");
    weekly.Initialize();
    Find<Template>("Boosts").Instantiate();
    game->Run(0.1);
    // Serves as a deed of its own and as the preparation for merging, which needs allies to merge.
    auto recruit = [] { TheRoster().Recruit(TheRoster().allies[0], true); };
    struct Deed {
        const char* id;
        // Does nothing by default, so a row names a preparation only where the deed needs cards,
        // money, supplies or allies first.
        std::function<void()> does, prepares = [] {};
    };
    const Deed deeds[] = {
        {"Gift", [] { Find<TimedSupply>("DailyWeapons").Collect(); }},
        {"Stats", [] { UpgradeManager::ForceUpgrade(UpgradeType::Health); }},
        {"Recruit", recruit},
        {"Merge", [] { TheRoster().MergeAllies(); }, recruit},
        {"Supplies", [] { SupplyManager::UseSupplyRewards(); }, [] { SupplyManager::ReceiveSupplyRewards(1); }},
        {"Weapons", [] { WeaponManager::UpgradeWeapon(WeaponSet::Knife); }, [] { EquipmentsManager::AddCards(WeaponSet::Knife, 50); }},
        {"PerkCrates", [] { ThePerks().OpenOwn(); }, [] { ThePerks().Initialize(); }},
        {"Perks", [] { ThePerks().perks[0]->Upgrade(); }, [] { ThePerks().perks[0]->AddCards(500); Find<KV_Currency>("Material").Earn(9999); }},
        {"Cards", [] { Find<ItemStoreNoIAP>("RarePerk").OnPurchased(); }},
        {"Boosts", [] { Find<BoostSO>("IncomeBoost").StartBoost(); }},
        {"Challenges", [] { ChallengeManager::OnWinChallenge().Raise(ChallengeType::BossRush, 1); }},
        {"Expeditions", [] { ExpeditionManager::Instance()->onCollectExpedition.Raise({}); }},
        {"Gather", [] { CampSectionManager::Instance()->OnGatherResources.Raise(); }},
        {"Buildings", [] { CampSectionManager::Instance()->onBuildingLevelUp.Raise(); }}};
    for (auto& [id, does, prepares] : deeds) {
        prepares();
        std::vector<Saved<KV_MissionProgress>> missions;
        // A deed may have a mission in one set or in both, and it has to count in each of them.
        for (auto* set : {daily, &weekly})
            for (auto& one : set->MissionProgresses()) if (one->MissionID == id) missions.push_back(one);
        // Without this a wrong id would leave the list empty, and the loops below would pass
        // without checking anything.
        EXPECT_FALSE(missions.empty()) << "no mission is called " << id;
        // Set to 0 after the preparation, since that may have counted, too, and since a mission
        // that is done couldn't rise further. Exactly 1 is then expected, so a deed that is
        // reported twice fails as well.
        for (auto& mission : missions) mission->Progress = 0;
        does();
        for (auto& mission : missions) EXPECT_EQ(mission->Progress, 1) << "what the mission \"" << id << "\" asks for doesn't count once";
    }
}

/// A later version may open a set of missions at a higher level: a player who has begun it keeps it.
TEST_F(MissionsTest, ASetThatHasBegunGoesOnWhateverItsLevelIsNow) {
    Happens("OnZombieDie", 40);
    Happens("OnBossDie", 1);
    // Level 3 is below the one at which the daily set opens for a new player, but this one has
    // progress in the save. The boss killed before must not have lifted the 40 kills to 41.
    Start(1, 3);
    EXPECT_TRUE(daily->Initialized());
    EXPECT_EQ(Record("Kill").Progress, 40) << "bosses have a mission of their own";
}

/// Else a player who has raised all buildings and perks could never again claim all of a week's missions.
TEST_F(MissionsTest, WhoeverHasRaisedAllThereIsHasDoneWhatIsAsked) {
    auto& weekly = Find<KV_MissionsManagerSO>("WeeklyMissions");
    // Counts the two missions that can run out of things to raise, so 2 means that both are done.
    auto countDone = [&] {
        return std::ranges::count_if(weekly.MissionProgresses(), [](auto& record) {
            return (record->MissionID == "Buildings" || record->MissionID == "Perks") && record->GetStatus() == KV_MissionStatus::Completed;
        });
    };
    // Reports a raised building and a raised perk without raising either. The levels stay as they
    // are, and the missions get the occasion to look at them.
    auto raiseOne = [] { CampSectionManager::Instance()->onBuildingLevelUp.Raise(); ThePerks().OnUpgradePerk.Raise(nullptr); };
    weekly.Initialize();
    raiseOne();
    // While there are levels left to raise, one raise isn't enough.
    EXPECT_EQ(countDone(), 0);
    // Puts each maximum at the level already reached, so nothing is left to raise. The missions
    // notice it at the next event, not by this change.
    for (auto* building : Statics<Content>().All<BuildingData>()) building->MaxLevel = building->Level();
    for (auto* perk : Statics<Content>().All<PerkSO>()) perk->maxLevel = perk->Level();
    raiseOne();
    EXPECT_EQ(countDone(), 2) << "those were the last levels";
    // With no length at all the week is over at once, and the update begins the next one. There
    // both missions must be done from the start, with no raise reported.
    weekly.timetableReset = {};
    weekly.UpdateMissions();
    EXPECT_EQ(weekly.Day(), 2);
    EXPECT_EQ(countDone(), 2) << "nor is there one in the next week";
}

TEST_F(MissionsTest, WhereOneUpgradeTakesADayNobodyIsAskedForMany) {
    // Two players at the same level, one on each side of 6000 upgrades: at 5500 the mission still
    // asks for upgrades, at 6200 it is done from the start.
    for (int bought : {5500, 6200}) {
        for (auto* stat : {"INCOME", "ATTACK", "HEALTH"}) Find<KV_SaveGroup>("StatUpgradesSave").Set(fmt::format("STAT_{}_LEVEL", stat), bought);
        // 25 hours are longer than a set lasts, so both rounds look at a newly begun set. The
        // upgrades are written before it because the new set goes by them.
        Start(25, 4200);
        EXPECT_EQ(Record("Stats").GetStatus(), bought > 6000 ? KV_MissionStatus::Completed : KV_MissionStatus::InProgress) << bought;
    }
}

TEST_F(MissionsTest, EachSaysWhatToDo) {
    for (auto* set : Statics<Content>().All<KV_MissionsManagerSO>()) set->Initialize();
    // Goes through all missions of the content, so a new one without a text fails here under its
    // own name.
    for (auto* mission : Statics<Content>().All<KV_MissionSO>()) EXPECT_NE(mission->GetMissionText(), "") << mission->name;
}

TEST(MissionsPage, IsFoundReadClaimedAndLeft) {
    Application game{{.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    auto& level = *TheRun().currentLevel;
    auto& daily = *Statics<Content>().Find<KV_MissionsManagerSO>("DailyMissions");
    EnterBattle(game);
    EXPECT_FALSE(daily.Initialized());
    // The set opens by the change of level alone; nobody calls Initialize here.
    level.SetValue(6);
    EXPECT_TRUE(daily.Initialized());
    Finger(game).Tap("Missions");
    auto* page = TheWorld().Find<UIMissions>();
    ASSERT_TRUE(page && page->IsOpen());
    // Child 0 of the list isn't a mission, so the topmost mission is child 1. Its place is noted
    // before the first tap, because the rows move once it is claimed.
    Vector2 first = Finger(game).PlaceOf(*page->contentMissions->GetChildren()[1]->FindDescendant("Do"));
    // The second tap comes 0.1 seconds after the first, at the same place, where another mission's
    // button may have moved by then. It must not claim that one.
    for (double pause : {0.1, 2.0}) {
        Statics<Input>().Tap(first);
        game.Run(pause);
    }
    EXPECT_EQ(daily.CurrentClaimed(), 1);
    EXPECT_TRUE(page->IsOpen()) << "the second tap meant what was there before";
    EXPECT_EQ(page->accumulationText->GetText(), "1");
    // A period of 30 seconds. Running for 31 ends the present set but not the next one as well, so
    // the day is 2, and the open page has to follow by itself.
    daily.timetableReset = {0, 0, 30};
    game.Run(31);
    EXPECT_EQ(daily.Day(), 2);
    EXPECT_EQ(page->accumulationText->GetText(), "0");
    EXPECT_EQ(page->contentMissions->GetChildren().size(), daily.missions.size() + 1);
    auto& topmost = *page->contentMissions->GetChildren()[1];
    EXPECT_EQ(topmost.FindDescendant("Title")->Get<Label>()->GetText(), daily.missions[0]->GetMissionText()) << "what can be claimed";
    Finger(game).Tap("BackToBattle", 2);
    EXPECT_FALSE(TheWorld().Find<UIMissions>());
    // The locked case has to come first, as the unlocking isn't undone.
    for (bool isThere : {false, true}) {
        if (isThere) Find<TabLockedButton>("ChallengesLock").Unlock();
        Find<KV_MissionSO>("WeeklyChallenges").Go();
        game.Run(2);
        EXPECT_EQ(Find<TabData>("ChallengesTab").IsOpen(), isThere) << "it leads to where it is done, once that is open";
    }
}

TEST(MissionsPage, AStepThatIsNoGiftSaysWhatItTakes) {
    Application game{{.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    auto& daily = Find<KV_MissionsManagerSO>("DailyMissions");
    auto& coupons = Find<KV_Currency>("Coupon");
    EnterBattle(game);
    // Changed before the page opens: the first step now takes a single claim, and then a video or
    // a coupon.
    daily.missionAccumulations.front().Counter = 1;
    daily.missionAccumulations.front().RV = true;
    TheRun().currentLevel->SetValue(6);
    Finger(game).Tap("Missions", 2);
    auto* step = TheWorld().Find<UIAccumulationReward>();
    ASSERT_TRUE(step);
    EXPECT_EQ(step->accumulationText->GetText(), "1");
    // The first mission is done by coming, so this claim reaches the step, which now shows its
    // price in place of its number.
    daily.CollectMissionReward(daily.MissionProgresses().front().get(), {});
    EXPECT_EQ(step->accumulationText->GetText(), "<sprite name=RV>");
    // The label follows the coupons that the player has, without a further claim.
    coupons.Earn(1);
    EXPECT_EQ(step->accumulationText->GetText(), "<sprite name=Coupon>");
    // The second step wants six claims and one is made, so the warning says five.
    Finger(game).Tap(TheWorld().FindAll<UIAccumulationReward>()[1]->GetObject(), 0.1);
    EXPECT_EQ(TheWorld().Find<UIWarning>()->text->GetText(), "Still to be claimed: 5") << "of six";
    // With a coupon there the step is paid without a video, and it shows its number again.
    Finger(game).Tap(step->GetObject(), 1);
    EXPECT_EQ(coupons.Value(), 0);
    EXPECT_EQ(step->accumulationText->GetText(), "1") << "it is claimed";
}

}  // namespace
