// The hero in battle: what his weapons do to others, what others do to him, and what training changes in that.
#include "engine/figure/FigureModel.h"
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/effect/ParticleEffect.h"
#include "engine/figure/Animator.h"
#include "engine/object/World.h"
#include "engine/system/Application.h"
#include "engine/system/Log.h"
#include "engine/system/Random.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/RunBoard.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/core/state/KV_GameState.h"
#include "game/economy/EconomyBoard.h"
#include "game/economy/boosts/BoostSO.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/KnackData.h"
#include "game/hero/battle/Hero.h"
#include "game/hero/battle/HeroAttack.h"
#include "game/hero/battle/PlayerController.h"
#include "game/hero/equipment/EquippedWeapons.h"
#include "game/hero/skills/HeroSkills.h"
#include "game/hero/skills/PassiveSkills.h"
#include "game/hero/skills/SkillHeals.h"
#include "game/hero/skills/SkillHits.h"
#include "game/hero/training/HeroTree.h"
#include "game/hero/weapons/EquipmentsManager.h"
#include "game/hero/weapons/WeaponController.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/hero/weapons/WeaponProperties.h"
#include "game/hero/weapons/Bullet.h"
#include "game/level/BattleBoard.h"
#include "game/level/DamageController.h"
#include "game/level/earnings/SkillMoney.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/GameSpeed.h"
#include "game/level/speed/InputConfiguration.h"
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

/// What one attack takes from a new enemy, all pellets together. What a row does stays for the rows after it.
TEST_F(HeroTest, WhatABlowIsMadeOf) {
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

TEST_F(HeroTest, PelletsSpreadEvenlyRoundTheirTarget) {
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

/// A save may name a hero whom a later version no longer has.
TEST_F(HeroTest, WhoIsNobodyIsTheFirst) {
    auto heroes = TheHero().heroes->GetValue();
    int count = int(heroes.size());
    for (auto [number, becomes] : {std::pair{1, 1}, {-1, 0}, {count - 1, count - 1}, {count, 0}}) {
        TheHero().currentHero->SetValue(number);
        EXPECT_EQ(TheHero().equippedHero->GetValue(), heroes[becomes]) << number;
    }
}

TEST_F(HeroTest, HisAttacksFollowEachOther) {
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

TEST_F(HeroTest, TakesHisOtherWeaponWithAMovementIfHisPlayerAskedForIt) {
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
TEST_F(HeroTest, AWeaponsStrengthIsWhatItTakesInASecond) {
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
TEST_F(HeroTest, WhoTakesAWeaponBeginsAfresh) {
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

TEST_F(HeroTest, AWeaponTellsWhatIsSpecialAboutIt) {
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
TEST_F(HeroTest, AShotWhoseTargetFallsTakesAnother) {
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
TEST_F(HeroTest, AMissileBurstsAtWhomItHitsOnASlowDeviceToo) {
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
TEST_F(HeroTest, WhatFallsOutOfARiftDoesSoAsSoonAtDoubleSpeed) {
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

TEST_F(HeroTest, AnUpgradeWaitsForItsLastCard) {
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
TEST_F(HeroTest, CardsAndLevelsAreKeptBeforeAnybodyHearsOfThem) {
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

TEST_F(HeroTest, WhomAShotMeetsDecidesWhatItTakes) {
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
TEST_F(HeroTest, AShotThatPiercesIsWeakerBehindTheFirst) {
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

TEST_F(HeroTest, WhatHeHasLearntDecidesWhichWeaponIsBetter) {
    auto compare = [] { return WeaponManager::Compare(WeaponSet::Katana, WeaponSet::AssaultRifle); };
    double before = compare();
    Skill(SkillType::PS_WEA_MEL_ATK_IMP).DebugActive(100, 0);
    EXPECT_NEAR(compare() / before, 2, 1e-3);
    Skill(SkillType::PS_WEA_RAN_ATS_IMP).DebugActive(75, 0);  // a quarter of the wait
    EXPECT_NEAR(compare() / before, 0.5, 1e-3);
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

/// The number of the hero's attacks, times the damage that each shows, is what the weapon's card says, whatever he has learnt.
TEST_F(HeroTest, EachWeaponDoesWhatItsCardSays) {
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

TEST_F(HeroTest, AFallenTargetEndsTheAttackUnlessSeveralFollowEachOther) {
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
TEST_F(HeroTest, ReachesWhomHeAimsAt) {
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

TEST_F(HeroTest, AThrownBladeHitsOnEitherWayAndComesBack) {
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
TEST_F(HeroTest, WhoAttacksFastDoesSoAtAnySpeed) {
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

TEST_F(HeroTest, AStrongerFireTakesThePlaceOfAWeakerOne) {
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

/// The time between two attacks goes from half a second down to a third, and not below.
TEST_F(HeroTest, AFrenzyGrowsToItsLimit) {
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

TEST_F(HeroTest, WhomABatHitsFliesBackToTheEyeAlone) {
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
