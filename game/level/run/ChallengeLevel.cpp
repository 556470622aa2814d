#include "game/level/run/ChallengeLevel.h"
#include "engine/data/Registry.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/kinds/EnemyStats.h"

REGISTER(ChallengeLevel);
REGISTER_AS(SharedVariable<Ref<ChallengeLevel>>, ChallengeLevelVariable);

Ref<ChallengeLevel> ChallengeLevel::Current() { return TheBattle().challengeMode->GetValue() ? TheBattle().currentChallenge->GetValue() : nullptr; }

Ref<EnemyStats> ChallengeLevel::GetStats(bool isBoss, bool isChild) const {
    auto& usual = isBoss ? BossEnemyBalancing : CommonEnemyBalancing;
    auto& first = isBoss ? BossEnemyBalancingFirstLevel : CommonEnemyBalancingFirstLevel;
    return usual && first && !isChild && challengeDifficulty == 1 ? first : usual;
}

void ChallengeLevel::InitializeStats() const {
    if (auto boss = GetStats(true)) boss->Initialize();
    if (!CommonEnemyBalancing) return;
    CommonEnemyBalancing->Initialize();  // also at the first difficulty: kills are paid by it
    GetStats(false)->Initialize();
}

std::string ChallengeLevel::GetTitle() const { return fmt::format("{} {}", NameLocalized.Get(), challengeDifficulty); }
