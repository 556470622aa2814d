// What the player meets as the road goes on: places, music, marvels, and giants who return with new moves.
#include "engine/audio/AudioSource.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "engine/ui/Label.h"
#include "engine/view/surroundings/Surroundings.h"
#include "game/hero/battle/Hero.h"
#include "game/level/enemies/abilities/EnemySpawn.h"
#include "game/level/enemies/kinds/EnemyData.h"
#include "game/level/environment/EnvironmentManager.h"
#include "game/level/environment/MiscManager.h"
#include "game/level/hud/UIBossFight.h"
#include "game/level/run/GiantLessons.h"
#include "game/level/run/LevelBossSpawData.h"
#include "game/level/run/LevelBosses.h"
#include "game/level/run/LevelManager.h"
#include "game/level/run/LevelRoad.h"
#include "tests/ScriptedLevel.h"
#include <map>
#include <set>

namespace {

class RoadTest : public ScriptedLevel {};

TEST_F(RoadTest, LaterTheSamePlaceHasOtherWeatherOtherDeadAndAnotherGiant) {
    auto place = [] { return Surroundings::Get().GetLandscape(); };
    auto known = [] {
        std::set<std::string> names;
        for (auto* enemy : Living()) names.insert(enemy->GetObject().name);
        return names;
    };
    Begin(5);
    EXPECT_EQ(place()->name, "Street");
    EXPECT_FALSE(known().contains("Jogger"));
    std::size_t props = place()->scenery.size();
    Load(95);
    EXPECT_EQ(place()->name, "StreetInSnow");
    EXPECT_EQ(place()->scenery.size(), props) << "it extends the street";
    EXPECT_TRUE(known().contains("Jogger"));
    std::set<std::string_view> told;
    TheBattle().showNewEnemy->Register(&Hero(), [&](EnemyClass kind) { told.insert(EnumName(kind)); });
    Load(215);
    EXPECT_FALSE(told.contains("Jogger")) << "he has long been known";
    ClearWaves();
    EXPECT_EQ(TheBattle().finalBoss->GetValue()->name, "TollkingBoss");
}

TEST_F(RoadTest, AGiantWhoReturnsBringsHisDogs) {
    Begin(70);
    ClearWaves();
    EXPECT_EQ(TheWorld().Find<UIBossFight>()->traitsText->GetText(), Find<GiantLesson>("WithDogs").told.Get());
    MeetGiant();
    game.Run(0.2);
    EXPECT_EQ(std::ranges::count(Living(), EnemyClass::Dog, &EnemyController::GetEnemyClass), Find<GiantLesson>("WithDogs").helpers);
}

TEST_F(RoadTest, APlaceHasItsMusicAndABossHis) {
    auto music = [&] {
        game.Run(5);
        for (auto* source : TheWorld().FindAll<AudioSource>()) if (source->IsPlaying() && source->clip->IsMusic()) return source->clip->name;
        return std::string();
    };
    Begin(1);
    EXPECT_EQ(music(), "road-1");
    Kill(Living());
    EXPECT_EQ(music(), "road-3") << "all instruments play to the last wave";
    ClearWaves();
    EXPECT_EQ(music(), "boss-1");
    MeetGiant();
    for (auto [left, stage] : {std::pair{0.6, "boss-2"}, {0.3, "boss-3"}}) {
        auto* boss = Living(true).at(0);
        boss->damageController->HitDamage({DamageOrigin::Ally, boss->Health() - Find<EnemyStatConfigurationData>("LevelBossHealth").Value() * left, false});
        EXPECT_EQ(music(), stage);
    }
    Kill(Living(true));
    auto find = [](const char* clip) -> AudioSource* {
        for (auto* source : TheWorld().FindAll<AudioSource>()) if (source->IsPlaying() && source->clip->name == clip) return source;
        return nullptr;
    };
    ASSERT_TRUE(RunUntil(game, [&] { return find("boss-end-1"); }));
    EXPECT_LT(std::fmod(find("boss-3")->GetTime(), find("boss-3")->clip->bar / 4), 0.1) << "on the beat";
    EXPECT_EQ(find("boss-3")->volume, 0);
    EXPECT_EQ(music(), "road-1");
    Load(6);
    EXPECT_EQ(music(), "coast-1");
}

/// Marvels are new sights for late levels: a player who had seen everything by then would leave.
TEST_F(RoadTest, AMarvelStandsBesideItsLevelsOnly) {
    auto standing = [] {
        auto miscs = TheWorld().Find<MiscManager>()->GetObject().GetChildren()[0]->GetChildren();
        return std::ranges::count_if(miscs, [](auto& one) { return one->IsActive(); });
    };
    Begin(190);
    EXPECT_EQ(standing(), 1);
    Load(190);
    EXPECT_EQ(standing(), 1) << "again after a defeat, and only once";
    Load(193);
    EXPECT_EQ(standing(), 0);
}

TEST_F(RoadTest, TheLateRoadBringsSomethingNewAgainAndAgain) {
    Begin(1);
    auto& manager = *LevelManager::Instance();
    std::set<std::string> met;
    for (int level = 1, last = 0; level <= 1900; ++level) {
        std::size_t before = met.size();
        LevelEnvironment there = manager.GetLevel(level)->Environment;
        auto* place = manager.road->environmentManager->GetPropsData(there);
        auto* later = LatestOf(place->Later, level);
        met.insert((later ? *later : place->Landscape)->name);
        if (auto* giant = LatestOf(manager.bosses->bossesData.Find(there)->Later, level); giant && level % 5 == 0) met.insert(giant->GetKey());
        for (auto* kind : Statics<Content>().All<EnemyData>())
            if (kind->MinLevel <= level) met.insert(kind->name);
        if (met.size() > before) last = level;
        if (level >= 100) EXPECT_LE(level - last, level <= 650 ? 15 : 70) << "nothing new at level " << level;
    }
}

TEST_F(RoadTest, WhoKnowsTheWholeRoadMeetsAllOfItInTurns) {
    Begin(1);
    auto& manager = *LevelManager::Instance();
    auto& environment = *manager.road->environmentManager;
    std::map<LevelEnvironment, std::set<std::string>> looks, giants;
    constexpr int allMet = 1905;
    for (int level = allMet; level < allMet + 1200; ++level) {
        LevelEnvironment there = manager.GetLevel(level)->Environment;
        auto* later = LatestOf(environment.GetPropsData(there)->Later, level);
        looks[there].insert((later ? *later : environment.GetPropsData(there)->Landscape)->name);
        if (level % 5 == 0) giants[there].insert(manager.bosses->BossOf(level));
    }
    for (auto& [there, met] : looks) EXPECT_EQ(met.size(), environment.GetPropsData(there)->Later.entries.size() + 1) << EnumName(there);
    for (auto& [there, met] : giants) EXPECT_EQ(met.size(), manager.bosses->bossesData.Find(there)->Later.entries.size() + 1) << EnumName(there);
    for (auto* place : Statics<Content>().All<EnvironmentPropsData>())
        for (auto& [since, look] : place->Later.entries) EXPECT_LT(since, allMet) << look->name << " comes when the turns have begun";
}

TEST_F(RoadTest, NoRoadIsTooLongForAPurse) {
    Begin(1);
    for (const char* curve : {"UndeadMoney", "UndeadHealth", "UndeadDamage"})
        EXPECT_LT(double(Find<EnemyStatConfigurationData>(curve).GetValueAt(100'000)), 1e280) << curve;
}

static const GiantLesson* LearntBy(SceneObject& giant, int level) {
    auto& lessons = *giant.Get<GiantLessons>();
    lessons.ComeAgain(LevelManager::Instance()->bosses->MeetingsBefore(level));
    return lessons.Today();
}

/// The moves of a giant that the player has to answer. Each kind of enemy that the giant calls is a move of its own.
static std::set<std::string> MovesOf(SceneObject& object, int level) {
    std::set<std::string> moves;
    auto& fighter = *object.Get<EnemyController>();
    auto* lesson = LearntBy(object, level);
    if (fighter.leapAttack || (lesson && lesson->leaps)) moves.insert("leaps");
    for (const EnemyStats* stats : {&fighter.Stats(), lesson ? static_cast<const EnemyStats*>(lesson->stats.Get()) : nullptr}) {
        if (stats && stats->Speed > 3) moves.insert("runs");
        if (stats && stats->AttackCooldown < 1.5f) moves.insert("strikes");
    }
    if (auto* calls = object.Get<EnemySpawn>()) moves.insert(std::string(EnumName(calls->enemyClassToSpawn)));
    if (lesson && lesson->helpers > 0) moves.insert(std::string(EnumName(lesson->helperKind)));
    if (lesson && lesson->shieldSeconds > 0) moves.insert("shield");
    return moves;
}

TEST_F(RoadTest, EachGiantHasAnotherMoveThanTheOneBeforeHim) {
    Begin(1);
    std::set<std::string> last;
    std::map<std::string, const GiantLesson*> lastTime;
    for (int level = 5; level <= 650; level += 5) {
        std::string giant = LevelManager::Instance()->bosses->BossOf(level);
        SceneObject& object = Find<Template>(giant).Instantiate({0, 0, 40});
        auto moves = MovesOf(object, level);
        auto* lesson = LearntBy(object, level);
        Destroy(object);
        if (lastTime.contains(giant)) EXPECT_NE(lesson, lastTime[giant]) << giant << " fights at level " << level << " as he did before";
        lastTime[giant] = lesson;
        if (level > 5) EXPECT_FALSE(moves.empty()) << giant << " at level " << level;
        for (auto& move : moves) EXPECT_FALSE(last.contains(move)) << giant << " at level " << level << ": " << move;
        last = moves;
    }
}

TEST_F(RoadTest, WhoEndsALevelDoesNotLookLikeTheOneBeforeHim) {
    Begin(1);
    auto& bosses = *LevelManager::Instance()->bosses;
    std::pair<std::string, int> last;
    for (int level = 1; level <= 60; ++level) {
        auto& place = *bosses.bossesData.Find(LevelManager::Instance()->GetLevel(level)->Environment);
        SceneObject& object = Find<Template>(bosses.BossOf(level)).Instantiate({0, 0, 40});
        place.DressUp(object, level);
        auto* figure = object.Get<FigureModel>();
        const std::pair looks{figure ? figure->figure.text : "vault", figure ? figure->look : -1};
        EXPECT_NE(looks, last) << "level " << level;
        last = looks;
        Destroy(object);
    }
}

TEST_F(RoadTest, LateGiantsCallOthersOrLeap) {
    Begin(440);
    MeetGiant();
    EXPECT_TRUE(Living().empty()) << "he shows himself alone";
    EXPECT_TRUE(RunUntil(game, [] { return !Living().empty(); }, 20)) << "the chess king calls his people";
    Load(475);
    auto& jack = MeetGiant();
    EXPECT_TRUE(RunUntil(game, [&] { return jack.animator->IsIn("Leap"); }, 60));
    EXPECT_TRUE(RunUntil(game, [&] { return jack.CurrentState() == EnemyState::Attacking; })) << "and lands";
}

/// Which giant ends a level: a place may have several of each kind; big ones come on each fifth level, and later others instead.
TEST_F(RoadTest, WhoRulesALevel) {
    LevelBossSpawData bosses;
    auto named = [](const char* name) { return StreamedRef<Template>(name); };
    bosses.Big = {named("CitymanBoss"), named("StagmanBoss")};
    bosses.Lower = {named("HeavyBoss"), named("BankVault")};
    bosses.Later[20] = named("TrackmanBoss");
    bool isReady = false;
    bosses.Init([&] { isReady = true; });
    ASSERT_TRUE(RunUntil(game, [&] { return isReady; }));
    using Names = std::set<std::string>;
    const std::pair<int, Names> cases[] = {
        {5, {"CitymanBoss", "StagmanBoss"}}, {6, {"BankVault", "HeavyBoss"}}, {20, {"TrackmanBoss"}}, {21, {"BankVault", "HeavyBoss"}}};
    for (auto& [level, expected] : cases) {
        Names come;
        for (int i = 0; i < 40; ++i) come.insert(bosses.GetRandomBoss(level)->name);
        EXPECT_EQ(come, expected) << level;
    }
}

TEST_F(RoadTest, TheNextPlaceIsLoadedBeforeHeGetsThere) {
    Begin(4);
    auto& manager = *LevelManager::Instance();
    for (bool isNear : {false, true}) {
        if (isNear) {
            Load(5);
            game.Run(1);
        }
        EXPECT_EQ(manager.bosses->bossesData.Find(manager.GetLevel(6)->Environment)->IsLoaded(), isNear);
    }
}

TEST_F(RoadTest, APlaceWithOtherThingsBesideItsRoadOrNoneIsEnteredToo) {
    Begin(1);
    auto& places = *LevelManager::Instance()->road->environmentManager;
    auto& stones = Statics<Content>().Make<KV_PoolObject>("Stones");
    stones.objectTemplate = &Find<Template>("RoadChunk");
    int told = 0, times = 0;
    TheBattle().onPreLoadLevelEnvironment->Register(&Hero(), [&] { ++told; });
    for (KV_Pooler* props : {static_cast<KV_Pooler*>(&stones), static_cast<KV_Pooler*>(nullptr)}) {
        (*places.environmentProps.Find(LevelEnvironment::Bank))->Props = props;
        TheBattle().loadLevelEnvironment->Raise(LevelEnvironment::Bank);
        EXPECT_EQ(told, ++times);
    }
    places.environmentProps.Remove(LevelEnvironment::Bank);
    EXPECT_EQ(places.GetPropsData(LevelEnvironment::Bank), places.environmentProps.entries[0].second.Get());
}

}  // namespace
