// Fixture for tests of the battle: the hero on an empty road, to which a test adds enemies that only stand there.
#pragma once
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "game/core/RunBoard.h"
#include "game/core/state/KV_GameState.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/battle/HeroHealth.h"
#include "game/hero/battle/PlayerController.h"
#include "game/hero/skills/PassiveSkills.h"
#include "game/level/DamageController.h"
#include "game/level/enemies/EnemyController.h"
#include "tests/Find.h"
#include <gtest/gtest.h>

class HeroInBattle : public testing::Test {
protected:
    Application game{{.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    PlayerController* hero = nullptr;

    void SetUp() override {
        TheRun().currentLevel->SetValue(1);
        for (auto& stats : Statics<Content>().All<EnemyStats>()) stats->Initialize();
        for (auto* part : {"StatUpgrades", "WeaponManagers", "Protagonist"}) Find<Template>(part).Instantiate();
        hero = TheWorld().Find<PlayerController>();
        game.Run(0.1);
        TheHero().heroHealth->SetValue(1000);
        TheRun().gameState->SetValue(KV_GameState::Playing);
        TheRun().afterLoadingLevel->Raise();
        game.Run(0.1);
    }

    static PassiveSkillValues& Skill(SkillType type) { return *PassiveSkills::Find(type); }
    double Health() const { return double(hero->health->RealHealth()); }
    double HitHero(double damage) {
        double before = Health();
        hero->Get<DamageController>()->HitDamage({DamageOrigin::Zombie, damage, false});
        return before - Health();
    }
    /// Places an enemy that stands still, so that only the hero does anything.
    EnemyController& Place(const char* kind, Vector3 at, double health = 1e9) {
        auto& enemy = *Find<Template>(kind).Instantiate(at).Get<EnemyController>();
        auto& stats = Statics<Content>().Make<EnemyStats>("Dummy");
        auto curve = [&](float value) {
            auto& made = Statics<Content>().Make<EnemyStatConfigurationData>("DummyCurve");
            made.BaseValue = value;
            made.currentLevel = TheRun().currentLevel.Get();
            made.Initialize();
            return &made;
        };
        stats.Speed = 0;
        stats.AttackCooldown = 1e9f;
        stats.Health = curve(float(health));
        stats.Damage = curve(0);
        stats.MoneyAward = curve(0);
        enemy.GetObject().SetActive(false);
        enemy.OverrideStats(&stats);
        enemy.GetObject().SetActive(true);
        return enemy;
    }
};
