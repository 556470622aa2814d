// The chain of quests: what a player is shown, what he is paid, and that he is paid once.
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "game/ads/rewards/RewardHelper.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/bench/UIBench.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/SharedLargeValue.h"
#include "game/core/state/KV_LevelManager.h"
#include "game/economy/EconomyBoard.h"
#include "game/economy/crates/Crate.h"
#include "game/economy/crates/CrateManager.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/supplies/SupplyManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/BattleBoard.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/progression/ProgressionBoard.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/progression/challenges/ChallengeManager.h"
#include "game/progression/quests/QuestData.h"
#include "game/progression/quests/QuestManager.h"
#include "game/progression/quests/UIQuests.h"
#include "game/save/KV_SaveGroup.h"
#include "game/tutorial/TutorialReference.h"
#include "game/tutorial/pointer/QuestButtonHelper.h"
#include "game/tutorial/pointer/TutorialPointer.h"
#include "game/ui/tabs/TabData.h"
#include "tests/EnterBattle.h"
#include "tests/Finger.h"
#include "tests/FinishQuest.h"
#include "tests/Owned.h"
#include "tests/RestartableGame.h"

namespace {

template <class T> T& Get() { return *TheWorld().Find<T>(); }
double Money() { return Owned(Currency::Money); }

class QuestsTest : public RestartableGame {
protected:
    void Restart(void changeContent() = [] {}) {
        Begin({.seed = 5});
        changeContent();
        EnterBattle(*game);
    }
    void RestartAtQuest(int number) {
        Restart();
        Find<KV_SaveGroup>("QuestsSave").Set("Current", number - 1);
        game->Run(1);
        Restart();
    }
};

TEST_F(QuestsTest, ThePanelLeadsFromOneToTheNext) {
    Restart();
    Finger finger(*game);
    auto tapPanel = [&](double seconds) { finger.Tap(Get<UIQuests>().GetObject(), seconds); };
    tapPanel(1);
    EXPECT_EQ(QuestManager::CurrentQuest(), 1) << "it was not done yet";
    for (int i = 0; i < 5; ++i) TheBattle().onZombieDie->Raise();
    double before = Money();
    tapPanel(0.1);
    tapPanel(0.1);
    EXPECT_GE(Money() - before, 15);
    ASSERT_EQ(QuestManager::CurrentQuest(), 2) << "two quick taps collect once";

    game->Run(0.5);
    Ref<SceneObject> target = Get<TutorialPointer>().GetTarget();
    ASSERT_TRUE(target) << "the hand shows where the new quest leads";
    EXPECT_EQ(target->name, "BuyAttack");
    finger.Tap(*target, 0.1);  // it lies under the hand
    EXPECT_TRUE(QuestManager::IsCompletedQuest(2));
    game->Run(1);
    EXPECT_FALSE(Get<TutorialPointer>().GetTarget()) << "he followed";
    ASSERT_TRUE(RunUntil(*game, [] { return bool(Get<TutorialPointer>().GetTarget()); }, 30));
    EXPECT_EQ(Get<TutorialPointer>().GetTarget(), Ref<SceneObject>(&Get<UIQuests>().GetObject())) << "beginners hear that it pays";

    Restart();
    EXPECT_EQ(QuestManager::CurrentQuest(), 2);
    EXPECT_TRUE(QuestManager::GetUpdateQuestProgress().Completed);
}

TEST_F(QuestsTest, TheCrateThatAQuestBringsOutlastsARestart) {
    auto isThere = [] { return Get<CrateManager>().TutorialMaterialRequired() || TheWorld().Find<Crate>(); };  // or it lies there already
    RestartAtQuest(22);
    EXPECT_FALSE(isThere()) << "it began long ago";
    QuestManager::Instance()->OnUpdateQuest.Raise();
    for (bool isCollected : {false, true}) {
        if (isCollected) TheEconomy().onCollectCrate->Raise();
        else EXPECT_TRUE(isThere());
        game->Run(0.5);
        Restart();
        EXPECT_EQ(isThere(), !isCollected);
    }
}

TEST_F(QuestsTest, TheHandThatPointsAtTheAwardLeavesAGiantsHealthFree) {
    Restart();
    auto& helper = Get<QuestButtonHelper>();
    helper.secondsBetweenHints = 0.5f;
    helper.secondsToCollect = 0;
    auto& pointer = Get<TutorialPointer>();
    auto isGiantThere = [] { return TheBattle().finalBoss->GetValue() && !TheBattle().inBossPresentation->GetValue(); };
    bool hasPointed = false;
    for (int i = 0; i < 200 && !isGiantThere(); ++i) {
        game->Run(0.5);
        hasPointed |= QuestManager::IsCurrentDone() && pointer.GetTarget();
    }
    EXPECT_TRUE(hasPointed);
    ASSERT_TRUE(isGiantThere());
    for (int i = 0; i < 8 && isGiantThere(); ++i) {
        game->Run(0.5);
        EXPECT_FALSE(pointer.GetTarget());
    }
}

TEST_F(QuestsTest, WhoAsksDuringALessonIsShownHisQuestAndThenTheLesson) {
    RestartAtQuest(2);
    TheBattle().inTutorial->SetValue(true);
    auto& pointer = Get<TutorialPointer>();
    pointer.Show({.Target1 = &Find<TutorialReference>("QuestPaper")});
    game->Run(0.5);
    Ref<SceneObject> shown = pointer.GetTarget();
    TheProgression().onTapQuest->Raise();
    game->Run(0.5);
    EXPECT_NE(pointer.GetTarget(), shown);
    game->Run(2);
    EXPECT_EQ(pointer.GetTarget(), shown);
    EXPECT_TRUE(pointer.pointer->Get<Element>()->IsVisible());
    Find<TutorialReference>("QuestPaper").SetObject(nullptr);
    game->Run(0.1);
    EXPECT_FALSE(pointer.pointer->Get<Element>()->IsVisible()) << "it doesn't point at where something was";
    pointer.Hide();
    game->Run(1);
    EXPECT_FALSE(pointer.GetTarget());
}

TEST_F(QuestsTest, TheHandShowsWhereAlliesMerge) {
    RestartAtQuest(12);
    BeginLevel(*game, 5);
    auto& roster = *TheAllies().roster;
    for (int i = 0; i < 3; ++i) roster.Recruit(roster.allies[0], true);
    roster.PutAllyInSlot(roster.AlliesStorage()[0], 0);
    Finger finger(*game);
    finger.Tap("Allies");
    ASSERT_TRUE(RunUntil(*game, [] { return bool(Get<TutorialPointer>().GetTarget()); }));
    finger.Tap(*Get<TutorialPointer>().GetTarget(), 0.3);
    EXPECT_TRUE(Get<UIBench>().IsOpening());
    EXPECT_TRUE(RunUntil(*game, [] { return !Get<TutorialPointer>().GetTarget(); }));
}

TEST_F(QuestsTest, NoHandPointsForWhoeverSpends) {
    RestartAtQuest(130);
    BeginLevel(*game, 20);
    ASSERT_EQ(QuestManager::CurrentQuestData()->QuestType, QuestType::Spend);
    Finger(*game).Tap(Get<UIQuests>().GetObject(), 0.3);
    EXPECT_FALSE(Get<TutorialPointer>().GetTarget());
}

TEST_F(QuestsTest, AStatFromAVideoCountsAsSpent) {
    RestartAtQuest(28);
    ASSERT_EQ(QuestManager::CurrentQuestData()->QuestType, QuestType::Spend);
    for (auto [video, counts] : {std::pair(RewardRequest::Slot, false), {RewardRequest::HealthButton, true}}) {
        double before = QuestManager::Instance()->GetCounted();
        RewardManager::Instance()->OnWatchAnyADS.Raise(std::string(RewardHelper::GetRVPlacement(video)));
        EXPECT_EQ(QuestManager::Instance()->GetCounted() - before, counts ? UpgradeManager::GetNextPrice(UpgradeType::Health) : 0);
    }
}

TEST_F(QuestsTest, DamageIsWrittenAsEverywhere) {
    RestartAtQuest(50);
    ASSERT_EQ(QuestManager::CurrentQuestData()->QuestType, QuestType::DPS);
    TheBattle().currentDPS->SetValue(21.60714);
    EXPECT_EQ(QuestManager::GetUpdateQuestProgress().Progress, "21.6/10K");
}

/// Saves and other code know these quests by their numbers.
TEST_F(QuestsTest, SomeNumbersKeepTheirMeaning) {
    Restart();
    auto& quests = Find<QuestConfiguration>("QuestChain").Quests;
    EXPECT_GE(quests.size(), 150u);
    EXPECT_EQ(quests[13]->QuestType, QuestType::Open);
    auto isOfPerks = [](auto& quest) { return quest->QuestType == QuestType::UpgradePerks || quest->QuestType == QuestType::OpenCrate; };
    auto perks = std::count_if(quests.begin() + 79, quests.begin() + 98, isOfPerks);
    EXPECT_GE(perks, 10) << "the road's crates hold material meanwhile";
    double level = 0;
    for (auto& quest : quests)
        if (quest->QuestType == QuestType::Level) EXPECT_GE(quest->RequirementValue, std::exchange(level, quest->RequirementValue)) << quest->name;
    EXPECT_GT(level, 3900) << "there is one for as long as the road goes on";
}

/// Else the chain would end there for good: a player comes that far in half a year.
TEST_F(QuestsTest, NoneAsksForMoreThanThereIs) {
    Restart();
    auto mostOf = [](const QuestData& quest) -> double {
        if (quest.QuestType == QuestType::CampLevel) return TheCamp().campLevel->MaxLevel;
        if (quest.QuestType == QuestType::UpgradeBuilding) return CampSectionManager::Instance()->GetBuilding(quest.Building)->MaxLevel;
        if (quest.QuestType == QuestType::Challenge)
            return Find<ChallengeConfiguration>(fmt::format("{}Challenge", EnumName(quest.ChallengeType))).MaxDifficulty;
        return quest.RequirementValue;
    };
    for (auto& quest : Find<QuestConfiguration>("QuestChain").Quests) EXPECT_LE(quest->RequirementValue, mostOf(*quest)) << quest->name;
}

/// Such a player goes on where he stands, is paid for what he passed, and only asked for what he has never done.
TEST_F(QuestsTest, WhoPlayedBeforeThereWereQuestsIsNotAskedOneByOne) {
    Restart();
    for (UpgradeType stat : {UpgradeType::Attack, UpgradeType::Health, UpgradeType::Income})
        for (int i = 0; i < 40; ++i) UpgradeManager::ForceUpgrade(stat);
    BeginLevel(*game, 12);
    Find<KV_SaveGroup>("QuestsSave").DeleteKey("Current");
    double ingots = Ingots();
    Restart();
    ASSERT_EQ(QuestManager::CurrentQuest(), 11) << "he has no allies yet";
    EXPECT_EQ(Ingots() - ingots, 30);
    Finger(*game).Tap("GoOn");
    FinishQuest();
    FinishQuest();
    EXPECT_EQ(QuestManager::CurrentQuest(), 14) << "he has won level 4, and never opened a supply";
    Restart();
    EXPECT_EQ(QuestManager::CurrentQuest(), 14);
}

TEST_F(QuestsTest, WhoFinishedTheChainIsNotPaidAgain) {
    RestartAtQuest(5000);
    EXPECT_TRUE(QuestManager::GetUpdateQuestProgress().LastCollected);
    QuestManager::CollectReward({});
    EXPECT_EQ(QuestManager::CurrentQuest(), 5000);
    EXPECT_FALSE(TheWorld().Find<UIQuests>()) << "the panel has gone";
}

TEST_F(QuestsTest, WhatALaterVersionAddsBeginsAfresh) {
    auto earlierVersion = [] {
        auto& chain = Find<QuestConfiguration>("QuestChain").Quests;
        chain = {*std::ranges::find(chain, QuestType::Level, [](auto& quest) { return quest->QuestType; })};
        chain[0]->RequirementValue = 0;
    };
    Restart(earlierVersion);
    ASSERT_TRUE(QuestManager::GetUpdateQuestProgress().LastCollected);
    Restart();
    EXPECT_EQ(QuestManager::CurrentQuest(), 2);
    EXPECT_FALSE(QuestManager::GetUpdateQuestProgress().Completed);
}

/// Cards and allies belong to the player at once, and a window shows them.
TEST_F(QuestsTest, EachQuestToTheEndPays) {
    RestartAtQuest(108);
    auto& chain = Find<QuestConfiguration>("QuestChain");
    auto& roster = *TheAllies().roster;
    std::size_t had = roster.AlliesStorage().size();
    QuestManager::ForceFinishCurrentQuest();
    Finger(*game).Tap(Get<UIQuests>().GetObject(), 3);
    Finger(*game).Tap("Collect", 2);
    EXPECT_EQ(QuestManager::CurrentQuest(), 109);
    FinishQuest();
    double coupons = Find<KV_Currency>("Coupon").Value();
    FinishQuest();
    EXPECT_EQ(Find<KV_Currency>("Coupon").Value() - coupons, 3) << "a chest comes with the next one";
    while (!QuestManager::GetUpdateQuestProgress().LastCollected) FinishQuest();
    auto bringsAllies = [&](auto& quest) { return chain.RewardOf(*quest).RewardType == RewardType::RecruitByRarity; };
    auto allies = std::count_if(chain.Quests.begin() + 107, chain.Quests.end(), bringsAllies);
    EXPECT_GT(allies, 3);
    EXPECT_EQ(roster.AlliesStorage().size() - had, std::size_t(allies));
}

TEST_F(QuestsTest, EachKindNoticesWhatItAsksFor) {
    using enum QuestType;
    using Quest = const QuestData&;
    Restart();
    TheBattle().currentChallenge->SetValue(&Find<ChallengeConfiguration>("BossRushChallenge"));
    auto raise = [](const char* event) { return [event](Quest) { Find<SharedVoidEvent>(event).Raise(); }; };
    auto& roster = *TheAllies().roster;
    const std::map<QuestType, std::function<void(Quest)>> deeds = {
        {Upgrade, [](Quest quest) { UpgradeManager::ForceUpgrade(quest.UpgradeType); }},
        {Ally, [&](Quest) { roster.Recruit(roster.allies[0], true); }},
        {Recruit, [&](Quest) { roster.Recruit(roster.allies[0], false); }},
        {Kill, raise("OnZombieDie")},
        {Tap, [](Quest) { TheBattle().onTapDid->Raise(); }},
        {Level, [](Quest) { TheRun().currentLevel->SetValue(TheRun().currentLevel->GetValue() + 1); }},
        {Open, [](Quest) { SupplyManager::ReceiveSupplyRewards(1); SupplyManager::UseSupplyRewards(); }},
        {DPS, [](Quest) { TheBattle().currentDPS->SetValue(LargeValue(1e9)); }},
        {Spend, [](Quest quest) { GameBoxHelper::GetCurrency(quest.Currency)->Earn(5); GameBoxHelper::GetCurrency(quest.Currency)->Pay(5); }},
        {Weapon, [](Quest quest) { WeaponManager::OnUpgradeWeapon().Raise(quest.Weapon); }},
        {UpgradeRarityWeapons, [](Quest quest) { WeaponManager::OnUpgradeWeapon().Raise(quest.Weapon); }},
        {Challenge, [](Quest quest) { ChallengeManager::OnWinChallenge().Raise(quest.ChallengeType, 1); }},
        {HeroTraining, [](Quest) { TheHero().amountTrained->SetValue(99); }},
        {CampLevel, [](Quest) { TheCamp().campLevel->ForceLevelUpgrade(); }},
        {UpgradeBuilding, [](Quest) { CampSectionManager::Instance()->onBuildingLevelUp.Raise(); }},
        {Expeditions, [](Quest) { ExpeditionManager::Instance()->onCollectExpedition.Raise(ExpeditionManager::Instance()->GetExpedition(0)); }},
        {OpenCrate, [](Quest) { ThePerks().AddBank(1); ThePerks().UseCrateBank(); }},
        {UpgradePerks, [](Quest) { ThePerks().OnUpgradePerk.Raise(ThePerks().perks[0]); }}};
    std::set<QuestType> seen;
    int told = 0;
    QuestManager::OnUpdateQuestProgress().Register(&roster, [&] { ++told; });
    for (; !QuestManager::GetUpdateQuestProgress().LastCollected; FinishQuest()) {
        auto quest = QuestManager::CurrentQuestData();
        if (!seen.insert(quest->QuestType).second) continue;
        int before = told;
        deeds.at(quest->QuestType)(*quest);
        EXPECT_GT(told, before) << EnumName(quest->QuestType);
    }
    EXPECT_EQ(seen.size(), deeds.size());
}

/// Also of a player who is fast with quests and slow on the road.
TEST_F(QuestsTest, NoneAsksForWhatIsClosed) {
    RestartAtQuest(20);
    EXPECT_TRUE(Find<TabData>("PerksTab").IsLocked());
    FinishQuest();
    EXPECT_FALSE(Find<TabData>("PerksTab").IsLocked());
    RestartAtQuest(136);
    for (const char* tab : {"AlliesTab", "PerksTab", "TrainingTab", "CampTab", "MapTab", "ChallengesTab"}) EXPECT_FALSE(Find<TabData>(tab).IsLocked()) << tab;
    for (const char* challenge : {"BankStormChallenge", "CampLiberationChallenge"})
        EXPECT_FALSE(Find<ChallengeConfiguration>(challenge).IsLocked()) << challenge;
}

TEST_F(QuestsTest, CratesHoldMaterialWhileQuestsAreAboutPerks) {
    RestartAtQuest(80);
    auto& crates = Get<CrateManager>();
    BeginLevel(*game, 1);
    BeginLevel(*game, 1);
    EXPECT_FALSE(crates.DropRequired()) << "the same level counts once";
    BeginLevel(*game, 20);
    BeginLevel(*game, 21);
    EXPECT_TRUE(crates.DropRequired());
    double before = Owned(Currency::Material);
    ASSERT_TRUE(crates.DropCrate({0, 0, 1000}));
    TheBattle().openCrate->Raise();
    game->Run(40);
    EXPECT_EQ(Owned(Currency::Material) - before, 60);
    RestartAtQuest(99);
    BeginLevel(*game, 30);
    game->Run(100);
    EXPECT_FALSE(Get<CrateManager>().DropRequired());
}

}  // namespace
