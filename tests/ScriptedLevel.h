// Fixture for tests of whole levels in the real battle, in which nobody hurts anybody: the test says who falls.
//   Begin(5);  EndWave();  Kill({&MeetGiant()});
#pragma once
#include "engine/data/Content.h"
#include "game/core/RunBoard.h"
#include "game/economy/crates/CrateConfiguration.h"
#include "game/hero/battle/PlayerController.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/enemies/kinds/EnemyStats.h"
#include "tests/EnterBattle.h"
#include "tests/Find.h"

class ScriptedLevel : public testing::Test {
protected:
    Application game{{.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};

    static float Progress() { return TheBattle().levelProgress->GetValue(); }
    static KV_GameState State() { return TheRun().gameState->GetValue(); }
    static PlayerController& Hero() { return *TheWorld().Find<PlayerController>(); }

    /// Enters the battle, at that level.
    void Begin(int level) {
        for (auto& stats : Statics<Content>().All<EnemyStats>()) {
            stats->Health->BaseValue = 1e30f;
            stats->Damage->BaseValue = 0;
        }
        Find<CrateConfiguration>("RoadCrates").StartLevelSpawnCrate = 1000;  // a crate would hold up the waves
        TheBattle().stopEndPanel->SetValue(true);  // the end panel would go on by itself
        EnterBattle(game);
        TheWorld().Destroy(*LevelBreak::Instance());  // nor does a challenge's page open when the player is back
        Load(level);
    }
    /// Begins another level.
    void Load(int level) {
        BeginLevel(game, level);
        ASSERT_EQ(TheRun().currentLevel->GetValue(), level);
        game.Run(0.1);
    }
    /// All enemies who stand: those of the wave, or the level's boss alone.
    static std::vector<EnemyController*> Living(bool levelBoss = false) {
        std::vector<EnemyController*> found;
        for (auto* enemy : TheWorld().FindAll<EnemyController>()) {
            bool isLevelBoss = &enemy->GetObject() == TheBattle().finalBoss->GetValue().Get();
            if (!enemy->Died() && enemy->CurrentState() != EnemyState::Escaping && isLevelBoss == levelBoss) found.push_back(enemy);
        }
        return found;
    }
    static void Kill(const std::vector<EnemyController*>& enemies) {
        for (auto* enemy : enemies) enemy->damageController->HitDamage({DamageOrigin::Protagonist, 1e90, false});
    }
    /// Kills all enemies, and waits until the next wave is there.
    void EndWave() {
        Kill(Living());
        game.Run(0.2);
    }
    void ClearWaves() {
        for (int wave = 0; wave < 9 && !TheBattle().bossSpawned->GetValue(); ++wave) EndWave();
        ASSERT_TRUE(TheBattle().bossSpawned->GetValue());
    }
    /// Clears the waves, and waits until the level's giant has shown himself, and fights.
    EnemyController& MeetGiant() {
        ClearWaves();
        EXPECT_TRUE(RunUntil(game, [] { return !Living(true).at(0)->IsPresenting(); }));
        return *Living(true).at(0);
    }
};
