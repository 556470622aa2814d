// The hero in battle: what hurts, heals and strengthens him, and what training changes in that.
#include "engine/system/Random.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/EconomyBoard.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/hero/KnackData.h"
#include "game/hero/battle/Hero.h"
#include "game/hero/battle/HeroAttack.h"
#include "game/hero/equipment/EquippedWeapons.h"
#include "game/hero/skills/HeroSkills.h"
#include "game/hero/skills/SkillHeals.h"
#include "game/hero/skills/SkillHits.h"
#include "game/hero/training/HeroTree.h"
#include "game/hero/weapons/WeaponController.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/level/BattleBoard.h"
#include "game/level/earnings/SkillMoney.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "tests/HeroInBattle.h"
#include "tests/RunUntil.h"

namespace {

class HeroTest : public HeroInBattle {};

TEST_F(HeroTest, EachReductionTakesItsShareOfAHit) {
    auto& knack = Statics<Content>().Make<KnackData>("Armour");
    knack.Type = KnackType::DamageReduction;
    knack.Percent = 0.5f;
    Ref<HeroData> who = TheHero().equippedHero->GetValue();
    who->Knacks = {&knack};
    TheHero().equippedWeapon->SetValue(&Find<WeaponData>("SpearShieldProtagonist"));  // blocks a quarter

    EXPECT_NEAR(HitHero(100), 75, 0.01);
    auto& boost = Find<BoostSO>("DamageReductionBoost");
    boost.Values = {10};
    boost.StartBoost();
    EXPECT_NEAR(HitHero(100), 65, 0.01) << "a tenth of the whole hit, too";
    boost.StopBoost();
    TheBattle().feverActive->SetValue(true);
    EXPECT_NEAR(HitHero(100), 25, 0.01) << "half, and then a quarter of the whole hit";
    Skill(SkillType::PS_BLW_DMG_RED_OBT).DebugActive(95, 50);
    EXPECT_NEAR(HitHero(100), 0, 0.01) << "never less than nothing";
    TheBattle().feverActive->SetValue(false);
    EXPECT_NEAR(HitHero(100), 25, 0.01);
    Skill(SkillType::PS_DGC_OBT).DebugActive(100, 0);
    EXPECT_NEAR(HitHero(100), 0, 0.01);
}

TEST_F(HeroTest, StandsUpOnceALevel) {
    Skill(SkillType::PS_INS_INV).DebugActive(30, 2);
    HitHero(999.5);
    Find<SharedVoidEvent>("OnUpgradeHealth").Raise();
    EXPECT_NEAR(Health(), 0.5, 0.01) << "who has half a point left has not fallen";
    hero->health->Heal(0.2);
    EXPECT_NEAR(Health(), 0.7, 0.01);
    HitHero(5000);
    EXPECT_NEAR(Health(), 300, 0.01);
    EXPECT_EQ(HitHero(5000), 0) << "for two seconds nothing hurts him";
    game.Run(2.1);
    HitHero(5000);
    game.Run(1);
    EXPECT_EQ(hero->CurrentState(), PlayerState::Dead);

    TheRun().afterLoadingLevel->Raise();
    EXPECT_NEAR(Health(), 1000, 0.01);
    HitHero(5000);
    EXPECT_NEAR(Health(), 300, 0.01);
}

TEST_F(HeroTest, FallsAtTheHitThatTakesHisLastHealth) {
    HitHero(999);
    EXPECT_NE(hero->CurrentState(), PlayerState::Dead);
    auto& share = *TheBattle().heroHealthShare;
    EXPECT_NEAR(share.GetValue(), 0.001, 1e-5);
    float told = 1;
    TheBattle().onPlayerDie->Register(&share, [&] { told = share.GetValue(); });
    HitHero(1);
    EXPECT_EQ(hero->CurrentState(), PlayerState::Dead);
    EXPECT_EQ(told, 0) << "whoever hears of it tells how much he had left";
}

TEST_F(HeroTest, StaysAsHurtAsHeWasWhenHisHealthGrows) {
    HitHero(250);
    Skill(SkillType::PS_HLT_IMP).DebugActive(100, 0);
    EXPECT_NEAR(Health(), 1500, 0.1);
    Skill(SkillType::PS_HLT_REG_OBT).DebugActive(10, 0);
    game.Run(2.2);
    EXPECT_NEAR(Health(), 1900, 0.1) << "a tenth of all each second";
    Skill(SkillType::PS_HLT_IMP).DebugActive(0, 0);
    EXPECT_NEAR(Health(), 950, 0.1);
}

TEST_F(HeroTest, ASkillIsTheSumOfWhatWasTrained) {
    auto own = std::make_shared<HeroNodeTraining>(), global = std::make_shared<HeroNodeTraining>();
    auto tree = std::make_shared<HeroTreeData>();
    PassiveSkill skill;
    skill.Type = SkillType::PS_ATK_IMP;
    skill.X = {10, 25};
    tree->ActiveSkills.push_back({"own", skill, own});
    skill.IsGlobal = true;
    skill.X = {5};
    tree->ActiveSkills.push_back({"global", skill, global});
    auto& walker = Find<HeroData>("Walker");
    auto& grown = Statics<Content>().Make<HeroTree>("Grown");
    grown.Data = tree;
    walker.TrainingTree = &grown;
    auto& skills = Find<PassiveSkills>("PassiveSkills");
    skills.SetHeroes({&walker, &Find<HeroData>("Ranger")});
    skills.Initialize();
    auto& attack = Skill(SkillType::PS_ATK_IMP);
    EXPECT_FALSE(attack.Active()) << "nothing is trained yet";

    own->TrainedAmount = 3;
    global->TrainedAmount = 1;  // beyond the list the last value stays
    for (auto& node : tree->ActiveSkills) tree->OnTrainingPassiveSkill.Raise(node);
    EXPECT_EQ(attack.X(), 30);
    EXPECT_FLOAT_EQ(attack.GetMultiplierPercentX(), 1.3f);
    TheHero().currentHero->SetValue(1);
    EXPECT_EQ(attack.X(), 5) << "another hero only has what counts for all";
    EXPECT_NEAR(double(Find<HeroSkills>("HeroSkills").CalcTotalDamage(100, &walker)), 130, 0.01) << "as his page shows him meanwhile";
    TheHero().currentHero->SetValue(0);
    EXPECT_EQ(attack.X(), 30);
    TheHero().heroDamage->SetValue(100);
    double damage = double(WeaponManager::GetPlayerDPS(WeaponSet::Knife) * 130.f);
    EXPECT_EQ(Find<EquippedWeapons>("Equipment").GetDps(WeaponSet::Knife), KV_KiloFormat::FormatNumber(damage, true));
}

/// A save may name a hero whom a later version no longer has.
TEST_F(HeroTest, WhoIsNobodyIsTheFirst) {
    auto heroes = TheHero().heroes->GetValue();
    int count = int(heroes.size());
    for (auto [number, becomes] : {std::pair{1, 1}, {-1, 0}, {count - 1, count - 1}, {count, 0}}) {
        TheHero().currentHero->SetValue(number);
        EXPECT_EQ(TheHero().equippedHero->GetValue(), heroes[becomes]) << number;
    }
}

TEST_F(HeroTest, LooksAtWhomHeFightsAndThenAhead) {
    auto looksAhead = [&] { return hero->character->GetAhead().z > 0.99f; };
    auto meet = [&](double health) { Place("Undead", hero->GetObject().GetPosition() + Vector3(1.5f, 0, 1), health); game.Run(1); };
    meet(1e9);
    EXPECT_FALSE(looksAhead());
    TheRun().onLevelWin->Raise();
    EXPECT_TRUE(looksAhead());
    TheRun().afterLoadingLevel->Raise();
    meet(1e9);
    for (auto* enemy : TheWorld().FindAll<EnemyController>()) enemy->ReleaseEnemy();
    TheBattle().onEndSlot->Raise();
    game.Run(1);
    EXPECT_EQ(hero->CurrentState(), PlayerState::Running);
    EXPECT_TRUE(looksAhead());
}

TEST_F(HeroTest, TheEndOfAWaveHealsHim) {
    HitHero(900);
    for (auto [percent, bonus, healed] : {std::tuple{0.f, 0.f, 0.}, {20, 0, 200}, {20, 50, 300}}) {
        if (percent > 0) Skill(SkillType::PS_HRD_DEF_HEA).DebugActive(percent, 0);
        hero->health->SetExternalHealingReceivedBonus(bonus);  // a medkit
        double before = Health();
        TheBattle().onEndSlot->Raise();
        EXPECT_NEAR(Health() - before, healed, 0.5);
    }
}

/// A strong weapon heals more: what counts is the damage of a stroke, or of a flame in a second.
TEST_F(HeroTest, EveryThirdKillHealsHim) {
    Skill(SkillType::PS_KLL_TIM_HEA).DebugActive(3, 1);
    Find<WeaponData>("Knife").AttackConfiguration.DamageMultiplier = 2;
    auto& flame = Find<WeaponData>("Flamethrower").AttackConfiguration;
    flame.DamageMultiplierPerTick = 1.5f;
    flame.TickInterval = 0.25f;
    HitHero(900);
    for (auto [weapon, healed] : {std::pair{"Knife", 20.}, {"Flamethrower", 60.}}) {
        TheHero().equippedWeapon->SetValue(&Find<WeaponData>(weapon));
        game.Run(1);
        for (int kill = 1; kill <= 6; ++kill) {
            double before = Health();
            Place("Undead", {0, 0, 50}, 7).Get<DamageController>()->HitDamage({DamageOrigin::Protagonist, 7, false});
            EXPECT_NEAR(Health() - before, kill % 3 == 0 ? healed : 0, 0.5) << weapon << kill;
        }
    }
}

/// Each row adds to those before it.
TEST_F(HeroTest, WhatHeHasLearntHealsHim) {
    HitHero(950);
    game.Run(4);
    struct { const char* about; std::function<void()> learns; double inTenSeconds; } cases[] = {
        {"nothing", [] {}, 0},
        {"a share of his health each second", [] { Skill(SkillType::PS_HLT_REG_OBT).DebugActive(0.5f, 0); }, 50},
        {"and another one while he is weak", [] { Skill(SkillType::PS_BLW_HLT_REG_OBT).DebugActive(85, 0.5f); }, 100},
        {"and for two seconds after a supply", [] { Skill(SkillType::PS_SPP_PUR_HLT_REG_OBT).DebugActive(2, 2); TheEconomy().onOpenSupply->Raise(); }, 140},
        {"all of it doubled", [] { Skill(SkillType::PS_ALL_HEA_INR).DebugActive(100, 0); }, 200},
        {"or tripled while he is weak", [] { Skill(SkillType::PS_BLW_ALL_HEA_INR).DebugActive(85, 100); }, 300},
        {"he is no longer", [this] { hero->health->Heal(860 - Health()); }, 100}};
    for (auto& [about, learns, inTenSeconds] : cases) {
        learns();
        double before = Health();
        game.Run(10);
        EXPECT_NEAR(Health() - before, inTenSeconds, 0.11 * inTenSeconds) << about;
    }
}

TEST_F(HeroTest, ASupplyHealsHimToItsLastSecondOnAnyDevice) {
    HitHero(950);
    game.Run(4);
    Skill(SkillType::PS_SPP_PUR_HLT_REG_OBT).DebugActive(5, 2);
    for (int pictures : {30, 60}) {
        double before = Health();
        TheEconomy().onOpenSupply->Raise();
        for (int i = 0; i < 7 * pictures; ++i) game.Step(1.0 / pictures);
        EXPECT_NEAR(Health() - before, 5 * 20, 1) << pictures << " pictures a second";
    }
}

TEST_F(HeroTest, ASkillThatCountsAttacksOnBossesIsSpentByAttacks) {
    Skill(SkillType::PS_BSS_ATK_TIM_DMG_MUL).DebugActive(3, 900);
    TheHero().heroDamage->SetValue(100);
    auto& boss = Place("CommonBoss", {0, 0, 2});
    std::vector<double> hits;
    boss.Get<DamageController>()->Register(&boss, [&](const DamageInfo& hit) { hits.push_back(double(hit.Damage())); });
    game.Run(6);
    ASSERT_GE(hits.size(), 8u);
    for (std::size_t i = 0; i + 1 < hits.size(); ++i) EXPECT_NEAR(hits[i] / hits[0], i > 0 && i % 3 == 0 ? 10 : 1, 0.01) << i;
}

TEST_F(HeroTest, WhoIsCalledAwayFromACrateTakesHisWeaponAgain) {
    hero->ChangeState(PlayerState::Crate);
    for (bool isLesson : {true, false}) TheBattle().inTutorial->SetValue(isLesson);
    auto& enemy = Place("Undead", {0, 0, hero->GetObject().GetPosition().z + 1});
    EXPECT_TRUE(RunUntil(game, [&] { return double(enemy.Health()) < 1e9; }));
}

TEST_F(HeroTest, HeWaitsForWhomHeHasPassed) {
    game.Run(1);
    float before = hero->GetObject().GetPosition().z;
    EXPECT_GT(before, 1) << "the road is free";
    Place("Undead", {2.5f, 0, before - 6});
    game.Run(3);
    EXPECT_LT(hero->GetObject().GetPosition().z, before + 0.5f);
}

TEST_F(HeroTest, InTheFeverHisHitsExplode) {
    TheHero().currentHero->SetValue(2);
    TheBattle().feverActive->SetValue(true);
    TheHero().equippedWeapon->SetValue(&Find<WeaponData>("MachinePistol"));
    auto &first = Place("Undead", {0, 0, 3}), &beside = Place("Undead", {0, 0, 4.5f}), &far = Place("Undead", {0, 0, 9});
    game.Run(4);
    auto lost = [](EnemyController& enemy) { return 1e9 - double(enemy.Health()); };
    EXPECT_GT(lost(beside), 0);
    EXPECT_LT(lost(beside), 0.5 * lost(first));
    EXPECT_EQ(lost(far), 0);
    TheBattle().feverActive->SetValue(false);
    double before = lost(beside);
    game.Run(2);
    EXPECT_EQ(lost(beside), before);
}

/// Also those that he takes in his hand during the fever. Compares the damage of one attack, and that of a second on his page.
TEST_F(HeroTest, TheFeverStrengthensEachOfHisWeapons) {
    auto& enemy = Place("Undead", {0, 0, 2});
    double hit = 0;
    enemy.Get<DamageController>()->Register(&enemy, [&](const DamageInfo& taken) { hit = double(taken.Damage()); });
    std::map<std::string, std::pair<double, double>> usual;
    struct { int hero; const char* weapon; bool inFever; double stronger, inASecond; } cases[] = {
        {0, "Pistol", false, 1, 1}, {0, "Knife", false, 1, 1}, {0, "Knife", true, 1.5, 1.5}, {0, "Pistol", true, 1.5, 1.5}, {0, "Pistol", false, 1, 1},
        {1, "Pistol", true, 1, 1 / 0.6}, {1, "Knife", true, 1, 1 / 0.6}};
    for (auto& [who, weapon, inFever, stronger, inASecond] : cases) {
        SCOPED_TRACE(fmt::format("{} {} {}", who, weapon, inFever));
        TheHero().currentHero->SetValue(who);
        TheHero().heroDamage->SetValue(100);  // each hero has his own
        TheBattle().feverActive->SetValue(inFever);
        TheHero().equippedWeapon->SetValue(&Find<WeaponData>(weapon));
        game.Run(2);
        hit = 0;
        game.Run(2);
        auto& [usualHit, usualRate] = usual.try_emplace(weapon, hit, double(hero->attack->GetTotalDPSAttack())).first->second;
        EXPECT_NEAR(hit / usualHit, stronger, 1e-3);
        EXPECT_NEAR(double(hero->attack->GetTotalDPSAttack()) / usualRate, inASecond, 1e-3);
    }
}

TEST_F(HeroTest, HisAttacksSlowStunAndPay) {
    auto& money = Find<KV_Currency>("Money");
    Skill(SkillType::PS_ATK_TIM_MON).DebugActive(4, 200);  // every fourth attack: twice what a kill pays
    Skill(SkillType::PS_SLW_OBT).DebugActive(100, 1000);
    Skill(SkillType::PS_STC_OBT).DebugActive(100, 100);
    auto& enemy = Place("Undead", {0, 0, 2});
    int attacks = 0;
    hero->GetHero()->CurrentWeapon()->OnAttack.Register(hero, [&] { ++attacks; });
    double before = money.Value();
    ASSERT_TRUE(RunUntil(game, [&] { return attacks == 4; }, 30));
    float multiplier = hero->attack->WeaponMultiplier();
    EXPECT_NEAR(money.Value() - before, 2 * multiplier * double(Find<EnemyStatConfigurationData>("UndeadMoney").Value()), 0.01);
    EXPECT_TRUE(enemy.ailments->IsStunned());
    EXPECT_TRUE(enemy.ailments->IsSlowed());
    auto& boss = Place("CommonBoss", {0, 0, 50});
    boss.Get<DamageController>()->HitDamage({DamageOrigin::Protagonist, 1, false});
    EXPECT_FALSE(boss.ailments->IsStunned()) << "a boss never is";
    hero->GetObject().SetPosition({0, 0, -50});
    game.Run(7);
    EXPECT_FALSE(enemy.ailments->IsStunned());
    EXPECT_FALSE(enemy.ailments->IsSlowed());
}

/// What a row does stays for the rows after it.
TEST_F(HeroTest, WhatQuickensHisAttacks) {
    auto& enemy = Place("Undead", {0, 0, 2});
    int attacks = 0;
    enemy.Get<DamageController>()->Register(&enemy, [&] { ++attacks; });
    struct { const char* about; std::function<void()> does; double factor; } cases[] = {
        {"nothing", [] {}, 1},
        {"training", [] { Skill(SkillType::PS_ATS_IMP).DebugActive(20, 0); }, 1.25},
        {"what helps the weak, but he isn't", [] { Skill(SkillType::PS_BLW_ATS_INR).DebugActive(60, 20); }, 1.25},
        {"now he is", [this] { HitHero(500); }, 1.56}};
    double first = 0;
    for (auto& [about, does, factor] : cases) {
        does();
        game.Run(1);
        attacks = 0;
        game.Run(20);
        if (first == 0) first = attacks;
        EXPECT_NEAR(attacks / first, factor, 0.1 * factor) << about;
    }
}

TEST_F(HeroTest, HisBlowsThrowThemBackOnceHeHasLearntIt) {
    Skill(SkillType::PS_WEA_MEL_KNB_OBT).DebugActive(50, 0);
    auto& enemy = Place("Undead", {0, 0, 1.5f});
    game.Run(0.7);
    EXPECT_GT(enemy.GetObject().GetPosition().z, 1.9f);
}

TEST_F(HeroTest, WhateverMakesHimStrongerShowsInHisPower) {
    Statics<Content>().Add("power.json", R"({"Template": {"Power": {"DPSController": {}}}})");
    Statics<Content>().Bind();
    TheHero().heroDamage->SetValue(100);
    Find<Template>("Power").Instantiate();
    game.Run(0.1);
    Find<BoostSO>("DamageBoost").Values = {50};
    struct { const char* about; std::function<void()> does; double factor; } cases[] = {
        {"a boost", [] { Find<BoostSO>("DamageBoost").StartBoost(); }, 1.5},
        {"an upgrade", [] { TheHero().heroDamage->SetValue(200); TheHero().onChangeAttackValues->Raise(); }, 2}};
    auto power = [] { return double(TheBattle().currentDPS->GetValue()); };
    for (auto& [about, does, factor] : cases) {
        double before = power();
        does();
        game.Run(0.1);
        EXPECT_NEAR(power() / before, factor, 0.01) << about;
    }
}

/// Each event happens six times, with a weapon whose attacks count twice.
TEST_F(HeroTest, TapsAndAttacksPayAndHeal) {
    auto& money = Find<KV_Currency>("Money");
    double kill = double(Find<EnemyStatConfigurationData>("UndeadMoney").Value());
    for (auto [skill, x, y] : {std::tuple{SkillType::PS_TAP_MON, 3.f, 0.f}, {SkillType::PS_FVR_MON_PER_ATK, 50, 0}, {SkillType::PS_ATK_TIM_HEA, 3, 10}})
        Skill(skill).DebugActive(x, y);
    HitHero(900);
    game.Run(3);
    struct { const char* what; std::function<void()> happens; bool inFever; double kills, health; } cases[] = {
        {"a tap", [] { Find<TapsMoneyAward>("TapsMoneyAward").Tap({}); }, false, 2, 0},
        {"an attack", [] { Find<DuringFeverObtainMoneyPerAttack>("DuringFeverObtainMoneyPerAttack").Attack(2); }, false, 0, 0},
        {"an attack in the fever", [] { Find<DuringFeverObtainMoneyPerAttack>("DuringFeverObtainMoneyPerAttack").Attack(2); }, true, 6, 0},
        {"an attack that may heal", [this] { Find<AfterXAttacksHeal>("AfterXAttacksHeal").Attack(Health(), 1000, 2); }, false, 0, 400}};
    for (auto& [what, happens, inFever, kills, health] : cases) {
        TheBattle().feverActive->SetValue(inFever);
        double had = money.Value(), before = Health();
        for (int i = 0; i < 6; ++i) happens();
        EXPECT_NEAR(money.Value() - had, kills * kill, 0.01) << what;
        EXPECT_NEAR(Health() - before, health, 0.5) << what;
    }
}

TEST_F(HeroTest, HisStrengthCanFollowHisIncome) {
    for (SkillType skill : {SkillType::PS_HLT_INR_PER_INC_UPG, SkillType::PS_ATK_INR_PER_INC_UPG}) Skill(skill).DebugActive(5, 10);
    TheHero().heroDamage->SetValue(1000);
    while (UpgradeManager::GetLevel(UpgradeType::Income) < 14) UpgradeManager::ForceUpgrade(UpgradeType::Income);
    EXPECT_NEAR(double(hero->health->TotalHealth()), 1200, 0.1) << "a tenth for every five levels";
    EXPECT_NEAR(double(hero->attack->TotalDamage()), 1200, 0.1);
}

/// Chances are percentages, and what low health adds to them counts in hundredths of a percent.
TEST_F(HeroTest, ChancesFollowHisHealth) {
    for (SkillType chance : {SkillType::PS_DGC_OBT, SkillType::PS_CRC_OBT}) Skill(chance).DebugActive(20, 0);
    for (SkillType whenLow : {SkillType::PS_BLW_DGC_INR, SkillType::PS_BLW_CRC_INC}) Skill(whenLow).DebugActive(50, 500);
    struct Case { double health, drawn; bool happens; };
    for (auto [health, drawn, happens] : {Case{100, 0.19, true}, {100, 0.21, false}, {49, 0.21, true}, {49, 0.26, false}, {50, 0.21, false}}) {
        Random::Script(std::array{drawn});
        EXPECT_EQ(Find<Dodge>("Dodge").Dodged(health, 100), happens) << health << ' ' << drawn;
        EXPECT_EQ(Find<CriticalHit>("CriticalHit").DoCriticalHit(health, 100), happens) << health << ' ' << drawn;
    }
    for (SkillType chance : {SkillType::PS_STC_OBT, SkillType::PS_SLW_OBT}) Skill(chance).DebugActive(20, 0);
    for (auto [drawn, happens] : {std::pair{0.19, true}, {0.21, false}}) {
        Random::Script(std::array{drawn});
        float seconds = 0;
        EXPECT_EQ(Find<ObtainStunChance>("ObtainStunChance").GetStun(seconds), happens) << drawn;
        Find<ObtainSlowChance>("ObtainSlowChance").Attack(1);
        EXPECT_EQ(Find<ObtainSlowChance>("ObtainSlowChance").GetSlow(), happens) << drawn;
    }
    Random::Script({});
}

}  // namespace
