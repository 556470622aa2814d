// Heroes train: nodes open where lines merge, a level is paid once and goes on while the game is closed, and what can't be
// in a save is mended.
#include "engine/data/Content.h"
#include "engine/prefs/Preferences.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/time/GameClock.h"
#include "engine/ui/Label.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/Utility.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/hero/screens/UIHero.h"
#include "game/hero/skills/PassiveSkills.h"
#include "game/hero/training/HeroTree.h"
#include "game/hero/training/HeroTreesManager.h"
#include "game/hero/training/UIHeroTree.h"
#include "game/hero/training/TreeTrainingTimeReduction.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "tests/EnterBattle.h"
#include "tests/Find.h"
#include "tests/OpenPage.h"
#include "tests/RestartableGame.h"

namespace {

// Start may be called again within a test: it begins the game anew at another time while what was
// saved stays, which is how a closed game is played here. Walker(), Food() and Skill() look things
// up at each call, so none of them holds on to the game before.
class TrainingTest : public RestartableGame {
protected:
    TrainingTest() { Start("2026-01-05T08:00:00"); }

    void Start(const char* time) {
        Begin({.seed = 5, .simulated = DateTime::Parse(time)});
        EnterBattle(*game, {.hasLessons = true});
    }
    static HeroTreeData& Walker() { return *Statics<Content>().Find<HeroTree>("WalkerTree")->Data; }
    static KV_Currency& Food() { return *Statics<Content>().Find<KV_Currency>("Food"); }
    static PassiveSkillValues& Skill(SkillType type) { return *PassiveSkills::Find(type); }
    // Buys and completes level after level without waiting for the clock. The node has to be open
    // and Food has to cover its levels; otherwise the ASSERT leaves the loop, which would never
    // end on a refused purchase.
    static void Learn(const std::string& id) {
        while (!Walker().IsMaxedSkill(id)) {
            ASSERT_TRUE(Walker().Purchases.Purchase(id)) << id;
            Walker().Purchases.OnPurchaseComplete(id);
        }
    }
};

TEST_F(TrainingTest, ANodeOpensOnceAllThatLeadToItAreTrained) {
    Food().SetValue(10000);
    std::vector<std::string> opened;
    Walker().OnActivePassiveSkill.Register(&Food(), [&](const ActivePassiveSkill& skill) { opened.push_back(skill.NodeID); });
    EXPECT_FALSE(Walker().Purchases.Purchase("walker-hlt-imp")) << "it is closed";
    Learn("walker-atk-imp");
    EXPECT_GT(Skill(SkillType::PS_ATK_IMP).X(), 0);
    Learn("walker-hlt-imp");
    EXPECT_TRUE(Walker().IsLockedSkill("walker-hlt-reg-obt")) << "half of the way to it";
    EXPECT_FALSE(Walker().IsLockedSkill("walker-atk-imp")) << "it is learnt";
    Learn("walker-crc-obt");
    // In the order of opening, each once. walker-atk-imp is missing since it is open from the
    // start, and walker-hlt-reg-obt comes late as it waits for both walker-hlt-imp and
    // walker-crc-obt.
    EXPECT_EQ(opened, (std::vector<std::string>{"walker-hlt-imp", "walker-crc-obt", "walker-inc-imp", "walker-hlt-reg-obt", "walker-crc-dmg-inr"}));
    EXPECT_FALSE(Walker().Purchases.Purchase("walker-atk-imp")) << "there is nothing more to learn";
    // Kept as a number, to be held against the value the restarted game has from the save.
    float learnt = Skill(SkillType::PS_HLT_IMP).X();
    Start("2026-01-05T09:00:00");
    EXPECT_GT(learnt, 0);
    EXPECT_EQ(Skill(SkillType::PS_HLT_IMP).X(), learnt) << "what he has learnt stays";
    // Levels are counted, not nodes: the three nodes learnt above have eight together.
    EXPECT_EQ(TheHero().amountTrained->GetValue(), 8);
}

TEST_F(TrainingTest, WhoHasLearntSomethingOfAllLeavesThePlaceToAnother) {
    StartAtLevel(30);
    Start("2026-01-05T08:00:30");
    auto& ranger = *Statics<Content>().Find<HeroData>("Ranger");
    ranger.Unlock();
    EXPECT_EQ(HeroTreesManager::GetTrainee()->name, "Walker");
    Food().SetValue(1e6);
    const std::string last = "walker-ats-imp";
    // Each round learns what is open except the last node, which opens more, until the last one is
    // open too. Walker stays the trainee up to that point, and a single level of the last node is
    // enough to pass the place on.
    while (Walker().IsLockedSkill(last))
        for (auto& [id, _] : Walker().Infos.entries) if (id != last && !Walker().IsLockedSkill(id)) Learn(id);
    EXPECT_EQ(HeroTreesManager::GetTrainee()->name, "Walker");
    Walker().Purchases.Purchase(last);
    Walker().Purchases.OnPurchaseComplete(last);
    EXPECT_TRUE(Walker().HasMore()) << "it goes on, once everybody has come so far";
    // With the group cleared, a second without food and a second with plenty, the alert checked
    // below can't be left over from before: it has come while the ranger's training could be paid
    // again.
    KV_AlertManager::ClearGroup("Hero/Training");
    Food().SetValue(0);
    game->Run(1);
    Food().SetValue(1e6);
    game->Run(1);
    EXPECT_TRUE(KV_AlertManager::HasAlert(HeroTreesManager::GetAlert(ranger)));
    Finger::SkipTutorials();  // perks would teach him on the way
    Finger(*game).Tap("Hero", 2);
    Finger(*game).Tap("TrainingTab", 2);
    EXPECT_EQ(TheWorld().Find<UIHeroTree>()->ShownTree(), ranger.TrainingTree);
    // The page stands on RangerTree here, so Next leads to WalkerTree and Previous back again.
    for (const char* arrow : {"Next", "Previous"}) {
        Finger(*game).Tap(arrow);
        EXPECT_EQ(TheWorld().Find<UIHeroTree>()->ShownTree()->name, arrow == std::string("Next") ? "WalkerTree" : "RangerTree");
    }
}

TEST_F(TrainingTest, WhoeverHasDoneIsShownFirst) {
    StartAtLevel(30);
    Start("2026-01-05T08:00:30");
    auto& ranger = *Statics<Content>().Find<HeroData>("Ranger");
    ranger.Unlock();
    Food().SetValue(1e6);
    auto& nodes = ranger.TrainingTree->Data->Infos.entries;
    auto open = std::ranges::find_if(nodes, [&](auto& node) { return ranger.TrainingTree->Data->Purchases.CanTrain(node.first); });
    // The order in the condition matters: open may be looked into only once it is known not to be
    // the end.
    ASSERT_TRUE(open != nodes.end() && ranger.TrainingTree->Data->Purchases.Purchase(open->first));
    // The training ends by the clock here, not by a call of OnPurchaseComplete, and the game is
    // run for a moment to notice it.
    Statics<GameClock>().Pass(24 * 3600);
    game->Run(2);
    // The finished training brings its tree to the front once. The next opening is back at
    // WalkerTree, which is why the page is closed in between.
    for (auto& shown : {ranger.TrainingTree->name, std::string("WalkerTree")}) {
        OpenPage(*game, "TrainingTab");
        EXPECT_EQ(TheWorld().Find<UIHeroTree>()->ShownTree()->name, shown);
        ClosePage(*game, "TrainingTab");
    }
}

TEST_F(TrainingTest, GoesOnWhileTheGameIsClosedAndIsPaidOnce) {
    Food().SetValue(200);
    auto& training = Walker().Purchases;
    // The argument is the food at hand, and the first level costs 50.
    EXPECT_FALSE(Walker().CanTrainAny(49));
    EXPECT_TRUE(Walker().CanTrainAny(50));
    EXPECT_TRUE(training.Purchase("walker-atk-imp"));
    // 150 would pay for a level; what refuses it is the training under way, and the refused
    // purchase takes no food.
    EXPECT_FALSE(training.Purchase("walker-atk-imp") || Walker().CanTrainAny(150)) << "one at a time";
    EXPECT_EQ(Food().Value(), 150);
    Start("2026-01-05T08:00:40");
    EXPECT_TRUE(Walker().Purchases.IsTraining("walker-atk-imp")) << "it takes a minute";
    // 40 seconds closed and 25 seconds open make 65, more than the minute needed. A day later the
    // level must not be counted or paid a second time.
    game->Run(25);
    EXPECT_EQ(Walker().Purchases.GetAmountTrained("walker-atk-imp"), 1);
    Start("2026-01-06T08:00:00");
    EXPECT_EQ(Walker().Purchases.GetAmountTrained("walker-atk-imp"), 1);
    EXPECT_EQ(Food().Value(), 150);
}

TEST_F(TrainingTest, TheHerosPageSaysWhatHeLearns) {
    OpenPage(*game, "HeroesTab");
    auto* page = TheWorld().Find<UIHero>();
    ASSERT_TRUE(page && page->IsOpen());
    EXPECT_FALSE(page->skillProgress->IsActiveSelf());
    Food().SetValue(200);
    Walker().Purchases.Purchase("walker-atk-imp");
    game->Run(1);
    EXPECT_TRUE(page->skillProgress->IsActiveSelf());
    EXPECT_EQ(page->passiveSkillName->GetText(), Find<HeroTree>("WalkerTree").GetSkillName("walker-atk-imp"));
    // Minutes are turned into seconds for ShortTime. The label can be half a second old and then
    // tells a little more than is left, so the later comparison adds 0.6.
    double left = Walker().Purchases.Find("walker-atk-imp")->RemainingTrainingTime() * 60;
    std::string told = page->remainingTime->GetText();
    EXPECT_TRUE(told == Utility::ShortTime(left) || told == Utility::ShortTime(left + 0.6)) << told << ": the page looks every half second";
}

TEST_F(TrainingTest, ALevelIsShortenedFourTimesAtMost) {
    Food().SetValue(100);
    HeroTreeNode slow{.id = "slow", .TrainingsRequired = 2, .TrainingTime = {{3, 0, 0}}, .FoodCoast = {10}};
    auto& tree = Statics<Content>().Make<HeroTree>("Slow");
    // The nodes have to be set before Initialize, which makes Data ready for them.
    tree.nodes = {slow};
    tree.Initialize();
    auto& training = tree.Data->Purchases;
    training.Purchase("slow");
    for (int i = 0; i < 6; ++i) training.OnPurchaseRemoveMinutes("slow", 30);
    // Six times 30 minutes were asked for and four are taken: 180 - 4 * 30 = 60.
    EXPECT_NEAR(training.Find("slow")->RemainingTrainingTime(), 60, 0.1);
    Statics<GameClock>().Pass(61 * 60);
    // No frame is run here, so the check that ends a training is called by hand.
    training.CheckTrained();
    ASSERT_EQ(training.GetAmountTrained("slow"), 1);
    training.Purchase("slow");
    // The count of reductions starts again with the new level, so this one is taken though four
    // went into the first. The single entry for the time serves the second level too: 181 minutes
    // are more than its 180.
    training.OnPurchaseRemoveMinutes("slow", 181);
    EXPECT_TRUE(tree.Data->IsMaxedSkill("slow")) << "what is left no time ends at once";
}

TEST_F(TrainingTest, PriceAndTimeFollowTheLevelAndWhatWasLearnt) {
    HeroNodeTraining record;
    record.Initialize({.id = "any", .TrainingTime = {{0, 10, 0}, {0, 20, 0}, {0, 40, 0}}, .FoodCoast = {100, 150}});
    // With 15% off the food, 100 becomes 85, and 150 becomes 127.5, cut to 127. With 10% off the
    // time, 10, 20 and 40 minutes become 9, 18 and 36. A level past the end of a list takes its
    // last entry: the food does so from two trained on, the time at four.
    struct { int trained, food; float minutes; } cases[] = {{0, 85, 9}, {1, 127, 18}, {2, 127, 36}, {4, 127, 36}};
    Skill(SkillType::PS_TRA_FOO_RED).DebugActive(15, 0);
    Skill(SkillType::PS_TRA_TIM_RED).DebugActive(10, 0);
    for (auto& [trained, food, minutes] : cases) {
        record.TrainedAmount = trained;
        EXPECT_EQ(record.GetFoodCost(), food) << trained;
        EXPECT_FLOAT_EQ(record.GetTrainingTime(), minutes) << trained;
    }
    EXPECT_EQ(Walker().GetTrainingTime("walker-hlt-reg-obt"), 7) << "what is closed tells of its first level";
    EXPECT_EQ(Walker().GetFoodCost("walker-hlt-reg-obt"), 220);
}

TEST_F(TrainingTest, WhatTakesAButtonsPlaceWaitsForAnotherTap) {
    Finger::SkipTutorials();
    TheRun().currentLevel->SetValue(20);
    Food().SetValue(1000);
    OpenPage(*game, "TrainingTab");
    // Only a tenth of a second, as Complete is there at once but can't be reached yet; a longer
    // run would let that pause go by unseen.
    Finger(*game).Tap("Train", 0.1);
    Button* complete = Hand::FindButton("Complete");
    ASSERT_TRUE(complete);
    EXPECT_FALSE(Hand::CanReach(complete->GetObject())) << "it costs ingots, and the finger meant to train";
    game->Run(1);
    auto& ingots = *Statics<Content>().Find<KV_Currency>("Ingot");
    ingots.SetValue(1000);
    Finger(*game).Tap("Complete");
    EXPECT_LT(ingots.Value(), 1000);
    EXPECT_EQ(Walker().Purchases.GetAmountTrained("walker-atk-imp"), 1);
}

TEST_F(TrainingTest, NobodyPaysForAFifthReduction) {
    Finger::SkipTutorials();
    TheRun().currentLevel->SetValue(20);
    Food().SetValue(1000);
    auto& coupons = Find<KV_Currency>("Coupon");
    coupons.SetValue(9);
    // The first node is walker-atk-imp, and its usual minute leaves no room for four reductions.
    // Initialize has to follow for the new time to count.
    Find<HeroTree>("WalkerTree").nodes[0].TrainingTime = {{9, 0, 0}};
    Find<HeroTree>("WalkerTree").Initialize();
    OpenPage(*game, "TrainingTab");
    Finger(*game).Tap("Train", 2);
    for (int i = 0; i < 6; ++i) Finger(*game).Tap("Shorten");
    // One coupon for each of four reductions, 9 - 4 = 5; the last two taps take nothing. Likewise
    // 9 hours less 4 * 30 minutes leave 7 hours, with a minute's room for the time the taps take.
    EXPECT_EQ(coupons.Value(), 5);
    auto record = Walker().Purchases.Find("walker-atk-imp");
    EXPECT_NEAR(record->RemainingTrainingTime(), 7 * 60, 1);
    // With RVUsed at zero, the limit of four no longer stands in the way of a reduction. The time
    // runs out in small steps, and right after the frame in which none is left Training has to be
    // false.
    for (record->RVUsed = 0; record->RemainingTrainingTime() > 0;) {
        Statics<GameClock>().Pass(10);
        game->Step(1.0 / 30);
    }
    EXPECT_FALSE(record->Training) << "nor for one that has just ended";
}

TEST_F(TrainingTest, WhoCantWaitPaysForEachFiveMinutesBegun) {
    TreeTrainingTimeReduction prices;
    prices.BaseValueTimeComplete = 2;
    prices.EveryXMinutesTime = 5;
    // A block of five minutes costs 2 as soon as it is begun: 5 minutes are one block, 5.1 are two
    // and cost 4, 60 are twelve and cost 24. With no time left nothing is due.
    for (auto [minutes, price] : {std::pair(0.f, 0), {0.1f, 2}, {5.f, 2}, {5.1f, 4}, {60.f, 24}})
        EXPECT_EQ(prices.GetPriceToComplete(minutes), price) << minutes;
}

TEST_F(TrainingTest, MendsWhatCantBe) {
    auto save = Statics<Content>().Find<KV_SaveGroup>("WalkerSave");
    // Two records that can't be: a node the tree doesn't have, and seven levels of a node that has
    // two, in training with a time far in the future.
    save->SetJson("Tree", R"({"gone": {"ID": "gone", "AmountPurchased": 1, "Training": true, "LongDateTime": "1"},
        "walker-atk-imp": {"ID": "walker-atk-imp", "AmountPurchased": 7, "Training": true, "LongDateTime": "9000000000000000000"}})");
    game->Run(1);
    // Made before Start, since the warnings come while the game begins.
    LogCapture log;
    Start("2026-01-05T08:00:00");
    EXPECT_EQ(std::ranges::count(log.lines, Severity::Warning, &std::pair<Severity, std::string>::first), 2);
    EXPECT_TRUE(log.Has("is mended: walker-atk-imp"));
    // The training is dropped and one finished level stays, so the second can be bought again.
    EXPECT_EQ(Walker().Purchases.IsAnyTraining(), "");
    EXPECT_EQ(Walker().Purchases.GetAmountTrained("walker-atk-imp"), 1) << "nobody waits for a clock that was wrong";
    EXPECT_TRUE(Walker().Purchases.CanTrain("walker-atk-imp"));
    auto kept = Find<KV_SaveGroup>("WalkerSave").Get<TrainingTree::Records>("Tree");
    EXPECT_TRUE(kept.Contains("gone") && kept.Contains("walker-atk-imp")) << "a later version may have it again";
    auto soon = DateTime::Parse("2026-01-05T08:05:00")->ticks;
    // fmt reads doubled braces as plain ones, so only the single pair in LongDateTime is filled
    // in, with a time five minutes after the game's start. So small a lead is kept, unlike the one
    // above.
    Find<KV_SaveGroup>("WalkerSave").SetJson("Tree", fmt::format(R"({{"walker-atk-imp": {{"ID": "walker-atk-imp", "AmountPurchased": 1,
        "Training": true, "LongDateTime": "{}"}}}})", soon));
    game->Run(1);
    Start("2026-01-05T08:00:00");
    EXPECT_EQ(Walker().Purchases.IsAnyTraining(), "walker-atk-imp") << "two clocks that are right may differ by minutes";
}

TEST_F(TrainingTest, AClockThatIsPutRightByMinutesEndsNoTraining) {
    Food().SetValue(10000);
    ASSERT_TRUE(Walker().Purchases.Purchase("walker-atk-imp"));
    // The game begins again five minutes before the purchase was made, and the training must
    // neither end nor be dropped for it.
    Start("2026-01-05T07:55:00");
    EXPECT_EQ(Walker().Purchases.IsAnyTraining(), "walker-atk-imp");
}

TEST_F(TrainingTest, EverySkillCanBeLearntAndSaysWhatItGives) {
    // One flag for each SkillType, raised by a node that teaches it.
    std::vector<bool> isTaught(std::size_t{std::size_t(SkillType::COUNT)});
    for (auto* tree : Statics<Content>().All<HeroTree>())
        for (auto& [id, info] : tree->Data->Infos.entries) {
            isTaught[std::size_t(info.NodeTree.PassiveSkill.Type)] = true;
            std::string text = tree->GetSkillDescription(id);
            // A brace left in the text would be a placeholder that nothing has filled.
            EXPECT_TRUE(text.size() > 10 && text.find_first_of("{}") == std::string::npos) << id << ": " << text;
        }
    // PS_INC_IMP_INR alone may be without a node; another type that no tree teaches fails here.
    for (std::size_t type = 0; type < isTaught.size(); ++type)
        EXPECT_TRUE(isTaught[type] || SkillType(type) == SkillType::PS_INC_IMP_INR) << EnumName(SkillType(type));
    EXPECT_EQ(Statics<Content>().Find<HeroTree>("RangerTree")->GetSkillDescription("ranger-kll-tim-hea"),
              "Every 12 kills heal 2% of all health, depending on the weapon. Allies' kills don't count.");
    Food().SetValue(1000);
    // Three looks at a node of two levels: first what the first level will give, then the step
    // from the first to the second, and at last what he has with both learnt. The spaces round the
    // arrow are non-breaking ones and have to match.
    for (const char* gain : {"30%", "30\u00a0→\u00a060%", "60%"}) {
        std::string text = Statics<Content>().Find<HeroTree>("WalkerTree")->GetSkillDescription("walker-atk-imp", true);
        EXPECT_EQ(text, fmt::format("All heroes do {} more damage.", gain)) << "he sees what he pays for";
        Walker().Purchases.Purchase("walker-atk-imp");
        Walker().Purchases.OnPurchaseComplete("walker-atk-imp");
    }
}

}  // namespace
