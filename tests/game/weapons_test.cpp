// The hero's weapons: how they strike, whom they hit, and how much that takes.
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "engine/system/Log.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/state/KV_GameState.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/hero/battle/Hero.h"
#include "game/hero/equipment/EquippedWeapons.h"
#include "game/hero/skills/SkillHits.h"
#include "game/hero/weapons/Bullet.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponController.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/hero/weapons/WeaponProperties.h"
#include "game/level/BattleBoard.h"
#include "game/level/GameSpeed.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "game/level/speed/InputConfiguration.h"
#include "tests/HeroInBattle.h"
#include "tests/RunUntil.h"

namespace {

class WeaponsTest : public HeroInBattle {};

/// What one attack takes from a new enemy, all pellets together. What a row does stays for the rows after it.
TEST_F(WeaponsTest, WhatABlowIsMadeOf) {
    TheHero().heroDamage->SetValue(100);
    Find<WeaponData>("Knife").AttackConfiguration.DamageMultiplier = 2;
    auto& shotgun = Find<WeaponData>("Shotgun");
    shotgun.AttackConfiguration.DamageMultiplier = 1;
    shotgun.AmountBullet = 5;
    shotgun.Angle = 1;
    Find<WeaponUpdateConfiguration>("WeaponUpdates").upgradeCoefficients[Rarity::Common] = 1.5f;
    Find<BoostSO>("DamageBoost").Values = {50};
    Find<CriticalHit>("CriticalHit").BaseValue = 100;
    struct { const char* about; std::function<void()> does; const char* enemy; double damage; } cases[] = {
        {"a knife", [] {}, "Undead", 200},
        {"of the next level", [] { EquipmentsManager::AddCards(WeaponSet::Knife, 100); WeaponManager::UpgradeWeapon(WeaponSet::Knife); }, "Undead", 300},
        {"with the boost", [] { Find<BoostSO>("DamageBoost").StartBoost(); }, "Undead", 450},
        {"trained against bosses", [] { Skill(SkillType::PS_BSS_DMG_INR).DebugActive(100, 0); }, "Undead", 450},
        {"on a boss", [] {}, "CommonBoss", 900},
        {"critical", [] { Skill(SkillType::PS_CRC_OBT).DebugActive(100, 0); }, "Undead", 900},
        {"five pellets", [] { TheHero().equippedWeapon->SetValue(&Find<WeaponData>("Shotgun")); }, "Undead", 5 * 300},
        {"trained for critical ones", [] { Skill(SkillType::PS_CRC_DMG_INR).DebugActive(100, 0); }, "Undead", 5 * 450},
    };
    for (auto& [about, does, kind, damage] : cases) {
        does();
        game.Run(1);
        auto& enemy = Place(kind, hero->GetObject().GetPosition() + Vector3(0, 0, 2), 1e6);
        ASSERT_TRUE(RunUntil(game, [&] { return enemy.HealthPercent() < 1; }));
        game.Run(0.1);
        EXPECT_NEAR(1e6 - double(enemy.Health()), damage, 0.5) << about;
        enemy.ReleaseEnemy();
    }
}

TEST_F(WeaponsTest, PelletsSpreadEvenlyRoundTheirTarget) {
    auto& shotgun = Find<WeaponData>("Shotgun");
    shotgun.AmountBullet = 3;
    shotgun.Angle = 60;
    TheHero().equippedWeapon->SetValue(&shotgun);
    game.Run(1);
    auto& enemy = Place("Undead", hero->GetObject().GetPosition() + Vector3(0, 0, 5), 1e6);
    std::vector<Bullet*> pellets;
    ASSERT_TRUE(RunUntil(game, [&] { return (pellets = TheWorld().FindAll<Bullet>()).size() == 3; }));
    std::ranges::sort(pellets, {}, [](Bullet* pellet) { return pellet->GetObject().GetAhead().x; });
    auto yaw = [](Vector3 way) { return glm::degrees(std::atan2(way.x, way.z)); };
    float straight = yaw(enemy.GetObject().GetPosition() - pellets[1]->GetObject().GetPosition());
    for (int i = 0; i < 3; ++i) EXPECT_NEAR(yaw(pellets[i]->GetObject().GetAhead()) - straight, 10 * (i - 1), 1) << i;
}

TEST_F(WeaponsTest, HisAttacksFollowEachOther) {
    auto& weapon = Find<WeaponData>("DoubleKnifeProtagonist");
    weapon.AttackConfigurations = {{.AttackCooldown = 0.5f, .DamageMultiplier = 1}, {.AttackCooldown = 0.5f, .DamageMultiplier = 3}};
    TheHero().equippedWeapon->SetValue(&weapon);
    game.Run(1);
    auto& enemy = Place("Undead", hero->GetObject().GetPosition() + Vector3(0, 0, 1.5f), 1e6);
    std::vector<double> blows;
    for (double before = 1e6; blows.size() < 3 && Time::SinceStart() < 20; before = double(enemy.Health())) {
        game.Step(1.0 / 30);
        if (double(enemy.Health()) < before) blows.push_back(before - double(enemy.Health()));
    }
    ASSERT_EQ(blows.size(), 3u);
    EXPECT_NEAR(blows[1], 3 * blows[0], 0.1 * blows[0]);
    EXPECT_NEAR(blows[2], blows[0], 0.1 * blows[0]);
}

TEST_F(WeaponsTest, TakesHisOtherWeaponWithAMovementIfHisPlayerAskedForIt) {
    for (auto [weapon, isAsked] : {std::pair{"Bow", true}, {"Pistol", false}}) {
        if (isAsked) TheHero().changedWeaponButton->SetValue(true);
        TheHero().equippedWeapon->SetValue(&Find<WeaponData>(weapon));
        bool isSeen = false;
        for (int i = 0; i < 10; ++i) {
            game.Run(0.05);
            isSeen |= hero->GetHero()->GetAnimator()->IsIn("Swap", 1);
        }
        EXPECT_EQ(isSeen, isAsked) << weapon;
        game.Run(2);
    }
}

/// The weapon has two attacks in turns: the first one takes a battle second.
TEST_F(WeaponsTest, AWeaponsStrengthIsWhatItTakesInASecond) {
    auto& weapon = Find<WeaponData>("DoubleKnifeProtagonist");
    struct { const char* second; AttackConfiguration attack; double damage, seconds; } cases[] = {
        {"stronger and sooner", {.AttackCooldown = 0.5f, .DamageMultiplier = 3}, 2, 0.75},
        {"ever faster", {.AttackCooldown = 0.5f, .DamageMultiplier = 1, .ComboAttack = true, .AttackCooldownMaximumReduction = 0.25f}, 1, 0.625},
        {"for a while", {.AttackCooldown = 9, .DamageOverTime = true, .DamageMultiplierPerTick = 0.5f, .TickInterval = 0.25f}, 0.75, 0.625}};
    for (auto& [second, attack, damage, seconds] : cases) {
        weapon.AttackConfigurations = {{.AttackCooldown = 1, .DamageMultiplier = 1}, attack};
        double counted = seconds / Find<InputConfiguration>("BattleInput").NormalSpeed;
        EXPECT_NEAR(WeaponManager::GetStrength(weapon.Weapon).seconds, counted, 1e-4) << second;
        EXPECT_NEAR(double(WeaponManager::GetPlayerDPS(weapon.Weapon)), damage / counted, 1e-4) << second;
    }
    LogCapture log;
    EXPECT_EQ(WeaponManager::GetPlayerDPS(WeaponSet::Wand), 0) << "an ally's";
    EXPECT_TRUE(log.Has("Wand"));
}

/// A new weapon keeps nothing of an earlier fight: no half-played intro, no frenzy, no attacks that were counted.
TEST_F(WeaponsTest, WhoTakesAWeaponBeginsAfresh) {
    TheHero().heroDamage->SetValue(100);
    for (SkillType counts : {SkillType::PS_ATK_TIM_HEA, SkillType::PS_KLL_TIM_HEA, SkillType::PS_ATK_TIM_MON}) Skill(counts).DebugActive(5, 10);
    auto fight = [&](WeaponSet weapon, double seconds) {
        TheHero().equippedWeapon->SetValue(WeaponManager::GetWeaponData(weapon));
        game.Run(2);
        TheRun().afterLoadingLevel->Raise();
        HitHero(900);
        std::string course;
        EnemyController* enemy = nullptr;
        for (int frame = 0; frame < 30 * seconds; ++frame) {
            if (!enemy || enemy->Died()) enemy = &Place("Undead", {0, 0, 1.5f}, 500);
            game.Step(1.0 / 30);
            course += fmt::format("{:.0f}/{:.0f}/{:.0f} ", double(enemy->Health()), Health(), Find<KV_Currency>("Money").Value());
        }
        enemy->ReleaseEnemy();
        return course;
    };
    for (WeaponSet weapon : WeaponManager::ProtagonistWeapons()) {
        std::string fresh;
        for (double before : {0.1, 0.3, 0.9, 2.3}) {
            fight(weapon, before);
            fight(weapon == WeaponSet::Knife ? WeaponSet::Bow : WeaponSet::Knife, 0.7);
            Find<KV_Currency>("Money").SetValue(0);
            std::string course = fight(weapon, 4);
            if (fresh.empty()) fresh = course;
            EXPECT_TRUE(course == fresh) << EnumName(weapon) << " after " << before;
        }
    }
}

TEST_F(WeaponsTest, AWeaponTellsWhatIsSpecialAboutIt) {
    struct { const char* property; void (*has)(WeaponData&, AttackConfiguration&); const char* figures; } cases[] = {
        {"Pierce", [](auto&, auto& attack) { attack.Penetrable = true; attack.PercentDamagePenetrable = 0.75f; }, "Then 75 damage"},
        {"Burn", [](auto&, auto& attack) { attack.BurnEffect = true; attack.BurnDamageMultiplierPerTick = 0.25f; }, "25 damage every 0.67 s"},
        {"Frenzy", [](auto&, auto& attack) { attack.ComboAttack = true; attack.AttackCooldownMaximumReduction = 0.25f; },
         "From 1 s to 0.75 s<br>0.1 s less with each attack"},
        {"Return", [](auto&, auto& attack) { attack.Throw = true; }, ""},
        {"Blast", [](auto&, auto& attack) { attack.BlastRadius = 2.5f; }, "Radius: 2.5 m"},
        {"Combo", [](auto& weapon, auto&) { weapon.MultipleAttack = true; weapon.AttackConfigurations.resize(2); }, ""},
    };
    for (auto& [property, has, figures] : cases) {
        auto& weapon = Statics<Content>().Make<WeaponData>(property);
        has(weapon, weapon.AttackConfiguration);
        auto list = Find<WeaponProperties>("WeaponFeatures").GetProperties(weapon, {.damage = 100, .seconds = weapon.GetWait()});
        ASSERT_EQ(list.size(), 1u) << property;
        EXPECT_EQ(list[0].Title, Statics<Texts>().Get(std::string("weapon.") + property));
        EXPECT_EQ(list[0].Stats, *figures ? std::vector<std::string>{figures} : std::vector<std::string>()) << property;
    }
}

/// When the target falls before the shot arrives, a missile flies on to another enemy, and a portal waits for one.
TEST_F(WeaponsTest, AShotWhoseTargetFallsTakesAnother) {
    for (auto [shot, next] : {std::pair{"MissileShot", 9.f}, {"RiftShot", 2.f}}) {
        SCOPED_TRACE(shot);
        auto &target = Place("Undead", {0, 0, 56}, 1000), &other = Place("Undead", {0, 0, 50 + next}), &far = Place("Undead", {0, 0, 70});
        SceneObject& flying = Find<Template>(shot).Instantiate(Vector3(0, 1, 50));
        flying.Get<Bullet>()->Configure({.Damage = 100, .Enemy = &target, .TargetLayer = LayerMask::Of(Layer::Enemy), .Speed = 20, .BlastRadius = 2});
        game.Run(0.1);
        target.Get<DamageController>()->HitDamage({DamageOrigin::Ally, 5000, false});
        game.Run(3);
        EXPECT_NEAR(1e9 - double(other.Health()), 100, 0.01);
        EXPECT_EQ(double(far.Health()), 1e9);
        for (auto* one : {&other, &far}) one->ReleaseEnemy();
        game.Run(0.1);
    }
}

/// In the long frames of a slow device, a missile would burst well before the enemy that it hits, or beyond.
TEST_F(WeaponsTest, AMissileBurstsAtWhomItHitsOnASlowDeviceToo) {
    for (bool isAimed : {true, false})
        for (float away : {5.5f, 6.f, 6.5f, 7.f}) {
            auto& enemy = Place("Undead", {0, 0, 50 + away});
            SceneObject& flying = Find<Template>("MissileShot").Instantiate(Vector3(0, 1, 50));
            flying.Get<Bullet>()->Configure({.Damage = 100, .Enemy = isAimed ? &enemy : nullptr,
                                             .TargetLayer = LayerMask::Of(Layer::Enemy), .Speed = 34, .BlastRadius = 2});
            for (int frame = 0; frame < 10; ++frame) game.Step(0.12);
            EXPECT_NEAR(1e9 - double(enemy.Health()), 100, 0.01) << away << (isAimed ? ", aimed" : ", met");
            enemy.ReleaseEnemy();
            game.Run(0.1);
        }
}

/// Else the hero would shoot again at an enemy who is about to be hit.
TEST_F(WeaponsTest, WhatFallsOutOfARiftDoesSoAsSoonAtDoubleSpeed) {
    for (float speed : {0.75f, 3.f}) {
        TheBattle().battleSpeed->SetValue(speed);
        auto& enemy = Place("Undead", {0, 0, 51});
        SceneObject& flying = Find<Template>("RiftShot").Instantiate(Vector3(0, 1, 50));
        flying.Get<Bullet>()->Configure({.Damage = 100, .Enemy = &enemy, .TargetLayer = LayerMask::Of(Layer::Enemy), .Speed = 34, .BlastRadius = 2});
        float seconds = 0;
        for (; enemy.Health() == 1e9 && seconds < 5; seconds += speed * 0.01f) game.Step(0.01);
        EXPECT_NEAR(seconds, 0.39, 0.06) << speed;
        enemy.ReleaseEnemy();
        game.Run(1);
    }
}

TEST_F(WeaponsTest, AnUpgradeWaitsForItsLastCard) {
    Find<WeaponUpdateConfiguration>("WeaponUpdates").costs = {0, 3, 5};
    struct { int cards, level, left; } cases[] = {{2, 1, 2}, {1, 2, 0}, {4, 2, 4}, {3, 3, 2}};
    for (auto [cards, level, left] : cases) {
        EquipmentsManager::AddCards(WeaponSet::Bow, cards);
        WeaponManager::UpgradeWeapon(WeaponSet::Bow);
        EXPECT_EQ(WeaponManager::GetWeaponLevel(WeaponSet::Bow), level);
        EXPECT_EQ(EquipmentsManager::GetAmountCards(WeaponSet::Bow), left);
    }
    EquipmentsManager::RemoveCards(WeaponSet::Bow, 3);
    EXPECT_FLOAT_EQ(EquipmentsManager::GetCardsShare(WeaponSet::Bow), 0.4f) << "nobody gives more than he has";
}

/// A listener may fail: cards that were found and levels that were paid are saved before.
TEST_F(WeaponsTest, CardsAndLevelsAreKeptBeforeAnybodyHearsOfThem) {
    auto fail = [] { throw std::runtime_error("a page fails"); };
    LogCapture log;
    EquipmentsManager::OnAddCards().Register(hero, fail);
    EquipmentsManager::OnRemoveCards().Register(hero, fail);
    EquipmentsManager::AddCards({WeaponSet::Bow, WeaponSet::Bow, WeaponSet::Bow, WeaponSet::Pistol});
    EXPECT_EQ(EquipmentsManager::GetAmountCards(WeaponSet::Pistol), 1);
    WeaponManager::UpgradeWeapon(WeaponSet::Bow);
    EXPECT_EQ(WeaponManager::GetWeaponLevel(WeaponSet::Bow), 2);
    EXPECT_EQ(EquipmentsManager::GetAmountCards(WeaponSet::Bow), 0);
    EXPECT_TRUE(log.Has("a page fails"));
}

TEST_F(WeaponsTest, WhomAShotMeetsDecidesWhatItTakes) {
    struct { const char* shot; BulletData bullet; double fromUndead, fromBoss; } cases[] = {
        {"any", {.Damage = 100}, 100, 100},
        {"made for bosses", {.Damage = 100, .BossMultiplierDamage = 3, .EnemyMultiplierDamage = 0.5f}, 50, 300},
        {"deadly, but not for a boss", {.Damage = 100, .Instantlykill = true}, 1000, 100}};
    for (auto& [shot, bullet, fromUndead, fromBoss] : cases)
        for (auto [kind, damage] : {std::pair{"Undead", fromUndead}, {"CommonBoss", fromBoss}}) {
            auto& enemy = Place(kind, {0, 0, 50}, 1000);
            HitWithBullet(bullet, enemy.GetObject());
            EXPECT_NEAR(1000 - double(enemy.Health()), damage, 0.01) << shot << ", " << kind;
            Destroy(enemy.GetObject());
        }
}

/// All enemies behind the first get the same share of the damage, however many there are, and however far behind.
TEST_F(WeaponsTest, AShotThatPiercesIsWeakerBehindTheFirst) {
    auto& bow = Find<WeaponData>("Bow");
    bow.AttackConfiguration.PercentDamagePenetrable = 0.4f;
    TheHero().equippedWeapon->SetValue(&bow);
    game.Run(1);
    float here = hero->GetObject().GetPosition().z;
    std::vector<double> hits;
    for (float ahead : {2.f, 4.f, 11.f}) {
        auto& enemy = Place("Undead", {0, 0, here + ahead});
        enemy.Get<DamageController>()->Register(&enemy, [&](const DamageInfo& hit) { hits.push_back(double(hit.Damage())); });
    }
    ASSERT_TRUE(RunUntil(game, [&] { return hits.size() >= 3; }));
    EXPECT_NEAR(hits[1] / hits[0], 0.4, 1e-3);
    EXPECT_NEAR(hits[2] / hits[0], 0.4, 1e-3);
}

TEST_F(WeaponsTest, WhatHeHasLearntDecidesWhichWeaponIsBetter) {
    auto compare = [] { return WeaponManager::Compare(WeaponSet::Katana, WeaponSet::AssaultRifle); };
    double before = compare();
    Skill(SkillType::PS_WEA_MEL_ATK_IMP).DebugActive(100, 0);
    EXPECT_NEAR(compare() / before, 2, 1e-3);
    Skill(SkillType::PS_WEA_RAN_ATS_IMP).DebugActive(75, 0);  // a quarter of the wait
    EXPECT_NEAR(compare() / before, 0.5, 1e-3);
}

/// The number of the hero's attacks, times the damage that each shows, is what the weapon's card says, whatever he has learnt.
TEST_F(WeaponsTest, EachWeaponDoesWhatItsCardSays) {
    TheHero().heroDamage->SetValue(100);
    using enum SkillType;
    for (SkillType learnt : {PS_ATK_IMP, PS_WEA_MEL_ATK_IMP, PS_ATS_IMP, PS_WEA_RAN_ATS_IMP}) Skill(learnt).DebugActive(20, 0);
    auto& input = Find<InputConfiguration>("BattleInput");
    TheBattle().battleSpeed->SetValue(input.NormalSpeed);
    for (WeaponSet kind : WeaponManager::ProtagonistWeapons()) {
        SCOPED_TRACE(EnumName(kind));
        auto& enemy = Place("Undead", {0, 0, 2});
        auto weapon = WeaponManager::GetWeaponData(kind);
        TheHero().equippedWeapon->SetValue(weapon);
        game.Run(3);  // a frenzy has to grow
        int attacks = 0;
        hero->GetHero()->CurrentWeapon()->OnAttack.Register(&enemy, [&] { ++attacks; });
        double before = double(enemy.Health());
        game.Run(30);
        WeaponStrength card = Find<EquippedWeapons>("Equipment").GetStrength(kind);
        const AttackConfiguration& attack = weapon->GetAttack();
        double fire = attack.BurnEffect ? double(card.damage) * attack.BurnDamageMultiplierPerTick / input.AsCounted(attack.BurnTickInterval) : 0;
        if (!attack.DamageOverTime) EXPECT_NEAR(30. / attacks / card.seconds, 1, 0.08);  // there a late tick makes up for it
        EXPECT_NEAR((before - double(enemy.Health())) / 30 / (double(card.GetDPS()) + fire), 1, 0.08);
        auto& dog = Place("Dog", {0, 0, 2});
        enemy.ReleaseEnemy();
        EXPECT_TRUE(RunUntil(game, [&] { return double(dog.Health()) < 1e9 - 1; }));
        dog.ReleaseEnemy();
        game.Run(0.1);
    }
}

TEST_F(WeaponsTest, AFallenTargetEndsTheAttackUnlessSeveralFollowEachOther) {
    for (auto [weapon, goesOn] : {std::pair{"HistoricalRifle", 0}, {"DoubleKnifeProtagonist", 1}}) {
        TheHero().equippedWeapon->SetValue(&Find<WeaponData>(weapon));
        game.Run(1);
        int attacks = 0;
        hero->GetHero()->CurrentWeapon()->OnAttack.Register(hero, [&] { ++attacks; });
        float here = hero->GetObject().GetPosition().z;
        auto &target = Place("Undead", {0, 0, here + 1}), &next = Place("Undead", {0, 0, here + 1.2f});
        game.Run(0.08);
        target.Get<DamageController>()->HitDamage({DamageOrigin::Ally, 1e10, false});
        game.Run(0.25);
        EXPECT_EQ(attacks, goesOn) << weapon;
        EXPECT_EQ(double(next.Health()) < 1e9, goesOn > 0) << weapon;
        next.ReleaseEnemy();
    }
}

/// A hero who has learnt to reach farther stands farther away, also with a flamethrower, which burns only while there is an enemy.
TEST_F(WeaponsTest, ReachesWhomHeAimsAt) {
    Skill(SkillType::PS_WEA_RAN_RGD_IMP).DebugActive(60, 0);
    TheHero().equippedWeapon->SetValue(&Find<WeaponData>("Flamethrower"));
    game.Run(1);
    auto& enemy = Place("Undead", {0, 0, hero->GetObject().GetPosition().z + 7.5f});
    game.Run(0.4);
    EXPECT_LT(double(enemy.Health()), 1e9);
    auto& flame = *hero->GetHero()->CurrentWeapon()->attackEffect;
    EXPECT_TRUE(flame.IsPlaying());
    enemy.Get<DamageController>()->HitDamage({DamageOrigin::Ally, 1e10, false});
    game.Run(0.1);
    EXPECT_FALSE(flame.IsPlaying());

    Place("Undead", {0, 0, hero->GetObject().GetPosition().z + 5});
    game.Run(0.4);
    EXPECT_TRUE(flame.IsPlaying());
    TheRun().gameState->SetValue(KV_GameState::GameOver);
    TheRun().onLevelWin->Raise();
    game.Run(0.1);
    EXPECT_FALSE(flame.IsPlaying()) << "he has won";
}

TEST_F(WeaponsTest, AThrownBladeHitsOnEitherWayAndComesBack) {
    TheHero().equippedWeapon->SetValue(&Find<WeaponData>("LightBlade"));
    game.Run(0.1);
    auto &near = Place("Undead", {0, 0, 3}), &behind = Place("Undead", {0, 0, 7});
    std::vector<int> hits(2), before;  // hits so far: now, and at the latest throw
    near.OnHit.Register(&near, [&] { ++hits[0]; });
    behind.OnHit.Register(&behind, [&] { ++hits[1]; });
    int throws = 0;
    hero->GetHero()->CurrentWeapon()->OnAttack.Register(hero, [&] { ++throws; before = hits; });
    TheBattle().battleSpeed->SetValue(3);
    for (auto [frame, count] : {std::pair(0.02, 2), {0.1, 5}}) {  // the second one is a slow device, which sees the blade less often
        for (int i = 0; i < 400 && throws <= count; ++i) game.StepToPicture(frame);
        EXPECT_EQ(before, (std::vector{2 * count, 2 * count})) << frame;
    }
}

/// The hero loses no shot to the battle's double speed or to a slow device, nor to a pool that is too small.
TEST_F(WeaponsTest, WhoAttacksFastDoesSoAtAnySpeed) {
    auto& enemy = Place("Undead", {0, 0, 2});
    auto hurt = [&](float speed, double frame) {
        double before = double(enemy.Health());
        TheBattle().battleSpeed->SetValue(speed);
        for (double passed = 0; passed < 30; passed += speed * frame) game.StepToPicture(frame);
        return before - double(enemy.Health());
    };
    for (WeaponSet weapon : WeaponManager::ProtagonistWeapons()) {
        auto data = WeaponManager::GetWeaponData(weapon);
        if (data->GetAttack().Throw) continue;  // a thrown weapon has a long way back, and rests a moment in his hand
        TheHero().equippedWeapon->SetValue(data);
        game.Run(0.1);
        for (float haste : {0, 90}) {
            hero->GetHero()->CurrentWeapon()->AddExternalAttackSpeed(haste);
            hurt(1, 0.02);  // he has to get there
            double usual = hurt(1, 0.02);
            for (double frame : {0.02, 0.033}) EXPECT_NEAR(hurt(3, frame) / usual, 1, 0.1) << EnumName(weapon) << " " << haste << " " << frame;
        }
    }
}

TEST_F(WeaponsTest, AStrongerFireTakesThePlaceOfAWeakerOne) {
    auto& enemy = Place("Undead", {0, 0, 50}, 1000);
    auto& burn = *enemy.Get<BurnEffect>();
    TheBattle().battleSpeed->SetValue(1);
    burn.ActiveBurn({.Damage = 5, .TickInterval = 0.5f});
    burn.ActiveBurn({.Damage = 3, .TickInterval = 0.5f});
    game.Run(0.3);
    burn.ActiveBurn({.Damage = 5, .TickInterval = 0.5f});  // as strong: it goes on, and doesn't begin anew
    game.Run(0.75);
    EXPECT_NEAR(double(enemy.Health()), 990, 0.01);
    enemy.ailments->ApplyBurnVulnerabilityPercent(50, 10);
    burn.ActiveBurn({.Damage = 100, .TickInterval = 0.5f});
    game.Run(1.05);
    EXPECT_NEAR(double(enemy.Health()), 690, 0.01);
    EXPECT_TRUE(RunUntil(game, [&] { return enemy.Died(); }));
    EXPECT_FALSE(burn.Active());
    for (auto [kind, taken] : {std::pair{"Undead", 20}, {"CommonBoss", 30}}) {
        auto& other = Place(kind, {0, 0, 50}, 1000);
        other.Get<BurnEffect>()->ActiveBurn({.Damage = 10, .TickInterval = 0.5f, .MultiplierDamageBoss = 3, .MultiplierDamageEnemy = 2});
        game.Run(0.55);
        EXPECT_NEAR(double(other.Health()), 1000 - taken, 0.01) << kind;
        Destroy(other.GetObject());
    }
}

/// The time between two attacks goes from half a second down to a third, and not below.
TEST_F(WeaponsTest, AFrenzyGrowsToItsLimit) {
    TheBattle().battleSpeed->SetValue(1);
    TheHero().equippedWeapon->SetValue(&Find<WeaponData>("Glooves"));
    Place("Undead", {0, 0, 1.5f});
    game.Run(1);
    std::vector<double> times;
    hero->GetHero()->CurrentWeapon()->OnAttack.Register(hero, [&] { times.push_back(Time::SinceStart()); });
    ASSERT_TRUE(RunUntil(game, [&] { return times.size() == 30; }, 40));
    EXPECT_GT(times[1] - times[0], 0.3);
    EXPECT_NEAR((times[29] - times[19]) / 10, 0.34, 0.02);
}

TEST_F(WeaponsTest, WhomABatHitsFliesBackToTheEyeAlone) {
    TheHero().equippedWeapon->SetValue(WeaponManager::GetWeaponData(WeaponSet::BaseballBat));
    auto& enemy = Place("Undead", {0, 0, 2});
    float farthest = 0;
    for (int frame = 0; frame < 90; ++frame) {
        game.Step(1.0 / 30);
        farthest = std::max(farthest, enemy.GetInChildren<FigureModel>()->GetJointPosition("hips").z);
    }
    EXPECT_GT(farthest, 2.5f);
    EXPECT_NEAR(enemy.GetObject().GetPosition().z, 2, 0.2);
}

}  // namespace
