// The allies' roster: recruiting, merging, damaged saves; and allies who fight beside the hero.
#include "engine/data/Content.h"
#include "engine/data/Streaming.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/system/Random.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/view/camera/LivePicture.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/AllyFaces.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/formation/AlliesController.h"
#include "game/allies/formation/AllyController.h"
#include "game/allies/formation/SlotLock.h"
#include "game/allies/formation/SlotPosition.h"
#include "game/allies/roster/AlliesCollection.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/AllyDamageCalculation.h"
#include "game/allies/roster/BenchManager.h"
#include "game/analytics/EarnResourceInfoTrackSO.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/registry/AssetsBox.h"
#include "game/core/state/KV_GameState.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/hero/KnackData.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/hero/battle/Hero.h"
#include "game/hero/battle/HeroHealth.h"
#include "game/hero/battle/PlayerController.h"
#include "game/hero/skills/SkillHits.h"
#include "game/hero/weapons/WeaponData.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/GameSpeed.h"
#include "game/level/speed/InputConfiguration.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "tests/EnterBattle.h"
#include "tests/Find.h"
#include "tests/RunUntil.h"
#include <set>

namespace {

class AlliesTest : public testing::Test {
protected:
    Application game{{.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    AlliesManager& roster = *TheAllies().roster;
    BenchManager& bench = *TheAllies().bench;
    KV_SaveGroup& save = Find<KV_SaveGroup>("AlliesSave");

    void Begin() {
        Find<Template>("AssetsBox").Instantiate();
        bench.Initialize();
        roster.Initialize();
    }
    void Give(int kind, int count) {
        for (int i = 0; i < count; ++i) roster.Recruit(roster.allies[kind], true);
    }
    const SavedAlly& OnBench(int place) const { return roster.AlliesStorage()[place]; }
};

TEST_F(AlliesTest, TheFirstRecruitingIsTheSameForAll) {
    Begin();
    ASSERT_TRUE(IsOn(roster.recruitsTutorial));
    EXPECT_EQ(roster.Recruit(1).size(), 10u);
    EXPECT_FALSE(IsOn(roster.recruitsTutorial));
    EXPECT_EQ(OnBench(0)->IndexAlly, 17);
    EXPECT_EQ(OnBench(7)->IndexAlly, 20);
    EXPECT_EQ(roster.Rank(), 1) << "ten counted";

    EXPECT_TRUE(roster.Recruit(3).empty()) << "two places are left";
    EXPECT_EQ(roster.Recruit(2).size(), 2u);
    EXPECT_EQ(roster.AmountRecruited(), 12);
    EXPECT_FALSE(roster.Recruit(roster.allies[0], false));
    EXPECT_TRUE(roster.Recruit(roster.allies[0], true)) << "what is granted always comes";
    EXPECT_TRUE(roster.CloneAlly(*OnBench(0), true));
    EXPECT_EQ(roster.FreeSlotsAmount(), -2);
    EXPECT_EQ(roster.AmountGachaOpened(), 12);
}

TEST_F(AlliesTest, AllWhoWerePaidForAreThereBeforeAnybodyHearsOfThem) {
    Begin();
    roster.OnRecruit.Register(&roster, [](auto&) { throw std::runtime_error("a page that fails"); });
    bench.OnAddRow.Register(&bench, [] { throw std::runtime_error("another one"); });
    LogCapture log;
    roster.Recruit(1);
    EXPECT_EQ(save.Get<AlliesManager::SavedAllies>("Allies").size(), 10u);
    EXPECT_EQ(roster.AmountRecruited(), 10);
    EXPECT_EQ(roster.AmountGachaOpened(), 10);
    bench.bought10Rows->Raise();
    EXPECT_EQ(save.Get("BenchRows", 0), 13);
    EXPECT_TRUE(log.Has("a page that fails") && log.Has("another one"));
}

TEST_F(AlliesTest, ASaveThatSomebodyMadeUpFillsNoMemory) {
    save.Set("BenchRows", 1'000'000'000);
    bench.Initialize();
    EXPECT_EQ(bench.AmountRows(), 200);
}

TEST_F(AlliesTest, ARankPaysOnceAndTellsIt) {
    Begin();
    std::vector<EarnInfo> told;
    AssetsBox::i()->earnTracker->OnEarnResource.Register(&roster, [&](const EarnInfo& info) { told.push_back(info); });
    roster.Recruit(1);  // the offer of ten allies
    for (int i = 0; i < 2; ++i) roster.CollectFirstRewardAvailable();
    EXPECT_EQ(told, (std::vector<EarnInfo>{{"currency", "radio", "2", "0", "allies_rank_reward", "second_accumulation", "reward"}}));
}

TEST_F(AlliesTest, MergingAllMergesEachPairThereIsOnce) {
    Begin();
    Give(4, 5);
    roster.PutAllyInSlot(OnBench(0), 0);
    roster.PutAllyInSlot(OnBench(0), 1);
    SavedAlly second = roster.AlliesSlot()[1], used = OnBench(1);
    roster.MergeAllies();  // two placed, and two of the three who wait
    EXPECT_EQ(roster.AlliesSlot(), AlliesManager::SavedAllies{second});
    EXPECT_EQ(second->Tier, 2);
    ASSERT_EQ(roster.AlliesStorage().size(), 2u);
    EXPECT_EQ(OnBench(0)->Tier, 2);
    EXPECT_EQ(OnBench(1)->Tier, 1);
    roster.MergeAllies();
    EXPECT_EQ(second->Tier, 3) << "whoever stands in the formation stays";
    EXPECT_FALSE(roster.HasMergeAvailable());
    roster.Merge(OnBench(0), used);
    EXPECT_EQ(roster.AlliesStorage().size(), 1u) << "nobody merges into one that is gone";
    EXPECT_EQ(roster.AmountMerges(), 3);
}

TEST_F(AlliesTest, AChangedFormationBeginsTheLevelAnewOnceWhenHeLeaves) {
    Begin();
    int restarts = 0;
    TheRun().requestRestartLevel->Register(&roster, [&] { ++restarts; });
    auto leave = [&] { TheInterface().onCloseTabs->Raise(); return std::exchange(restarts, 0); };
    Give(4, 3);
    EXPECT_EQ(leave(), 0);
    roster.PutAllyInSlot(OnBench(0), 0);
    roster.MergeAllies();
    EXPECT_EQ(leave(), 1);
    Give(4, 1);
    roster.MergeAlly(OnBench(0));
    EXPECT_EQ(leave(), 0) << "nobody in the formation has changed";
    roster.MergeAlly(OnBench(0));
    EXPECT_EQ(leave(), 1) << "the one in the formation has risen";
    roster.MoveSlot(roster.AlliesSlot()[0], 1);
    EXPECT_EQ(leave(), 0) << "the same ones in other places";
    roster.MoveStorage(roster.AlliesSlot()[0]);
    TheRun().requestRestartLevel->Raise();
    restarts = 0;
    EXPECT_EQ(leave(), 0) << "it has begun anew already";
}

TEST_F(AlliesTest, ADamagedSaveKeepsAllWhoMakeSense) {
    save.SetJson("Allies", R"([{"IndexAlly": 3, "Tier": 2, "SlotIndex": -1}, {"IndexAlly": 900, "Tier": 4, "SlotIndex": -1}, null,
        {"IndexAlly": 1, "Tier": -7, "SlotIndex": -1}, {"IndexAlly": 5, "Tier": 3, "SlotIndex": 0}])");
    save.SetJson("AlliesSlot", R"([{"IndexAlly": 5, "Tier": 3, "SlotIndex": 0}, {"IndexAlly": 6, "Tier": 1, "SlotIndex": 0},
        {"IndexAlly": 7, "Tier": 1, "SlotIndex": 500}])");
    Begin();
    EnterBattle(game);
    ASSERT_EQ(roster.AlliesSlot().size(), 1u);
    EXPECT_EQ(roster.AlliesSlot()[0]->IndexAlly, 5);
    EXPECT_EQ(roster.collection->AlliesUnlocked(), (std::vector{6, 3, 1, 5, 7})) << "who fights and who waits is in the collection";
    EXPECT_EQ(roster.collection->GetAmountAllies(3), 1);
    std::vector<std::pair<int, int>> waiting;
    for (auto& ally : roster.AlliesStorage()) waiting.emplace_back(ally->IndexAlly, ally->Tier);
    EXPECT_EQ(waiting, (std::vector<std::pair<int, int>>{{6, 1}, {3, 2}, {1, 1}, {7, 1}}));
    Give(0, 1);
    EXPECT_NE(save.Data().GetJson("Allies").find("900"), std::string::npos) << "a later version may know him";
}

/// Saved allies of kinds that only a later version has stay where they are, each once, whatever the player does meanwhile.
TEST_F(AlliesTest, StrangersWaitForTheirVersion) {
    save.SetJson("AlliesSlot", R"([{"IndexAlly": 901, "Tier": 5, "SlotIndex": 1}, {"IndexAlly": 1, "Tier": 1, "SlotIndex": 0}])");
    save.SetJson("Allies", R"([{"IndexAlly": 902, "Tier": 2, "SlotIndex": -1},
        {"IndexAlly": 901, "Tier": 5, "SlotIndex": 1}])");  // written twice by an earlier version
    save.SetJson("ToBeClaimed", "[901, 1]");
    Begin();
    roster.MoveSlot(roster.AlliesSlot()[0], 1);
    Give(0, 1);
    roster.collection->CollectAllyReward(1);
    auto count = [&](const char* key, std::string_view kind) {
        std::string text = save.Data().GetJson(key);
        int found = 0;
        for (std::size_t at = 0; (at = text.find(kind, at)) != text.npos; ++at) ++found;
        return found;
    };
    EXPECT_EQ(count("AlliesSlot", "901"), 1);
    EXPECT_EQ(count("Allies", "901"), 0);
    EXPECT_EQ(count("Allies", "902"), 1);
    EXPECT_EQ(count("ToBeClaimed", "901"), 1);
    EXPECT_EQ(count("HighTiers", "90"), 2);
    EXPECT_EQ(roster.collection->GetAmountAllies(2), 0) << "nobody sees them";
    EXPECT_FALSE(roster.CloneAlly({.IndexAlly = 901}, true));
}

TEST_F(AlliesTest, WhatComesBeforeTheFirstBattleJoinsTheOthers) {
    save.SetJson("Allies", R"([{"IndexAlly": 3, "Tier": 2, "SlotIndex": -1}])");
    Find<Template>("AssetsBox").Instantiate();
    Give(0, 1);
    Begin();
    EXPECT_EQ(roster.AlliesStorage().size(), 2u);
}

TEST_F(AlliesTest, WhoseFigureIsMistypedHasAPlainFace) {
    AllyData& kind = *roster.allies[0];
    kind.Render = {};
    AllyFaces::Show(TheWorld().Create("Card").Add<Picture>(), &kind);
    EXPECT_TRUE(Find<LivePicture>(kind.name + "Face0Picture").stage().GetInChildren<FigureModel>(true));
}

TEST_F(AlliesTest, EachKindOfARarityIsDrawnFromTheBeginning) {
    Begin();
    std::set<std::string> names;
    for (auto& kind : roster.GetRandomAlliesByRarity(AllyRarity::Legendary, 99)) names.insert(kind->name);
    EXPECT_EQ(names.size(), 6u);
}

TEST_F(AlliesTest, TheBenchIsSortedByStrengthAndThenByKind) {
    Begin();
    TheHero().heroDamage->SetValue(100);
    using Who = std::pair<int, int>;  // an ally's kind and tier
    for (auto [kind, tier] : {Who{0, 1}, {6, 2}, {1, 2}, {0, 3}, {24, 1}}) roster.CloneAlly({.IndexAlly = kind, .Tier = tier}, true);
    roster.SortAlliesStorage();
    EXPECT_TRUE(std::ranges::is_sorted(roster.AlliesStorage(), std::greater(), [this](auto& ally) { return roster.GetAllyDPS(*ally); }));
    roster.SortAlliesStorage();
    std::vector<Who> order;
    for (auto& ally : roster.AlliesStorage()) order.emplace_back(ally->IndexAlly, ally->Tier);
    EXPECT_EQ(order, (std::vector<Who>{{24, 1}, {6, 2}, {0, 3}, {0, 1}, {1, 2}})) << "a kind with its best, the rarest first";
}

TEST_F(AlliesTest, TheCollectionPaysOnceForEachTier) {
    Begin();
    auto commons = roster.GetIndexsAlliesByRarity(AllyRarity::Common);
    for (int kind : commons) {
        EXPECT_FALSE(roster.collection->CanCollectRarity(AllyRarity::Common));
        Give(kind, 2);
    }
    roster.collection->CollectRarityReward(AllyRarity::Common);
    EXPECT_EQ(roster.collection->GetTierRarity(AllyRarity::Common), 2);
    EXPECT_FALSE(roster.collection->CanCollectRarity(AllyRarity::Common));
    roster.MergeAllies();
    EXPECT_TRUE(roster.collection->CanCollectRarity(AllyRarity::Common));
    int claims = 0;
    roster.collection->OnCollectAllyReward.Register(&roster, [&](const Ref<AllyData>& who) { claims += who == roster.allies[commons[1]]; });
    for (int i = 0; i < 3; ++i) roster.collection->CollectAllyReward(commons[1]);
    EXPECT_EQ(claims, 2) << "one for each tier that it reached";
}

TEST_F(AlliesTest, StrengthFollowsTheHeroTheTierAndTraining) {
    Begin();
    auto& strength = *roster.allyDamageCalculation;
    TheHero().heroDamage->SetValue(100);
    roster.allies[0]->AllyAttack = 0.5f;
    roster.damageDampener = 1;
    roster.tierIncrements[AllyRarity::Common] = 2;
    AllySave ally{.IndexAlly = 0, .Tier = 3};
    EXPECT_NEAR(double(strength.GetAllyDamageOnHit(ally)), 150, 0.01);
    EXPECT_EQ(strength.GetStrength(ally).reach, 3) << "as far as he strikes, and not as far as he looks";
    strength.PS_ALL_ATK_IMP->DebugActive(20, 0);
    strength.PS_ALL_MEL_ATK_IMP->DebugActive(50, 0);
    strength.PS_ALL_RAN_ATK_IMP->DebugActive(900, 0);  // for shooters, which this ally is not
    roster.damageDampener = 2;
    EXPECT_NEAR(double(strength.GetAllyDamageOnHit(ally)), 135, 0.01);
}

// ---- in battle

class AlliesInBattle : public AlliesTest {
protected:
    AlliesController* formation = nullptr;

    void SetUp() override {
        for (auto* stats : Statics<Content>().All<EnemyStats>()) stats->Initialize();
        for (auto* part : {"AssetsBox", "StatUpgrades", "WeaponManagers", "Protagonist", "AlliesRun"}) Find<Template>(part).Instantiate();
        game.Run(0.1);
        TheRun().gameState->SetValue(KV_GameState::Playing);
        TheRun().afterLoadingLevel->Raise();
        TheHero().heroDamage->SetValue(1e-6);
        TheHero().heroHealth->SetValue(1e15);
        formation = TheWorld().Find<AlliesController>();
    }
    void Place(int kind, int slot) {
        Give(kind, 1);
        roster.PutAllyInSlot(roster.AlliesStorage().back(), slot);
    }
};

/// Each ally hurts an enemy that comes near, whatever weapon he has, and his hits count as an ally's.
TEST_F(AlliesInBattle, EachKindFightsWithHisOwnWeapon) {
    for (int kind = 0; kind < int(roster.allies.size()); ++kind) {
        SCOPED_TRACE(roster.allies[kind]->Name);
        Place(kind, 0);
        game.Run(0.5);
        auto ally = formation->GetAllyControllerBySave(roster.AlliesSlot().back());
        ASSERT_TRUE(ally && ally->Weapon());
        Vector3 hero = formation->GetObject().GetPosition();
        auto& enemy = *Find<Template>("Undead").Instantiate(hero + Vector3(0, 0, 3)).Get<EnemyController>();
        int hits = 0;
        enemy.Get<DamageController>()->Register(&enemy, [&](const DamageInfo& hit) { hits += hit.Origin() == DamageOrigin::Ally; });
        EXPECT_TRUE(RunUntil(game, [&] { return hits > 0; }));
        Destroy(enemy.GetObject());
        roster.MoveStorage(roster.AlliesSlot().back());
        game.Run(0.1);
        EXPECT_TRUE(formation->GetAllies().empty());
    }
}

/// Also eight allies of a kind, who all shoot at once, and however fast the battle runs.
TEST_F(AlliesInBattle, EachDoesWhatHisPageSays) {
    double taken = 0;
    for (auto& kind : roster.allies) {
        Give(roster.GetIndexAlly(kind), 8);
        for (int slot = 0; slot < 8; ++slot) roster.PutAllyInSlot(roster.AlliesStorage().back(), slot);
        game.Run(0.5);
        auto& enemy = *Find<Template>("Undead").Instantiate(formation->GetObject().GetPosition() + Vector3(0, 0, 2.5f)).Get<EnemyController>();
        enemy.Get<DamageController>()->Register(&enemy, [&](const DamageInfo& hit) { if (hit.Origin() == DamageOrigin::Ally) taken += double(hit.Damage()); });
        const double page = 8 * roster.GetAllyDPS(*roster.AlliesSlot().back()) / Find<InputConfiguration>("BattleInput").NormalSpeed;  // in a battle second
        double usual = 0;
        for (float speed : {1, 3}) {
            TheBattle().battleSpeed->SetValue(speed);
            game.Run(4 / speed);  // they have to get there
            taken = 0;
            game.Run(30 / speed);
            EXPECT_GT(taken / 30 / page, 0.95) << kind->Name << " at speed " << speed;
            if (speed == 1) usual = taken;
            EXPECT_NEAR(taken / usual, 1, 0.1) << kind->Name << " at speed " << speed;
        }
        TheBattle().battleSpeed->SetValue(1);
        Destroy(enemy.GetObject());
        while (!roster.AlliesSlot().empty()) roster.MoveStorage(roster.AlliesSlot().back());
        game.Run(0.1);
    }
}

/// Also a hero who is changed in the middle of a fight.
TEST_F(AlliesInBattle, WhoComesLaterMovesAsFastAsAllOthers) {
    TheBattle().battleSpeed->SetValue(1.5f);
    Place(0, 0);
    game.Run(0.1);
    EXPECT_EQ(formation->GetAllies().front()->GetInChildren<Animator>()->speed, 1.5f);
    for (int hero : {1, 0}) {  // hero 0 was there before
        TheBattle().battleSpeed->SetValue(2.f + float(hero));
        TheHero().currentHero->SetValue(hero);
        EXPECT_EQ(TheWorld().Find<Hero>()->GetAnimator()->speed, 2.f + float(hero));
    }
}

/// Each ally that was ever recruited adds a share of the hero's health and a tenth of a point of critical hits, up to a limit.
TEST_F(AlliesInBattle, EachRecruitStrengthensTheHero) {
    auto& hero = *TheWorld().Find<PlayerController>();
    TheHero().heroHealth->SetValue(1000);
    Find<PassiveSkillValues>("PS_HLT_OBT_PER_ALL").DebugActive(10, 25);
    Find<PassiveSkillValues>("PS_CRC_OBT").DebugActive(20, 0);
    Find<PassiveSkillValues>("PS_CRC_INR_PER_ALL").DebugActive(10, 0);
    struct { int recruits; double health, chance; } cases[] = {{0, 1000, 0.2}, {2, 1200, 0.202}, {3, 1250, 0.203}, {9, 1250, 0.205}};
    for (auto [recruits, health, chance] : cases) {
        Give(0, recruits - roster.AmountRecruited());
        EXPECT_NEAR(double(hero.health->TotalHealth()), health, 0.1) << recruits;
        for (double beside : {-0.0005, 0.0005}) {
            Random::Script(std::array{chance + beside});
            EXPECT_EQ(Find<CriticalHit>("CriticalHit").DoCriticalHit(100, 100), beside < 0) << recruits;
        }
    }
    Random::Script({});
}

/// Most places of the formation open beyond a level. Those for sale cost a currency, or several videos one by one.
TEST_F(AlliesInBattle, TheFormationGrowsWithTheRoad) {
    auto places = TheWorld().FindAll<SlotPosition>();
    auto countOpen = [&] { return std::ranges::count_if(places, [](auto* place) { return !place->Locked(); }); };
    int said = 0;
    for (auto [level, open] : {std::pair{5, 2}, {6, 3}, {8, 3}, {9, 4}, {24, 5}, {25, 6}}) {
        TheRun().currentLevel->SetValue(level);
        EXPECT_EQ(countOpen(), open) << level;
        said += int(std::ranges::count_if(places, [&](auto* place) {
            return place->lockQuestLevelText && place->lockQuestLevelText->GetText() == place->LOC_Level.Get(level);
        }));
    }
    EXPECT_EQ(said, 3) << "each named its level";
    for (auto [wallet, has, left, open] : {std::tuple{"Ingot", 119., 119., 6}, {"Ingot", 130., 10., 7}, {"Coupon", 1., 0., 7}, {"Coupon", 1., 0., 8}}) {
        Find<KV_Currency>(wallet).SetValue(has);
        if (wallet == std::string_view("Coupon")) {  // without coupons, the player would watch a video for it
            Find<SlotLock>("EighthSlot").unlockType = SlotLock::UnlockType::Purchase;
            Find<SlotLock>("EighthSlot").price = {.Price = Purchase::PriceType::RV, .Value = 2};
        }
        for (auto* place : places) place->PurchaseSlot();
        EXPECT_EQ(countOpen(), open);
        bool isHalfPaid = std::ranges::any_of(places, [](auto* place) {
            auto* price = place->skeletalButton && place->Locked() ? place->skeletalButton->titleText.Get() : nullptr;
            return price && price->GetText().ends_with("1/2");
        });
        EXPECT_EQ(isHalfPaid, wallet == std::string_view("Coupon") && open == 7) << "the first of two videos";
        EXPECT_EQ(Find<KV_Currency>(wallet).Value(), left);
    }
}

/// In units of the ally's first blow at an undead. What a row does stays for the rows after it.
TEST_F(AlliesInBattle, WhatABlowOfAnAllyIsMadeOf) {
    Place(0, 0);
    Find<BoostSO>("AlliesDamageBoost").Values = {50};
    auto& knack = Statics<Content>().Make<KnackData>("Fury");
    knack.Type = KnackType::ImprovedAttack;
    knack.Percent = 3;
    auto& blast = Statics<Content>().Make<KnackData>("Blast");
    blast.Type = KnackType::ExplodeAttack;
    blast.Percent = 0.5f;
    auto train = [](const char* skill) { return [=] { Find<PassiveSkillValues>(skill).DebugActive(100, 0); }; };
    struct { const char* about; std::function<void()> does; const char* kind; double factor; } cases[] = {
        {"an undead", [] {}, "Undead", 1},
        {"with the boost", [] { Find<BoostSO>("AlliesDamageBoost").StartBoost(); }, "Undead", 1.5},
        {"trained against bosses", train("PS_ALL_BSS_DMG_INR"), "Undead", 1.5},
        {"on a boss", [] {}, "CommonBoss", 3},
        {"whom the hero knows, too", train("PS_BSS_DMG_INR"), "CommonBoss", 6},
        {"in the hero's fever", [&] { TheHero().equippedHero->GetValue()->Knacks = {&knack}; TheBattle().feverActive->SetValue(true); }, "CommonBoss", 6},
        {"which he has learnt to share", [&] { train("PS_FVR_ALL")(); TheBattle().feverActive->SetValue(true, true); }, "CommonBoss", 18},
        {"whose hits explode",
         [&] { TheHero().equippedHero->GetValue()->Knacks = {&knack, &blast}; TheBattle().feverActive->SetValue(true, true); }, "CommonBoss", 27},
        {"trained, as his page says", train("PS_ALL_ATK_IMP"), "CommonBoss", 54}};
    double first = 0;
    for (auto& [about, does, kind, factor] : cases) {
        does();
        game.Run(1);
        auto& enemy = *Find<Template>(kind).Instantiate(formation->GetObject().GetPosition() + Vector3(0, 0, 3)).Get<EnemyController>();
        double taken = 0;
        enemy.Get<DamageController>()->Register(&enemy, [&](const DamageInfo& hit) { if (hit.Origin() == DamageOrigin::Ally) taken += double(hit.Damage()); });
        ASSERT_TRUE(RunUntil(game, [&] { return taken > 0; }));
        if (first == 0) first = taken;
        EXPECT_NEAR(taken / first, factor, 1e-3) << about;
        Destroy(enemy.GetObject());
    }
    LargeValue inFever = formation->GetAlliesNormalDPS();
    TheBattle().feverActive->SetValue(false);
    EXPECT_NEAR(double(inFever / formation->GetAlliesNormalDPS()), 3, 1e-3);
}

/// Allies glow in a colour for each kind of training, also those who come later.
TEST_F(AlliesInBattle, WhatTheyHaveLearntGlows) {
    std::set<std::tuple<float, float, float>> colours;
    struct { const char* skill; bool strikersGlow, shootersGlow; } cases[] = {
        {"PS_ALL_ATK_IMP", true, true}, {"PS_ALL_MEL_ATK_IMP", true, false}, {"PS_ALL_RAN_ATK_IMP", false, true}};
    for (auto& [skill, strikersGlow, shootersGlow] : cases) {
        Find<PassiveSkillValues>(skill).DebugActive(10, 0);
        if (formation->GetAllies().empty()) for (int slot = 0; slot < 4; ++slot) Place(slot, slot);
        game.Run(0.5);
        for (auto& ally : formation->GetAllies()) {
            auto& figure = *ally->GetObject().GetInChildren<FigureModel>();
            bool isForAll = figure.GetFloat("_Held_Hue") > 0;  // then his weapon glows
            Color glow = isForAll ? figure.GetColor("_Held_Hue_Color") : figure.GetColor("_Aura_Color");
            EXPECT_EQ(glow.a > 0, ally->GetAllyData()->Type == AllyType::Melee ? strikersGlow : shootersGlow) << skill << " " << ally->GetAllyData()->Name;
            if (glow.a > 0) colours.emplace(glow.r, glow.g, glow.b);
        }
        Find<PassiveSkillValues>(skill).DebugActive(0, 0);
    }
    EXPECT_EQ(colours.size(), 3u);
}

/// He runs on until each of his allies fights, too. Then he stands, and allies who strike go up to the enemy.
TEST_F(AlliesInBattle, OnSomeRoadsTheHeroRunsOnWhileHeShoots) {
    auto striker = std::ranges::find(roster.allies, AllyType::Melee, [](auto& kind) { return kind->Type; });
    Place(int(striker - roster.allies.begin()), 0);
    TheHero().equippedWeapon->SetValue(&Find<WeaponData>("Sniper"));
    game.Run(1);
    auto& hero = *TheWorld().Find<PlayerController>();
    for (bool runsOn : {false, true}) {
        TheBattle().keepRunningAttack->SetValue(runsOn);
        Vector3 before = hero.GetObject().GetPosition();
        auto& enemy = *Find<Template>("Brute").Instantiate(before + Vector3(0, 0, 10)).Get<EnemyController>();
        enemy.ailments->StunFor(99);
        game.Run(4);
        auto& ally = *formation->GetAllies()[0];
        Vector3 after = hero.GetObject().GetPosition();
        float distance = glm::distance(ally.GetObject().GetPosition(), enemy.GetObject().GetPosition());
        EXPECT_EQ(hero.CurrentState(), PlayerState::Attacking);
        EXPECT_EQ(after.z > before.z + 1, runsOn);
        EXPECT_LT(after.z, enemy.GetObject().GetPosition().z) << "he doesn't run past him";
        EXPECT_EQ(distance < ally.GetAllyData()->Weapon->AttackConfiguration.DistanceView, runsOn) << distance;
        Destroy(enemy.GetObject());
        game.Run(0.1);
    }
}

TEST_F(AlliesTest, WhatWasWatchedForASlotCountsLater) {
    auto& lock = Statics<Content>().Make<SlotLock>("Closed");
    lock.alliesSave = &save;
    lock.OnWatchADS();
    lock.OnWatchADS();
    lock.Initialize();  // as the next start does
    EXPECT_EQ(lock.ADSCount(), 2);
    EXPECT_TRUE(lock.Locked());
    lock.price = {.Price = Purchase::PriceType::RV, .Value = 4};
    EXPECT_FALSE(lock.Pay());
    EXPECT_TRUE(lock.Pay());
    lock.Initialize();
    EXPECT_FALSE(lock.Locked());
}

/// A card lands a moment after it was dropped: by then its ally may have been merged.
TEST_F(AlliesTest, WhoIsGoneChangesPlacesWithNobody) {
    Begin();
    Give(0, 1);
    Give(1, 1);
    SavedAlly here = OnBench(0), placed = OnBench(1), gone = std::make_shared<AllySave>();
    roster.PutAllyInSlot(placed, 0);
    auto waiting = roster.AlliesStorage(), fighting = roster.AlliesSlot();
    roster.Change(here, gone);
    roster.Change(gone, here);
    roster.ChangeBenchSlot(here, gone);
    roster.ChangeBenchSlot(gone, placed);
    roster.ChangeSlots(placed, gone);
    roster.ChangeSlots(gone, placed);
    EXPECT_EQ(roster.AlliesStorage(), waiting);
    EXPECT_EQ(roster.AlliesSlot(), fighting);
    EXPECT_EQ(placed->SlotIndex, 0);
}

/// Also allies who arrive during the fight, and all of them after the player has been in their section.
TEST_F(AlliesInBattle, WhoStrikesGoesUpToTheEnemyAndWhoShootsStays) {
    for (int slot = 0; slot < 4; ++slot) Place(slot, slot);
    game.Run(0.5);
    auto& enemy = *Find<Template>("Brute").Instantiate(formation->GetObject().GetPosition() + Vector3(0, 0, 5)).Get<EnemyController>();
    enemy.ailments->StunFor(99);
    auto& isLookedAfter = *TheBattle().alliesSection;
    struct { const char* when; std::function<void()> happens; } cases[] = {
        {"at first", [] {}},
        {"with those who came later", [this] { for (int slot = 4; slot < 8; ++slot) Place(slot, slot); }},
        {"looked after", [&] {
            isLookedAfter.SetValue(true);
            game.Run(2);
            isLookedAfter.SetValue(false);
        }}};
    for (auto& [when, happens] : cases) {
        happens();
        game.Run(2);
        for (auto& ally : formation->GetAllies()) {
            float distance = glm::distance(ally->GetObject().GetPosition(), enemy.GetObject().GetPosition());
            EXPECT_EQ(distance < 2.7f, ally->GetAllyData()->Type == AllyType::Melee) << when << ": " << ally->GetAllyData()->Name << " " << distance;
        }
    }
}

/// Else the hero would have felled all enemies before they come near enough.
TEST_F(AlliesInBattle, WhoseFlameIsShortCarriesItUpToTheEnemy) {
    Place(int(std::ranges::find(roster.allies, "Filter", [](auto& kind) { return kind->name; }) - roster.allies.begin()), 0);
    game.Run(0.5);
    auto& enemy = *Find<Template>("Brute").Instantiate(formation->GetObject().GetPosition() + Vector3(0, 0, 8.5f)).Get<EnemyController>();
    enemy.ailments->StunFor(99);
    game.Run(2);
    auto& ally = *formation->GetAllies()[0];
    EXPECT_LT(glm::distance(ally.GetObject().GetPosition(), enemy.GetObject().GetPosition()), ally.GetAllyData()->Weapon->AttackConfiguration.DistanceView);
}

/// Else an ally ahead of the hero would run to and fro between two enemies, and towards the player when the hero goes on.
TEST_F(AlliesInBattle, WhoIsAheadWaitsThereUntilTheHeroHasCaughtUp) {
    for (int slot = 0, kind = 0; slot < 8; ++kind)
        if (roster.allies[kind]->Type == AllyType::Melee) Place(kind, slot++);
    game.Run(0.5);
    auto& enemy = *Find<Template>("Brute").Instantiate(formation->GetObject().GetPosition() + Vector3(0, 0, 8)).Get<EnemyController>();
    enemy.ailments->StunFor(99);
    game.Run(3);
    std::vector<Vector3> before;
    for (auto& ally : formation->GetAllies()) before.push_back(ally->GetObject().GetPosition());
    game.Run(1);
    for (std::size_t i = 0; i < before.size(); ++i)
        EXPECT_LT(glm::distance(formation->GetAllies()[i]->GetObject().GetPosition(), before[i]), 0.05f) << "who strikes stands still";
    Destroy(enemy.GetObject());
    TheBattle().onEndSlot->Raise();
    for (int step = 0; step < 240; ++step) {
        game.Run(0.05);
        for (std::size_t i = 0; i < before.size(); ++i) {
            Vector3 now = formation->GetAllies()[i]->GetObject().GetPosition();
            EXPECT_GT(now.z, before[i].z - 0.15f) << formation->GetAllies()[i]->GetAllyData()->Name;
            before[i] = now;
        }
    }
    for (auto& ally : formation->GetAllies())
        EXPECT_LT(glm::distance(ally->GetObject().GetPosition(), ally->Slot()->Target().GetPosition()), 0.8f) << ally->GetAllyData()->Name;
}

TEST_F(AlliesInBattle, TheFormationKeepsUpWithTheHero) {
    for (int slot = 0; slot < 8; ++slot) Place(slot, slot);
    game.Run(0.5);
    for (auto& ally : formation->GetAllies()) EXPECT_NE(ally->State(), AllyController::AllyState::Idle) << "nobody opened the section";
    game.Run(11.5);
    ASSERT_EQ(formation->GetAllies().size(), 8u);
    for (auto& ally : formation->GetAllies())
        EXPECT_LT(glm::distance(ally->GetObject().GetPosition(), formation->GetObject().GetPosition()), 9) << ally->GetAllyData()->Name;
}

TEST_F(AlliesInBattle, ForThePictureOfAVictoryAllLookAheadBesideTheHero) {
    for (int slot = 0; slot < 4; ++slot) Place(slot, slot);
    auto& enemy = *Find<Template>("Brute").Instantiate(formation->GetObject().GetPosition() + Vector3(2, 0, 2)).Get<EnemyController>();
    game.Run(3);
    enemy.ReleaseEnemy();
    TheBattle().changeCamera->Raise(GameCameras::Win);
    for (std::size_t i = 0; i < 4; ++i) {
        auto& ally = formation->GetAllies()[i]->GetObject();
        EXPECT_EQ(ally.GetPosition(), formation->posePositions[i]->GetPosition());
        EXPECT_GT(ally.GetAhead().z, 0.99f);
    }
}

TEST_F(AlliesInBattle, WhoStrikesCoversNeitherTheHeroNorAnother) {
    for (int slot = 0, kind = 0; slot < 8; ++kind)
        if (roster.allies[kind]->Type == AllyType::Melee) Place(kind, slot++);
    game.Run(0.5);
    Vector3 hero = formation->GetObject().GetPosition();
    for (int i = 0; i < 12; ++i) Find<Template>("Undead").Instantiate(hero + Vector3(float(i % 4) - 1.5f, 0, 4 + float(i / 4)));
    game.Run(4);
    for (auto& ally : formation->GetAllies()) {
        Vector3 at = ally->GetObject().GetPosition();
        EXPECT_TRUE(ally->CanAttack());
        EXPECT_GT(std::abs(at.x - formation->GetObject().GetPosition().x), 1) << ally->GetAllyData()->Name;
        for (auto& other : formation->GetAllies()) {
            if (other == ally) continue;
            EXPECT_GT(glm::distance(other->GetObject().GetPosition(), at), 0.7f)
                << ally->GetAllyData()->Name << " and " << other->GetAllyData()->Name;
        }
    }
}

/// An ally who comes after others goes further, and round the hero if he must.
TEST_F(AlliesInBattle, EachStrikerTakesTheNearestPointThatIsLeft) {
    for (int slot = 0, kind = 0; slot < 8; ++kind)  // all to the left
        if (roster.allies[kind]->Type == AllyType::Melee) {
            Place(kind, slot);
            slot += 2;
        }
    game.Run(0.5);
    Vector3 hero = formation->GetObject().GetPosition();
    for (float x : {-2.f, 0.f, 2.f}) Find<Template>("Undead").Instantiate(hero + Vector3(x, 0, 4));
    float nearest = 9;
    for (int step = 0; step < 60; ++step) {
        game.Run(0.05);
        for (auto& ally : formation->GetAllies())
            nearest = std::min(nearest, glm::distance(ally->GetObject().GetPosition(), formation->GetObject().GetPosition()));
    }
    EXPECT_EQ(std::ranges::count_if(formation->GetAllies(), [&](auto& ally) { return ally->GetObject().GetPosition().x > hero.x; }), 1);
    EXPECT_GT(nearest, 1.1f) << "on their way they don't run through the hero";
}

TEST_F(AlliesInBattle, AFigureThatCannotBeLoadedHoldsNobodyUp) {
    LogCapture log;
    Streaming::Script({.key = "LadleAlly", .failures = -1});
    Place(0, 0);
    Place(1, 1);
    game.Run(1);
    EXPECT_EQ(formation->GetAllies().size(), 1u);
    game.Run(9);
    ASSERT_EQ(formation->GetAllies().size(), 2u) << "somebody stands in for him";
    EXPECT_TRUE(formation->GetAllies()[1]->Weapon());
}

}
