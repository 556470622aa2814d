// Enemies: how strong they are on each level, and how they act towards the hero and each other.
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/system/Application.h"
#include "engine/ui/Label.h"
#include "engine/ui/world/WorldLabel.h"
#include "game/core/RunBoard.h"
#include "game/core/state/KV_GameState.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/level/enemies/ailments/BurnEffect.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/enemies/FieldView.h"
#include "game/level/enemies/looks/GreatestDanger.h"
#include "engine/ui/world/WorldMarks.h"
#include "game/level/hud/UIBossFight.h"
#include "game/level/run/GiantLessons.h"
#include "game/level/GameSpeed.h"
#include "tests/Find.h"
#include "tests/RunUntil.h"

namespace {

TEST(EnemyCurveTest, EachLevelMultiplies) {
    const std::vector<SpikingLevel> spikes{{5, 1.5f}, {3, 3}};  // in any order
    struct Case { std::vector<SpikingLevel> spikes; int level; double value; };
    for (auto& [with, level, value] : std::vector<Case>{
             {{}, 0, 10}, {{}, 4, 160}, {spikes, 0, 10}, {spikes, 2, 40}, {spikes, 3, 80}, {spikes, 4, 240}, {spikes, 7, 1620}, {{{5, 1}}, 9, 320}})
        EXPECT_NEAR(double(SpikingHelper::GetValue(with, 10, 2, level)), value, 1e-3) << level;
}

class EnemiesTest : public testing::Test {
protected:
    Application game{{.seed = 5, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
    SceneObject* hero = nullptr;
    LargeValue taken;

    void SetUp() override {
        TheRun().currentLevel->SetValue(1);
        for (auto& stats : Statics<Content>().All<EnemyStats>()) stats->Initialize();
        hero = &TheWorld().Create("Hero");
        auto& receiver = hero->Add<DamageController>();
        receiver.Register(&receiver, [this](const DamageInfo& hit) { taken += hit.Damage(); });
        TheBattle().protagonist->SetValue(hero);
        TheRun().gameState->SetValue(KV_GameState::Playing);
    }
    static EnemyController& Place(const char* kind, Vector3 at) {
        return *Find<Template>(kind).Instantiate(at, TurnFromDegrees({0, 180, 0})).Get<EnemyController>();
    }
    bool WaitForBlow(double mostSeconds = 10) { return RunUntil(game, [this] { return taken > 0; }, mostSeconds); }
};

TEST_F(EnemiesTest, TheFirstAttacksAndTheNextOneWaits) {
    auto &first = Place("Undead", {0, 0, 1.2f}), &second = Place("Undead", {0, 0, 3}), &far = Place("Undead", {0, 0, 20});
    game.Run(1.5);
    EXPECT_EQ(first.CurrentState(), EnemyState::Attacking);
    EXPECT_EQ(second.CurrentState(), EnemyState::Blocked);
    EXPECT_EQ(far.CurrentState(), EnemyState::Running);
    double hit = Find<EnemyStatConfigurationData>("UndeadDamage").BaseValue;
    EXPECT_FLOAT_EQ(float(double(taken)), float(hit)) << "one hit";
    game.Run(3.2);
    EXPECT_GT(double(taken), 2.1 * hit) << "who waits lends weight";
}

/// A FieldView finds its targets with a fan of rays, or by distance and angle; at once or little by little.
TEST_F(EnemiesTest, ASensorSeesWhatLiesInItsCone) {
    auto& sensor = TheWorld().Create("Eye").Add<FieldView>();
    sensor.targetLayers = 1;
    std::vector<Ref<SceneObject>> things;
    for (Vector3 at : {Vector3(0, 0, 3), {0, 0, -3}, {3, 0, 1}, {-3, 0, 1.5f}, {0, 0, 8}, {2.5f, 0, 2.2f}}) {
        auto& thing = things.emplace_back(&TheWorld().Create("Thing"));
        thing->tag = sensor.targetsTag;
        thing->SetPosition(at);
        thing->Add<SphereCollider>();
    }
    things.back()->tag = "Stone";
    sensor.Setup(5, 160);
    sensor.BeginCheck(true);
    EXPECT_EQ(sensor.VisibleTargets().size(), 3u);
    sensor.Setup(5, 90);
    int changes = sensor.CountChanges();
    for (CollisionType way : {CollisionType::RayCast, CollisionType::OverlapSphere})
        for (bool isAtOnce : {true, false}) {
            sensor.collisionType = way;
            sensor.BeginCheck(isAtOnce);
            if (!isAtOnce) game.Run(1);
            EXPECT_EQ(sensor.VisibleTargets(), std::vector{things[0]}) << EnumName(way) << isAtOnce;
            EXPECT_EQ(sensor.CountChanges(), changes + 1) << "only the first check has found others than the one before";
        }
}

TEST_F(EnemiesTest, OfTwoAsNearEachIsFoughtToHisEnd) {
    auto &left = Place("Undead", {-2, 0, 3}), &right = Place("Undead", {2, 0, 3});
    auto aimAt = [](EnemyController* present) { return FindNearestEnemy({0, 0, 0}, 9, Ref<EnemyTarget>(present)).Get(); };
    for (auto* one : {&left, &right}) EXPECT_EQ(aimAt(one), one);
    EXPECT_EQ(aimAt(nullptr), &right);
    auto& nearer = Place("Undead", {0, 0, 2});
    EXPECT_EQ(aimAt(&left), &nearer);
}

/// A fighting enemy stands before the tested one, and closes its way or not.
TEST_F(EnemiesTest, OnlyWhoHasNobodyInReachWaitsBehindOthers) {
    struct { const char* what; Vector3 at, fighter, helper; EnemyState becomes; } cases[] = {
        {"out of reach", {0, 0, 2.9f}, {0, 0, 1.2f}, {0, 0, 90}, EnemyState::Blocked},
        {"in reach", {0, 0, 1.1f}, {0, 0, 0.6f}, {0, 0, 90}, EnemyState::Attacking},
        {"turned to one who is farther from the hero", {0, 0, -2.4f}, {0, 0, -4}, {0, 0, -5.2f}, EnemyState::Attacking}};
    SceneObject& friendly = TheWorld().Create("Helper");
    TheBattle().allyUnits->SetValue({&friendly});
    for (auto& [what, at, fighter, helper, becomes] : cases) {
        friendly.SetPosition(helper);
        auto &before = Place("Undead", fighter), &asked = Place("Undead", at);
        before.solveCollision = asked.solveCollision = false;
        game.Run(3);
        EXPECT_EQ(before.CurrentState(), EnemyState::Attacking) << what;
        EXPECT_EQ(asked.CurrentState(), becomes) << what;
        for (auto* enemy : {&before, &asked}) Destroy(enemy->GetObject());
        game.Run(0.1);
    }
}

/// Also enemies from beside the road, where a dragger that was thrown back may have brought them forth; and after a helper has gone.
TEST_F(EnemiesTest, EverybodyGetsToTheHero) {
    SceneObject& helper = TheWorld().Create("Helper");
    TheBattle().allyUnits->SetValue({&helper});
    Destroy(helper);
    for (Vector3 from : {Vector3(2.5f, 0, -12), {5.4f, 0, 6}, {-5.4f, 0, 0}}) {
        auto& enemy = Place("Undead", from);
        EXPECT_TRUE(RunUntil(game, [&] { return enemy.CurrentState() == EnemyState::Attacking; }, 19)) << from.x << " " << from.z;
        Destroy(enemy.GetObject());
        game.Run(0.1);
    }
}

TEST_F(EnemiesTest, WhoWasHeldUpRunsOnAsBefore) {
    auto& enemy = Place("Undead", {0, 0, 30});
    auto isRunning = [&] { return enemy.animator->GetBool("Running"); };
    game.Run(0.5);
    EXPECT_TRUE(isRunning());
    enemy.ailments->StunFor(1);
    game.Run(0.5);
    EXPECT_FALSE(isRunning());
    game.Run(1);
    EXPECT_TRUE(isRunning());
    TheRun().gameState->SetValue(KV_GameState::Paused);
    game.Run(0.5);
    EXPECT_FALSE(isRunning());
    TheRun().gameState->SetValue(KV_GameState::Playing);
    game.Run(0.1);
    EXPECT_TRUE(isRunning());
}

TEST_F(EnemiesTest, TheUndeadKeepStepWithABrute) {
    auto& enemy = Place("Undead", {0, 0, 90});
    auto walk = [&] {
        float from = enemy.GetObject().GetPosition().z;
        game.Run(2);
        return from - enemy.GetObject().GetPosition().z;
    };
    float alone = walk();
    TheBattle().hasBrute->SetValue(true);
    EXPECT_NEAR(walk() / alone, 1.1f / 1.5f, 0.03f);
    TheBattle().hasBrute->SetValue(false);
    EXPECT_NEAR(walk(), alone, 0.1f);
}

TEST_F(EnemiesTest, WhoFightsTheHeroCanBeHitByHim) {
    for (float reach : {1.2f, 2.2f, 4.6f})
        for (const char* kind : {"Undead", "Dog", "Brute", "HeavyBoss"})
            for (float x : {0.f, 2.3f, -4.f}) {
                SCOPED_TRACE(fmt::format("{} from {}, reach {}", kind, x, reach));
                TheBattle().heroReach->SetValue(reach);
                auto& enemy = Place(kind, {x, 0, 1.2f});
                EXPECT_TRUE(RunUntil(game, [&] { return enemy.CurrentState() == EnemyState::Attacking; }));
                EXPECT_EQ(Physics::OverlapSphere(hero->GetPosition(), reach, LayerMask::Of(9)).size(), 1u);
                Destroy(enemy.GetObject());
                game.Run(0.1);
            }
}

/// Enemies that wait behind the attacker add to its damage, up to twice as much; a slowed attacker takes longer for a blow.
TEST_F(EnemiesTest, WhatABlowIsMadeOf) {
    auto& enemy = Place("Undead", {0, 0, 1.2f});
    double hit = double(Find<EnemyStatConfigurationData>("UndeadDamage").Value()), pause = 0;
    struct { float waiting, slowed; double damage, wait; } cases[] = {{1, 0, 1, 1}, {3, 0, 1.5, 1}, {9, 0, 2, 1}, {0, 0, 1, 1}, {1, 0.5f, 1, 1.5}};
    for (auto& [waiting, slowed, damage, wait] : cases) {
        TheBattle().crowdRatio->SetValue(waiting);
        enemy.ailments->ApplyMovementSlowPercent(slowed, 100);
        double seconds = 0;
        for (int blow = 0; blow < 3; ++blow)  // the first ones may have begun before
            for (taken = 0, seconds = 0; taken == 0 && seconds < 20; seconds += 0.02) game.Run(0.02);
        EXPECT_NEAR(double(taken) / hit, damage, 1e-3) << waiting;
        if (pause == 0) pause = seconds;
        EXPECT_NEAR(seconds / pause, wait, 0.1) << slowed;
    }
    for (bool isNew : {false, true}) {
        if (isNew) {
            enemy.GetObject().SetActive(false);
            enemy.GetObject().SetActive(true);
        } else {
            enemy.AddAttackMultiplier(0.5f);
        }
        for (int blow = 0; blow < 3; ++blow) {
            taken = 0;
            ASSERT_TRUE(WaitForBlow(20));
        }
        EXPECT_NEAR(double(taken) / hit, isNew ? 1 : 1.5, 1e-3) << "whoever comes again has forgotten his helpers";
    }
}

TEST_F(EnemiesTest, StarsAreAsLargeAsWhomTheyCircle) {
    for (const char* kind : {"Undead", "BeachmanBoss"}) {
        auto& enemy = Place(kind, {0, 0, 9});
        auto& stars = *enemy.ailments->stunEffects;
        EXPECT_FALSE(stars.IsPlaying()) << kind;
        enemy.ailments->StunFor(2);
        EXPECT_TRUE(stars.IsPlaying()) << kind;
        EXPECT_FLOAT_EQ(stars.effectSize, enemy.GetObject().GetLocalScale().y) << kind;
        Destroy(enemy.GetObject());
    }
}

TEST_F(EnemiesTest, WhoIsStunnedStrikesNobodyWithTheBlowThatHeBegan) {
    auto& enemy = Place("Undead", {0, 0, 1.2f});
    ASSERT_TRUE(RunUntil(game, [&] { return enemy.animator->IsIn("Attack") || enemy.animator->IsIn("Attack2"); }));
    taken = 0;
    enemy.ailments->StunFor(0.1f);
    game.Run(0.1 + enemy.attackDelay);
    EXPECT_EQ(double(taken), 0);
}

TEST_F(EnemiesTest, AHoundLeapsAndHitsHarderOnce) {
    auto& dog = Place("Dog", {1, 0, 9});
    ASSERT_TRUE(WaitForBlow());
    double hit = Find<EnemyStatConfigurationData>("DogDamage").BaseValue;
    EXPECT_NEAR(double(taken), 1.25 * hit, 1e-5);
    taken = 0;
    game.Run(1.8);
    EXPECT_NEAR(double(taken), hit, 1e-5);
    EXPECT_EQ(dog.CurrentState(), EnemyState::Attacking);

    hero->SetPosition({0, 0, -8});
    taken = 0;
    ASSERT_TRUE(WaitForBlow());
    EXPECT_NEAR(double(taken), hit, 1e-5) << "after whoever gets away it runs";

    Destroy(dog.GetObject());
    Place("Dog", {0, 0, -4});
    taken = 0;
    ASSERT_TRUE(WaitForBlow());
    EXPECT_NEAR(double(taken), hit, 1e-5) << "from so near it needs no leap";
}

TEST_F(EnemiesTest, AHoundThatIsStunnedInItsLeapComesDown) {
    auto& dog = Place("Dog", {0, 0, 9});
    auto isFlying = [&] { return dog.animator->IsIn("Leap"); };
    ASSERT_TRUE(RunUntil(game, isFlying));
    game.Run(0.6);
    ASSERT_TRUE(isFlying());
    dog.ailments->StunFor(0.5f);
    game.Run(0.7);
    EXPECT_FALSE(isFlying()) << "else it would run on in mid-air";
    EXPECT_EQ(dog.CurrentState(), EnemyState::Running);
}

/// It hurts the hero and his helpers, and other enemies half as much.
TEST_F(EnemiesTest, ABurstHurtsEverybodyAround) {
    hero->layer = int(Layer::Hero);
    hero->Add<SphereCollider>();
    std::map<std::string, double> hurt;
    std::vector<Ref<SceneObject>> helpers;
    for (const char* name : {"near", "far"}) {
        auto& receiver = TheWorld().Create(name).Add<DamageController>();
        receiver.Register(&receiver, [&hurt, name](const DamageInfo& hit) { hurt[name] += double(hit.Damage()); });
        receiver.GetObject().SetPosition({1, 0, helpers.empty() ? 2.f : 9.f});
        helpers.emplace_back(&receiver.GetObject());
    }
    TheBattle().allyUnits->SetValue(helpers);
    auto &sweller = Place("Sweller", {0, 0, 1.5f}), &other = Place("Brute", {-1, 0, 2.5f});
    game.Step(0.02);
    sweller.damageController->HitDamage(DamageInfo(DamageOrigin::Protagonist, 1e9, false));
    double full = double(Find<EnemyStatConfigurationData>("SwellerBurst").Value());
    EXPECT_FLOAT_EQ(float(double(taken)), float(full));
    EXPECT_EQ(hurt, (std::map<std::string, double>{{"near", full}}));
    EXPECT_NEAR(double(other.Stats().Health->Value() - other.Health()), full / 2, 1e-3);
}

TEST_F(EnemiesTest, WhoFallsBesideTheHeroDoesntLieOverHisFeet) {
    auto& enemy = Place("Undead", {0, 0, 1});
    game.Run(0.5);
    enemy.damageController->HitDamage({DamageOrigin::Protagonist, 1e12, false});
    game.Run(0.6);
    EXPECT_GT(enemy.GetObject().GetPosition().z, 1.5f);
    game.Run(1.6);
    EXPECT_FALSE(enemy.GetObject().IsActive()) << "he has dissolved";
}

/// Each time he uses the next of his lessons, from that lesson's moment of the fight on; the first time he has none.
TEST_F(EnemiesTest, AGiantWhoReturnsFightsInAnotherWay) {
    const auto comeAgain = [&](int timesBefore, std::initializer_list<const char*> lessons) -> EnemyController& {
        auto& giant = Place("TollmanBoss", {0, 0, 2});
        auto& memory = *giant.GetObject().Get<GiantLessons>();
        memory.lessons.clear();
        for (auto* name : lessons) memory.lessons.emplace_back(&Find<GiantLesson>(name));
        memory.ComeAgain(timesBefore);
        game.Run(1);
        return giant;
    };
    const auto hurt = [&](EnemyController& giant, double share) {
        giant.damageController->HitDamage({DamageOrigin::Protagonist, Find<EnemyStatConfigurationData>("LevelBossHealth").Value() * share, false});
        game.Run(0.2);
    };
    for (auto [timesBefore, holds] : {std::pair{0, false}, {1, true}, {2, false}, {3, true}}) {
        auto& giant = comeAgain(timesBefore, {"Shield", "Rages"});
        hurt(giant, 0.35);
        if (holds) EXPECT_GT(giant.GetObject().Get<GiantLessons>()->shield->GetLocalScale().x, 1) << "it springs up";
        hurt(giant, 0.2);
        EXPECT_EQ(giant.HealthPercent() > 0.6f, holds) << timesBefore;
        game.Run(3.5);
        hurt(giant, 0.2);
        EXPECT_LT(giant.HealthPercent(), 0.5f) << "no shield holds for ever";
        EXPECT_EQ(giant.Stats().AttackCooldown < 1.5f, timesBefore == 2) << timesBefore;
        Destroy(giant.GetObject());
        game.Run(0.1);
    }
    auto& leaper = comeAgain(1, {"LeapsAgain"});
    hurt(leaper, 0.55);
    float farthest = 0;
    for (int i = 0; i < 40; ++i) {
        game.Run(0.05);
        farthest = std::max(farthest, leaper.GetObject().GetPosition().z);
    }
    EXPECT_GT(farthest, 6) << "he jumps back";
    EXPECT_EQ(leaper.CurrentState(), EnemyState::Attacking) << "and lands on whom he fights";
}

TEST_F(EnemiesTest, OneDangerIsShownAndTheGreatestFirst) {
    auto& signs = TheWorld().Create("Signs");
    signs.Add<GreatestDanger>().skull = &signs.Add<WorldLabel>();
    std::vector<Ref<EnemyController>> all;
    struct { const char *comes, *marked; Vector3 at; } cases[] = {
        {"Undead", "", {0, 0, 4}}, {"Torch", "torch", {0, 0, 50}}, {"Torch", "torch", {0, 0, 40}},
        {"Sweller", "sweller", {0, 0, 60}}, {"Brute", "brute", {0, 0, 70}}, {"HeavyBoss", "heavy", {0, 0, 80}}};
    auto marked = [&] {
        std::string names;
        for (auto& enemy : all)
            if (auto* figure = enemy->GetInChildren<FigureModel>(true); figure->GetFloat("_Outline") > 0) names += figure->figure.text;
        EXPECT_EQ(signs.Get<WorldLabel>()->IsEnabled(), !names.empty());
        return names;
    };
    for (auto& [comes, expected, at] : cases) {
        all.emplace_back(&Place(comes, at));
        game.Run(0.1);
        EXPECT_EQ(marked(), expected) << comes;
    }
    all.back()->ReleaseEnemy();
    game.Run(0.1);
    EXPECT_EQ(marked(), "brute") << "the giant is gone";
}

TEST_F(EnemiesTest, OnlyTheLivingGatherRoundAFallenHero) {
    auto &near = Place("Undead", {0, 0, 1.2f}), &fallen = Place("Undead", {1, 0, 1.2f}), &far = Place("Undead", {0, 0, 12});
    game.Run(0.5);
    fallen.damageController->HitDamage({DamageOrigin::Protagonist, 1e12, false});
    TheBattle().onPlayerDie->Raise();
    EXPECT_EQ(near.CurrentState(), EnemyState::Idle);
    EXPECT_EQ(fallen.CurrentState(), EnemyState::Dead);
    EXPECT_EQ(far.CurrentState(), EnemyState::Running);
}

TEST_F(EnemiesTest, NoFlinchHidesABlow) {
    for (auto [kind, flinches] : {std::pair{"Undead", true}, {"TollmanBoss", false}}) {
        auto& enemy = Place(kind, {0, 0, 1.2f});
        bool struck = false, flinched = false;
        for (int i = 0; i < 80; ++i) {
            enemy.damageController->HitDamage(DamageInfo(DamageOrigin::Ally, 0.001, false));
            game.Run(0.05);
            struck |= enemy.animator->IsIn("Attack") || enemy.animator->IsIn("Attack2");
            flinched |= enemy.animator->IsIn("Hit", 1);
        }
        EXPECT_TRUE(struck) << kind;
        EXPECT_EQ(flinched, flinches) << kind;
        Destroy(enemy.GetObject());
        game.Run(0.1);
    }
}

TEST_F(EnemiesTest, WhoIsStunnedDoesNothingOfItLater) {
    auto& enemy = Place("Undead", {0, 0, 4});
    game.Run(0.2);
    for (auto* moment : {"Hit", "Attack"}) {
        enemy.animator->SetTrigger(moment);
        enemy.ailments->StunFor(0.2f);
        bool isSeen = false;
        for (int i = 0; i < 20; ++i) {
            game.Run(0.05);
            isSeen |= enemy.animator->IsIn("Hit", 1) || enemy.animator->IsIn("Attack");
        }
        EXPECT_FALSE(isSeen) << moment;
    }
}

TEST_F(EnemiesTest, AnEntranceIsSeenToItsEnd) {
    auto &boss = Place("HeavyBoss", {0, 0, 30}), &child = Place("Dragling", {2, 0, 30});
    boss.Presentation();
    child.EmergeEnemy();
    game.Run(1.3);
    EXPECT_TRUE(boss.animator->IsIn("Presentation"));
    EXPECT_TRUE(child.animator->IsIn("Emerge"));
}

TEST_F(EnemiesTest, ABossWhoFleesGetsAwayFromTheWinner) {
    TheRun().currentLevel->SetValue(5);
    auto& boss = Place("HeavyBoss", {0, 0, 5});
    game.Run(0.2);
    boss.GetObject().Get<BurnEffect>()->ActiveBurn({.Damage = 1, .TickInterval = 0.2f});
    boss.GetObject().Get<DamageController>()->HitDamage(DamageInfo(DamageOrigin::Protagonist, LargeValue(1e12), false));
    ASSERT_EQ(boss.CurrentState(), EnemyState::Escaping);
    int hits = 0;
    boss.GetObject().Get<DamageController>()->Register(hero, [&] { ++hits; });
    game.Run(3);
    EXPECT_EQ(hits, 0) << "the fire is out";
    EXPECT_GT(boss.GetObject().GetPosition().z, 5 + 3 * TheBattle().heroRunSpeed->GetValue());

    for (auto [speed, flight] : {std::pair{1.f, 10.f}, {8.f, 16.f}}) {  // metres in a second of battle time
        boss.enemyStats->Speed = speed;
        float from = boss.GetObject().GetPosition().z;
        game.Run(1);
        EXPECT_NEAR(boss.GetObject().GetPosition().z - from, flight * TheBattle().battleSpeed->GetValue(), 0.3f);
    }
}

TEST_F(EnemiesTest, WhoOutlivesHisGiantDoesntStandInTheWayOfTheVictory) {
    auto& left = Place("Undead", {0, 0, 6});
    game.Run(0.5);
    TheRun().onLevelWin->Raise();
    game.Run(2);
    EXPECT_NEAR(left.GetObject().GetInChildren<FigureModel>()->GetPaint().numbers[Paint::Dither], 0, 0.01);
}

TEST_F(EnemiesTest, ACrowdKeepsApart) {
    std::vector<EnemyController*> brutes;
    for (int i = 0; i < 4; ++i) brutes.push_back(&Place("Brute", {0.1f * float(i), 0, 20}));
    game.Run(4);
    for (auto* one : brutes)
        for (auto* other : brutes)
            if (one != other) EXPECT_GT(glm::distance(one->GetObject().GetPosition(), other->GetObject().GetPosition()), 1.1f);
}

/// Wherever they lie in memory: the younger one takes the memory of an enemy that was there before both.
TEST_F(EnemiesTest, OfTwoAtOnePlaceTheOlderAlwaysTakesTheSameSide) {
    auto &gone = Place("Undead", {0, 0, 9}), &older = Place("Undead", {0, 0, 1});
    Destroy(gone.GetObject());
    game.Run(0.1);
    auto& younger = Place("Undead", older.GetObject().GetPosition());
    game.Run(1);
    EXPECT_GT(older.GetObject().GetPosition().x, younger.GetObject().GetPosition().x + 0.1f);
}

TEST_F(EnemiesTest, AGiantsBannerSaysWhatSetsHimApart) {
    LogCapture log;  // the enemies that he calls need a level, and there is none
    auto& banner = *Find<Template>("BossBanner").Instantiate().Get<UIBossFight>();
    const std::pair<const char*, const char*> giants[] = {
        {"TollmanBoss", ""}, {"StagmanBoss", "Leaps from afar"}, {"PloughmanBoss", "Twice as fast"},
        {"CitymanBoss", "Strikes twice as often"}, {"NightriderBoss", "Leaps from afar\nCalls others to help"}};
    for (auto [kind, traits] : giants) {
        TheBattle().finalBoss->SetValue(&Place(kind, {0, 0, 30}).GetObject());
        EXPECT_EQ(banner.traitsText->GetText(), traits) << kind;
    }
    EXPECT_TRUE(WorldMarks::AreBarsHidden()) << "nothing floats by itself while the camera is with him";
    EXPECT_TRUE(RunUntil(game, [] { return !WorldMarks::AreBarsHidden(); }));
}

}  // namespace
