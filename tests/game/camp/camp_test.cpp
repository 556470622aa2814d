// The camp: what it yields, also while nobody looks, and that nothing is lost or left half whenever the game ends.
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/time/GameClock.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/BuildingResourceProduction.h"
#include "game/camp/model/CampBoost.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/camp/model/CampTimeReduction.h"
#include "game/camp/model/LevelFormulas.h"
#include "game/camp/model/WorkersManager.h"
#include "game/core/economy/KV_Currency.h"
#include "game/hero/HeroBoard.h"
#include "game/progression/LockAny.h"
#include "game/core/numbers/SharedLargeValue.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/products/IAPItemData.h"
#include "tests/Owned.h"
#include "tests/RestartableGame.h"

namespace {

// Checks the camp's model against a clock that the tests move themselves. Start begins a game at a
// fixed moment with round numbers, Staff gives a building a worker, Pass moves the clock, and what
// was produced is then read from the building. Pass runs no frame, so whatever a frame has to
// finish, such as a boost or a construction, needs game->Run after it. Calling Start again within
// a test stands for closing and reopening the game: what was saved remains, while changes to the
// content are gone.
class CampTest : public RestartableGame {
protected:
    CampTest() { Start(); }

    /// The storage of the junkyard holds 1000 at every level, a tick takes a minute, and no other bonus is in the way.
    void Start(const char* time = "2026-01-05T08:00:00") {
        // Begin brings the content back as designed, so the changes below come after it on every
        // start, and before the scene is loaded.
        Begin({.simulated = DateTime::Parse(time)});
        Find<FormulaCoefficient>("JunkyardStorage").BaseValue = 1000;
        Find<FormulaCoefficient>("JunkyardStorage").Coefficient = 1;
        Find<BuildingResourceProduction>("JunkyardYield").Pace = {0, 1, 0};
        // A test that wants a worker's bonus has to set its amount itself.
        for (auto* bonus : Statics<Content>().All<WorkerBonus>()) bonus->Amount = 0;
        game->LoadScene("05_Main");
        game->Run(0.1);
    }
    BuildingData& Junkyard() { return Find<BuildingData>("Junkyard"); }
    CampSectionManager& Camp() { return *CampSectionManager::Instance(); }
    WorkersManager& Workers() { return *WorkersManager::Instance(); }
    void Pass(double seconds) { Statics<GameClock>().Pass(seconds); }

    /// Finishes the building, and has an ally work there.
    Ref<Worker> Staff(BuildingData& building, std::string_view ally = "Ladle") {
        // Only a building still available is started; a finished one goes through
        // FinishConstruction again, which must not disturb what it holds. That lets a test call
        // this twice to replace the worker.
        if (building.State() == BuildingState::Available) building.StartConstruction();
        building.FinishConstruction();
        auto& roster = *TheAllies().roster;
        roster.Recruit(&Find<AllyData>(ally), true);
        // The worker is found by the ally's place in the roster, so recruiting has to come first.
        auto worker = Workers().GetWorker(roster.GetIndexAlly(&Find<AllyData>(ally)));
        Workers().Assign(worker, building);
        return worker;
    }
};

TEST(CampFormulas, FollowTheirCurves) {
    FormulaCoefficient power;
    power.BaseValue = 100;
    power.Coefficient = 1.5f;
    power.integer = true;
    FormulaIncrement steps;
    steps.BaseValue = 10;
    // Level 1 is the base and level 0 one step below it: the power gives 100 / 1.5 = 66.67, cut to
    // 66, and at level 4 100 * 1.5^3 = 337.5, cut to 337.
    steps.Increment = 5;
    FormulaDecreaseTime shorter;
    shorter.Time = {1, 0, 0};
    shorter.DecreaseInSeconds = 600;
    FormulaCustomValues table;
    table.Values = {5, 8, 13};
    table.FirstValue = 2;
    table.DefaultValue = 20;
    // Level 0 takes the first time, 60 s. The increments count from level 2, so level 4 has 600 +
    // 2 * 300 = 1200 s, while level 3 would have 900 s but for its custom time of 3600 s.
    FormulaIncrementTime longer;
    longer.BaseTime = {0, 10, 0};
    longer.IncrementTime = {0, 5, 0};
    longer.FirstTime = {0, 1, 0};
    longer.StartAtLevel = 2;
    longer.CustomTimes[3] = {1, 0, 0};
    struct { const AwardCustomFormula& formula; std::vector<float> values; } cases[] = {  // from level 0 on
        {power, {66, 100, 150, 225, 337}}, {steps, {5, 10, 15, 20}}, {shorter, {4200, 3600, 3000, 2400}},
        {table, {2, 5, 8, 13, 20}}, {longer, {60, 600, 600, 3600, 1200}}};
    for (auto& [formula, values] : cases)
        for (std::size_t level = 0; level < values.size(); ++level) EXPECT_EQ(formula.GetValue(int(level)), values[level]) << NameOfType(formula) << level;
}

TEST_F(CampTest, ProducesByWholeTicksUntilItIsFull) {
    Staff(Junkyard());
    // The seconds add up: 59, 61, 1799, 1800.5 and far beyond. A minute's tick brings 1000 / 720,
    // so the storage is full after 720 ticks or twelve hours, and the steps stop just before and
    // just after a tick.
    struct { double seconds; float produced; } cases[] = {{59, 0}, {2, 1000.f / 720}, {1738, 1000.f / 720 * 29}, {1.5, 1000.f / 720 * 30}, {50000, 1000}};
    for (auto [seconds, produced] : cases) {
        Pass(seconds);
        EXPECT_NEAR(Junkyard().Produced(), produced, 0.001f);
    }
    EXPECT_TRUE(Junkyard().Full());

    double before = Owned(Currency::Material);
    CampSectionManager::Gathered gathered;
    float exp = 0;
    Camp().GatherResources(gathered, exp);
    EXPECT_EQ(gathered[Currency::Material], 1000);
    // What is reported as gathered and what the player receives have to be the same amount.
    EXPECT_EQ(Owned(Currency::Material) - before, 1000);
    EXPECT_EQ(TheCamp().campLevel->EXP(), exp);
    EXPECT_FALSE(Camp().HasResourceToGather());
    Pass(3601);
    // An hour is 60 of 720 ticks, hence a twelfth of the storage, multiplied by the bonus of the
    // level that the gathered experience has brought.
    EXPECT_NEAR(Junkyard().Produced(), 1000 / 12.f * TheCamp().campLevel->GetProductionBonus(), 0.01f) << "more than before: the camp has risen";
}

TEST_F(CampTest, NobodyGathersHalfAThing) {
    Staff(Junkyard());
    Pass(1800.5);  // that makes 41.67
    EXPECT_EQ(Junkyard().GatherResource(), 41);
    // The fraction stays in the storage and counts towards the next whole unit.
    EXPECT_NEAR(Junkyard().Produced(), 0.67f, 0.01f);
}

TEST_F(CampTest, MoneyBringsAsMuchExperienceAsItFillsTheStorage) {
    auto& printhouse = Find<BuildingData>("Printhouse");
    Staff(printhouse);
    printhouse.FillStorage();
    // A full storage brings the formula's whole figure, however much money it holds.
    EXPECT_NEAR(printhouse.GatherExp(), Find<AwardCustomFormula>("PrinthouseExperience").GetValue(printhouse.Level()), 0.1f);
}

TEST_F(CampTest, LateInTheGameHeGetsWhatHeIsTold) {
    auto& printhouse = Find<BuildingData>("Printhouse");
    Staff(printhouse);
    auto money = GameBoxHelper::GetCurrency(Currency::Money);
    // The first income is already beyond what a float can hold, so the amounts have to stay
    // doubles all the way.
    struct { double income, least; } cases[] = {{1e45, 1e40}, {1e306, 1e306}};  // the latter brings more than a number can hold
    for (auto [income, least] : cases) {
        TheHero().incomeMultiplier->SetValue(income);
        printhouse.FillStorage();
        CampSectionManager::Gathered gathered;
        float exp = 0;
        // Read anew in each case, since the money of the case before is still there.
        double before = money->Value();
        Camp().GatherResources(gathered, exp);
        EXPECT_GT(gathered[Currency::Money], least) << income;
        EXPECT_GT(money->Value(), least) << income;
        // When the sum reaches its limit, the report has to be what was really added, not what was
        // produced.
        EXPECT_DOUBLE_EQ(gathered[Currency::Money], money->Value() - before) << income;
    }
}

TEST_F(CampTest, WorkersAndBoostAddToIt) {
    auto worker = Staff(Junkyard());
    struct { BonusCampType type; const char* place; float produced; } cases[] = {
        {BonusCampType::Production, "Junkyard", 125}, {BonusCampType::Storage, "Junkyard", 125}, {BonusCampType::Exp, "Junkyard", 1000 / 12.f},
        {BonusCampType::Production, "Foundry", 1000 / 12.f}};
    // The hour passes before any bonus is set, so each case shows the same hour worked out with
    // the bonus then in force. Without one it makes 1000 / 12 = 83.3, and half as much again gives
    // 125. More storage gives 125 too, as a tick brings a share of the storage.
    Pass(3600.5);
    for (auto& [type, place, produced] : cases) {
        worker->Bonus->BonusCampType = type;
        worker->Bonus->Building = place;
        worker->Bonus->Amount = 50;
        EXPECT_NEAR(Junkyard().Produced(), produced, 0.01f) << EnumName(type) << " " << place;
    }
    worker->Bonus->Building = "Junkyard";
    // With the bonus the junkyard runs at 1.5 and a boost adds 1, so the gain is 1 / 1.5, about
    // 0.67.
    EXPECT_NEAR(Junkyard().GetBoostGain(), 1 / 1.5f, 0.001f) << "a boost only doubles what the junkyard yields by itself";
    worker->Bonus->Building = "Foundry";
    auto& boost = *TheCamp().campBoost;
    boost.StartBoost();
    // A second start while the first one runs adds its half hour, so together they cover the whole
    // hour passed below.
    boost.StartBoost();
    Pass(3600.5);
    // One plain hour and one boosted hour make 1 + 2 = 3 times the hourly yield.
    EXPECT_NEAR(Junkyard().Produced(), 1000 / 12.f * 3, 0.01f) << "the second hour counts twice";
    game->Run(1);  // the boost ends, and its share is kept
    EXPECT_FALSE(boost.BoostActive());
    EXPECT_NEAR(Junkyard().Produced(), 1000 / 12.f * 3, 0.01f);
    boost.StartBoost();
    Pass(1790);
    boost.StartBoost();
    // Ten seconds of the first boost are left, and 1800 are added to them.
    EXPECT_NEAR(boost.RemainingTime().TotalSeconds(), 1810, 1);
    // Ten seconds beyond the end, with no frame to notice it. The next boost has to last its full
    // 1800 s and not lose those ten.
    Pass(1820);
    boost.StartBoost();
    EXPECT_NEAR(boost.RemainingTime().TotalSeconds(), 1800, 1) << "it ran out while he watched the video for it";
}

TEST_F(CampTest, BuildingGoesOnWhileTheGameIsClosed) {
    Junkyard().ConstructionTime = {3, 0, 0};
    Junkyard().StartConstruction();
    // Each call takes off half an hour: 180 minutes less 4 * 30 leave 60, and no further cut is
    // allowed.
    for (int i = 0; i < 4; ++i) Junkyard().RemoveMinutes();
    EXPECT_FALSE(Junkyard().CanRemoveMinutes());
    EXPECT_NEAR(Junkyard().TimeRemainingConstruction().TotalMinutes(), 60, 0.1);
    // Reopened 59 minutes after the start, so one minute is left and the building cannot be
    // finished yet.
    Start("2026-01-05T08:59:00");
    // The start has restored the designed time, so the three hours have to be set again.
    Junkyard().ConstructionTime = {3, 0, 0};
    EXPECT_EQ(Junkyard().State(), BuildingState::InConstruction);
    Pass(120);
    game->Run(1);
    EXPECT_EQ(Junkyard().State(), BuildingState::Waiting);
    // The cuts already used are counted anew once the construction is over.
    EXPECT_EQ(Junkyard().RVUsed(), 0);
}

TEST_F(CampTest, AnUpgradeKeepsWhatWasProducedAndFreesTheWorker) {
    Staff(Junkyard());
    // More than twice the twelve hours that fill the storage, so the amount has to be capped
    // before the upgrade keeps it.
    Pass(100000);
    Junkyard().StartUpgrade();
    EXPECT_EQ(Junkyard().Produced(), 1000) << "no more than it held";
    EXPECT_TRUE(Junkyard().HasResourceToGather());
    EXPECT_EQ(Workers().GetFreeWorkers().size(), 1u);
    Pass(1000);
    game->Run(1);
    EXPECT_EQ(Junkyard().State(), BuildingState::UpgradeCompleted);
    EXPECT_EQ(Junkyard().Level(), 1) << "until it is tapped";
    Junkyard().UpgradeBuilding();
    // The second call has no finished upgrade to apply, and must not raise the level to 3.
    Junkyard().UpgradeBuilding();
    EXPECT_EQ(Junkyard().Level(), 2);
    EXPECT_EQ(Junkyard().State(), BuildingState::Waiting);
}

TEST_F(CampTest, WhoeverTakesOverFindsWhatWasMade) {
    auto& theatre = Find<BuildingData>("MovieTheatre");
    theatre.Lock = nullptr;
    Staff(theatre);
    Pass(1e6);
    float made = theatre.Produced();
    ASSERT_GT(made, 0);
    // Another ally takes the place of the first, whose production has to be settled before the
    // change.
    Staff(theatre, "Timber");
    EXPECT_EQ(theatre.Produced(), made);
    // The place is written here with a space, unlike the name by which the building is found
    // above.
    for (auto* place : {"Foundry", "Movie Theatre"})
        EXPECT_EQ(Find<Worker>("Mara").HasBonus(place), place == std::string("Foundry")) << "who would produce more finds no room for it in the theatre";
}

TEST_F(CampTest, ATickBringsWhatTheBuildingPromises) {
    auto& bonus = *Staff(Junkyard())->Bonus;
    bonus.CampCondition = BonusCondition::All;
    bonus.Amount = 50;
    Junkyard().AffectedByBoost = true;
    TheCamp().campBoost->StartBoost();
    for (auto type : {BonusCampType::Production, BonusCampType::Storage, BonusCampType::Pace}) {
        bonus.BonusCampType = type;
        // Makes room first, as a full storage would take nothing more. Less than one unit may
        // remain, which is why the amount is read again below.
        Junkyard().GatherResource();
        int level = Junkyard().Level();
        float had = Junkyard().Produced(), promised = Junkyard().GetYield(level);
        // The length of a tick is asked after the bonus is set, because a bonus on pace changes
        // it; the extra hundredth gets past its edge.
        Pass(double(Junkyard().GetTickSeconds(level)) + 0.01);
        EXPECT_NEAR(Junkyard().Produced() - had, promised, 0.01f * promised) << int(type);
    }
}

/// What a worker brings is measured by what the first tick leaves in an empty storage.
TEST_F(CampTest, EachWorkerBringsWhatHisCardSays) {
    Begin();  // with the designers' numbers, not those of Start()
    game->LoadScene("05_Main");
    game->Run(0.1);
    for (int i = 0; i < 30; ++i) TheCamp().campLevel->ForceLevelUpgrade();
    for (auto& building : Camp().buildings) {
        building->Lock = nullptr;
        for (auto* kind : Statics<Content>().All<AllyData>()) {
            auto worker = Staff(*building, kind->name);
            WorkerBonus& bonus = *worker->Bonus;
            auto measure = [&](float percent) {
                // The card's own amount is put aside and restored at the end, so that the second
                // measurement and the final comparison see it unchanged.
                float before = std::exchange(bonus.Amount, percent);
                // Filling and emptying ends the tick that was running, so the measured one starts
                // from now.
                building->FillStorage();
                building->GatherResource();
                double tick = double(building->GetTickSeconds(building->Level()));
                Pass(tick + 1);
                EXPECT_NEAR(building->Produced(), building->GetYield(building->Level()), 0.01f) << "its panel promises that in the " << building->name;
                float brought = bonus.BonusCampType == BonusCampType::Exp ? building->GatherExp() : building->Produced();
                bonus.Amount = before;
                // Measured per second, because a bonus on pace makes the tick shorter and not
                // larger.
                return double(brought) / tick;
            };
            if (worker->HasBonus(building->Place)) {
                double factor = measure(bonus.Amount) / measure(0);
                // For pace the multiplier applies to the time, so it is the inverse of the gain in
                // output: a tick of 0.8 times the length brings 1.25 times as much per second.
                EXPECT_NEAR(bonus.BonusCampType == BonusCampType::Pace ? 1 / factor : factor, bonus.GetMultiplierSurvivorCamp(), 0.001)
                    << kind->name << " in the " << building->name;
            }
            // Frees the building and the worker before the next ally is tried.
            Workers().Assign(nullptr, *building);
        }
    }
}

TEST_F(CampTest, WhatALargerStorageHeldStaysForWhoeverHasASmallerOne) {
    auto& bonus = *Staff(Junkyard())->Bonus;
    bonus.BonusCampType = BonusCampType::Storage;
    bonus.CampCondition = BonusCondition::All;
    bonus.Amount = 50;
    Pass(1e6);
    ASSERT_EQ(Junkyard().Produced(), 1500);
    // The new worker has no bonus, so his storage holds 1000, less than the 1500 already there.
    Staff(Junkyard(), "Timber");
    EXPECT_EQ(Junkyard().Produced(), 1500);
    Pass(1e6);
    // All 1500 can be gathered: the surplus is neither cut off nor added to while it lies above
    // the limit.
    EXPECT_EQ(Junkyard().GatherResource(), 1500) << "and no more comes on top";
    EXPECT_EQ(Junkyard().Produced(), 0);
}

TEST_F(CampTest, TheEndOfABoostTakesNoHourFromWhoeverNeedsAWholeOne) {
    auto& foundry = Find<BuildingData>("Foundry");
    foundry.Lock = nullptr;
    Staff(foundry);
    float tick = foundry.GetBuildingProduction(foundry.Level());
    // The half hours end at 1801, 3602, 5403 and 7204 s. A tick here takes an hour, so nothing
    // shows after the first, two boosted hours' worth after the second, and so on.
    for (float ticks : {0.f, 2.f, 2.f, 4.f}) {  // half an hour each: all of its hours count twice
        TheCamp().campBoost->StartBoost();
        Pass(1801);
        game->Run(1);
        ASSERT_FALSE(TheCamp().campBoost->BoostActive());
        EXPECT_NEAR(foundry.Produced(), ticks * tick, 0.01f * tick);
    }
}

TEST_F(CampTest, HalfAnHourOfBoostCountsOnceInWhicheverHourItFalls) {
    auto& foundry = Find<BuildingData>("Foundry");
    foundry.Lock = nullptr;
    Staff(foundry);
    Pass(3200);
    TheCamp().campBoost->StartBoost();
    Pass(1801);
    game->Run(1);
    Pass(2300);
    // 7301 s have passed, two whole hours. The boost lay partly in each, 400 s in the first and
    // 1400 s in the second, and together they add half an hour: 2 + 0.5.
    EXPECT_NEAR(foundry.Produced() / foundry.GetBuildingProduction(foundry.Level()), 2.5f, 0.01f);
}

TEST_F(CampTest, ANewBoostTakesNothingOfWhatTheLastOneBrought) {
    auto& foundry = Find<BuildingData>("Foundry");
    foundry.Lock = nullptr;
    Staff(foundry);
    TheCamp().campBoost->StartBoost();
    Pass(1801);
    game->Run(1);
    Pass(1810);
    float made = foundry.Produced();
    // After 3611 s one hour is complete, and half of it was boosted: 1 + 0.5.
    ASSERT_NEAR(made / foundry.GetBuildingProduction(foundry.Level()), 1.5f, 0.01f);
    TheCamp().campBoost->StartBoost();
    // The new boost begins eleven seconds into the second hour and must not touch the one already
    // counted.
    EXPECT_NEAR(foundry.Produced(), made, 0.01f);
}

TEST_F(CampTest, WhoeverEndsAnHourEarlyKeepsWhatABoostHasAddedToIt) {
    auto& foundry = Find<BuildingData>("Foundry");
    foundry.Lock = nullptr;
    Staff(foundry);
    Pass(3601);
    // The cases build on one another. Each adds a boosted half hour and breaks off the hour it lay
    // in, so no further hour completes, but the 0.5 the boost brought is kept each time: 0.5, 1,
    // 1.5.
    struct { const char* about; std::function<void()> does; float hours; } cases[] = {
        {"he gathers", [&] { EXPECT_GT(foundry.GatherResource(), 0); }, 0.5f}, {"another one works there", [&] { Staff(foundry, "Timber"); }, 1},
        {"it is upgraded", [&] { foundry.StartUpgrade(); }, 1.5f}};
    for (auto& [about, does, hours] : cases) {
        TheCamp().campBoost->StartBoost();
        Pass(1801);
        game->Run(1);
        does();
        EXPECT_NEAR(foundry.Produced() / foundry.GetBuildingProduction(foundry.Level()), hours, 0.05f) << about;
    }
}

TEST_F(CampTest, ALevelOfTheCampChangesNothingThatWasMadeBefore) {
    auto& foundry = Find<BuildingData>("Foundry");
    foundry.Lock = nullptr;
    Staff(foundry);
    Pass(3601);
    TheCamp().campBoost->StartBoost();
    Pass(1800);
    // At 5401 s only the first hour is complete; the second is half over and still open.
    float made = foundry.Produced();
    for (int i = 0; i < 20; ++i) TheCamp().campLevel->ForceLevelUpgrade();
    EXPECT_FLOAT_EQ(foundry.Produced(), made);
    Pass(1801);
    float tick = foundry.GetBuildingProduction(foundry.Level());
    float usual = TheCamp().campLevel->GetProductionBonus();
    // The second hour ends before 7202 s. It is paid at the bonus of the new level, and the
    // boosted half hour adds 0.5 that the level does not multiply.
    EXPECT_NEAR(foundry.Produced() - made, tick * (usual + 0.5f), 0.01f * tick) << "the hour went on, and the boost counts once";
}

TEST_F(CampTest, HeIsToldOfFullStoragesWhenTheyAre) {
    auto& bonus = *Staff(Junkyard())->Bonus;
    bonus.CampCondition = BonusCondition::All;
    // Each case leaves its changes in place for the next, so the 30 percent set for pace serve for
    // production as well.
    struct { const char* about; std::function<void()> does; } cases[] = {
        {"nothing adds to it", [] {}}, {"he works faster", [&] { bonus.BonusCampType = BonusCampType::Pace; bonus.Amount = 30; }},
        {"he makes more", [&] { bonus.BonusCampType = BonusCampType::Production; }}, {"the camp has risen", [] { TheCamp().campLevel->ForceLevelUpgrade(); }},
        {"a boost runs", [] { TheCamp().campBoost->StartBoost(); }}, {"half of it is there", [&] { Pass(20000.5); }}};
    for (auto& [about, does] : cases) {
        does();
        double seconds = Junkyard().TimeUntilFull().TotalSeconds();
        // A tick takes at most a minute here, so 61.5 s before the announced moment at least one
        // is still to come.
        Pass(seconds - 61.5);
        EXPECT_FALSE(Junkyard().Full()) << about;
        Pass(61.5);
        EXPECT_TRUE(Junkyard().Full()) << about;
        EXPECT_EQ(Junkyard().TimeUntilFull(), TimeSpan()) << about;
        game->Run(1);
        // The next case needs an emptied storage, or there would be no time left to foretell.
        Junkyard().GatherResource();
    }
}

TEST_F(CampTest, ABoostOutlastsAClockThatIsSetBack) {
    // The saved start lies an hour after the moment at which the next game begins.
    TheCamp().campSave->SetJson("Boost", R"json({"StartBoostString": "(2026-01-05T09:00:00)", "BoostOn": true, "Useds": 2})json");
    Start();  // without a network the device's clock has to do
    game->Run(1);
    EXPECT_TRUE(TheCamp().campBoost->BoostActive());
    // Two uses make two half hours. The hour by which the clock is behind must not be added to
    // them.
    EXPECT_NEAR(TheCamp().campBoost->RemainingTime().TotalMinutes(), 60, 1);
}

TEST_F(CampTest, WhoWorksThereStillDoesInTheNextRun) {
    Staff(Junkyard());
    for (auto* saved : {"", "[]", R"([{"IndexAlly": 5, "InWorking": true, "Place": "Canteen"}])"}) {  // parts of it may be from an older version
        // Only the list of workers is overwritten; the building's own save stays, and it decides
        // who works where, even when the list names another place.
        if (*saved) Find<KV_SaveGroup>("WorkersSave").SetJson("Workers", saved);
        Start();
        EXPECT_EQ(Junkyard().State(), BuildingState::Producing);
        ASSERT_EQ(Workers().WorkersInUsing().size(), 1u);
        EXPECT_EQ(Workers().WorkersInUsing()[0].Place, "Junkyard");
        EXPECT_TRUE(Workers().GetFreeWorkers().empty()) << "nobody works in two places";
    }
}

TEST_F(CampTest, WhatCanNotBeIsPutRightWithOneMessage) {
    Staff(Junkyard());
    auto& save = *TheCamp().campSave;
    auto& workers = Find<KV_SaveGroup>("WorkersSave");
    // No such level and no such ally exist, and the start lies years ahead of the clock. The level
    // is brought down to 100, the worker is dropped, and the player gets a full storage.
    save.SetJson("Junkyard", R"json({"Level": 400, "IndexAlly": 99, "Constructed": true, "Producting": true, "StartProductionString": "(2031-01-01T00:00:00)",
        "StartLastProductionString": "(0001-01-01T00:00:00)"})json");
    // An upgrade that starts in the future would keep him waiting for years, so it counts as
    // finished.
    save.SetJson("Printhouse", R"json({"Level": 2, "Constructed": true, "Upgrading": true, "StartUpgradeString": "(2031-01-01T00:00:00)"})json");
    save.SetJson("Wall", R"({"Constructed": true, "Producting": true})");
    // The first one claims to work in a building that knows nothing of him, so he has to be free
    // again.
    workers.SetJson("Workers", R"([{"IndexAlly": 0, "InWorking": true, "Place": "Canteen"},
        {"IndexAlly": 1, "InExpedition": true, "Place": "Boston"}, {"IndexAlly": 2}])");
    LogCapture log;
    Start();
    EXPECT_TRUE(log.Has("[Camp] What was saved could not be true, and was put right: Wall, Junkyard, Printhouse"));
    EXPECT_EQ(Junkyard().Level(), 100);
    EXPECT_EQ(Junkyard().State(), BuildingState::Waiting);
    EXPECT_EQ(Junkyard().Produced(), 1000);
    EXPECT_TRUE(Workers().WorkersInUsing().empty());
    game->Run(1);
    EXPECT_EQ(Find<BuildingData>("Printhouse").State(), BuildingState::UpgradeCompleted);
    // A capture of its own, so that the message of the first start is not found again. The
    // corrections have to be saved, or they would be reported at each start.
    LogCapture second;
    Start();
    EXPECT_FALSE(second.Has("[Camp]"));
}

TEST_F(CampTest, ALevelAlwaysArrivesAndPaysOnce) {
    auto& level = *TheCamp().campLevel;
    std::vector<int> reached;
    level.OnLevelUp.Register(&level, [&](int to) { reached.push_back(to); });
    for (int expected = 2; expected <= level.MaxLevel; ++expected) {
        // The odd fraction leaves the experience at an uneven number before each jump, so that a
        // rounding error would show as a level not reached.
        level.EarnXP(0.37f);
        level.ForceLevelUpgrade();
        ASSERT_EQ(level.GetLevel(), expected);
    }
    // At the last level this has to do nothing: levels 2 to 100 make 99 messages and 99 rewards.
    level.ForceLevelUpgrade();
    EXPECT_EQ(reached.size(), 99u);
    EXPECT_EQ(level.RewardsToCollect().size(), 99u);
    level.CollectAllRewards(0, {});
    double coupons = Owned(Currency::Coupon);
    // Nothing is left to collect, so the second call must not pay again.
    level.CollectAllRewards(0, {});
    EXPECT_GT(coupons, 0);
    EXPECT_EQ(Owned(Currency::Coupon), coupons);
}

TEST_F(CampTest, NoLevelIsSoldBeyondTheLast) {
    auto& product = Find<IAPItemData>("CampUpgrader");
    EXPECT_TRUE(product.CanBuy());
    auto& camp = *TheCamp().campLevel;
    while (camp.GetLevel() < camp.MaxLevel) camp.ForceLevelUpgrade();
    // Whether the product can be bought depends on the camp's level at the moment of asking.
    EXPECT_FALSE(product.CanBuy());
}

TEST_F(CampTest, APriceForTheRestOfAWaitNeverTurnsIntoAGift) {
    auto& prices = Find<CampTimeReduction>("TimeReduction");
    // A started minute is never free: 0.1 minutes cost 1. A price too large for an int stops at
    // the highest one, since a wrapped negative price would pay the player.
    struct { float minutes; int price; } cases[] = {{0, 0}, {0.1f, 1}, {47.5f, 10}, {1e12f, std::numeric_limits<int>::max()}};
    for (auto [minutes, price] : cases) EXPECT_EQ(prices.GetPriceToComplete(minutes), price);
    // The highest price is more than he owns, so the purchase has to be refused.
    EXPECT_FALSE(prices.PurchaseTimeComplete(1e12f));
}

}  // namespace
