// What fired perks do to enemies and to the hero.
#include "engine/figure/Animator.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/hero/battle/DodgeController.h"
#include "game/hero/battle/Hero.h"
#include "game/hero/weapons/WeaponController.h"
#include "game/level/BattleBoard.h"
#include "game/level/bank/BankDoor.h"
#include "game/level/enemies/ailments/BurnEffect.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "game/perks/cast/PerkAreaQuery.h"
#include "game/perks/cast/PerkProjectile.h"
#include "game/perks/runtime/PerkAreaRuntime.h"
#include "game/perks/runtime/PerkRuntime.h"
#include "tests/PerkInBattle.h"
#include "tests/RunUntil.h"

namespace {

using StrikesTest = PerkInBattle;

// Each caster gets an enemy with health to outlast any blow, eight seconds to play out, and then
// the end of the slot. The single end is counted after that signal, so a perk that has ended by
// itself must not report a second end when the slot closes.
TEST_F(StrikesTest, EachEndsOnceAndLeavesNobodyHeldUp) {
    for (const char* caster : {"MedkitCaster", "AdrenalineCaster", "DodgePillCaster", "AttackSpeedPillCaster", "LifeDrainCaster", "GrenadeCaster",
                               "ToxicGasCaster", "FlashBombCaster", "OrbitalLaserCaster", "MiniNukeCaster", "NapalmCaster", "AirstrikeCaster", "BearTrapCaster",
                               "OilBarrelCaster", "GravityBombCaster", "MolotovCaster", "DynamiteCaster", "ScrapMissileCaster"}) {
        SCOPED_TRACE(caster);
        auto& enemy = Ahead({0, 0, 4}, 1e9);
        PerkSO& perk = MakePerk(caster, 3);
        int ended = 0;
        perk.OnEndPerk.Register(&perk, [&](const Ref<PerkSO>&) { ++ended; });
        Fire(perk);
        int seenToEnd = 0, runtimes = 0;
        // The eight seconds pass in slices of 0.1 s, because a runtime can be listened to only
        // while it exists. Handlers go to the first batch found and to no later one, as runtimes
        // is no longer 0; otherwise the same object would be registered on and counted again in
        // each slice.
        for (int i = 0; i < 80; ++i) {
            game.Run(0.1);
            if (auto all = TheWorld().FindAll<PerkRuntime>(); runtimes == 0 && !all.empty())
                for (auto* one : all) {
                    ++runtimes;
                    one->onEnd.Register(&perk, [&] { ++seenToEnd; });
                }
        }
        TheBattle().onEndSlot->Raise();
        game.Run(8);
        EXPECT_EQ(ended, 1);
        // A perk that puts no runtime into the world passes with 0 on both sides.
        EXPECT_EQ(seenToEnd, runtimes);
        EXPECT_EQ(perk.State(), PerkState::Cooldown);
        EXPECT_TRUE(TheWorld().FindAll<PerkRuntime>().empty());
        EXPECT_FALSE(enemy.ailments->IsStunned());
        EXPECT_EQ(enemy.ailments->IsSlowed(), std::string_view(caster) == "BearTrapCaster") << "only its teeth have left a wound";
        Destroy(enemy.GetObject());
        game.Run(0.1);
    }
}

// The first two enemies stand within a strike's reach, the second a metre aside and half a metre
// farther; the third stands nine metres behind the first. A strike takes 50 of 1000, and with a
// tolerance of 1 a second blow to the same enemy would fail as surely as a missing one.
TEST_F(StrikesTest, AStrikeTakesItsValueOnceFromEachWhomItReaches) {
    const std::pair<const char*, float> cases[] = {{"AirstrikeCaster", 7}, {"GrenadeCaster", 7}, {"MiniNukeCaster", 7},
                                                   {"LifeDrainCaster", 3}, {"DynamiteCaster", 7}, {"ScrapMissileCaster", 7}};
    for (auto [caster, away] : cases) {
        SCOPED_TRACE(caster);
        EnemyController* enemies[] = {&Ahead({0, 0, away}), &Ahead({1, 0, away + 0.5f}, 1000, "Brute"), &Ahead({0, 0, away + 9})};
        Fire(MakePerk(caster));
        game.Run(5);
        for (int i = 0; i < 3; ++i) EXPECT_NEAR(double(enemies[i]->Health()), i < 2 ? 950 : 1000, 1) << i;
        for (auto* one : enemies) Destroy(one->GetObject());
        game.Run(0.1);
    }
}

/// A flash bomb stuns giants, too, unless its data spare them: it is they who hurt the hero, while other enemies fall anyway.
TEST_F(StrikesTest, AFlashHoldsAGiant) {
    // Both get the same flash, so the undead serves as the measure: once he is stunned, the
    // giant's state must be settled, too.
    auto &undead = Ahead({1, 0, 4}, 1e9), &giant = Ahead({0, 0, 4}, 1e9);
    giant.enemyType = EnemyType::Boss;
    for (bool isSpared : {true, false}) {
        Fire(MakePerk("FlashBombCaster", 3));
        // The area must exist before its data can be changed, and the flag must be set before the
        // flash takes effect. So the test stops at the first moment when the area is found.
        ASSERT_TRUE(RunUntil(game, [] { return TheWorld().Find<PerkAreaRuntime>(); }));
        TheWorld().Find<PerkAreaRuntime>()->finish[0].allowBossStun = !isSpared;
        EXPECT_TRUE(RunUntil(game, [&] { return undead.ailments->IsStunned(); }));
        EXPECT_EQ(giant.ailments->IsStunned(), !isSpared);
        // The stun has to run out before the second pass. If the undead were still held, the wait
        // for his stun would return at once, before the new flash had done anything to the giant.
        game.Run(8);
    }
}

/// The damage on a perk's card is the one that shows over the enemy, also after upgrades: helpers once struck as on the first day.
TEST_F(StrikesTest, EachPerkHurtsAsItsCardSays) {
    // Hero damage and the common multiplier are set before any perk is initialized, so that the
    // card and the blow have the same figures to start from.
    TheHero().heroDamage->SetValue(100);
    Find<PerkValuesHelperSO>("PerkValues").perkMultiplier = 5;
    int fired = 0;
    for (auto& behaviour : Statics<Content>().All<PerkBehaviourSO>()) {
        PerkSO& perk = *behaviour->perk;
        if (perk.unit != PerkValueUnit::Damage && perk.unit != PerkValueUnit::DamageTwice) continue;
        SCOPED_TRACE(perk.name);
        auto record = std::make_shared<PerkSave>();
        record->Level = 30;
        perk.Initialize(record);
        // The card's text is the standard for two checks: the description must contain it, and a
        // hit formatted by KV_KiloFormat must read the same. Comparing texts leaves both sides
        // with the same rounding.
        std::string card = perk.GetValueText(perk.Value());
        EXPECT_NE(perk.PerkDescription().find(card), std::string::npos) << perk.PerkDescription();
        auto& enemy = Ahead({0, 0, 5}, 1e9);
        bool isSo = false;
        // One matching hit is enough, and isSo stays true afterwards. Smaller or larger hits of
        // the same perk do no harm to the result.
        enemy.Get<DamageController>()->Register(&enemy, [&](const DamageInfo& hit) { isSo |= KV_KiloFormat::FormatStrength(double(hit.Damage())) == card; });
        game.Run(1);  // the hero goes up to him
        Fire(perk);
        EXPECT_TRUE(RunUntil(game, [&] { return isSo; }, 12)) << card;
        // Perks that last are ended here, and the eight seconds let their remains go, so that no
        // late hit falls on the next perk's enemy.
        TheBattle().onEndSlot->Raise();
        Destroy(enemy.GetObject());
        game.Run(8);
        ++fired;
    }
    // The unit filter above could skip everything and the loop would still pass, so the number of
    // perks really fired has a lower bound.
    EXPECT_GE(fired, 17);
}

/// Haste lasts as long as the perk's card says, and quickens the hero's attacks as much.
TEST_F(StrikesTest, HasteIsWhatItsCardSays) {
    // The wait in each row is the share of the weapon's usual pause that is left under haste: 0.6
    // for the pill, whose card says 40%, and 0.05 for adrenaline. Seconds is how long attacks are
    // counted, for adrenaline just under the 3.84 s on its card.
    auto& enemy = Ahead({0, 0, 5}, 1e12);
    for (auto [name, weapon, seconds, wait] : {std::tuple{"AttackSpeedPill", "Pistol", 7.f, 0.6f}, {"Adrenaline", "Sniper", 3.8f, 0.05f}}) {
        PerkSO& perk = Find<PerkSO>(name);
        EXPECT_EQ(perk.GetValueText(perk.Value()), wait == 0.6f ? "40%" : "3.84 s");
        auto& data = Find<WeaponData>(weapon);
        TheHero().equippedWeapon->SetValue(&data);
        game.Run(3);
        int attacks = 0;
        hero->GetHero()->CurrentWeapon()->OnAttack.Register(&enemy, [&] { ++attacks; });
        Fire(perk);
        game.Run(seconds);
        // Attacks times the shortened pause should fill the measured time. With a usual pause of
        // 0.5 s, for instance, the pill leaves 0.3 s, and 23 attacks in 7 s give 23 * 0.3 / 7 =
        // 0.99.
        EXPECT_NEAR(float(attacks) * wait * data.GetWait() / seconds, 1, 0.1) << name;
        game.Run(20);
    }
}

/// All shapes are four metres wide and lie round the hero; a cone opens before him.
TEST_F(StrikesTest, AShapeDecidesWhomItReaches) {
    // The distances are 3, 3.2, 3.3 and 5.1 metres, so a circle of 4 takes the first three. The
    // box takes the last as well, since 3.6 is below 4 on both axes. Seen from the hero, the third
    // stands 52 degrees aside and the fourth 45, and the cone leaves both out.
    EnemyController* enemies[] = {&Ahead({0, 0, 3}), &Ahead({1.2f, 0, 3}), &Ahead({2.6f, 0, 2}), &Ahead({3.6f, 0, 3.6f})};
    enemies[3]->GetObject().Add<SphereCollider>();  // another part of his body
    struct { PerkColliderShape shape; std::array<bool, 4> reached; } cases[] = {{PerkColliderShape::NoAoE, {}},
                                                                                 {PerkColliderShape::Cylinder, {true, true, true}},
                                                                                 {PerkColliderShape::RectangularCuboid, {true, true, true, true}},
                                                                                 {PerkColliderShape::Cone, {true, true}}};
    Vector3 here = hero->GetObject().GetPosition();
    for (auto& [shape, reached] : cases) {
        auto found = PerkAreaQuery::QueryEnemies(shape, LayerMask::Of(Layer::Enemy), here, {0, 0, 1}, here, 4);
        // The count is compared with a bool, so it must be exactly 0 or 1. The fourth enemy has
        // two colliders, and listing him once for each would give 2.
        for (int i = 0; i < 4; ++i) EXPECT_EQ(std::ranges::count(found, Ref<EnemyTarget>(enemies[i])), reached[i]) << EnumName(shape) << " " << i;
    }
    // These hundred join the three whom the cylinder has already reached, which makes 103. A
    // result buffer of fixed size would cut the number short.
    for (int i = 0; i < 100; ++i) Ahead({0, 0, 3});
    auto found = PerkAreaQuery::QueryEnemies(PerkColliderShape::Cylinder, LayerMask::Of(Layer::Enemy), here, {}, here, 4);
    EXPECT_EQ(found.Count(), 103) << "however many there are";
}

TEST_F(StrikesTest, APerkIsThrownAtTheNearestAsFarAsItReaches) {
    Vector3 here = hero->GetObject().GetPosition();
    // The goal is measured in metres ahead of the hero, so the expected numbers can be compared
    // directly with the enemies' offsets.
    auto goal = [&](float range) { return TargetingHelper::ResolveTargetPoint(here, range, LayerMask::Of(Layer::Enemy), {0, 0, 1}).z - here.z; };
    EXPECT_NEAR(goal(3), 3, 1e-3) << "ahead, as nobody is there";
    Ahead({0, 0, 3.4f}, 1000, "Brute");
    Ahead({0, 0, 5});
    // With a range of 3 the nearest enemy, at 3.4, is out of reach, and the throw goes to its
    // limit instead. With 8 it goes to him and not to the one at 5. A range of 0 means no limit.
    for (auto [range, metres] : {std::pair(3.f, 3.f), {8.f, 3.4f}, {0.f, 3.4f}}) EXPECT_NEAR(goal(range), metres, 1e-3) << range;
}

TEST_F(StrikesTest, WhatIsThrownFliesFromTheHeroToItsGoal) {
    // Far from the world's origin a wrong start shows: something that set off from the origin
    // would measure about -60 and not lie within 2 metres of the hero.
    hero->GetObject().SetPosition({0, 0, 60});
    for (const char* caster : {"GrenadeCaster", "MolotovCaster", "DynamiteCaster", "ScrapMissileCaster", "GravityBombCaster"}) {
        auto& enemy = Ahead({0, 0, 8}, 1e9);
        // The stun keeps the enemy where he is, so the goal stays about eight metres away during
        // the flight.
        enemy.ailments->StunFor(99);
        std::vector<float> way;
        Fire(MakePerk(caster));
        for (int i = 0; i < 90; ++i) {
            game.Run(1 / 30.);
            // The place is noted relative to the hero thirty times a second, and just while
            // something is in the air; before the throw and after the landing there is no
            // projectile to find.
            if (auto* thrown = TheWorld().Find<PerkProjectile>()) way.push_back(thrown->GetObject().GetPosition().z - hero->GetObject().GetPosition().z);
        }
        // This has to be an ASSERT, as front() and back() below may not be called on an empty
        // vector.
        ASSERT_GT(way.size(), 8u) << caster << " is seen in the air";
        EXPECT_LT(std::abs(way.front()), 2) << caster;
        EXPECT_GT(way.back(), 4) << caster;
        Destroy(enemy.GetObject());
        game.Run(8);
    }
}

TEST_F(StrikesTest, ADrainTakesNoMoreThanIsLeft) {
    auto& enemy = Ahead({0, 0, 3}, 10);
    double taken = 0;
    // The reported hits are summed instead of reading the health: an enemy at zero wouldn't show
    // whether the drain had claimed its usual 50 or the 10 he had left.
    enemy.Get<DamageController>()->Register(&enemy, [&](const DamageInfo& hit) { taken += double(hit.Damage()); });
    Fire(MakePerk("LifeDrainCaster"));
    game.Run(3);
    EXPECT_NEAR(taken, 10, 0.01);
}

TEST_F(StrikesTest, ADrainThatEndsTheWaveHealsAllTheSame) {
    // The hero needs room for healing, or a heal at full health would change nothing. The slot
    // then ends 1.1 s after firing, while the drain's heal is still to come.
    HitHero(900);
    double before = Health();
    Fire(MakePerk("LifeDrainCaster"));
    game.Run(1.1);
    TheBattle().onEndSlot->Raise();
    game.Run(1);
    EXPECT_GT(Health(), before);
}

TEST_F(StrikesTest, GoesByTheBattlesTime) {
    auto& enemy = Ahead({0, 0, 3});
    auto& speed = *TheBattle().battleSpeed;
    speed.SetValue(0);
    Fire(MakePerk("AirstrikeCaster"));
    game.Run(3);
    EXPECT_NEAR(double(enemy.Health()), 1000, 1) << "it stands still with the battle";
    // Time now runs double: 0.4 s make 0.8 s of battle, too little for the strike, and 0.2 s more
    // bring it to 1.2. The three seconds at speed 0 must have added nothing.
    speed.SetValue(2);
    game.Run(0.4);
    EXPECT_NEAR(double(enemy.Health()), 1000, 1);
    game.Run(0.2);
    EXPECT_NEAR(double(enemy.Health()), 950, 1) << "a second of battle time";
}

TEST_F(StrikesTest, StunsAndShieldsLastAsLongAtAnySpeed) {
    auto& enemy = Ahead({0, 0, 3});
    TheBattle().battleSpeed->SetValue(2);
    Fire(MakePerk("VestCaster", 10, 2));
    // The two stuns add up to 1.5 + 1 = 2.5 s. If they went by battle time, at speed 2 they would
    // be over after 1.25 s, and the first look would fail.
    for (float seconds : {1.5f, 1.f}) enemy.ailments->StunFor(seconds);
    for (bool isOver : {false, true}) {
        // The looks come after 2.4 s and, another 2.0 s later, after 4.4 s: the first while both
        // vest and stun still hold, the second when both must be over.
        game.Run(2.4 - 0.4 * isOver);
        EXPECT_EQ(HitHero(10) > 0, isOver);
        EXPECT_EQ(!enemy.ailments->IsStunned(), isOver) << "the second adds what is left of the first";
        // A stunned enemy's animation is frozen at 0, and afterwards it must return to the
        // battle's speed, which is 2 here, and not to 1.
        EXPECT_EQ(enemy.animator->speed, isOver ? 2 : 0);
    }
    // Forty stuns of half a second would make 20 s if they were simply added. That he is free
    // after 11 shows that the sum has an upper limit.
    for (int hit = 0; hit < 40; ++hit) enemy.ailments->StunFor(0.5f);
    game.Run(11);
    EXPECT_FALSE(enemy.ailments->IsStunned()) << "the hero would wait for ever for whom he can't reach";
}

TEST_F(StrikesTest, CloudsAndFiresHurtAgainAndAgain) {
    struct Case { const char* caster; double least, most; };
    for (auto& [caster, least, most] : {Case{"ToxicGasCaster", 100, 175}, Case{"OrbitalLaserCaster", 250, 350}, Case{"NapalmCaster", 250, 600}}) {
        auto& enemy = Ahead({0, 0, 3});
        Fire(MakePerk(caster));
        game.Run(7);
        // The middle of the range with half its width as tolerance makes one check of two bounds:
        // 100 to 175 becomes 137.5 with 37.5 to either side.
        EXPECT_NEAR(1000 - double(enemy.Health()), (least + most) / 2, (most - least) / 2) << caster;
        Destroy(enemy.GetObject());
        game.Run(0.1);
    }
}

TEST_F(StrikesTest, TheyDoSoAsOftenAtAnySpeedAndOnASlowDevice) {
    for (auto* caster : {"ToxicGasCaster", "MolotovCaster", "OrbitalLaserCaster"}) {
        double usual = 0;
        for (auto [speed, frame] : {std::pair(1.f, 0.02), {1, 0.2}, {2, 0.02}, {3, 0.033}}) {
            TheBattle().battleSpeed->SetValue(speed);
            auto& enemy = Ahead({0, 0, 3});
            Fire(MakePerk(caster, 50, 4));
            // The loop counts battle time, not real time, so each pass covers about the same eight
            // seconds: at speed 3 a picture of 0.033 s counts as 0.099, and 81 pictures are
            // needed.
            for (double passed = 0; passed < 8; passed += speed * frame) game.StepToPicture(frame);
            double taken = 1000 - double(enemy.Health());
            // The first pass, at usual speed with short pictures, sets the measure for the other
            // three. If a perk did no damage at all, 0 / 0 would fail the check as well.
            if (usual == 0) usual = taken;
            EXPECT_NEAR(taken / usual, 1, 0.07) << caster << " at speed " << speed << ", a picture in " << frame;
            Destroy(enemy.GetObject());
            game.Run(2);
        }
    }
}

TEST_F(StrikesTest, FireHurtsAlsoWhileTheHeroGetsStronger) {
    auto& enemy = Ahead({0, 0, 4}, 1e9);
    enemy.ailments->StunFor(99);
    int burns = 0;
    // Hits of 10 or less are left out of the count, so that weak ones can't pass for the fire's.
    enemy.Get<DamageController>()->Register(&enemy, [&](const DamageInfo& hit) { burns += double(hit.Damage()) > 10; });
    Fire(MakePerk("NapalmCaster", 50, 6));
    // The hero's damage grows by 5% every 0.4 s while the fire burns. A fire that started its
    // count anew at each change would never reach three hits; the upper bound on the damage then
    // ends the loop.
    for (auto& damage = *TheHero().heroDamage; burns < 3 && damage.GetValue() < 2e-3; game.Run(0.4)) damage.SetValue(damage.GetValue() * 1.05);
    EXPECT_EQ(burns, 3);
}

TEST_F(StrikesTest, OilBurnsOnceSomebodyBringsFire) {
    // Fire comes to the oil in two ways: first from an enemy who burns while standing in it, then
    // from a bottle's fire set down at the same place.
    for (bool isBottle : {false, true}) {
        auto& enemy = Ahead({0, 0, 4}, 1e9);
        enemy.ailments->StunFor(99);
        Fire(MakePerk("OilBarrelCaster", 50, 20));
        game.Run(3);
        auto* oil = TheWorld().Find<PerkRuntime>();
        ASSERT_TRUE(oil);
        auto isBurning = [&] { return oil->GetObject().FindChild("Flames")->IsActiveSelf(); };
        EXPECT_FALSE(isBurning());
        EXPECT_EQ(enemy.ailments->GetBurnVulnerabilityMultiplier(), 1.5f);
        Vector3 place = oil->GetObject().GetPosition();
        PerkExecutionContext bottle{.owner = &hero->GetObject(), .duration = 2, .colliderSize = 1, .data = &MakePerk("MolotovCaster")};
        // The bottle's runtime is set up directly at the oil's place, without a throw, so that the
        // result doesn't depend on where a bottle would land.
        if (isBottle) Find<Template>("Molotov").Instantiate().Get<PerkRuntime>()->Setup(bottle, place);
        else enemy.Get<BurnEffect>()->ActiveBurn({.Damage = 1});
        game.Run(0.3);
        EXPECT_TRUE(isBurning());
        EXPECT_TRUE(enemy.ailments->IsSlowed());
        // Slowness and the higher burn damage belong to standing in the oil. Nine metres away both
        // must be gone within 0.3 s, with the factor back at exactly 1.
        enemy.GetObject().SetPosition(place + Vector3(0, 0, 9));
        game.Run(0.3);
        EXPECT_FALSE(enemy.ailments->IsSlowed()) << "he has left it";
        EXPECT_EQ(enemy.ailments->GetBurnVulnerabilityMultiplier(), 1);
        Destroy(enemy.GetObject());
        // The old oil must be gone before the next pass, whose Find takes whatever runtime it
        // meets.
        TheBattle().onEndSlot->Raise();
        game.Run(8);
    }
}

TEST_F(StrikesTest, OnlyAFireBottleHurtsMoreInOil) {
    // The three throws are a bottle at a plain enemy, a bottle at one with a burn factor of 0.5 on
    // top, and a grenade at one with the same factor. The greatest single hit of each is kept, so
    // the number of hits doesn't matter.
    double taken[3] = {};
    for (int i = 0; i < 3; ++i) {
        auto& enemy = Ahead({0, 0, 7}, 1e9);
        enemy.ailments->StunFor(99);
        if (i > 0) enemy.ailments->ApplyBurnVulnerabilityFactor(0.5f, 99);
        enemy.Get<DamageController>()->Register(&enemy, [&](const DamageInfo& hit) { taken[i] = std::max(taken[i], double(hit.Damage())); });
        Fire(MakePerk(i < 2 ? "MolotovCaster" : "GrenadeCaster"));
        game.Run(2);
        Destroy(enemy.GetObject());
        game.Run(8);
    }
    EXPECT_GT(taken[0], 0);
    EXPECT_NEAR(taken[1], taken[0] * 1.5, 0.01);
    EXPECT_NEAR(taken[2], 50, 0.01);
}

TEST_F(StrikesTest, ABlackHoleDragsThemIn) {
    // The first two begin about 3.2 metres apart and must come within 1.6 of each other, while
    // still unhurt; the damage follows within the next two seconds.
    auto &near = Ahead({0, 0, 3}), &beside = Ahead({3, 0, 4}), &far = Ahead({0, 0, 12});
    Vector3 farPlace = far.GetObject().GetPosition();
    Fire(MakePerk("GravityBombCaster"));
    game.Run(2.5);
    EXPECT_LT(glm::distance(near.GetObject().GetPosition(), beside.GetObject().GetPosition()), 1.6f);
    EXPECT_NEAR(double(beside.Health()), 1000, 1) << "it bursts at its end";
    game.Run(2);
    EXPECT_NEAR(double(beside.Health()), 950, 1);
    EXPECT_LT(glm::distance(far.GetObject().GetPosition(), farPlace), 0.01f) << "out of its reach";
}

TEST_F(StrikesTest, ABlackHoleBurstsWhenTheHeroGoesBy) {
    auto& near = Ahead({0, 0, 3});
    Fire(MakePerk("GravityBombCaster"));
    game.Run(2.5);
    // The hole must not have burst yet. Otherwise the loss of health below would say nothing about
    // the hero's passing it.
    ASSERT_NEAR(double(near.Health()), 1000, 1);
    SceneObject& hole = TheWorld().FindAll<PerkRuntime>().at(0)->GetObject();
    hero->GetObject().SetPosition(hole.GetPosition() + Vector3(0, 0, 1));
    game.Run(0.1);
    EXPECT_NEAR(double(near.Health()), 950, 1);
}

TEST_F(StrikesTest, ABlackHoleLeavesADoorInItsWall) {
    // The door has a damage controller like an enemy, so the hole reaches it, too. It must take
    // the blow of 50 once and yet stay in place.
    SceneObject& vault = Find<Template>("BankVault").Instantiate(hero->GetObject().GetPosition() + Vector3(0, 0, 5));
    auto& door = *vault.GetInChildren<BankDoor>();
    double taken = 0;
    door.damageController->Register(&door, [&](const DamageInfo& hit) { taken += double(hit.Damage()); });
    Vector3 place = door.GetObject().GetPosition();
    Fire(MakePerk("GravityBombCaster"));
    game.Run(4.5);
    EXPECT_LT(glm::distance(door.GetObject().GetPosition(), place), 0.1f);
    EXPECT_NEAR(taken, 50, 1);
}

TEST_F(StrikesTest, WhatTheHeroLeavesBehindEnds) {
    Ahead({0, 0, 3}, 1e9);
    PerkSO& perk = MakePerk("NapalmCaster");
    Fire(perk);
    game.Run(2);
    EXPECT_EQ(perk.State(), PerkState::Active);
    SceneObject& fire = TheWorld().FindAll<PerkRuntime>().at(0)->GetObject();
    // The fire is moved thirty metres back instead of letting the hero run. The perk must go to
    // its cooldown at once, while the fire itself may take a little longer to vanish.
    fire.SetPosition(fire.GetPosition() - Vector3(0, 0, 30));
    game.Run(0.1);
    EXPECT_EQ(perk.State(), PerkState::Cooldown);
    EXPECT_TRUE(RunUntil(game, [&] { return TheWorld().FindAll<PerkRuntime>().empty(); }));
}

TEST_F(StrikesTest, WhatIsThrownBurstsOnWhateverItMeets) {
    for (bool isInTheWay : {false, true}) {
        auto &thrown = TheWorld().Create("Thrown"), &wall = TheWorld().Create("Wall");
        // In the first pass the wall is a bare object without a collider, so nothing stops the
        // flight; in the second its trigger alone must be enough.
        if (isInTheWay) wall.Add<BoxCollider>().isTrigger = true;
        wall.SetPosition({0, 20, 5});
        thrown.SetPosition({0, 20, 0});
        thrown.Add<SphereCollider>();
        thrown.Add<PerkProjectile>().Setup({}, {0, 20, 20}, 10, 0, nullptr, {});
        // The reference reads as empty once the object is destroyed, which the plain C++ reference
        // above couldn't tell.
        Ref<SceneObject> flies = &thrown;
        game.Run(1);
        EXPECT_EQ(!flies, isInTheWay);
        game.Run(1.5);
        EXPECT_FALSE(flies) << "it has landed";
        Destroy(wall);
    }
}

TEST_F(StrikesTest, WhileTheHeroRunsTrapsFallBeforeWhoeverComes) {
    auto& enemy = Ahead({0, 0, 20});
    PerkSO& perk = MakePerk("BearTrapCaster");
    perk.colliderSize = 0.8f;
    Fire(perk);
    game.Run(2);
    auto traps = TheWorld().FindAll<PerkRuntime>();
    EXPECT_EQ(traps.size(), 3u);
    for (auto* trap : traps) EXPECT_NEAR(enemy.GetObject().GetPosition().z - trap->GetObject().GetPosition().z, 3, 0.1);
}

TEST_F(StrikesTest, ATrapCatchesOne) {
    // The second enemy stands half a metre from the first, close enough to be caught by mistake.
    // He must keep his full health even though two more traps lie there.
    auto &first = Ahead({0, 0, 4}), &second = Ahead({0.3f, 0, 4.4f});
    PerkSO& perk = MakePerk("BearTrapCaster");
    perk.colliderSize = 0.8f;
    game.Run(0.5);  // the hero stands and fights: the traps fall at the enemies' feet
    Fire(perk);
    game.Run(3);
    EXPECT_NEAR(double(first.Health()), 950, 1);
    EXPECT_EQ(first.ailments->Pace(), 0.5f);
    EXPECT_NEAR(double(second.Health()), 1000, 1);
    EXPECT_EQ(perk.State(), PerkState::Active) << "two still lie there";
    game.Run(9);
    EXPECT_TRUE(first.ailments->IsSlowed()) << "as long as he lives";
}

TEST_F(StrikesTest, TheHeroIsShieldedDodgesAndHeals) {
    PerkSO &vest = MakePerk("VestCaster", 10, 5), &dodging = MakePerk("DodgePillCaster", 100), &medkit = MakePerk("MedkitCaster", 30);
    Fire(vest);  // 100 points, as he has 1000
    game.Run(0.5);
    EXPECT_NEAR(HitHero(10), 10, 0.01) << "he is still putting it on";
    game.Run(0.6);
    // The vest holds 100 points: 60 and 39.5 leave half a point, and that still swallows the whole
    // hit of 500. The next one goes through, though the perk stays active until its time is over.
    for (double damage : {60., 39.5, 500.}) EXPECT_NEAR(HitHero(damage), 0, 0.01) << "the hit that breaks it, too";
    EXPECT_EQ(vest.State(), PerkState::Active) << "its time isn't over yet";
    EXPECT_NEAR(HitHero(500), 500, 0.01);

    // In the first pass the pill wears off and a hit takes 100. Then he gets a dodge chance of 1
    // from elsewhere, and in the second pass the pill's end must take back its own share and leave
    // that one, so the hit takes 0.
    for (double taken : {100, 0}) {
        Fire(dodging);
        game.Run(1.1);
        EXPECT_NEAR(HitHero(100), 0, 0.01);
        game.Run(2.1);
        EXPECT_NEAR(HitHero(100), taken, 0.01) << "what another one gave him stays";
        hero->Get<DodgeController>()->AddDodgeChange(1);
    }

    Skill(SkillType::PS_HLT_IMP).DebugActive(100, 0);
    double before = Health();
    Fire(medkit);
    game.Run(1.1);
    // The medkit gives 30 percent, so 600 points mean that it reckons with 2000, twice the 1000 he
    // had before the skill.
    EXPECT_NEAR(Health() - before, 600, 1) << "of all that he has, not of what he had before his training";
}

TEST_F(StrikesTest, AMedkitHelpsOtherHealingUntilItsOwnEnd) {
    HitHero(900);
    Fire(MakePerk("MedkitCaster", 1, 6));
    Fire(MakePerk("LifeDrainCaster", 1));
    // The medkit is set to last 6 s. After four, a heal of 100 brings 150; after eight it brings
    // 100 again. The drain fired alongside must not cut this help short.
    for (double healed : {150, 100}) {
        game.Run(4);
        double before = Health();
        hero->health->Heal(100, false, true);
        EXPECT_NEAR(Health() - before, healed, 0.1);
    }
}

TEST_F(StrikesTest, APillQuickensHimToItsEndWhileAdrenalineFades) {
    auto& enemy = Ahead({0, 0, 2}, 1e12);
    TheHero().heroDamage->SetValue(1e6);
    auto strike = [&] {  // for six seconds
        double before = double(enemy.Health());
        game.Run(6);
        return before - double(enemy.Health());
    };
    game.Run(2);
    // Damage in six seconds without any perk is the measure, taken after two seconds in which the
    // fight gets going.
    double usual = strike();
    for (const char* caster : {"AttackSpeedPillCaster", "AdrenalineCaster"}) {
        Fire(MakePerk(caster, 200, 13));
        game.Run(1.1);
        // The initializers run from left to right, so these are two successive windows of six
        // seconds. After the 1.1 s for taking it they nearly fill the 13 s that the perk is set to
        // last.
        double first = strike(), then = strike();
        EXPECT_GT(first, 1.8 * usual) << caster;
        // Both parts must agree: the second window falls below 80% of the first with adrenaline,
        // and must not do so with the pill.
        EXPECT_EQ(then < 0.8 * first, std::string_view(caster) == "AdrenalineCaster") << caster << ' ' << first << ' ' << then;
        game.Run(3);
        EXPECT_NEAR(strike(), usual, 0.2 * usual) << caster;
    }
}

}  // namespace
