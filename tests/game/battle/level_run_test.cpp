// The run of a level, from its first wave to its end.
#include "engine/data/Streaming.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "engine/input/Input.h"
#include "engine/prefs/Preferences.h"
#include "engine/system/Log.h"
#include "engine/time/Time.h"
#include "engine/ui/Label.h"
#include "engine/view/Screen.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/pools/KV_StreamedPoolObject.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/hero/battle/Hero.h"
#include "game/hero/battle/HeroHealth.h"
#include "game/hero/skills/PassiveSkills.h"
#include "game/hero/weapons/WeaponController.h"
#include "game/level/GameSpeed.h"
#include "game/level/environment/EnvironmentManager.h"
#include "game/level/hud/UIBossFight.h"
#include "game/level/hud/UILevelCounter.h"
#include "game/level/run/LevelBosses.h"
#include "game/level/run/LevelClock.h"
#include "game/level/run/LevelConfiguration.h"
#include "game/level/run/LevelEnemies.h"
#include "game/level/run/LevelInfoTrackSO.h"
#include "game/level/run/LevelManager.h"
#include "game/startup/scenes/LoadAssetTemplate.h"
#include "game/ui/windows/PauseManager.h"
#include "tests/EnterChallenge.h"
#include "tests/ScriptedLevel.h"
#include <set>

namespace {

class LevelRunTest : public ScriptedLevel {};

TEST_F(LevelRunTest, TimeHoldsItsBreathOnlyWhileAGiantFalls) {
    Begin(1);
    for (bool isLeftAtOnce : {false, true}) {
        MeetGiant();
        Kill(Living(true));
        EXPECT_LT(Time::GetScale(), 1);
        if (isLeftAtOnce) Load(1);
        else game.Run(0.8);
        EXPECT_EQ(Time::GetScale(), 1);
        if (!isLeftAtOnce) Load(1);
    }
}

TEST_F(LevelRunTest, NobodyLiesWhereTheWinnersAreFilmedFromHoweverLongAPauseHeldHisFall) {
    Begin(10);  // the giant of level 5 runs away
    MeetGiant();
    auto giants = Living(true);
    auto* body = giants.at(0)->GetInChildren<FigureModel>(true);
    Kill(giants);
    game.Run(0.6);
    EXPECT_GT(body->GetFloat("_Dither"), 0.9f) << "he is seen to fall";
    PauseManager::PauseGame(Hero().GetObject(), true);
    game.Run(2.5);
    EXPECT_EQ(TheBattle().liveCamera->GetValue(), GameCameras::Win);
    EXPECT_LT(body->GetFloat("_Dither"), 0.01f);
    PauseManager::PauseGame(Hero().GetObject(), false);
}

TEST_F(LevelRunTest, WavesThenTheBossThenTheNextLevel) {
    Begin(1);
    TheBattle().onEndCrate->Raise();  // the player opened it before he came here
    EXPECT_EQ(Progress(), 0);
    EndWave();
    EXPECT_FLOAT_EQ(Progress(), 1.f / 3);
    EXPECT_EQ(LevelManager::Instance()->CurrentWave(), 1);
    EndWave();
    EXPECT_FLOAT_EQ(Progress(), 2.f / 3);
    ASSERT_EQ(Living(true).size(), 1u);
    Kill(Living(true));
    EXPECT_EQ(State(), KV_GameState::Playing) << "nobody hurts him while he shows himself";
    MeetGiant();
    Kill(Living(true));
    EXPECT_EQ(State(), KV_GameState::GameOver);
    EXPECT_FALSE(TheBattle().missBoss->GetValue());
    EXPECT_EQ(TheBattle().battleSpeed->GetValue(), 1);
    TheRun().requestNextLevel->Raise();
    EXPECT_TRUE(RunUntil(game, [] { return TheRun().currentLevel->GetValue() == 2 && State() == KV_GameState::Playing; }));
    EXPECT_EQ(Progress(), 0);
    EXPECT_TRUE(Living(true).empty());
}

/// Money in units of what a killed undead pays. What a row does stays for the rows after it.
TEST_F(LevelRunTest, WhatAKillPaysAndToWhom) {
    Begin(1);
    auto& money = Find<KV_Currency>("Money");
    auto skill = [](SkillType type, float x) { return [=] { PassiveSkills::Find(type)->DebugActive(x, 0); }; };
    Find<BoostSO>("IncomeBoost").Values = {100};
    auto curve = [](const char* name) { return Find<EnemyStatConfigurationData>(name).Value(); };
    double boss = double(curve("CommonBossMoney") / curve("UndeadMoney"));
    EXPECT_GT(curve("LevelBossMoney"), curve("UndeadMoney")) << "training that lets bosses pay must also count for the last one of each level";
    using enum DamageOrigin;
    struct { const char* about; std::function<void()> does; const char* kind; DamageOrigin killer; double kills; } cases[] = {
        {"the hero's", [] {}, "Undead", Protagonist, 1},
        {"an ally's", [] {}, "Undead", Ally, 1},
        {"a boss", [] {}, "CommonBoss", Protagonist, 0},
        {"a boss of whom training makes three", skill(SkillType::PS_BSS_MON_OBT, 3), "CommonBoss", Protagonist, 3 * boss},
        {"an ally's, whose skill pays half as much again", skill(SkillType::PS_ALL_KLL_MON_BON, 50), "Undead", Ally, 1.5},
        {"the hero's, whom it doesn't concern", [] {}, "Undead", Protagonist, 1},
        {"with more income", skill(SkillType::PS_INC_IMP, 50), "Undead", Protagonist, 1.5},
        {"with the boost", [] { Find<BoostSO>("IncomeBoost").StartBoost(); }, "Undead", Protagonist, 3},
        {"with what he has learnt about kills", skill(SkillType::PS_KLL_MON_BON, 100), "Undead", Protagonist, 6},
    };
    double one = double(Find<EnemyStatConfigurationData>("UndeadMoney").Value() * TheHero().incomeMultiplier->GetValue());
    for (auto& [about, does, kind, killer, kills] : cases) {
        does();
        auto& enemy = *Find<Template>(kind).Instantiate({0, 0, 60}).Get<EnemyController>();
        double before = money.Value();
        enemy.damageController->HitDamage({killer, 1e90, false});
        EXPECT_NEAR((money.Value() - before) / one, kills, 1e-3) << about;
    }
    PassiveSkills::Find(SkillType::PS_ING_DRP_OBT)->DebugActive(100, 2);
    TheBattle().onEarn->Raise({});
    EXPECT_TRUE(RunUntil(game, [] { return Find<KV_Currency>("Ingot").Value() == 2; })) << "he has learnt to find some";
}

TEST_F(LevelRunTest, ALevelsOwnNumbersGoFirst) {
    Begin(1);  // nobody would do any damage
    LevelConfiguration& level = *LevelManager::Instance()->CurrentLevel();
    level.OverrideConfigs = level.Configs.OverrideCommon = true;
    level.Configs.ZombieConfigs[EnemyClass::Undead] = {true, 7, true, 0.01f, true, 1000};
    level.Configs.BossConfig = {true, 9};
    level.Slots[0].SlotEnemies.CommonEnemies.entries = {{EnemyClass::Undead, {.AmountEnemies = 3}}};
    Load(1);
    EXPECT_EQ(Living().size(), 3u);
    EXPECT_EQ(double(Living()[0]->Health()), 7);
    auto meetBoss = [] { return double(Find<Template>("CommonBoss").Instantiate({0, 0, 60}).Get<EnemyController>()->Health()); };
    EXPECT_NE(meetBoss(), 9) << "he has his usual ones";
    level.Configs.OverrideBoss = true;
    EXPECT_EQ(meetBoss(), 9);
    auto& money = Find<KV_Currency>("Money");
    double before = money.Value();
    Kill({Living()[0]});
    EXPECT_NEAR(money.Value() - before, 1000 * double(TheHero().incomeMultiplier->GetValue()), 1);
    for (auto* enemy : Living()) enemy->GetObject().SetPosition(Hero().GetObject().GetPosition() + Vector3(0, 0, 1));
    EXPECT_TRUE(RunUntil(game, [&] { return Hero().health->PercentHealth() < 1; }));
}

TEST_F(LevelRunTest, WhoHasLostTriesAgainAtOnce) {
    Begin(3);
    TheBattle().stopEndPanel->SetValue(false);
    int begun = 0;
    TheRun().requestRestartLevel->Register(&Hero(), [&] { ++begun; });
    Hero().Die();
    Finger(game).Tap("TryAgain");
    EXPECT_EQ(begun, 1) << "he doesn't wait until it begins by itself";
    EXPECT_TRUE(RunUntil(game, IsFighting));
    EXPECT_EQ(TheRun().currentLevel->GetValue(), 3);
}

TEST_F(LevelRunTest, HowALevelEnds) {
    enum End { HeroDies, TimeRunsOut, BossFalls, IsLeft };
    struct Case { const char* what; int level; bool toBoss; End end; bool isOver, missesBoss; EnemyState boss; };
    const Case cases[] = {
        {"dead in a wave", 3, false, HeroDies, true, false, {}},
        {"dead before the boss", 3, true, HeroDies, true, true, EnemyState::Idle},
        {"too late in a wave", 12, false, TimeRunsOut, true, false, {}},
        {"too late for the boss", 27, true, TimeRunsOut, true, true, EnemyState::Idle},
        {"in time", 12, true, BossFalls, true, false, EnemyState::Dead},
        {"the boss flees", 5, true, BossFalls, true, false, EnemyState::Escaping},
        {"the boss of a tenth level dies", 10, true, BossFalls, true, false, EnemyState::Dead},
        {"beyond the last one", 49, true, BossFalls, true, false, EnemyState::Dead},
        {"left before the boss", 27, true, IsLeft, false, false, EnemyState::Idle},
    };
    Begin(1);
    auto& clock = TheWorld().Find<UILevelCounter>()->timerText->GetObject();
    for (auto& [what, level, toBoss, end, isOver, missesBoss, boss] : cases) {
        SCOPED_TRACE(what);
        Load(level);
        bool isTimed = clock.IsActive();
        EXPECT_EQ(isTimed, level == 12 || level == 27);
        EXPECT_TRUE(Living(true).empty()) << "of the level before";
        if (toBoss) {
            MeetGiant();
        }
        Ref<SceneObject> theBoss = TheBattle().finalBoss->GetValue();
        if (end == HeroDies) Hero().Die();
        if (end == TimeRunsOut) game.Run(210);
        if (end == BossFalls) Kill(Living(true));
        EXPECT_EQ(State() == KV_GameState::GameOver, isOver);
        EXPECT_EQ(clock.IsActive(), isTimed && !isOver) << "nobody is in a hurry any more";
        EXPECT_EQ(TheBattle().missBoss->GetValue(), missesBoss);
        if (end == TimeRunsOut) EXPECT_EQ(TheBattle().timeLeft->GetValue(), 0);
        if (end == TimeRunsOut) {
            EXPECT_TRUE(Hero().GetHero()->CurrentWeapon()->IsOpen()) << "he stands there";
            EXPECT_NE(Hero().GetHero()->GetAnimator()->controller, Hero().escapeController);
        }
        if (end == BossFalls) EXPECT_EQ(theBoss->Get<EnemyController>()->CurrentState(), boss);
        const float here = Hero().GetObject().GetPosition().z;
        game.Run(4);
        if (end == HeroDies) EXPECT_EQ(Hero().CurrentState(), PlayerState::Dead) << "whoever lives runs on";
        if (end == TimeRunsOut) {
            EXPECT_EQ(Hero().GetObject().GetPosition().z, here) << "but not through those whom he hasn't beaten";
            for (auto* enemy : TheWorld().FindAll<EnemyController>()) enemy->GetObject().SetActive(false);
            game.Run(0.1);
            EXPECT_EQ(Hero().CurrentState(), PlayerState::Running);
        }
        Load(level);
        EXPECT_FALSE(theBoss) << "he is gone";
        EXPECT_EQ(Progress(), 0);
        EXPECT_EQ(Hero().health->PercentHealth(), 1);
    }
}

TEST_F(LevelRunTest, AlliesOfWhoWasTooSlowDoNotStrikeOn) {
    Begin(1);
    auto& roster = *TheAllies().roster;
    for (int i = 0; i < 4; ++i) {
        roster.Recruit(Ref(&Find<AllyData>("Berta")), true);
        roster.PutAllyInSlot(roster.AlliesStorage().back(), i);
    }
    Load(12);
    game.Run(1.5);
    Hero().ChangeState(PlayerState::Attacking);  // from afar
    TheWorld().Find<LevelClock>()->onTimeOver.Raise();
    game.Run(0.5);  // what was on its way has arrived
    int hits = 0;
    for (auto* enemy : Living()) enemy->damageController->Register(enemy, [&] { ++hits; });
    game.Run(6);
    EXPECT_EQ(Hero().CurrentState(), PlayerState::Running);
    EXPECT_EQ(hits, 0) << "nobody can be hurt any more";
}

/// All shared variables, and all objects that are there, as text.
static std::multiset<std::string> LookAround() {
    static const std::set<std::string_view> ofHisLife{"ZombiesKilled"}, ofSomeLevels{"ShowCounter", "TimeLeft", "ChallengeDifficulty"};
    std::multiset<std::string> seen{fmt::format("speed {} {}", Time::Delta(), TheBattle().battleSpeed->GetValue())};
    auto look = [&]<class T>(std::type_identity<T>) {
        for (auto* variable : Statics<Content>().All<SharedVariable<T>>())
            if (!ofHisLife.contains(variable->name) && !ofSomeLevels.contains(variable->name))
                seen.insert(fmt::format("{} {:.3g}", variable->name, double(variable->GetValue())));
    };
    look(std::type_identity<bool>());
    look(std::type_identity<int>());
    look(std::type_identity<float>());
    for (auto* enemy : TheWorld().FindAll<EnemyController>()) seen.insert(enemy->GetObject().name + (enemy->Died() ? " died" : ""));
    seen.insert(fmt::format("camera {}", EnumName(TheBattle().liveCamera->GetValue())));
    return seen;
}

TEST_F(LevelRunTest, NothingOfALevelIsLeftInTheNext) {
    Begin(4);
    auto play = [&](int level) {
        Load(level);
        game.Run(1);
        auto wave = Living();
        Kill({wave.begin() + 1, wave.end()});
        game.Run(1);
        return LookAround();
    };
    auto fresh = play(4);
    auto lose = [&] { Hero().Die(); game.Run(1); };
    auto loseChallenge = [&] {
        lose();
        EXPECT_TRUE(RunUntil(game, [] { return IsHeAt({Place::Road}) && IsFighting(); }, 15)) << "nothing leads him back";
    };
    struct { const char* left; std::function<void()> happens; } cases[] = {
        {"at once", [] {}},
        {"in a wave", [&] { Kill(Living()); game.Run(1); }},
        {"while its boss was loaded", [&] {
             Streaming::Script({.key = "CommonBoss", .delaySeconds = 1});
             for (int wave = 0; wave < 2; ++wave) EndWave();
         }},
        {"before its boss", [&] { ClearWaves(); game.Run(2); }},
        {"won", [&] {
            MeetGiant();
            Kill(Living(true));
            game.Run(1);
        }},
        {"lost", [&] {
            MeetGiant();
            lose();
        }},
        {"a timed one", [&] { Load(12); ClearWaves(); }},
        {"a rush", [&] { EnterChallenge(game, Find<ChallengeConfiguration>("BossRushChallenge")); loseChallenge(); }},
        {"a bank", [&] { EnterChallenge(game, Find<ChallengeConfiguration>("BankStormChallenge")); loseChallenge(); }},
        {"while its vault was loaded", [&] {
            Streaming::Script({.key = "BankVault", .delaySeconds = 2});
            EnterChallenge(game, Find<ChallengeConfiguration>("BankStormChallenge"));
            for (int wave = 0; wave < 2; ++wave) EndWave();
            loseChallenge();
        }},
        {"while its giant was loaded", [&] {
            Streaming::Script({.key = LevelManager::Instance()->bosses->BossOf(6), .delaySeconds = 3});
            Load(6);
            for (int i = 0; i < 9; ++i) EndWave();
        }},
    };
    for (auto& [left, happens] : cases) {
        happens();
        std::vector<std::string> changed;
        std::ranges::set_symmetric_difference(fresh, play(4), std::back_inserter(changed));
        EXPECT_EQ(changed, std::vector<std::string>()) << left;
    }
}

TEST_F(LevelRunTest, AWaveMayComeAgainAndALevelPlayElsewhere) {
    Begin(3);
    auto& loop = Find<SharedBoolEvent>("SetLevelLoop");
    loop.Raise(true);
    for (int i = 0; i < 6; ++i) EndWave();
    EXPECT_EQ(LevelManager::Instance()->CurrentWave(), 0);
    EXPECT_FALSE(TheBattle().bossSpawned->GetValue());
    loop.Raise(false);
    ClearWaves();
    Find<LevelEnvironmentVariable>("EnvironmentForced").SetValue(LevelEnvironment::Beach);
    Find<SharedBool>("ForceEnvironment").SetValue(true);
    for (bool isBeach : {true, false}) {
        Load(4);
        EXPECT_EQ(TheWorld().Find<EnvironmentManager>()->CurrentLevelEnvironment() == LevelEnvironment::Beach, isBeach);
    }
}

TEST_F(LevelRunTest, AWinIsSeenEvenIfItsBossWasStillEntering) {
    Begin(3);
    ClearWaves();
    game.Run(0.5);
    EXPECT_EQ(TheBattle().liveCamera->GetValue(), GameCameras::Boss);
    TheBattle().changeCamera->Raise(GameCameras::Win);
    EXPECT_TRUE(RunUntil(game, [&] { return TheBattle().liveCamera->GetValue() == GameCameras::Win; }));
}

TEST_F(LevelRunTest, AHeroWhoFallsIsSeenEvenBesideAnEnteringBoss) {
    Begin(3);
    ClearWaves();
    game.Run(0.5);
    EXPECT_EQ(TheBattle().liveCamera->GetValue(), GameCameras::Boss);
    Hero().Die();
    game.Run(1);
    EXPECT_LT(Time::Delta(), 0.01f) << "in slow motion";
    game.Run(1);
    Load(3);
    EXPECT_FLOAT_EQ(Time::Delta(), 1.f / 30);
    ClearWaves();
    Hero().Die();
    EXPECT_TRUE(RunUntil(game, [&] { return TheBattle().liveCamera->GetValue() == GameCameras::Dead; }));
}

TEST_F(LevelRunTest, ABossOfAWaveComesWithIt) {
    Begin(4);  // the boss's figure loads while the others stand already
    for (int i = 0; i < 2; ++i) EndWave();
    auto [first, last] = std::ranges::minmax(Living(), {}, [](auto* enemy) { return enemy->GetObject().GetPosition().z; });
    EXPECT_LT(last->GetObject().GetPosition().z - first->GetObject().GetPosition().z, 16);
}

TEST_F(LevelRunTest, TheHeroGoesToMeetAGiant) {
    Begin(15);
    ClearWaves();
    auto* giant = Living(true).at(0);
    LevelManager::Instance()->enemies->SpawnEnemy(EnemyClass::Undead, Hero().GetObject().GetPosition() + Vector3(0, 0, 2));
    ASSERT_TRUE(RunUntil(game, [&] { return !giant->IsPresenting(); }));
    Kill(Living());  // after such an enemy the hero once stood still, waiting for the rest of a wave
    EXPECT_TRUE(RunUntil(game, [&] { return giant->CurrentState() == EnemyState::Attacking; }));
}

TEST_F(LevelRunTest, ABossWhoLoadsLongComesOnceHeIsThere) {
    Begin(1);
    Streaming::Script({.key = LevelManager::Instance()->bosses->BossOf(6), .delaySeconds = 9});
    Load(6);
    for (int i = 0; i < 9; ++i) EndWave();
    EXPECT_FALSE(TheBattle().bossSpawned->GetValue());
    EXPECT_TRUE(RunUntil(game, [&] { return Living(true).size() == 1u; }, 14));
}

TEST_F(LevelRunTest, ARushSkipsNobodyWhoIsStillOnHisWay) {
    Begin(4);
    EnterChallenge(game, Find<ChallengeConfiguration>("BossRushChallenge"));
    Kill(Living());
    game.Run(8);  // the second one whistles for his dogs
    auto dogsLast = Living();
    std::ranges::stable_partition(dogsLast, &EnemyController::IsBoss);
    ASSERT_GT(dogsLast.size(), 1u);
    ASSERT_EQ(LevelManager::Instance()->CurrentWave(), 1);
    Kill(dogsLast);
    game.Run(0.2);
    EXPECT_EQ(LevelManager::Instance()->CurrentWave(), 2);
}

TEST_F(LevelRunTest, NobodyArrivesOnceItIsLost) {
    Begin(1);
    Streaming::Script({.key = LevelManager::Instance()->bosses->BossOf(6), .delaySeconds = 3});
    Load(6);
    for (int i = 0; i < 9; ++i) EndWave();
    Hero().Die();
    game.Run(5);
    EXPECT_TRUE(Living(true).empty());
    EXPECT_FALSE(TheWorld().Find<UIBossFight>()->levelRect->GetObject().IsActive()) << "announced over the panel";
}

TEST_F(LevelRunTest, NobodyWaitsForABossWhoIsMissing) {
    LogCapture log;
    Find<LoadAssetTemplate>("CommonBossTemplate").assetReference = StreamedRef<Template>("RoadChunk");
    Streaming::Script({.key = "RoadChunk", .delaySeconds = 0.7f});  // by then the others of the boss's wave have fallen
    Begin(4);  // with a common boss in its last wave
    LevelManager::Instance()->bosses->bossesData.entries.clear();
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(State(), KV_GameState::Playing) << "the others of his wave are there";
        Kill(Living());
        game.Run(0.5);
    }
    EXPECT_EQ(State(), KV_GameState::GameOver);
    EXPECT_FALSE(TheBattle().bossSpawned->GetValue());
    EXPECT_TRUE(log.Has("RoadChunk has no EnemyController") && log.Has("Finishing level")) << "one for each";
}

TEST_F(LevelRunTest, ARaidWithoutItsVaultIsWonAsARaid) {
    LogCapture log;
    Begin(4);
    Streaming::Script({.key = "BankVault", .failures = -1});
    EnterChallenge(game, Find<ChallengeConfiguration>("BankStormChallenge"));
    int won = 0;
    TheBattle().challengeWin->Register(&Hero(), [&] { ++won; });
    for (int wave = 0; wave < 2; ++wave) EndWave();
    EXPECT_TRUE(RunUntil(game, [&] { return won == 1; }, 20));
    EXPECT_EQ(Preferences::Hidden().GetInt("kv_current_level"), 4) << "the road waits where it was";
    EXPECT_TRUE(log.Has("BankVault"));
}

TEST_F(LevelRunTest, NobodyWaitsForAWaveThatIsNoEnemies) {
    LogCapture log;
    Find<KV_StreamedPoolObject>("UndeadPool").templateReference = StreamedRef<Template>("MoneyDrop");
    game.LoadScene("05_Main");
    EXPECT_TRUE(RunUntil(game, [&] { return TheBattle().bossSpawned->GetValue(); }));
    for (auto& drop : Find<KV_StreamedPoolObject>("UndeadPool").ActiveObjects()) EXPECT_FALSE(drop->IsActive()) << "nothing lies about in their place";
    EXPECT_TRUE(log.Has("has no EnemyController"));
}

TEST_F(LevelRunTest, WhoFellInTheLastWaveCountsInTheNext) {
    Find<KV_StreamedPoolObject>("UndeadPool").capacity = 20;  // less than both waves have
    Begin(1);
    EndWave();
    auto wave = Living();
    Kill({wave.begin() + 1, wave.end()});
    game.Run(0.1);
    EXPECT_FALSE(TheBattle().bossSpawned->GetValue()) << "one still stands";
    Kill(Living());
    EXPECT_TRUE(RunUntil(game, [&] { return TheBattle().bossSpawned->GetValue(); }));
}

TEST_F(LevelRunTest, EverybodyOfALongLevelComesAliveAndWhole) {
    Begin(36);  // more enemies than their pools hold at once
    for (int wave = 0; wave < 5; ++wave) {
        auto all = Living();
        EXPECT_GT(all.size(), 25u) << wave;
        for (auto* enemy : all) {
            EXPECT_EQ(enemy->HealthPercent(), 1) << wave;
            EXPECT_FALSE(enemy->animator->GetBool("Died")) << wave;
        }
        Kill(all);
        game.Run(0.2);  // their bodies still lie there
    }
    EXPECT_TRUE(TheBattle().bossSpawned->GetValue());
}

TEST_F(LevelRunTest, TappingHurriesTheBattleAndAHintSaysSo) {
    Begin(3);
    bool isTold = false;
    TheBattle().showTapHint->Register(&Hero(), [&](bool is) { isTold = is; });
    PassiveSkills::Find(SkillType::PS_TAP_MON)->DebugActive(1, 0);
    Vector2 road = Vector2(Screen::GetSize()) / 2.f, coins(0);
    Find<KV_DropSpawnDataEvent>("DropMoneyGift").Register(&Hero(), [&](const KV_DropSpawnData& drop) { coins = drop.position; });
    struct { double idleSeconds; bool isTold, isFast; } cases[] = {
        {8, false, false}, {3, true, false}, {0, false, true}, {0.2, false, true}, {0.2, false, false},
        {0, false, true}, {0.2, false, true}, {0.2, false, false}, {29, false, false}, {2, true, false}};
    for (auto& [idleSeconds, told, isFast] : cases) {
        if (idleSeconds == 0) {
            Statics<Input>().BeginTouch(1, road);
            game.Step(1.0 / 30);
            Statics<Input>().EndTouch(1, road);
            game.Step(1.0 / 30);
            EXPECT_EQ(coins, road) << "what a tap earns comes from under the finger";
        }
        game.Run(idleSeconds);
        EXPECT_EQ(isTold, told) << idleSeconds;
        EXPECT_EQ(TheBattle().battleSpeed->GetValue() == 1.5f, isFast) << idleSeconds;
    }
    Hero().Die();
    EXPECT_FALSE(isTold);
    game.Run(40);
    EXPECT_FALSE(isTold) << "nobody hurries the fallen";
}

TEST_F(LevelRunTest, APauseAndALessonHoldEverything) {
    Begin(12);
    auto hold = [](bool isLesson, bool isOn) { isLesson ? TheBattle().inTutorial->SetValue(isOn) : TheRun().requestPause->Raise(isOn); };
    for (auto [isLesson, isBossThere] : {std::pair{false, false}, {true, false}, {false, true}}) {
        SCOPED_TRACE(isLesson ? "a lesson" : isBossThere ? "a pause before the boss" : "a pause");
        if (isBossThere) ClearWaves();
        game.Run(1);
        float left = TheBattle().timeLeft->GetValue();
        auto enemy = Living(isBossThere).at(0);
        LevelManager::Instance()->enemies->SpawnEnemy(EnemyClass::Dragger, {0, 0, 60});  // an enemy that calls others
        const auto count = Living().size();
        hold(isLesson, true);
        game.Step(1.0 / 30);
        Vector3 place = enemy->GetObject().GetPosition();
        game.Run(5);
        EXPECT_EQ(enemy->GetObject().GetPosition(), place);
        EXPECT_NEAR(TheBattle().timeLeft->GetValue(), left, 0.1f);
        EXPECT_EQ(Living().size(), count);
        hold(isLesson, false);
        game.Run(1);
        EXPECT_LT(TheBattle().timeLeft->GetValue(), left - 0.8f);
    }
    float left = TheBattle().timeLeft->GetValue();
    TheBattle().forceFinishTime->Raise();
    game.Run(1);
    EXPECT_EQ(TheBattle().timeLeft->GetValue(), left) << "the vault is open";
}

TEST_F(LevelRunTest, ItsRecordTellsHowItGoes) {
    Begin(1);
    auto& record = Find<LevelInfoTrackSO>("LevelRun");
    record.EndTrack();
    record.StartTrack();  // as when the player comes into the battle again: all counts once
    for (auto* wallet : {"Ingot", "Money"}) {
        Find<KV_Currency>(wallet).Earn(70);
        Find<KV_Currency>(wallet).Pay(50);
    }
    for (bool isPaused : {true, false, true, false}) {
        TheRun().requestPause->Raise(isPaused);
        game.Run(0.5);
    }
    EXPECT_EQ(record.IngotsEarned(), 70);
    EXPECT_EQ(record.IngotsSpent(), 50);
    EXPECT_EQ(record.MoneyEarned(), 70);
    EXPECT_EQ(record.MoneySpent(), 50);
    EXPECT_EQ(record.WavesTotal(), 2);
    EXPECT_EQ(record.PausesAmount(), 2);
    EXPECT_EQ(record.SurvivorHPRemainPercentage(), 1);
    EXPECT_EQ(record.DefeatedBy(), "defeated_by_zombies");
    EXPECT_EQ(record.GetHPBossPercentage(), 1) << "nobody has touched him yet";
    MeetGiant();
    EXPECT_EQ(record.ZombiesCleared(), record.ZombiesTotal());
    EXPECT_EQ(record.DefeatedBy(), "defeated_by_boss");
    EXPECT_EQ(record.GetHPBossPercentage(), 1);
    Kill(Living(true));
    EXPECT_EQ(record.GetHPBossPercentage(), 0);
    record.ResetValues();
    EXPECT_EQ(record.PausesAmount() + record.IngotsEarned(), 0);
}

TEST_F(LevelRunTest, ReportsNameWhatIsPlayed) {
    Begin(1);
    auto& manager = *LevelManager::Instance();
    EXPECT_EQ(manager.Game_Mode(), "normal");
    TheBattle().onMinigame->SetValue(true);
    EXPECT_EQ(manager.Game_Mode(), "train_detour");
    TheBattle().onMinigame->SetValue(false);
    auto& challenge = Find<ChallengeConfiguration>("BossRushChallenge");
    challenge.Name = " Boss Rush ";
    EnterChallenge(game, challenge);
    EXPECT_EQ(manager.Game_Mode(), "boss_rush");
}

TEST_F(LevelRunTest, AStartInTheMiddleMeetsEnemiesOfThatLevel) {
    StartAtLevel(20);
    EnterBattle(game);
    ASSERT_FALSE(Living().empty());
    EXPECT_GT(double(Living()[0]->Health()), 100);
}

}  // namespace
