// The season pass: what counts, that each reward pays once, and what a restart, a new season, a moved clock or a late purchase changes.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/time/GameClock.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/ads/AdsBoard.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/Reward.h"
#include "game/economy/rewards/UIPopupReward.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/level/BattleBoard.h"
#include "game/progression/ProgressionBoard.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/progression/pass/SP_Manager.h"
#include "game/progression/pass/SP_Missions.h"
#include "game/progression/pass/SP_MissionsTracker.h"
#include "game/progression/pass/SurvivorPassManager.h"
#include "game/progression/pass/UIPassMission.h"
#include "game/progression/pass/UISurvivorPassExtra.h"
#include "game/progression/pass/UISurvivorPassLevel.h"
#include "game/progression/pass/UISurvivosPass.h"
#include "game/progression/pass/UITabMission.h"
#include "game/progression/pass/UITabProgress.h"
#include "game/progression/resilience/ResilienceRewardsManagerSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/products/IAPItem.h"
#include "game/store/products/OrderNote.h"
#include "game/store/supplies/TimedSupply.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "tests/EnterBattle.h"
#include "tests/Finger.h"
#include "tests/Owned.h"
#include "tests/RestartableGame.h"

namespace {

/// The season pass rises by so many levels.
void Climb(int levels) {
    auto& pass = Find<SurvivorPassManager>("SurvivorPass");
    // One earning raises the pass by one level at most, so the points are given level by level and
    // not as one sum.
    for (int i = 0; i < levels; ++i) pass.EarnPoints(float(pass.PassPointsPerLevel()));
}

// Plays through seasons of the pass without its window. Deeds reach the day's missions through
// events, missions give points, points give levels, and each level holds a free and a premium
// reward that is claimed once. Start begins the same game again from its save, hours later, while
// moving the GameClock lets time pass within one run. Rewards are mostly checked by the player's
// ingots, so a test notes what he has before the step that should pay.
class PassTest : public RestartableGame {
protected:
    // Looked up anew by each Start; what was taken from it before belongs to the game before.
    SurvivorPassManager* pass = nullptr;

    void SetUp() override {
        // Begins without the pass, so that it can be shown to stay shut until the first gift is
        // taken. The save then gets that step, and the second Start opens the pass.
        Start(0, false);
        auto& gifts = Find<ResilienceRewardsManagerSO>("ResilienceRewards");
        gifts.Initialize();
        pass->Initialize();
        EXPECT_FALSE(pass->Initialized()) << "the first gift comes before it";
        gifts.save->Set("StepLevel", 2);
        Start(0);
    }

    /// Starts the game again, so many hours later. The pass begins, too, unless the test does that by itself.
    void Start(double hoursLater, bool begins = true) {
        Begin({.seed = 5, .away = TimeSpan::FromHours(hoursLater)});
        for (auto* part : {"AssetsBox", "Supplies"}) Find<Template>(part).Instantiate();
        TheRun().currentLevel->SetValue(20);
        pass = &Find<SurvivorPassManager>("SurvivorPass");
        // A test that stops here has the pass at hand but not yet begun, as when a purchase
        // arrives while the game is still starting.
        if (!begins) return;
        // The gifts come first, because the pass asks them whether it may open.
        Find<ResilienceRewardsManagerSO>("ResilienceRewards").Initialize();
        pass->Initialize();
        ASSERT_TRUE(pass->Initialized());
    }
    double CountIngots(SP_MissionType type, int level) const {
        // Rewards of another kind count as 0, so a sum over several levels can be compared with
        // the player's ingots.
        auto reward = pass->GetReward(type, level);
        bool isIngots = reward->RewardType == RewardType::Currency && reward->Currency == Currency::Ingot;
        return isIngots ? reward->Amount : 0;
    }
};

TEST_F(PassTest, MissionsCountAndPayOnce) {
    ASSERT_EQ(pass->DailyMissions().size(), std::size_t(pass->amountFreeMissions + pass->amountPremiumMissions));
    // Far more than a free mission is likely to need, so that some are ready to be claimed.
    for (auto* event : {"OnZombieDie", "OnBossDie", "OnOpenSupply"}) for (int i = 0; i < 1000; ++i) Find<SharedVoidEvent>(event).Raise();
    for (int i = 0; i < 9; ++i) TheAds().videoWatched->Raise("");
    // What was counted has to be in the save before the restart, since the missions claimed below
    // are those that came back from it.
    pass->FlushMissionProgress();
    Start(0);
    auto& missions = Find<SP_Missions>("PassMissions");
    float points = 0;
    for (auto& record : pass->DailyMissions()) {
        auto mission = missions.GetMissionByMissionSave(*record);
        // Without the premium pass its missions don't count, whatever happens.
        if (record->MissionType == SP_MissionType::Premium) EXPECT_EQ(record->Progress, 0);
        // The state is read before the claim changes it. Of the three taps that follow, the first
        // pays if the mission is ready, and the others add nothing.
        if (pass->GetMissionState(*record) == SP_MissionState::Ready) points += mission->PassMissionRewardPoints();
        for (int taps = 0; taps < 3; ++taps) pass->CollectMissionPoints(mission);
    }
    EXPECT_GT(points, 0);
    EXPECT_EQ(pass->TotalPoints(), points);
    pass->PurchasedPremium();
    // Sets in after the purchase: a premium mission must show these 1000 kills and not the 1000
    // from before.
    for (int i = 0; i < 1000; ++i) TheBattle().onZombieDie->Raise();
    for (auto& record : pass->DailyMissions()) {
        bool asksForKills = missions.GetMissionByMissionSave(*record)->MissionRequirement() == SP_MissionRequirement::KillZombies;
        if (record->MissionType == SP_MissionType::Premium && asksForKills) EXPECT_EQ(record->Progress, 1000);
    }
}

TEST_F(PassTest, EachDeedCountsForItsMissions) {
    using enum SP_MissionRequirement;
    // Two allies of one kind, because the row after this merges them. The rows depend on this
    // order.
    auto recruit = [] { TheRoster().Recruit(AlliesManager::Kinds(2, TheRoster().allies[0]), true); };
    struct { const char* deed; SP_MissionRequirement asked; std::function<void()> does; } cases[] = {
        {"a recruit", RecruitAllies, recruit},
        {"a merge", MergeAllies, [] { TheRoster().MergeAllies(); }},
        {"the day's free supply", OpenTimedSupplies, [] { Find<TimedSupply>("DailyWeapons").Collect(); }},
        {"a supply", OpenSupplies, [] { SupplyManager::ReceiveSupplyRewards(1); SupplyManager::UseSupplyRewards(); }},
        {"the boss of a level", KillBosses, [] { TheBattle().onBossDie->Raise(); }},
        {"the boss of a wave", KillBosses, [] { TheBattle().onCommonBossDie->Raise(); }},
        {"a kill", KillZombies, [] { TheBattle().onZombieDie->Raise(); }},
        {"a video", WatchAds, [] { TheAds().videoWatched->Raise(""); }},
        {"a coupon in place of a video", WatchAds, [] { TheAds().videoSpared->Raise(); }}};
    for (auto& [deed, asked, does] : cases) {
        SP_MissionSave record;
        // A record of its own, tied to one requirement, shows whether the deed reaches the
        // tracker, whichever missions the day has.
        pass->missionsTracker->TrackMission(asked, &record, &SP_MissionSave::AddProgress);
        does();
        // More than 0 rather than exactly 1, as the recruiting above brings two allies at once.
        EXPECT_GT(record.Progress, 0) << deed << " doesn't count for missions that ask for " << EnumName(asked);
        // The tracker holds the address of a record that ends with this round, so it has to let go
        // of it here.
        pass->missionsTracker->ClearMissionTrackers();
    }
}

TEST_F(PassTest, EachRewardPaysOnceAndOnlyWhenItIsDue) {
    // Points for two levels in one earning raise the pass from 1 to 2 and no further. The rest is
    // kept, so that a single point more is enough for level 3.
    pass->EarnPoints(float(2 * pass->PassPointsPerLevel()));
    EXPECT_EQ(pass->Level(), 2) << "one level for each earning";
    pass->EarnPoints(1);
    EXPECT_EQ(pass->Level(), 3);
    for (int taps = 0; taps < 3; ++taps)
        for (auto type : {SP_MissionType::Free, SP_MissionType::Premium}) {
            pass->CollectReward(type, 1, {});
            // Level 10 isn't reached yet, and the premium reward of level 1 isn't bought. Of the
            // twelve claims here one pays.
            pass->CollectReward(type, 10, {});
        }
    double first = pass->GetReward(SP_MissionType::Free, 1)->Amount;
    EXPECT_EQ(Ingots(), first);
    pass->PurchasedPremium();
    for (int taps = 0; taps < 3; ++taps) pass->CollectReward(SP_MissionType::Premium, 1, {});
    EXPECT_EQ(Ingots(), first + pass->GetReward(SP_MissionType::Premium, 1)->Amount);
    // Ends two levels beyond the last: from level 3 that takes MaxLevel - 1 steps.
    Climb(pass->MaxLevel() + 2 - pass->Level());
    for (int of = 1; of <= pass->MaxLevel(); ++of) pass->CollectReward(SP_MissionType::Free, of, {});
    EXPECT_TRUE(pass->IsRewardClaimed(SP_MissionType::Free, pass->MaxLevel()));
    double before = Ingots();
    // Five taps for the two levels beyond the last one, so three of them must pay nothing. The
    // pass remembers the last level paid for, not how many there were.
    for (int taps = 0; taps < 5; ++taps) pass->CollectExtraReward({});
    EXPECT_EQ(Ingots(), before + 2 * pass->GetExtraReward().Amount);
    EXPECT_EQ(pass->LastExtraRewardCollected(), pass->MaxLevel() + 2);
}

TEST_F(PassTest, APaidSeasonDoesNotEndByAClockThatIsWrong) {
    pass->PurchasedPremium();
    // Enough time for the season to be over.
    Statics<GameClock>().Pass(700 * 3600);
    for (int days : {-100, 100}) {  // from what the server says
        // With the device 100 days behind, the end isn't seen and the paid pass stays. With it 100
        // days ahead, the season ends and takes the pass with it.
        Statics<GameClock>().ShiftDevice(TimeSpan::FromDays(days));
        pass->UpdateNewSession();
        EXPECT_EQ(pass->PremiumPass(), days < 0);
    }
}

TEST_F(PassTest, ASeasonLastsItsTimeWhateverTheClockDoes) {
    pass->PurchasedPremium();
    // From level 1 to 5, the level that must stay through all rows but the last.
    Climb(4);
    const auto types = {SP_MissionType::Free, SP_MissionType::Premium};
    for (auto type : types) pass->CollectReward(type, 2, {});
    // Each row starts the game again from what the row before has left. Only the last one ends the
    // season, and with it go the levels, the premium pass and the claims.
    struct { double hours; bool isSameSeason; const char* why; } cases[] = {
        {30, true, "the next day"}, {-40, true, "the clock went back"}, {45, true, "and forth"},
        {-9000, true, "the clock's battery was empty"}, {45, true, "and somebody has set it right"}, {660, false, "a month later"}};
    for (auto [hours, isSame, why] : cases) {
        Start(hours);
        EXPECT_EQ(pass->Level(), isSame ? 5 : 1) << why;
        EXPECT_EQ(pass->PremiumPass(), isSame) << why;
        for (auto type : types) EXPECT_EQ(pass->IsRewardClaimed(type, 2), isSame) << why;
    }
    // A mark in the new season: level 1 can be claimed without climbing. Should the season begin
    // once more when the clock jumps, the claim would be gone.
    pass->CollectReward(SP_MissionType::Free, 1, {});
    for (double hours : {-700, 700}) {
        Start(hours);
        EXPECT_TRUE(pass->IsRewardClaimed(SP_MissionType::Free, 1)) << "the new season begins twice when the clock moves by " << hours << " hours";
    }
}

TEST_F(PassTest, ADayAndASeasonEndWhileHePlays) {
    // This object watches the time while the game runs. The test never starts the game again, so
    // days and seasons can end only through it.
    TheWorld().Create("SeasonPass").Add<SP_Manager>().survivorPassManager = Ref(pass);
    Climb(3);
    double before = Ingots(), missed = 0;
    // The free rewards of the four levels reached are left unclaimed. Without the premium pass
    // those are all that the end of the season owes him.
    for (int level = 1; level <= 4; ++level)
        missed += CountIngots(SP_MissionType::Free, level);
    // The hours add up: 23.5 are less than a day, 24.5 are more, and 700 further ones end the
    // season, too.
    struct { double hours; bool isNewDay, isNewSeason; } cases[] = {{23.5, false, false}, {1, true, false}, {700, true, true}};
    for (auto [hours, isNewDay, isNewSeason] : cases) {
        // Holds on to the first record, so that comparing it afterwards shows whether the missions
        // were replaced or merely kept on.
        auto mission = pass->DailyMissions().front();
        Statics<GameClock>().Pass(hours * 3600);
        game->Run(2);
        EXPECT_EQ(pass->DailyMissions().front() != mission, isNewDay) << hours;
        EXPECT_EQ(pass->Level(), isNewSeason ? 1 : 4) << hours;
        EXPECT_EQ(Ingots(), before + (isNewSeason ? missed : 0)) << "what he had reached is paid";
        // New missions have to be tied to the events as soon as they are there; otherwise these
        // deeds would leave all of them at 0.
        for (auto* event : {"OnZombieDie", "OnBossDie", "OnOpenSupply"}) for (int i = 0; i < 9; ++i) Find<SharedVoidEvent>(event).Raise();
        EXPECT_TRUE(std::ranges::any_of(pass->DailyMissions(), [](auto& record) { return record->Progress > 0; })) << "the new ones count at once";
    }
}

/// He comes each evening, a little earlier or later, and mustn't miss what he has paid for.
TEST_F(PassTest, WhoeverHasPaidFindsNewMissionsEachEvening) {
    TheWorld().Create("SeasonPass").Add<SP_Manager>().survivorPassManager = Ref(pass);
    // Lets the hours pass within one run and tells whether the missions were replaced. The clock
    // isn't set back between the calls, so each builds on the one before.
    auto areNewAfter = [&](double hours) {
        auto mission = pass->DailyMissions().front();
        Statics<GameClock>().Pass(hours * 3600);
        game->Run(2);
        return pass->DailyMissions().front() != mission;
    };
    EXPECT_FALSE(areNewAfter(22)) << "he hasn't paid yet";
    pass->PurchasedPremium();
    EXPECT_FALSE(areNewAfter(3)) << "what he had begun stays when he pays";
    EXPECT_TRUE(areNewAfter(17.5));
    // These missions began with the check before, so once he has paid 20.5 hours are enough, where
    // 22 weren't before.
    EXPECT_TRUE(areNewAfter(20.5));
}

TEST_F(PassTest, WhoPaysCanClaimTheDaysMissionsUntilHeWasTold) {
    // The purchase may arrive when the pass has begun or, in the second round, before that. The
    // time he was told has to hold in both.
    for (bool arrivesInTheStart : {false, true}) {
        Start(17);
        // Taken before the purchase. Missions come sooner for those who have paid, but the ones he
        // sees now mustn't end earlier for it.
        double told = pass->TimeLeftEndMission().TotalHours();
        if (arrivesInTheStart) Start(0, false);
        pass->PurchasedPremium();
        EXPECT_NEAR(pass->TimeLeftEndMission().TotalHours(), told, 0.1) << arrivesInTheStart;
        // Takes the premium pass away again, so the second round, too, begins with a player who
        // hasn't paid.
        pass->save->Set("Premium", false);
    }
}

TEST_F(PassTest, WhatASeasonStillOwesOpensNoWindowOverTheFight) {
    // The window is there and could open; without it the last check would prove nothing.
    auto& popup = *Find<Template>("RewardPopup").Instantiate().Get<UIPopupReward>();
    auto& challenge = Find<ChallengeConfiguration>("BossRushChallenge");
    pass->PurchasedPremium();
    // All rewards stay unclaimed, so the end of the season has to hand out many at once. The
    // challenge's keys show that it did, even though no window opened.
    Climb(pass->MaxLevel());
    int before = challenge.StoreKey();
    Statics<GameClock>().Pass(700 * 3600);
    pass->UpdateNewSession();
    game->Run(1);
    EXPECT_GT(challenge.StoreKey(), before);
    EXPECT_FALSE(popup.IsOpen());
}

TEST_F(PassTest, WhatWasReachedIsPaidWhenTheSeasonEnds) {
    pass->PurchasedPremium();
    // Two levels beyond the last, so two extra rewards are due.
    Climb(pass->MaxLevel() + 1);
    // Claims everything but the premium reward of level 1. With one extra reward collected below,
    // exactly that one and the second extra reward are left to be paid.
    for (auto type : {SP_MissionType::Free, SP_MissionType::Premium})
        for (int of = 1; of <= pass->MaxLevel(); ++of) if (type == SP_MissionType::Free || of > 1) pass->CollectReward(type, of, {});
    pass->CollectExtraReward({});
    double before = Ingots(), missed = pass->GetReward(SP_MissionType::Premium, 1)->Amount + pass->GetExtraReward().Amount;
    Start(700);
    EXPECT_EQ(Ingots(), before + missed);
    // A further start must not pay the old season again.
    Start(1);
    EXPECT_EQ(Ingots(), before + missed);
}

TEST_F(PassTest, ALatePurchaseIsForTheSeasonThatBegins) {
    // The season is over by now, but the pass hasn't begun, so the purchase comes before the new
    // season does. It must not be lost with the old one.
    Start(1000, false);
    pass->PurchasedPremium();
    Start(1);
    EXPECT_TRUE(pass->PremiumPass());
}

TEST_F(PassTest, APassIsOfTheSeasonInWhichHeTappedIt) {
    std::vector items{IAPItem{.ItemType = StoreTypeItem::PremiumPass, .survivorPassManager = Ref(pass)}};
    Climb(6);
    // The note is made at the time of the tap and carries the season over the restart.
    auto order = OrderNote::Of(items);
    Start(700);
    // Read after the restart, when the free rewards of the old season are already paid, so the
    // rest can come only from the premium pass.
    double before = Ingots(), reached = 0;
    for (int level = 1; level <= 7; ++level)
        reached += CountIngots(SP_MissionType::Premium, level);
    // The old note pays the premium rewards of levels 1 to 7 of the season that is over and leaves
    // the present one without the pass. The new note pays nothing more and turns the present one
    // into a premium season.
    for (bool isForThisSeason : {false, true}) {
        // Start has looked the pass up anew, so the item must point to that one and not to the one
        // from before.
        items.front().survivorPassManager = Ref(pass);
        OrderNote::Bring(items, isForThisSeason ? OrderNote::Of(items) : order);
        pass->PurchasedPremium();
        EXPECT_EQ(Ingots(), before + reached);
        EXPECT_EQ(pass->PremiumPass(), isForThisSeason);
    }
}

TEST_F(PassTest, MissionsThatNoLongerExistAreDropped) {
    // Of four entries, one index is too high, one is negative and one entry is empty. The
    // remaining one keeps its claim, and the gaps aren't filled up within the day.
    pass->save->SetJson("Missions", R"([{"Index": 900, "MissionType": 0, "Progress": 3, "Claimed": false}, null,
        {"Index": 1, "MissionType": 1, "Progress": 0, "Claimed": true}, {"Index": -1, "MissionType": 0}])");
    Start(0);
    ASSERT_EQ(pass->DailyMissions().size(), 1u);
    EXPECT_TRUE(pass->DailyMissions().front()->Claimed);
}

/// The window of the pass, opened by its buttons. In an earlier season the player has claimed all levels up to 52.
class PassWindow : public testing::Test {
protected:
    Application game{{.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    Finger finger{game};
    // Can be a reference, as no test of this window starts the game again.
    SurvivorPassManager& pass = Find<SurvivorPassManager>("SurvivorPass");
    UISurvivosPass* window = nullptr;

    void SetUp() override {
        // Both saves are written before the battle begins: the gift lets the pass open, and the 52
        // stands for an earlier season.
        Find<KV_SaveGroup>("ResilienceSave").Set("StepLevel", 2);
        pass.save->Set("LastExtraRewardCollected", 52);
        EnterBattle(game);
        TheRun().currentLevel->SetValue(9);
        // The pass becomes available when a level is about to load, so the new level alone isn't
        // followed by its button.
        TheRun().beforeLoadingLevel->Raise();
        game.Run(1);
        finger.Tap("MoreShortcuts", 0.5);
        finger.Tap("OpenPass", 2);
        window = TheWorld().Find<UISurvivosPass>();
        ASSERT_TRUE(window && window->IsOpen());
    }
};

TEST_F(PassWindow, IsReadClaimedAndLeft) {
    finger.Tap("Claim", 1);
    EXPECT_TRUE(pass.IsRewardClaimed(SP_MissionType::Free, 1));
    finger.Tap("ToMissions", 1);
    // Ten minutes later the text must have changed, although the missions are in front.
    std::string ends = window->endText->GetText();
    Statics<GameClock>().Pass(600);
    game.Run(1);
    EXPECT_NE(window->endText->GetText(), ends) << "time goes on beside the missions, too";
    // One level and five points: from 1 to 2, with 3 as the next. The points are earned past the
    // window, so the event below tells it to show them.
    pass.EarnPoints(float(pass.PassPointsPerLevel()) + 5);
    TheProgression().passPointArrived->Raise({});
    game.Run(1);
    EXPECT_EQ(window->currentLevelText->GetText(), "2");
    EXPECT_EQ(window->nextLevelText->GetText(), "3");
    // Takes in the rows that are out of sight. Those without a number are skipped, as std::stoi
    // would throw on them.
    for (auto* row : TheWorld().FindAll<UISurvivorPassLevel>(true))
        if (const std::string& level = row->badgeText->GetText(); !level.empty())
            EXPECT_EQ(row->badge->GetSurface().name == "Legendary", std::stoi(level) <= 2) << "only levels that were reached shine, and not " << level;
    finger.Tap("ClosePass", 1);
    EXPECT_FALSE(window->IsOpen());
}

TEST_F(PassWindow, PaysAMissionByATap) {
    finger.Tap("ToMissions", 1);
    // Advances each kind of requirement by 1000, so some mission is done whichever the day has.
    for (auto& [_, asked] : EnumNames<SP_MissionRequirement>()) pass.missionsTracker->Tracker(SP_MissionRequirement(asked), 1000);
    // The alert marks the rows whose points can be claimed.
    auto done = TheWorld().FindAll<UIPassMission>([](auto& row) { return row.alert->IsActive(); });
    ASSERT_FALSE(done.empty());
    float before = pass.TotalPoints();
    finger.Tap(done[0]->button->GetObject());
    EXPECT_GT(pass.TotalPoints(), before);
}

TEST_F(PassWindow, HasTheNewDaysMissionsThoughItWasClosed) {
    finger.Tap("ClosePass", 1);
    // The new day comes while the window is closed, so the rows have to be right the next time it
    // opens.
    pass.OnNewDay.Raise();
    game.Run(1);
    finger.Tap("OpenPass", 2);  // the shortcuts haven't folded away behind the window
    finger.Tap("ToMissions", 1);
    auto rows = window->contentMissions->GetInChildren<UITabMission>()->content->GetChildren();
    ASSERT_EQ(rows.size(), pass.DailyMissions().size());
    // Rows that were made but not laid out would lie on top of one another.
    EXPECT_FALSE(Element::Of(*rows[0])->Overlaps(*Element::Of(*rows[1])));
}

/// Also for a player whose premium rewards are locked.
TEST_F(PassWindow, ShowsTheRewardThatWaits) {
    finger.Tap("ToMissions", 1);
    Climb(20);
    // From level 21 down to the first, all free rewards but that of level 21 are claimed. The
    // premium ones stay open but locked, and the list must not stop at them.
    for (int level = 1; level < pass.Level(); ++level) pass.CollectReward(SP_MissionType::Free, level, {});
    while (RunUntil(game, [] { return Hand::FindButton("Collect"); })) finger.Tap("Collect");
    finger.Tap("ToRewards", 1);
    auto levels = TheWorld().FindAll<UISurvivorPassLevel>();
    EXPECT_TRUE(std::ranges::any_of(levels, [](auto* level) { return level->free.claimButton->GetObject().IsActive(); }))
        << "the list opens at levels that have paid all they can";
    // Now nothing that he can claim is left, and the list has to open at his own level instead.
    pass.CollectReward(SP_MissionType::Free, pass.Level(), {});
    while (RunUntil(game, [] { return Hand::FindButton("Collect"); })) finger.Tap("Collect");
    finger.Tap("ToMissions", 1);
    finger.Tap("ToRewards", 1);
    // The ring marks the row of the level he is at.
    auto own = TheWorld().FindAll<UISurvivorPassLevel>([](auto& row) { return row.nextRing->IsActive(); });
    ASSERT_EQ(own.size(), 1);
    const Rect row = Element::Of(own[0]->GetObject())->GetRect(), list = Element::Of(TheWorld().Find<UITabProgress>()->scrollView->GetObject())->GetRect();
    // Compares the upper edges, with one unit of room for rounding.
    EXPECT_LE(row.y + row.height, list.y + list.height + 1) << "the player's own level is hidden by the heads of the list";
}

TEST_F(PassWindow, PaysEachLevelBeyondTheLastOneOnceInAllSeasons) {
    // Looked for among hidden objects as well, since the row lies at the end of a long list.
    auto& further = *TheWorld().Find<UISurvivorPassExtra>(true);
    EXPECT_EQ(further.about->GetText(), "For every level from 53 on") << "the 52 before have paid";
    EXPECT_EQ(further.nextLevel->GetText(), "53") << "on its bar, too";
    while (!pass.CanCollectExtraReward()) Climb(1);
    // The climb passes the levels up to 52 without an extra reward, since an earlier season has
    // paid those.
    EXPECT_EQ(pass.Level(), 53);
    // Brings the end of the list into view; the finger can't tap a button that is out of sight.
    TheWorld().Find<UITabProgress>()->scrollView->SetVertical(0);
    finger.Tap(further.claimButton->GetObject());
    EXPECT_EQ(pass.LastExtraRewardCollected(), 53);
}

TEST_F(PassWindow, SellsThePass) {
    finger.Tap("BuyPass");
    // The purchase isn't complete with the tap, so the game runs until the pass is there.
    EXPECT_TRUE(RunUntil(game, [&] { return pass.PremiumPass(); }));
    finger.Tap("GoOn", 1);  // he is thanked
    EXPECT_TRUE(window->IsOpen());
    EXPECT_FALSE(window->premiumPassButton->IsActive());
    // The first row is level 1, which he had reached before he paid.
    finger.Tap(TheWorld().FindAll<UISurvivorPassLevel>().front()->premium.claimButton->GetObject());
    EXPECT_TRUE(pass.IsRewardClaimed(SP_MissionType::Premium, 1)) << "what he has reached is his at once";
}

}  // namespace
