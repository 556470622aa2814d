// The vault that takes the place of a boss.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "game/core/RunBoard.h"
#include "game/core/state/KV_GameState.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/level/bank/BankDoor.h"
#include "game/level/enemies/ailments/BurnEffect.h"
#include "game/level/enemies/kinds/EnemyStats.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "tests/Find.h"

TEST(BankTest, TheHeroWalksThroughTheDoorThatHeBroke) {
    Application game{{.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    auto& content = Statics<Content>();
    auto& state = *TheRun().gameState;
    auto& progress = *TheBattle().levelProgress;
    auto& completed = *TheBattle().completeChallenge;
    TheRun().currentLevel->SetValue(1);
    SceneObject& hero = TheWorld().Create("Hero");
    TheBattle().protagonist->SetValue(&hero);
    SceneObject& vault = content.Find<Template>("BankVault")->Instantiate(Vector3(0, 0, 10));
    auto& door = *vault.GetInChildren<BankDoor>();
    int broken = 0, done = 0;
    TheBattle().onDoorBroke->Register(&door, [&] { ++broken; });
    completed.Register(&door, [&] { ++done; });
    game.Run(0.1);
    state.SetValue(KV_GameState::Playing);
    TheRun().onLevelStart->Raise();
    EXPECT_EQ(TheBattle().finalBoss->GetValue(), Ref<SceneObject>(&door.GetObject()));

    const double quarter = double(content.Find<EnemyStatConfigurationData>("VaultDoorHealth")->Value()) / 4;
    auto hit = [&](double damage) { door.damageController->HitDamage({DamageOrigin::Protagonist, damage, false}); };
    hit(quarter);
    EXPECT_FLOAT_EQ(progress.GetValue(), 0.25f);
    state.SetValue(KV_GameState::GameOver);
    hit(quarter);
    EXPECT_FLOAT_EQ(progress.GetValue(), 0.25f);
    state.SetValue(KV_GameState::Playing);
    hit(9000);
    hit(9000);
    EXPECT_EQ(progress.GetValue(), 1);
    EXPECT_EQ(broken, 1);
    game.Run(1);
    EXPECT_EQ(done, 0);
    hero.SetPosition({0, 0, 13.1f});
    game.Run(0.1);
    EXPECT_EQ(done, 1);
    for (bool isThere : {false, true}) vault.SetActive(isThere);
    EXPECT_EQ(progress.GetValue(), 0);
    hit(quarter);
    EXPECT_FLOAT_EQ(progress.GetValue(), 0.25f) << "the next time it is whole and closed";
    TheRun().currentLevel->SetValue(40);
    for (bool isThere : {false, true}) vault.SetActive(isThere);
    hit(quarter);
    EXPECT_LT(progress.GetValue(), 0.1f) << "and as strong as its level";
    TheBattle().challengeMode->SetValue(true);
    TheBattle().currentChallenge->SetValue(&Find<ChallengeConfiguration>("BankStormChallenge"));
    for (bool isThere : {false, true}) vault.SetActive(isThere);
    hit(double(Find<EnemyStatConfigurationData>("StormDoorHealth").Value()) / 4);
    EXPECT_FLOAT_EQ(progress.GetValue(), 0.25f) << "or as its challenge";
    door.Get<BurnEffect>()->ActiveBurn({.Damage = 1e30, .TickInterval = 0.1f});
    game.Run(0.3);
    EXPECT_EQ(progress.GetValue(), 1) << "fire is not lost on it";
}
