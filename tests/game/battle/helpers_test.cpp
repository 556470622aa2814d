// Helpers that perks call into the battle: they fight, they can fall, and they leave.
#include "engine/figure/FigureModel.h"
#include "engine/view/camera/Camera.h"
#include "game/core/RunBoard.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "game/level/BattleBoard.h"
#include "game/perks/units/PerkUnit.h"
#include "tests/PerkInBattle.h"
#include "tests/RunUntil.h"

namespace {

class HelpersTest : public PerkInBattle {
protected:
    int ended = 0;

    void SetUp() override {
        PerkInBattle::SetUp();
        Find<PerkValuesHelperSO>("HelperValues").perkMultiplier = 1e5f;
        auto& eye = TheWorld().Create("Eye");
        eye.SetPosition({0, 7, -11});
        eye.SetDegrees({20, 0, 0});
        eye.Add<Camera>();
    }
    PerkSO& Call(const std::string& caster, float seconds) {
        PerkSO& perk = MakePerk(caster, 50, seconds);
        perk.otherValueA = 3;  // what a bite takes; a helicopter's seconds between two bursts
        ended = 0;
        perk.OnEndPerk.Register(&perk, [this](const Ref<PerkSO>&) { ++ended; });
        Fire(perk);
        return perk;
    }
    static std::vector<PerkUnit*> Units() { return TheWorld().FindAll<PerkUnit>(); }
    static const std::vector<Ref<SceneObject>>& Targets() { return TheBattle().allyUnits->View(); }
    void Slay(const Ref<SceneObject>& unit) { unit->Get<DamageController>()->HitDamage({DamageOrigin::Zombie, 1e12, false}); }

    static bool IsInPicture(const PerkUnit* unit) {
        auto* eye = Camera::GetMain();
        Vector3 middle = unit->GetObject().GetInChildren<FigureModel>()->GetBounds().middle;
        return eye->Shows({middle, 0}) && glm::distance(eye->GetObject().GetPosition(), middle) < 50;
    }
    /// Runs the game until the helpers have gone. True if none of them vanished before the player's eyes.
    bool SeeThemOff(float seconds) {
        bool wasSeen = false;
        for (float time = 0; time < seconds && !Units().empty(); time += 0.05f) {
            wasSeen = std::ranges::any_of(Units(), IsInPicture);
            game.Run(0.05);
        }
        return Units().empty() && !wasSeen;
    }
};

TEST_F(HelpersTest, EachComesFightsAndLeavesThePicture) {
    for (const char* caster : {"BikerCaster", "DogsCaster", "DroneCaster", "HelicopterCaster", "FlagRunnerCaster", "JuggernautCaster", "ShieldSquadCaster"}) {
        SCOPED_TRACE(caster);
        auto& enemy = Ahead({0, 0, 6}, 1e6);
        PerkSO& perk = Call(caster, 6);
        game.Run(5.8);
        EXPECT_LT(double(enemy.Health()), 1e6 - 2.9);
        EXPECT_EQ(perk.State(), PerkState::Active);
        game.Run(std::string_view(caster) == "ShieldSquadCaster" ? 2.6 : 0.4);  // helpers who are brought have their whole time from then on
        EXPECT_EQ(perk.State(), PerkState::Cooldown);
        EXPECT_TRUE(Targets().empty()) << "nobody attacks who leaves";
        EXPECT_TRUE(SeeThemOff(15));
        EXPECT_EQ(ended, 1);
        Destroy(enemy.GetObject());
        game.Run(0.1);
    }
}

TEST_F(HelpersTest, NobodyStandsInsideTheShieldSquadsVan) {
    auto& enemy = Ahead({2.5f, 0, 10}, 1e6);
    Call("ShieldSquadCaster", 6);
    game.Run(1.4);
    EXPECT_LT(enemy.GetObject().GetPosition().x, 1.5f);
}

TEST_F(HelpersTest, APerkEndsWithTheFirstWhoFallsButASquadWithItsLast) {
    struct Case { const char* caster; std::size_t count; };
    const Case cases[] = {{"DogsCaster", 2}, {"DroneCaster", 1}, {"FlagRunnerCaster", 1}, {"JuggernautCaster", 1},
                          {"ShieldSquadCaster", 3}, {"ShieldSquadCaster", 3}};
    for (auto& [caster, count] : cases) {
        SCOPED_TRACE(caster);
        PerkSO& perk = Call(caster, 30);
        game.Run(4);
        auto squad = Targets();
        ASSERT_EQ(squad.size(), count);
        for (auto& unit : squad) {
            bool isOver = unit != squad[0] && std::string_view(caster) != "ShieldSquadCaster";
            EXPECT_EQ(perk.State(), isOver ? PerkState::Cooldown : PerkState::Active);
            Slay(unit);
            Slay(unit);
        }
        EXPECT_EQ(ended, 1);
        perk.ChangeState(PerkState::Ready);
        game.Run(6);
        EXPECT_TRUE(Units().empty());
        EXPECT_EQ(perk.State(), PerkState::Ready) << "what is left of them doesn't end it again";
    }
}

TEST_F(HelpersTest, ABikerWhoHasDrawnShootsOnWhileTheNextIsFarther) {
    auto& first = Ahead({-2, 0, 6}, 1);
    auto& next = Ahead({-2, 0, 26}, 1e6);
    int shots = 0;
    next.Get<DamageController>()->Register(&next, [&](const DamageInfo&) { ++shots; });
    Call("BikerCaster", 20);
    ASSERT_TRUE(RunUntil(game, [&] { return first.Died(); }));
    game.Run(3);
    EXPECT_EQ(shots, 5) << "one each 0.6 s";
}

TEST_F(HelpersTest, ABikerStopsLevelWithTheFirstAndRollsBackToTheNearest) {
    auto& far = Ahead({2, 0, 12}, 1e6);
    Call("BikerCaster", 20);
    auto gap = [&](const EnemyController& enemy) { return Units()[0]->GetObject().GetPosition().z - enemy.GetObject().GetPosition().z; };
    game.Run(5);
    EXPECT_NEAR(gap(far), 0, 0.6);
    auto& near = Place("Undead", Units()[0]->GetObject().GetPosition() + Vector3(0, 0, -3), 1e6);
    game.Run(1.5);
    EXPECT_NEAR(gap(near), 0, 0.6);
}

/// In one slow frame, a hound runs farther than the biker looks to either side.
TEST_F(HelpersTest, ABikerStopsForWhomeverHeHasJustPassed) {
    auto& hound = Ahead({1, 0, 19}, 1e6);
    Call("BikerCaster", 20);
    game.Run(1.5);
    auto biker = Units()[0]->GetObject().GetPosition();
    ASSERT_LT(biker.z, hound.GetObject().GetPosition().z - 1) << "he is on his way";
    hound.GetObject().SetPosition(biker - Vector3(0, 0, 1));
    game.Run(2);
    EXPECT_NEAR(Units()[0]->GetObject().GetPosition().z, hound.GetObject().GetPosition().z, 0.6);
}

TEST_F(HelpersTest, DogsWaitBeforeTheirFirstBite) {
    auto& enemy = Ahead({0, 0, 5}, 1e6);
    enemy.ailments->ActiveStun();
    Call("DogsCaster", 20);
    auto isThere = [&](const auto& dog) { return glm::distance(dog->GetPosition(), enemy.GetObject().GetPosition()) < 1.6f; };
    ASSERT_TRUE(RunUntil(game, [&] { return std::ranges::any_of(Targets(), isThere); }));
    game.Run(0.7);
    EXPECT_EQ(enemy.HealthPercent(), 1);
    game.Run(0.8);
    EXPECT_LT(double(enemy.Health()), 1e6);
}

TEST_F(HelpersTest, ADroneCanFallWhileItFliesIn) {
    PerkSO& perk = Call("DroneCaster", 20);
    game.Run(0.5);
    ASSERT_EQ(Targets().size(), 1u);
    Slay(Targets()[0]);
    EXPECT_EQ(perk.State(), PerkState::Cooldown);
    EXPECT_TRUE(Targets().empty());
    game.Run(6);
    EXPECT_TRUE(Units().empty());
}

TEST_F(HelpersTest, ADroneKeepsItsDistance) {
    auto& enemy = Ahead({0, 0, 6}, 1e6);
    Call("DroneCaster", 20);
    game.Run(3);
    SceneObject& drone = Units()[0]->GetObject();
    for (float metres : {4.f, 0.3f}) {
        enemy.GetObject().SetPosition(drone.GetPosition() * Vector3(1, 0, 1) + Vector3(0, 0, metres));
        game.Run(0.6);
        EXPECT_NEAR(drone.GetPosition().z, enemy.GetObject().GetPosition().z - 1, 0.05) << metres;
    }
    Vector3 below = drone.GetPosition() * Vector3(1, 0, 1);
    for (float angle : {0, 1, 2, 3, 4, 5}) Ahead({}, 1e6).GetObject().SetPosition(below + 0.8f * Vector3(std::cos(angle), 0, std::sin(angle)));
    game.Run(0.1);
    Vector3 before = drone.GetPosition();
    game.Run(1 / 60.);
    EXPECT_LT(glm::distance(drone.GetPosition(), before), 0.1f) << "it doesn't jump to and fro between them";
}

TEST_F(HelpersTest, AJuggernautComesAlongIntoTheNextLevel) {
    PerkSO& perk = Call("JuggernautCaster", 12);
    game.Run(2);
    TheRun().onLevelWin->Raise();
    TheRun().gameState->SetValue(KV_GameState::GameOver);
    TheBattle().changeCamera->Raise(GameCameras::Win);
    game.Run(1);
    EXPECT_LT(Units()[0]->GetObject().GetPosition().z, hero->GetObject().GetPosition().z - 3) << "the party is filmed from ahead";
    TheRun().gameState->SetValue(KV_GameState::Playing);
    TheRun().beforeUnloadingLevel->Raise();
    hero->GetObject().SetPosition({0, 0, -50});
    TheRun().afterLoadingLevel->Raise();
    ASSERT_EQ(Targets().size(), 1u);
    EXPECT_NEAR(Targets()[0]->GetPosition().z, hero->GetObject().GetPosition().z + 4, 0.1);
    EXPECT_EQ(perk.State(), PerkState::Active);
    game.Run(10);
    EXPECT_TRUE(Targets().empty()) << "his time goes on";
}

TEST_F(HelpersTest, TheDeadTurnToWhoeverIsNearer) {
    auto& enemy = Ahead({-1.7f, 0, 7});
    enemy.OverrideStats(&Find<EnemyStats>("UndeadStats"));
    Find<PerkValuesHelperSO>("HelperValues").perkMultiplier = 0;  // or the enemy wouldn't live to do so
    Call("JuggernautCaster", 20);
    game.Run(1);
    ASSERT_EQ(Targets().size(), 1u);
    EXPECT_EQ(Targets()[0]->GetPosition().y, 0) << "he has landed";
    int hits = 0;
    Targets()[0]->Get<DamageController>()->Register(&enemy, [&](const DamageInfo&) { ++hits; });
    double before = Health();
    EXPECT_TRUE(RunUntil(game, [&] { return hits > 0; }));
    EXPECT_GE(Health(), before);
}

TEST_F(HelpersTest, AShotDroneBurstsAmongThoseBelow) {
    auto& enemy = Ahead({0, 0, 4}, 1e6);
    PerkSO& perk = Call("DroneCaster", 20);
    perk.otherValueB = 1e6;
    perk.otherValueC = 300;
    perk.otherValueTypeC = PerkOtherValueType::Percentage;
    perk.otherValueD = 3;
    game.Run(3);
    ASSERT_EQ(Targets().size(), 1u);
    auto& apart = Place("Undead", Targets()[0]->GetPosition() * Vector3(1, 0, 1) + Vector3(4, 0, 0), 1e6);
    Slay(Targets()[0]);
    game.Run(0.1);
    EXPECT_EQ(enemy.HealthPercent(), 1) << "it has still to fall";
    game.Run(0.9);
    EXPECT_NEAR(1e6 - double(enemy.Health()), 300, 1);
    EXPECT_EQ(apart.HealthPercent(), 1);
}

TEST_F(HelpersTest, TheyGoByTheBattlesTimeAndWithTheLevel) {
    auto& speed = *TheBattle().battleSpeed;
    PerkSO& perk = Call("DogsCaster", 20);
    game.Run(1);
    speed.SetValue(0);
    Vector3 place = Targets()[0]->GetPosition();
    game.Run(2);
    EXPECT_EQ(Targets()[0]->GetPosition(), place);
    speed.SetValue(2);
    TheRun().onLevelWin->Raise();
    EXPECT_EQ(perk.State(), PerkState::Cooldown);
    EXPECT_TRUE(SeeThemOff(6));
    EXPECT_EQ(ended, 1);

    Call("DogsCaster", 20);
    game.Run(1);
    TheBattle().challengeWin->Raise();
    EXPECT_TRUE(Targets().empty()) << "nor do they hide the winners of a challenge";
}

}  // namespace
