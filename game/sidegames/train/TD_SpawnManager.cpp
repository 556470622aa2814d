#include "game/sidegames/train/TD_SpawnManager.h"
#include "engine/data/Registry.h"
#include "engine/system/Random.h"
#include "engine/time/Time.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/train/TD_EnemyController.h"
#include "game/sidegames/train/TD_TrainDetourConfiguration.h"
#include "game/sidegames/train/TD_TrainDetourManager.h"

REGISTER(TD_SpawnManager);

static constexpr int mostDraws = 100;

void TD_SpawnManager::Clear() {
    alive.clear();
    contSpawn = TheSidegames().trainDetour->hordeSpawnCooldown;
    for (auto& pool : TheSidegames().trainDetour->enemiesPool) pool->Clear();
}

void TD_SpawnManager::OnFrame() {
    auto& rules = *TheSidegames().trainDetour;
    if (!run->IsPlaying()) return;
    contSpawn += Time::UnscaledDelta();
    if (contSpawn < rules.hordeSpawnCooldown) return;
    contSpawn = 0;
    Spawn();
}

void TD_SpawnManager::Spawn() {
    auto& rules = *TheSidegames().trainDetour;
    std::vector<Vector3> used;
    for (int left = Random::Range(rules.minZombiesPerHorde, rules.maxZombiesPerHorde + 1); left > 0 && int(alive.size()) < rules.maxZombiesSpawned; --left) {
        Vector3 place = RandPosition();
        for (int draw = 1; draw < mostDraws && !CanUsePosition(used, place); ++draw) place = RandPosition();
        used.push_back(place);
        SceneObject* object = Random::Pick(rules.enemiesPool)->Get(place);
        if (!object) continue;
        alive.emplace_back(object->Get<TD_EnemyController>());
        alive.back()->Setup(*this);
    }
}

Vector3 TD_SpawnManager::RandPosition() const {
    auto& area = Random::Pick(spawns);
    return pointSpawn->GetPosition() + Vector3(Random::Range(area.MinPosX, area.MaxPosX), 0, Random::Range(area.MinPosZ, area.MaxPosZ));
}

bool TD_SpawnManager::CanUsePosition(std::span<const Vector3> used, Vector3 place) const {
    return std::ranges::none_of(used, [&](Vector3 other) { return glm::distance(other, place) < minDistanceBetweenZombies; });
}

void TD_SpawnManager::OnZombieDie(TD_EnemyController& who) {
    std::erase(alive, Ref(&who));
    TheSidegames().trainDetour->OnKillZombie();
}

TD_EnemyController* TD_SpawnManager::FindOnWay(Vector3 from, Vector3 to, float distance) const {
    auto flat = [](Vector3 place) { return Vector2(place.x, place.z); };
    Vector2 start = flat(from), way = flat(to) - start;
    float length = std::max(glm::length(way), 1e-4f), nearest = 2;
    TD_EnemyController* first = nullptr;
    for (auto& enemy : alive) {
        Vector2 beside = flat(enemy->GetObject().GetPosition()) - start;
        float share = std::clamp(glm::dot(beside, way) / (length * length), 0.f, 1.f);
        if (share >= nearest || glm::distance(beside, way * share) > distance) continue;
        nearest = share;
        first = enemy.Get();
    }
    return first;
}
