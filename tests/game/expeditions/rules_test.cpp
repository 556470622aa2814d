// Expeditions: nothing of a journey is lost or paid twice whenever the game ends, and what is offered is always in order.
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/services/Service.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/model/WorkerBonus.h"
#include "game/camp/model/WorkersManager.h"
#include "game/core/RunBoard.h"
#include "game/expeditions/ExpeditionReward.h"
#include "game/expeditions/data/ExpeditionVariable.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/hero/HeroData.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/progression/quests/QuestData.h"
#include "game/progression/quests/QuestManager.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "tests/RestartableGame.h"
#include "tests/TakeBreak.h"
#include <set>

namespace {

// Follows expeditions across several runs of the game: a test sends, claims or damages one, runs
// the game briefly so that the save is written, and calls Start again with a later simulated time.
// What it then finds in the ExpeditionManager, the history and the list of busy workers must come
// from the save. Handles from before a Start belong to the earlier run, so expeditions are fetched
// again afterwards. Slots count from 0 in GetExpedition, but from 1 in the keys of the save. The
// last test checks the tables alone and needs no game.
class ExpeditionsTest : public RestartableGame {
protected:
    ExpeditionsTest() { Start("2026-01-05T08:00:00"); }

    /// Each journey takes an hour, whatever the designers say, and two allies.
    void Start(const char* time) {
        Begin({.seed = 3, .simulated = DateTime::Parse(time)});
        // The tables are changed after Begin and before the scene is loaded, so whatever the scene
        // sets up already works with them. This happens on each Start, so the later runs of a test
        // follow the same rules as the first.
        for (auto* rank : Statics<Content>().All<ExpeditionVariable>())
            for (std::size_t i = 0; i < rank->Time.size(); ++i) {
                rank->Time[i] = {1, 0, 0};
                rank->AlliesRequired[i] = 2;
                rank->AllyData[i] = nullptr;
            }
        for (auto* bonus : Statics<Content>().All<WorkerBonus>()) {
            // Whichever allies are picked, each shortens the journey by 4 %, so the duration
            // doesn't depend on whom the roster offers.
            bonus->BonusExpeditionType = BonusExpeditionType::Duration;
            bonus->AmountExpedition = 4;
            bonus->ExpeditionCondition = BonusCondition::All;
        }
        game->LoadScene("05_Main");
        game->Run(0.2);
    }
    ExpeditionManager& All() { return *ExpeditionManager::Instance(); }
    KV_SaveGroup& Save() { return Find<KV_SaveGroup>("ExpeditionsSave"); }
    // One expedition keeps two allies and a leader busy, so the tests expect 3 while it is out and
    // 0 after it is settled.
    std::size_t CountBusy() { return WorkersManager::Instance()->WorkersInUsing().size() + WorkersManager::Instance()->HeroesInUsing().size(); }
    void ReachLevel(int level) { TheRun().currentLevel->SetValue(level); game->Run(0.1); }

    /// Sends an expedition on its way, as the windows do.
    void Send(Expedition& expedition) {
        auto workers = WorkersManager::Instance();
        auto& roster = *TheAllies().roster;
        // Recruits only until two allies are free, as the count is taken anew for each kind.
        // Whoever is already out is not counted, so a second expedition gets allies of its own.
        for (auto& kind : roster.allies) if (workers->GetFreeWorkers().size() < 2) roster.Recruit(kind, true);
        for (int i = 0; i < expedition.AlliesRequired(); ++i) {
            // The list is fetched anew each time, because StartUseWorker takes the chosen ally off
            // it. A list kept from before would offer the same one twice.
            auto worker = workers->GetFreeWorkers().front();
            worker->SetUsing({worker->IndexAlly, true, false, std::string(EnumName(expedition.Place))});
            workers->StartUseWorker(worker);
            // Asked before each ally is set, while the team still lacks him and the leader.
            EXPECT_FALSE(expedition.CanStartExpedition());
            expedition.SetAlly(i, worker);
        }
        auto leader = workers->GetFreeProtagonists().front();
        workers->StartUseLeader(leader, expedition.Place);
        expedition.SetLeader(leader);
        // A failed ASSERT leaves only this function, not the test that called it.
        ASSERT_TRUE(expedition.CanStartExpedition());
        expedition.StartExpedition();
    }
    // A set drops duplicates, so a size below the number of offers shows that two of them share a
    // place or a danger.
    void ExpectAllDifferent() {
        std::set<ExpeditionPlace> places;
        std::set<ExpeditionRank> ranks;
        for (auto& expedition : All().ActiveExpeditions()) {
            places.insert(expedition->Place);
            ranks.insert(expedition->Rank);
        }
        EXPECT_EQ(places.size(), All().ActiveExpeditions().size());
        EXPECT_EQ(ranks.size(), All().ActiveExpeditions().size());
    }
};

TEST_F(ExpeditionsTest, AJourneyOutlastsTheGame) {
    auto expedition = All().GetExpedition(1);
    Send(*expedition);
    // Two allies save 8 % of 60 minutes, which is 4.8; only the 4 whole minutes count, and 56
    // remain.
    EXPECT_EQ(expedition->Duration().GetTotalMinutes(), 56) << "each of them saves 4 %, together whole minutes";
    ExpeditionPlace place = expedition->Place;

    Start("2026-01-05T08:30:00");
    expedition = All().GetExpedition(1);
    ASSERT_EQ(expedition->State(), ExpeditionState::InProgress);
    // 30 of the 56 minutes passed while the game was closed.
    EXPECT_NEAR(expedition->RemainingTime().TotalMinutes(), 26, 0.1);
    EXPECT_EQ(CountBusy(), 3u);
    while (expedition->CanRemoveMinutes()) expedition->RemoveMinutes(5);
    // In steps of 5 the rest goes from 26 over 21, 16 and 11 to 6, where CanRemoveMinutes has to
    // refuse. The end can't be skipped this way.
    EXPECT_NEAR(expedition->RemainingTime().TotalMinutes(), 6, 0.1);

    // Seven more minutes are enough for the 6 that were left, provided the shortened time was
    // saved as well.
    Start("2026-01-05T08:37:00");
    game->Run(1);
    expedition = All().GetExpedition(1);
    ASSERT_EQ(expedition->State(), ExpeditionState::Completed);
    EXPECT_TRUE(Reports::Find("expedition:completed:blue"));
    EXPECT_TRUE(KV_AlertManager::HasAlert("Camp/Map"));

    Expedition::Found found;
    found[Currency::Food] = 100;
    found[Currency::Coupon] = 5;
    expedition->ClaimReward(found, 2);
    // The same claim once more, on a handle that is already settled. The history below must still
    // count one journey, 100 food and 2 supplies, not twice as much.
    expedition->ClaimReward(found, 2);
    EXPECT_EQ(CountBusy(), 0u);
    EXPECT_TRUE(Reports::Find("expedition:claimed:blue"));
    EXPECT_EQ(All().GetExpedition(1)->State(), ExpeditionState::Available);
    ExpectAllDifferent();

    // A restart at the same minute changes nothing but the source: from here on the history is the
    // one read from the save.
    Start("2026-01-05T08:37:00");
    auto& history = All().History;
    EXPECT_EQ(history.GetTotal(), 1);
    EXPECT_EQ(history.GetCompletedsByRank(ExpeditionRank::Blue), 1);
    EXPECT_EQ(double(history.ResourcesHistoric.Food), 100);
    EXPECT_EQ(double(history.ResourcesHistoric.Supplies), 2);
    EXPECT_EQ(history.WorkersHistoric.entries.size(), 2u);
    ASSERT_TRUE(history.HasGift(place));
    All().CollectLocationReward(place, {});
    // Collecting a second time must not add the place to the list again.
    All().CollectLocationReward(place, {});
    EXPECT_EQ(history.CollectedLocationReward.size(), 1u);
    game->Run(1);
    EXPECT_FALSE(KV_AlertManager::HasAlert("Camp/Map"));
}

/// The game was killed when the claim was saved, but not yet what follows from it.
TEST_F(ExpeditionsTest, AKillAfterTheClaimCostsNothing) {
    auto expedition = All().GetExpedition(0);
    Send(*expedition);
    // Only the flags of the claim are set and saved. The team isn't released and no new offer is
    // drawn, so the next start has to do both.
    expedition->Completed = expedition->Collected = true;
    expedition->Save(true);
    game->Run(0.2);
    Start("2026-01-05T09:00:00");
    EXPECT_EQ(All().GetExpedition(0)->State(), ExpeditionState::Available);
    EXPECT_EQ(CountBusy(), 0u);
}

/// An update has removed both the requirement and the reward of an expedition that is out.
TEST_F(ExpeditionsTest, WhoeverIsOutComesHomeAfterAnUpdate) {
    Send(*All().GetExpedition(0));
    // Both numbers are indices into the tables of the rank, and 99 lies beyond them. Since the
    // journey has begun, it must go on and end all the same, even though its entries can't be
    // looked up.
    All().GetExpedition(0)->Requirement = All().GetExpedition(0)->Reward = 99;
    All().GetExpedition(0)->Save(true);
    game->Run(0.2);
    Start("2026-01-05T08:30:00");
    auto expedition = All().GetExpedition(0);
    ASSERT_TRUE(expedition);
    EXPECT_EQ(expedition->State(), ExpeditionState::InProgress);
    EXPECT_EQ(CountBusy(), 3u);
    Start("2026-01-05T09:30:00");
    game->Run(1);
    EXPECT_EQ(All().GetExpedition(0)->State(), ExpeditionState::Completed);
}

/// No expedition was sent there yet: another offer takes the slot, and allies who were chosen for it are free.
TEST_F(ExpeditionsTest, AnOfferThatNoLongerExistsMakesRoom) {
    Send(*All().GetExpedition(0));
    // Send is only used to fill the team and make it busy. Taking the flag back leaves a mere
    // offer with chosen allies, which may be replaced, unlike an expedition that is out.
    All().GetExpedition(0)->InExpedition = false;
    All().GetExpedition(0)->Requirement = 99;
    All().GetExpedition(0)->Save(true);
    // These keys belong to slots 1 and 2. One holds null and the other a text where an object is
    // expected, and the loop below requires a usable offer in both.
    Save().SetJson("Expedition2", "null");
    Save().SetJson("Expedition3", R"("what")");
    game->Run(0.2);
    Start("2026-01-05T09:00:00");
    for (int slot = 0; slot < 3; ++slot) ASSERT_TRUE(All().GetExpedition(slot)) << slot;
    ExpectAllDifferent();
    EXPECT_EQ(CountBusy(), 0u);
}

/// Allies may be out there for another version of the game, which still knows such an expedition.
TEST_F(ExpeditionsTest, WhoeverWasSentNowhereIsLeftAlone) {
    // There is no rank 9, and place 3 is Minneapolis, as the checks below show. Because
    // InExpedition is set, the entry must be hidden and kept, whereas a broken offer would be
    // replaced.
    Save().SetJson("Expedition2", R"({"Place": 3, "Rank": 9, "InExpedition": true})");
    game->Run(0.2);
    // Created before Start, since the message is written while the save is read.
    LogCapture log;
    Start("2026-01-05T09:00:00");
    EXPECT_TRUE(log.Has("Invalid or duplicate saved expedition hidden; original save retained."));
    EXPECT_FALSE(All().GetExpedition(1));
    // Draws a new offer for slot 0 thirty times, so a place that is wrongly free would very likely
    // come up. The same claims also fill the history up to its limit, which is checked at the end.
    for (int i = 0; i < 30; ++i) {
        auto expedition = All().GetExpedition(0);
        expedition->Completed = true;
        expedition->ClaimReward({}, 0);
        EXPECT_NE(All().GetExpedition(0)->Place, ExpeditionPlace::Minneapolis) << "it is still theirs";
    }
    EXPECT_EQ(Save().Get<Saved<Expedition>>("Expedition2")->Place, ExpeditionPlace::Minneapolis);
    EXPECT_EQ(All().History.ExpeditionCompletedHistorics.size(), ExpeditionHistory::most);
}

TEST_F(ExpeditionsTest, WhoeverIsOutIsBusyAgainWhenHisJourneyIsKnownAgain) {
    Send(*All().GetExpedition(0));
    auto sent = All().GetExpedition(0);
    // Gives the expedition a rank that this game doesn't know and keeps the real one to put it
    // back later.
    auto rank = std::exchange(sent->Rank, ExpeditionRank(9));
    sent->Save(true);
    game->Run(0.2);
    Start("2026-01-05T08:10:00");
    ASSERT_FALSE(All().GetExpedition(0));
    // The manager shows nothing for this slot, so the entry is repaired in the save itself. This
    // only works because the game has left it there untouched.
    auto hidden = Save().Get<Saved<Expedition>>("Expedition1");
    hidden->Rank = rank;
    Save().Set("Expedition1", hidden);
    game->Run(0.2);
    Start("2026-01-05T08:20:00");
    ASSERT_EQ(All().GetExpedition(0)->State(), ExpeditionState::InProgress);
    EXPECT_EQ(CountBusy(), 3u) << "nobody can be sent elsewhere meanwhile";
}

/// The map shows a mark as long as the player could send out an expedition, and hasn't.
TEST_F(ExpeditionsTest, WhoSendsNobodyIsReminded) {
    // Lets the alerts follow for a second and then asks for the mark, so each use answers for the
    // state of that moment.
    auto calls = [this] { game->Run(1); return KV_AlertManager::HasAlert("Camp/Map/Idle"); };
    ReachLevel(60);
    EXPECT_FALSE(calls()) << "there is nobody to send";
    auto& roster = *TheAllies().roster;
    for (auto& kind : roster.allies) roster.Recruit(kind, true);
    EXPECT_TRUE(calls());
    ThePerks().UseCrateBank();  // or its lesson would come first
    Start("2026-01-05T09:30:00");
    LogCapture log;
    game->Run(1);
    TakeBreak(*game);
    EXPECT_TRUE(log.Has("the map is waiting")) << "after an hour, between two levels";
    Send(*All().GetExpedition(0));
    EXPECT_FALSE(calls());
    Find<HeroData>("Ranger").Unlock();
    // IsWaiting looks at a single slot: slot 0 is out, but the Ranger is free to lead, so slot 1
    // counts as waiting.
    EXPECT_TRUE(All().IsWaiting(*All().GetExpedition(1))) << "but the map still marks where another hero could go";
}

TEST_F(ExpeditionsTest, EachDayBringsNewOnes) {
    // Keeps the places in the order of their slots, because the checks below compare slot by slot.
    auto getPlaces = [this] {
        std::vector<ExpeditionPlace> places;
        for (auto& expedition : All().ActiveExpeditions()) places.push_back(expedition->Place);
        return places;
    };
    auto before = getPlaces();
    Start("2026-01-06T09:00:00");
    EXPECT_EQ(getPlaces(), before) << "he has not sent anybody yet";
    Send(*All().GetExpedition(0));
    game->Run(1);  // he needs no tutorial any more
    Start("2026-01-06T09:20:00");
    EXPECT_EQ(getPlaces(), before) << "he has just chosen from them";
    // The journey begun at 09:00 the day before is over by now, but nobody has claimed it, so slot
    // 0 must keep its place while the other slots get new ones.
    Start("2026-01-07T09:10:00");
    auto after = getPlaces();
    EXPECT_EQ(after[0], before[0]) << "they are on their way";
    for (std::size_t i = 1; i < before.size(); ++i) EXPECT_NE(after[i], before[i]);
    ExpectAllDifferent();
    Start("2026-01-07T20:00:00");
    EXPECT_EQ(getPlaces(), after) << "once a day";
}

TEST_F(ExpeditionsTest, FiveOfSevenDangersAreAlwaysOffered) {
    std::set<ExpeditionRank> seen;
    for (int i = 0; i < 60; ++i) {
        ASSERT_EQ(All().ActiveExpeditions().size(), std::size_t(ExpeditionManager::slots));
        ExpectAllDifferent();
        auto expedition = All().GetExpedition(i % ExpeditionManager::slots);
        seen.insert(expedition->Rank);
        // Claiming an offer that was never sent is a short way to have its slot drawn again. The
        // slots take turns, so each of them is refilled many times and all the ranks get their
        // chance to appear.
        expedition->ClaimReward({}, 0);
    }
    EXPECT_EQ(seen.size(), 7u);
}

/// While a quest asks for expeditions into a danger, the map always offers one, until the player has done all that are asked for.
TEST_F(ExpeditionsTest, AQuestIsAlwaysWithinReach) {
    auto& quests = Find<QuestConfiguration>("QuestChain").Quests;
    // Takes the first quest of this kind. Its index is saved as the current one, so the next Start
    // begins right at it without the quests before.
    auto green = std::ranges::find_if(quests, [](auto& quest) {
        return quest->QuestType == QuestType::Expeditions && quest->ExpeditionRank == ExpeditionRank::Green;
    });
    ASSERT_NE(green, quests.end());
    double wanted = (*green)->RequirementValue;
    Find<KV_SaveGroup>("QuestsSave").Set("Current", int(green - quests.begin()));
    game->Run(0.2);
    Start("2026-01-05T08:10:00");
    ReachLevel(500);
    // With 3 wanted, the loop claims at 0, 1 and 2 done. Before each claim the quest must still be
    // open and a green offer on the map; only after the last one may it be complete.
    for (double done = 0; done < wanted; ++done) {
        EXPECT_FALSE(QuestManager::GetUpdateQuestProgress().Completed) << done;
        auto& all = All().ActiveExpeditions();
        auto asked = std::ranges::find(all, ExpeditionRank::Green, [](auto& one) { return one->Rank; });
        ASSERT_NE(asked, all.end());
        // Claiming replaces the entry that the iterator points to. The copied handle keeps hold of
        // the expedition while its own method runs.
        Saved<Expedition>(*asked)->ClaimReward({}, 0);
    }
    EXPECT_TRUE(QuestManager::GetUpdateQuestProgress().Completed);
}

TEST_F(ExpeditionsTest, OlderSavesGaveTheDangersOtherNames) {
    // An old name in lower case, another with a capital, a number written as text, and a word that
    // means nothing. They must arrive as White 3, Black 1 and Orange 2; the 7 of the unknown word
    // is dropped, so there are still only seven entries, and Blue reads as 0.
    Save().SetJson("Completeds", R"({"trek": 3, "Odyssey": 1, "5": 2, "picnic": 7})");
    game->Run(0.2);
    Start("2026-01-05T09:00:00");
    using enum ExpeditionRank;
    EXPECT_EQ(All().History.CompletedsByDanger.entries.size(), 7u);
    for (auto [rank, count] : {std::pair(White, 3), {Orange, 2}, {Black, 1}, {Blue, 0}}) EXPECT_EQ(All().History.GetCompletedsByRank(rank), count);
}

TEST_F(ExpeditionsTest, AnAllyOnlyPromisesWhatHeAdds) {
    using enum BonusExpeditionType;
    ExpeditionReward food, supplies;
    food.Rewards = {{.Currency = Currency::Food, .Amount = 100}};
    supplies.Rewards = {{.RewardType = ExpeditionRewardType::Supply, .Amount = 2}};
    // The columns tell whether a bonus counts for a reward of food, whether for one of supplies,
    // and whether it then adds nothing but a supply. MoneyReward has nothing to raise where only
    // food is found, yet it counts for supplies; Rewards and Duration count for both without being
    // a mere supply.
    struct { BonusExpeditionType type; bool withFood, withSupplies, addsOnlyThem; } table[] = {
        {FoodReward, true, true, true}, {MoneyReward, false, true, true}, {SupplyReward, false, true, true},
        {Rewards, true, true, false}, {Duration, true, true, false}};
    for (auto& row : table) {
        WorkerBonus bonus;
        bonus.BonusExpeditionType = row.type;
        bonus.ExpeditionCondition = BonusCondition::All;
        EXPECT_EQ(bonus.HasAnyBonus(ExpeditionPlace::Dallas, food), row.withFood) << EnumName(row.type);
        EXPECT_EQ(bonus.HasAnyBonus(ExpeditionPlace::Dallas, supplies), row.withSupplies) << EnumName(row.type);
        EXPECT_EQ(bonus.AddsOnlyASupply(ExpeditionPlace::Dallas, supplies), row.addsOnlyThem) << EnumName(row.type);
        EXPECT_FALSE(bonus.AddsOnlyASupply(ExpeditionPlace::Dallas, food)) << EnumName(row.type);
    }
    WorkerBonus experience;
    experience.BonusExpeditionType = CampExp;
    experience.ExpeditionCondition = BonusCondition::All;
    EXPECT_TRUE(experience.HasAnyBonus(ExpeditionPlace::Dallas, food));
    // Makes the present camp level the last one. The same bonus that counted a line before must
    // then no longer be promised.
    TheCamp().campLevel->MaxLevel = 1;
    EXPECT_FALSE(experience.HasAnyBonus(ExpeditionPlace::Dallas, food)) << "nothing comes of more at the last level";
}

TEST(ExpeditionTables, OnlyWholeEntriesCount) {
    ExpeditionVariable rank;
    rank.AlliesRequired = {2, -1, 3, 1, 1};
    // Only index 0 is whole. Index 1 asks for -1 allies, index 2 takes no time, and index 4 has no
    // time at all. Index 3 comes to 100 seconds in total, as 400 seconds outweigh -5 minutes, but
    // a negative part is enough to rule it out.
    rank.Time = {{1, 0, 0}, {1, 0, 0}, {0, 0, 0}, {0, -5, 400}};
    EXPECT_EQ(rank.GetValidRequirements(), std::vector{0});

    ExpeditionReward reward;
    // An amount of 0 is allowed, as the check below shows; only a negative one is wrong.
    reward.Rewards = {{.Amount = 5}, {.RewardType = ExpeditionRewardType::Supply, .Amount = 0}};
    EXPECT_TRUE(reward.IsValid());
    // An unknown type, an unknown currency and a negative amount take the last place in turn. The
    // first entry stays good, so one wrong entry must be enough to refuse the whole reward.
    for (auto& wrong : {ExpeditionRewardData{.RewardType = ExpeditionRewardType(99)}, {.Currency = Currency(99)}, {.Amount = -1}}) {
        reward.Rewards.back() = wrong;
        EXPECT_FALSE(reward.IsValid());
    }
}

}  // namespace
