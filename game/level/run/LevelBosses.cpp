#include "game/level/run/LevelBosses.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/system/Log.h"
#include "engine/system/Random.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/bank/BankController.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/run/ChallengeLevel.h"
#include "game/level/run/GiantLessons.h"
#include "game/level/run/LevelConfiguration.h"
#include "game/level/run/LevelEnd.h"
#include "game/level/run/LevelEnemies.h"
#include "game/level/run/LevelManager.h"
#include "game/level/run/LevelRoad.h"
#include "game/startup/scenes/LoadAssetTemplate.h"

REGISTER(LevelBosses);

/// A boss who is still being loaded when the level is over doesn't come any more.
void LevelBosses::OnCreate() {
    TheRun().gameState->onChange.Register(this, [this](KV_GameState state) { moment += state == KV_GameState::GameOver; });
}

void LevelBosses::Load(LevelEnvironment place) { if (auto* bosses = bossesData.Find(place)) bosses->Init(); }
void LevelBosses::Unload(LevelEnvironment place) { if (auto* bosses = bossesData.Find(place)) bosses->Unload(); }

void LevelBosses::Clear() {
    ++moment;
    TheBattle().bossSpawned->SetValue(false, true);
    for (auto& boss : std::exchange(spawned, {}))
        if (boss) Destroy(*boss);
}

// ---- with a wave

int LevelBosses::SpawnCommonBosses(const SlotEnemies& slot) {
    ++moment;
    onTheirWay = 0;
    int count = 0;
    if (slot.AmountBosses > 0 && slot.TemplateBosses.empty())
        Log::Error("[LevelManager] Level {} slot {} requests {} common bosses, but no boss template is configured.",
                   TheRun().Level(), level->CurrentWave(), slot.AmountBosses);
    for (int i = 0; i < slot.AmountBosses && !slot.TemplateBosses.empty(); ++i) {
        Ref<LoadAssetTemplate> boss = Random::Pick(slot.TemplateBosses);
        if (!boss) {
            Log::Error("[LevelManager] Level {} slot {} selected a null common boss asset.", TheRun().Level(), level->CurrentWave());
            continue;
        }
        if (!boss->Loaded()) {
            SpawnCommonBossLater(boss, i);
            ++count;
        } else {
            count += SpawnCommonBoss(boss->Template(), i);
        }
    }
    return count;
}

Task<> LevelBosses::SpawnCommonBossLater(Ref<LoadAssetTemplate> boss, int number) {
    Ref<LevelBosses> self = this;
    int wanted = moment;
    ++onTheirWay;
    bool isLoaded = co_await boss->LoadAsync();
    co_await NextFrame{};  // until LevelManager has counted the enemies of this slot
    if (!self || moment != wanted) co_return;
    --onTheirWay;
    if (!isLoaded || !SpawnCommonBoss(boss->Template(), number)) level->ExpectOneLess();
}

/// Several come side by side, three in a row.
static Vector3 PlaceOfCommonBoss(int number) {
    static constexpr float aside[] = {0, 2.2f, -2.2f};
    return {aside[number % 3], 0, 6 + 3 * float(number / 3)};
}

bool LevelBosses::SpawnCommonBoss(const Ref<Template>& boss, int number) {
    if (!boss) {
        Log::Error("[LevelManager] Level {} slot {} tried to spawn a null common boss template.", TheRun().Level(), level->CurrentWave());
        return false;
    }
    SceneObject* object = &boss->Instantiate(road->PositionToSpawn() + PlaceOfCommonBoss(number), LevelRoad::towardsHero);
    spawned.emplace_back(object);
    auto* enemy = object->Get<EnemyController>();
    if (!enemy) {
        Log::Error("[LevelManager] Common boss template {} has no EnemyController.", boss->name);
        Destroy(*object);
        return false;
    }
    if (auto challenge = ChallengeLevel::Current()) enemy->OverrideStats(challenge->GetStats(true));
    enemies->Join(*enemy);
    if (!level->InChallenge() || !level->IsLastSlot()) return true;
    TheBattle().finalBoss->SetValue(object, true);
    enemy->Presentation();
    return true;
}

bool LevelBosses::IsAnyLeft() const {
    return onTheirWay > 0 || std::ranges::any_of(spawned, [](auto& boss) {
        auto* enemy = boss ? boss->template Get<EnemyController>() : nullptr;
        return enemy && !enemy->Died();
    });
}

/// Puts a door in the way, from among the slot's bosses; a slot without any has it as a part of the place. No death clears such a slot.
Task<> LevelBosses::SpawnObstacle(Ref<LoadAssetTemplate> obstacle) {
    Ref<LevelBosses> self = this;
    int wanted = ++moment;
    bool isLoaded = co_await obstacle->LoadAsync();
    if (!self || moment != wanted) co_return;
    if (isLoaded) BeginBoss(*obstacle->Template());
    else FinishWithoutBoss(fmt::format("Level {} could not load {}", TheRun().Level(), obstacle->name));
}

// ---- at the end

void LevelBosses::SpawnBoss(LevelEnvironment place) {
    ++moment;
    const int number = TheRun().Level();
    auto* bosses = bossesData.Find(place);
    if (!bosses) return FinishWithoutBoss(fmt::format("Level {} has no boss data configured for environment {}", number, EnumName(place)));
    if (!bosses->IsLoaded())
        return bosses->Init([self = Ref<LevelBosses>(this), place, wanted = moment] {
            if (self && self->moment == wanted) self->SpawnBoss(place);
        });
    Ref<Template> boss = bosses->GetRandomBoss(number);
    if (!boss) return FinishWithoutBoss(fmt::format("Level {} could not resolve a boss template for environment {}", number, EnumName(place)));
    if (!BeginBoss(*boss, bosses)) return FinishWithoutBoss(fmt::format("Boss template {} has no EnemyController", boss->name));
    TheBattle().bossSpawned->SetValue(true, true);
}

std::string LevelBosses::BossOf(int number) const {
    auto played = level->GetLevel(number);
    auto* bosses = played ? bossesData.Find(played->Environment) : nullptr;
    return bosses ? bosses->GetNameOfBoss(number) : "";
}

int LevelBosses::MeetingsBefore(int number) const {
    const std::string boss = BossOf(number);
    int count = 0;
    for (int earlier = 1; earlier < number; ++earlier) count += BossOf(earlier) == boss;
    return count;
}

/// Begins the fight against the last boss. That of a bank is its vault: it stands the other way round, announces itself, and the level is
/// won behind its door.
bool LevelBosses::BeginBoss(const Template& boss, const LevelBossSpawData* place) {
    SceneObject& object = boss.Instantiate(road->PositionToSpawn(), LevelRoad::towardsHero);
    if (place) place->DressUp(object, TheRun().Level());
    spawned.emplace_back(&object);
    if (auto* vault = object.Get<BankController>()) {
        object.SetTurn(Quaternion(1, 0, 0, 0));
        vault->FinalChallenge();
        return true;
    }
    auto* enemy = object.Get<EnemyController>();
    if (!enemy) {
        Destroy(object);
        return false;
    }
    enemy->Presentation();
    if (auto* lessons = object.Get<GiantLessons>()) lessons->ComeAgain(MeetingsBefore(TheRun().Level()));
    TheBattle().finalBoss->SetValue(&object, true);
    return true;
}

void LevelBosses::FinishWithoutBoss(const std::string& why) {
    Log::Error("[LevelManager] {}. Finishing level to avoid blocking progression.", why);
    level->end->CompleteChallenge();
}
